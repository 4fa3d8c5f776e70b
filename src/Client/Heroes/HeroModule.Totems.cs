using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// Winning, feeding and wearing totems.
partial class HeroModule
{
    const int ComposeSound = 100612, BestTree = 4;

    /// <summary>The food of the last request. The answer doesn't name it, and a refusal leaves it in the store.</summary>
    long[] _swallowed = [];

    /// <summary>The divinations of the last request.</summary>
    int _asked;

    void RegisterTotems()
    {
        OnList<Msg.TotemMsgCollect>(MsgId.SCMD_LOAD_TOTEM_DATA, ForgetTotems, OnLoadTotemData);
        On<Msg.TotemMsgCollect>(MsgId.SCMD_BUY_TOTEM, OnBuyTotem);
        On<Msg.TotemMsgCollect>(MsgId.SCMD_COMPOSE_TOTEM, ComposeTotem);
        On<Msg.TotemMsg>(MsgId.SCMD_TAKE_TOTEM, OnTakeTotem);
        On<Msg.TotemMsg>(MsgId.SCMD_TAKEOFF_TOTEM, OnTakeOffTotem);
    }

    public void OnBuyTotem(int times, bool forGold = false) =>
        Send(MsgId.CCMD_BUY_TOTEM, forGold ? 1 : 0, param2: _asked = times, openWait: true);

    /// <summary>Sells the rest of the odds that the divination gave.</summary>
    public void OnSellTotem() => Send(MsgId.CCMD_PICKUPTOTEM);

    public void ComposeTotem(long ul, IEnumerable<long> swallowed)
    {
        _swallowed = [.. swallowed];
        Send(MsgId.CCMD_COMPOSE_TOTEM, new Msg.ComposeTotem { Ul = ul, Swallow = { _swallowed } }, openWait: true);
    }

    public void OnTakeTotem(long ul, int hero) => SendTotem(MsgId.CCMD_TAKE_TOTEM, ul, hero);
    public void OnTakeOffTotem(long ul) => SendTotem(MsgId.CCMD_TAKEOFF_TOTEM, ul);

    static void SendTotem(MsgId id, long ul, int hero = 0)
    {
        if (TotemMgr.Instance.GetTotemByID(ul) != null) Send(id, new Msg.TotemCommon { Ul = ul }, hero);
    }

    static void ForgetTotems() => TotemMgr.Instance.TotemDic.Clear();

    static void OnLoadTotemData(Msg.TotemMsgCollect body) => ParseTotems(body);

    void ComposeTotem(Msg.TotemMsgCollect body)
    {
        foreach (long ul in _swallowed) TotemMgr.Instance.RemoveTotem(ul);
        _swallowed = [];
        ParseTotems(body);
        PlaySound(ComposeSound);
        Tell(EventConst.COMPOSETOTEM);
        Tell(EventConst.TOTEMDATACHANGE);
    }

    static void OnTakeTotem(Msg.TotemMsg body)
    {
        var totem = ParseTotemMsg(body);
        if (totem.HeroID == 0) return;
        SetGroove(totem.HeroID, totem.Groove, totem.ul);
        Tell(EventConst.TOTEMDATACHANGE);
    }

    static void OnTakeOffTotem(ServerMsgObj msg, Msg.TotemMsg body)
    {
        SetGroove((int)msg.SubId, (int)msg.param2, 0);
        ParseTotemMsg(body);
        Tell(EventConst.TOTEMDATACHANGE);
    }

    // Only the last totem's tree is told; those on the way there are for show.
    void OnBuyTotem(ServerMsgObj msg, Msg.TotemMsgCollect body)
    {
        if (body.Totems.Count < _asked) CanvasView.Instance.AddNotice($"銅錢用完了，只占卜了 {body.Totems.Count} 次。", 0);
        var role = Role.Instance;
        if (msg.param2 != 0) role.DiviLucky = msg.param2;
        bool isLucky = role.DiviLucky >= JsonMgr.GetSingleton().Number(DivinationRules.FullLuck);
        for (int i = 0; i < body.Totems.Count; i++)
        {
            int tree = 0;
            if (msg.SubId != 0 && i == body.Totems.Count - 1) tree = role.DiviProgress = (int)msg.SubId - 1;
            else if (msg.SubId != 0) tree = isLucky ? BestTree : Random.Shared.Next(BestTree);
            Tell(EventConst.BUYTOTEM, ParseTotemMsg(body.Totems[i]), tree);
        }
        Tell(EventConst.TOTEMDATACHANGE);
    }

    static void SetGroove(int heroId, int groove, long ul)
    {
        if (HeroMgr.Instance.GetHeroData(heroId) is not { } hero) return;
        if ((uint)groove < (uint)(hero.Totems?.Length ?? 0)) hero.Totems![groove] = ul;
        hero.ClearTotemAttr();
    }

    static void ParseTotems(Msg.TotemMsgCollect body)
    {
        foreach (var msg in body.Totems) ParseTotemMsg(msg);
    }

    static TotemData ParseTotemMsg(Msg.TotemMsg msg)
    {
        var store = TotemMgr.Instance;
        var totem = store.GetTotemByID(msg.Ul);
        if (totem == null) store.AddTotem(totem = new TotemData(msg));
        else
        {
            HeroMgr.Instance.GetHeroData(totem.HeroID)?.ClearTotemAttr();
            totem.SetData(msg);
        }
        return totem;
    }
}
