using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The messages about the foes of the war map.</summary>
public sealed class RobberModule : ModuleBase<RobberModule>
{
    static RobberMgr Robbers => RobberMgr.Instance;
    static Role Me => Role.Instance;

    public static void Join() => Send(MsgId.CCMD_INVADE_JOIN, param1: Me.RoleId);

    public static void Leave() => Send(MsgId.CCMD_INVADE_LEAVE);

    public static void Challenge(Robber robber) => Send(MsgId.CCMD_INVADE_COMBAT_BEGIN, robber.Message(robber.HPs), param1: Me.RoleId);

    public static void WinUnfought(Robber robber) =>
        Send(MsgId.CCMD_INVADE_COMBAT_END, robber.Message(robber.HPs, Me.RoleId), param1: Me.RoleId, param2: 1);

    public static void Abandon()
    {
        Send(MsgId.CCMD_INVADE_COMBAT_END, WarRules.GivenUp, Me.RoleId);
        Robbers.PosID = -1;
    }

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_INVADE_BEGIN, OnCopperBegin);
        RegistEvent(MsgId.SCMD_INVADE_END, OnCopperEnd);
        RegistEvent(MsgId.SCMD_INVADE_COMBAT_BEGIN, OnCopperCombatBegin);
        OnEvenEmpty<Msg.PVEFightResponse>(MsgId.SCMD_INVADE_COMBAT_END, OnCopperCombatEnd);
        RegistEvent(MsgId.SCMD_INVADE_SYNC, OnCopperDataBegin);
    }

    protected override void Connect() => Dot(NotifyCheckType.isBeginInvade, IsAnyAbout);

    protected override void AddDots(NotifyMgr tree) => tree.Add("War", NotifyCheckType.isBeginInvade, 0);

    protected override void SignedOut()
    {
        Robbers.Clear();
        Me.isBeginPacify = Me.isInvade = Me.Apsara = false;
    }

    static bool IsAnyAbout() => Me.isBeginPacify || Me.isInvade || Me.Apsara;

    static void OnCopperBegin(ServerMsgObj msg)
    {
        var kind = WarRules.KindOf((int)msg.SubId);
        if (Enum.IsDefined(kind))
        {
            Robbers.ActivityEnd(kind); // on a new line the last ones may still be here
            RobberMgr.SetRunning(kind, true);
        }
        else Robbers.Clear();
        if (kind > 0) Join();
    }

    /// <summary>Who is fighting one of them goes on: what is won counts after they have left the map, too.</summary>
    static void OnCopperEnd(ServerMsgObj msg)
    {
        var kind = WarRules.KindOf((int)msg.param2);
        bool fights = Robbers.PosID > 0 && Robbers._Type == kind && SceneMgr.Instance.SceneName == Scene.Game
            && Fights.Instance.Plan.Type == EFightType.Invasion;
        RobberMgr.SetRunning(kind, false);
        Robbers.ActivityEnd(kind);
        if (fights) Tell(EventConst.ONCLOSEPACIFYACTIVITY);
    }

    static void OnCopperCombatBegin() => Robbers.Combat();

    static void OnCopperCombatEnd(ServerMsgObj msg, Msg.PVEFightResponse spoils)
    {
        var result = FightModule.Settlement(SettlementType.Invasion, spoils);
        Tell(EventConst.ONINVASIONEND, result.Items);
        Fights.Instance.Settle(Fights.Instance.HasWin, result);
    }

    static void OnCopperDataBegin(ServerMsgObj msg)
    {
        if (msg.body == null) return;
        if (msg.SubId == WarRules.OneFoe) Robbers.SetRobberInit(invade_item.Parser.ParseFrom(msg.body));
        else Robbers.RobberInit(invade_list.Parser.ParseFrom(msg.body));
    }
}

sealed class InvasionFight() : FightKind(EFightType.Invasion)
{
    public override StubType LineUp => StubType.War;

    public override void Report(FightOutcome outcome)
    {
        var robber = RobberMgr.Instance.Opponent!;
        var wounded = robber.Type == RobberKind.Invader ? outcome.Enemies : [];
        var (me, left) = (Role.Instance.RoleId, wounded.Select(unit => unit.IsDead ? 0 : (int)unit.CurHP));
        Send(MsgId.CCMD_INVADE_COMBAT_END, robber.Message(left, me), param1: me, param2: outcome.Win ? 1 : 0);
        RobberMgr.Instance.PosID = -1;
    }

    public override void Abandon() => RobberModule.Abandon();
}
