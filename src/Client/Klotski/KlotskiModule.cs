using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>The puzzle's messages and its red dot.</summary>
public sealed class KlotskiModule : ModuleBase<KlotskiModule>
{
    static KlotskiMgr Puzzle => KlotskiMgr.Instance;

    public static int Resets => (int)JsonMgr.GetSingleton().Number(KlotskiRules.ResetsADay);
    public static int ResetsLeft => Math.Max(Resets - Role.Instance.KlotskiRTime, 0);

    protected override void Register()
    {
        On<klotski_collect>(MsgId.SCMD_GET_KLOTSKI, OnKlotskiKlotski);
        RegistEvent(MsgId.SCMD_KLOTSKI_RESET, OnKlotskiReset);
        RegistEvent(MsgId.SCMD_KLOTSKI_REFRESH, OnKlotskiRefresh);
        RegistEvent(MsgId.SCMD_KLOTSKI_ESCAPE, OnKlotskiEscape);
        RegistEvent(MsgId.SCMD_KLOTSKI_CLEARANCE, OnKlotskiClearance);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Klotski, CanReset);
        ItemWays.Supply(UIID.Klotski, new(_ => Puzzle.isKlotskiPass && ResetsLeft == 0 ? Way.UsedUp : ""));
    }

    protected override void AddDots(NotifyMgr tree) => tree.Add("Challenge/klotski/reset_btn", NotifyCheckType.Klotski);

    protected override void SignedOut() => Puzzle.ResetType();

    public void Load() => Send(MsgId.CCMD_GET_KLOTSKI);

    public void ResetTo(DifficultyType difficulty)
    {
        Puzzle.CheckedType = difficulty;
        Send(MsgId.CCMD_KLOTSKI_RESET);
    }

    /// <summary>A request about the board in play. Nothing changes here before its answer.</summary>
    public void SendKlost(MsgId request) => Send(request, (int)Puzzle._type, openWait: true);

    static bool CanReset() => ResetsLeft > 0 && Role.Instance.HasOpen(GameFunction.Puzzle);

    void OnKlotskiKlotski(klotski_collect saved) => Puzzle.SynchronizationKlotski(saved);

    void OnKlotskiReset(ServerMsgObj msg)
    {
        Role.Instance.KlotskiRTime = (int)msg.SubId;
        (Puzzle.isKlotskiPass, Puzzle._type) = (false, Puzzle.CheckedType);
        Puzzle.Clear(ison: true);
        Tell(EventConst.KLOTSKIRESET, Puzzle.CheckedType, true);
        Puzzle.SendData();
    }

    void OnKlotskiRefresh() => Tell(EventConst.KLOTSKIREFRESH);

    void OnKlotskiEscape()
    {
        OnKlotskiClearance();
        Tell(EventConst.ESCAPEFROM);
    }

    void OnKlotskiClearance()
    {
        Puzzle.isKlotskiPass = true;
        Puzzle.Acquisition();
    }
}
