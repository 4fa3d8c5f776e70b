using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>
/// The messages that belong to no feature alone. It keeps nothing: each goes to the record or manager that owns the data, or
/// on the event bus. A feature takes its own messages of this module number itself.
/// </summary>
public sealed partial class MiscModule : ModuleBase<MiscModule>
{
    static Role Player => Role.Instance;

    /// <summary>Whoever waits for an answer may take the words of a refusal, and show them where the player looks.</summary>
    public Func<string, bool> TakesRefusal { get; set; } = _ => false;

    /// <summary>Whoever has a better place for news than a notice may take the words.</summary>
    public Func<string, bool> TakesNews { get; set; } = _ => false;

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_ERROR_RESP, OnErrorResp);
        OnEvenEmpty<tipsString>(MsgId.ECMD_GM_OPERATION, OnErrorString);
        On<Msg.ArenaFightList>(MsgId.SCMD_GM_OPERATION, GMoperation);
        On<Msg.RoleMsg>(MsgId.SCMD_GM_UPDATE_ROLE_BASE, OnUpdateRoleData);

        RegistEvent(MsgId.SCMD_BUY_COINS, BuyCoins);
        RegistEvent(MsgId.SCMD_BUY_POWER, BuyPower);
        RegistEvent(MsgId.SCMD_BUY_VIGOUR, BuyVigour);

        RegistEvent(MsgId.SCMD_ROLE_CASE, SetRoleCase);
        RegistEvent(MsgId.SCMD_ROLE_NAME, SetRoleName);
        RegistEvent(MsgId.SCMD_FIRST_RECHARGE, FirstRecharge);

        RegistEvent(MsgId.SCMD_ROLE_SINGNIN, Signin);
        RegistEvent(MsgId.SCMD_ROLE_SEVENDAYS, SevenDays);
        On<Msg.RoleMsg>(MsgId.SCMD_SEVENDAYS_ROLE_DATA, OnSevendaysRoleData);

        RegistEvent(MsgId.SCMD_RECOVER_POWER, OnRecoverPower);
        RegistEvent(MsgId.SCMD_RECOVER_BEGIN, OnRecoverBegin);
        RegistEvent(MsgId.SCMD_RECOVER_END, OnRecoverEnd);
    }

    /// <summary>Tells the server that a part of the tutorial is done. Milestones of the story are below 0.</summary>
    public void OnGuideFinished(int group)
    {
        AnalyzeMgr.Instance.Record("新手引导", ("引导号分布", $"{group}"));
        Client.GetSiongleton().Send(MsgId.CCMD_GUIDE_FINISHED, group);
    }

    /// <summary>The server refused: nothing is waited for any more, and the player reads why.</summary>
    static void OnErrorResp(ServerMsgObj msg)
    {
        CanvasView.Instance.ClearWaiting();
        if (msg.SubId == (int)ErrorConst.未知錯誤) Log.Error("服务器发生未知错误");
        else if (JsonMgr.GetSingleton().GetGlobalStringByID((int)msg.SubId) is not { } text)
            CanvasView.Instance.AddNotice($"錯誤碼:{msg.SubId},未找到對應描述", 0);
        else if (!GetSiongleton().TakesRefusal(text.desc)) CanvasView.Instance.AddNotice((int)msg.SubId);
    }

    /// <summary>A refusal names the request as its sub id; without one, the words are news.</summary>
    static void OnErrorString(ServerMsgObj msg, tipsString words)
    {
        CanvasView.Instance.ClearWaiting();
        var taker = msg.SubId != 0 ? GetSiongleton().TakesRefusal : GetSiongleton().TakesNews;
        if (words.Tips == "" || taker(words.Tips)) return;
        CanvasView.Instance.AddNotice(words.Tips, (int)msg.param1);
    }

    static void OnUpdateRoleData(Msg.RoleMsg record) => Player.SetData(record, init: false);

    static void BuyCoins(ServerMsgObj msg)
    {
        Player.SetRoleTimes(RoleTimes.BuyCopper, (int)msg.SubId);
        Tell(EventConst.BUYCOPPER, (int)msg.param2);
        Tell(EventConst.BUYITEM, false);
    }

    static void BuyPower(ServerMsgObj msg) => Bought(RoleTimes.BuyPower, msg);

    static void BuyVigour(ServerMsgObj msg) => Bought(RoleTimes.BuyVigour, msg);

    static void SetRoleCase(ServerMsgObj msg)
    {
        if (msg.param2 == 0) CanvasView.Instance.AddNotice("更換失敗", 0);
        else Tell(EventConst.SETHEASCASEID, (int)msg.SubId);
    }

    static void SetRoleName() => Tell(EventConst.SETROLENAME);

    static void FirstRecharge()
    {
        Player.Recharge = true;
        Tell(EventConst.RECHARGED);
        UIFace.GetSingleton().Close(UIID.BuyHero);
    }

    static void Signin() => Tell(EventConst.ONSIGNIC);

    static void SevenDays() => Tell(EventConst.ONGETREGISTERSKY);

    static void OnRecoverPower()
    {
        Recovers(MealState.Eaten, "领取恢复体力");
        Tell(EventConst.ISGETPOWER);
    }

    static void OnRecoverBegin() => Recovers(MealState.Served, "开始恢复体力");

    static void OnRecoverEnd() => Recovers(MealState.None, "结束恢复体力");

    static void Bought(RoleTimes what, ServerMsgObj msg)
    {
        Player.SetRoleTimes(what, (int)msg.SubId);
        Tell(EventConst.BUYPOWER);
    }

    static void Recovers(int state, string logged)
    {
        EDebug.Log(logged + (state == MealState.Served));
        Player.isRecover = state;
        Tell(EventConst.RECOVERPOWER, state == MealState.Served);
    }

    static void OnSevendaysRoleData(ServerMsgObj msg, Msg.RoleMsg record)
    {
        (Player.TopUp, Player.ActivityLevel) = (record.TopUp, record.ActivityLevel);
        (Player.ActivityPower, Player.SevenDaysOverflow) = (record.ActivityPower, record.SevenDaysOverflow);
        Tell(EventConst.ONUPDATEACTIVITY);
    }
}
