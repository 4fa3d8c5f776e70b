using Qingshi.Client.Login;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>
/// The messages that belong to no feature alone. It keeps nothing: each goes to the record or manager that owns the data, or
/// on the event bus. A feature takes its own messages of this module number itself.
/// </summary>
public sealed partial class MiscModule : ModuleBase<MiscModule>
{
    const int UnknownError = 1;

    static Role Player => Role.Instance;

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_ERROR_RESP, OnErrorResp);
        On<tipsString>(MsgId.ECMD_GM_OPERATION, OnErrorString);
        On<Msg.ArenaFightList>(MsgId.SCMD_GM_OPERATION, (_, fight) => GMoperation(fight));
        On<Msg.RoleMsg>(MsgId.SCMD_GM_UPDATE_ROLE_BASE, (_, record) => Player.SetData(record, init: false));

        RegistEvent(MsgId.SCMD_BUY_COINS, msg =>
        {
            Player.SetRoleTimes(RoleTimes.BuyCopper, (int)msg.SubId);
            Tell(EventConst.BUYCOPPER, (int)msg.param2);
            Tell(EventConst.BUYITEM, false);
        });
        RegistEvent(MsgId.SCMD_BUY_POWER, msg => Bought(RoleTimes.BuyPower, msg));
        RegistEvent(MsgId.SCMD_BUY_VIGOUR, msg => Bought(RoleTimes.BuyVigour, msg));

        RegistEvent(MsgId.SCMD_ROLE_CASE, msg =>
        {
            if (msg.param2 == 0) CanvasView.Instance.AddNotice("更換失敗", 0);
            else Tell(EventConst.SETHEASCASEID, (int)msg.SubId);
        });
        RegistEvent(MsgId.SCMD_ROLE_NAME, _ => Tell(EventConst.SETROLENAME));
        RegistEvent(MsgId.SCMD_FIRST_RECHARGE, _ =>
        {
            Player.Recharge = true;
            Tell(EventConst.RECHARGED);
            UIFace.GetSingleton().Close(UIID.BuyHero);
        });

        RegistEvent(MsgId.SCMD_ROLE_SINGNIN, _ => Tell(EventConst.ONSIGNIC));
        RegistEvent(MsgId.SCMD_ROLE_SEVENDAYS, _ =>
        {
            Tell(EventConst.ONGETREGISTERSKY);
            Tell(EventConst.NOTIFYCHECK, NotifyCheckType.Sevendays);
        });
        On<Msg.RoleMsg>(MsgId.SCMD_SEVENDAYS_ROLE_DATA, OnSevendaysRoleData);

        foreach (var consorts in new[] { MsgId.SCMD_COPPERPEACOCK_DATA, MsgId.SCMD_COPPERPEACOCK_CULTIVATE })
            RegistEvent(consorts, _ => HeroMgr.Instance.ClearPeacockattr());

        RegistEvent(MsgId.SCMD_DAILY_GETAWAERD, _ => Tell(EventConst.DAILYGETAWARD));
        RegistEvent(MsgId.SCMD_TASK_GETAWAERD, _ => Tell(EventConst.TASKGETAWARD));
        RegistEvent(MsgId.SCMD_MAIL_DELETE, _ => Tell(EventConst.DELETEMAIL));

        RegistEvent(MsgId.SCMD_RECOVER_POWER, _ =>
        {
            Recovers(2, "领取恢复体力");
            Tell(EventConst.ISGETPOWER);
        });
        RegistEvent(MsgId.SCMD_RECOVER_BEGIN, _ => Recovers(1, "开始恢复体力"));
        RegistEvent(MsgId.SCMD_RECOVER_END, _ => Recovers(0, "结束恢复体力"));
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
        if (msg.SubId == UnknownError) EDebug.LogError("服务器发生未知错误");
        else if (JsonMgr.GetSingleton().GetGlobalStringByID((int)msg.SubId) != null) CanvasView.Instance.AddNotice((int)msg.SubId);
        else CanvasView.Instance.AddNotice($"錯誤碼:{msg.SubId},未找到對應描述", 0);
    }

    static void OnErrorString(ServerMsgObj msg, tipsString words)
    {
        CanvasView.Instance.ClearWaiting();
        CanvasView.Instance.AddNotice(words.Tips, (int)msg.param1);
    }

    static void Bought(RoleTimes what, ServerMsgObj msg)
    {
        Player.SetRoleTimes(what, (int)msg.SubId);
        Tell(EventConst.BUYPOWER);
    }

    static void Recovers(int state, string logged)
    {
        EDebug.Log(logged + (state == 1));
        Player.isRecover = state;
        Tell(EventConst.RECOVERPOWER, state == 1);
    }

    static void OnSevendaysRoleData(ServerMsgObj msg, Msg.RoleMsg record)
    {
        (Player.TopUp, Player.ActivityLevel) = (record.TopUp, record.ActivityLevel);
        (Player.ActivityPower, Player.SevenDaysOverflow) = (record.ActivityPower, record.SevenDaysOverflow);
        Tell(EventConst.NOTIFYCHECK, NotifyCheckType.Sevendays);
        Tell(EventConst.ONUPDATEACTIVITY);
    }
}
