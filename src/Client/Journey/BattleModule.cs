using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Journey;

/// <summary>The messages of the journey. Its state is <see cref="Role.Journey"/>.</summary>
public sealed class BattleModule : ModuleBase<BattleModule>
{
    public static int RestartsLeft => JsonMgr.GetSingleton().JourneysADay(Role.Instance.Vip) - Role.Instance.JourmeyReplaceTimes;

    /// <summary>Why the army can't be encouraged further; null while it can.</summary>
    public static string? WhyNoEncouragement =>
        Journey.Level >= JourneyRules.Finished - 1 ? JourneyRules.NobodyLeft
        : Journey.BuffID >= JourneyRules.MostEncouragements ? JourneyRules.FullyEncouraged : null;

    static JourneyData Journey => Role.Instance.Journey!;

    public void OnJourneyRequest(JourneyStep step, int parameter = 0) =>
        Send(MsgId.CCMD_JOURNEY, subId: (int)step, param2: parameter, openWait: true);

    protected override void Register()
    {
        On<Msg.JourneyInfo>(MsgId.SCMD_JOURNEY_SYNC, SyncJourneyData);
        RegistEvent(MsgId.SCMD_ENCOURAGERES, OnEncourageRespose);
        On<Msg.ArenaFightList>(MsgId.SCMD_JOURNEYBATTLE_START, JourneyGameStart);
        On<Msg.JourneyInfo>(MsgId.SCMD_JOURNEYBATTLE_END, OnJourneyGameEnd);
        RegistEvent(MsgId.SCMD_JOURNEY_REWARD, OnGetJourneyAward);
        On<Msg.JourneyInfo>(MsgId.SCMD_JOURNEY_RELIVE, OnJourneyReLive);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Journey, MayRestart);
        ItemWays.Supply(UIID.Journey, new(_ => Role.Instance.Journey is { IsOver: true } && RestartsLeft < 1 ? Way.UsedUp : ""));
        Templates.Add("journey", JourneyRoad.Make);
    }

    protected override void AddDots(NotifyMgr tree) => tree.Add("Journey/panel", NotifyCheckType.Journey);

    protected override void SignedOut() => Role.Instance.Journey = null;

    static bool MayRestart() => RestartsLeft > 0 && Role.Instance.HasOpen(GameFunction.Journey);

    void SyncJourneyData(Msg.JourneyInfo info)
    {
        Role.Instance.Journey = new(info);
        JourneyRoad.Prepare(Journey.JsonData);
        Tell(EventConst.JOURNEYREPLACE);
    }

    static void OnEncourageRespose(ServerMsgObj msg)
    {
        Journey.BuffID = (int)msg.param1;
        Tell(EventConst.ENCOURAGETIMERCHANGE, Journey.BuffID);
        Tell(EventConst.JOURNEYENCOURAGE);
    }

    static void JourneyGameStart(Msg.ArenaFightList sides)
    {
        var (journey, guard) = (Journey, Journey.Opponent!);
        var placed = LineUps.Placed(sides.OwnFighters, Role.Instance.GetStubData(StubType.March));
        var own = JourneyResidue.Wounded(placed, journey.HeroRemain);
        var seats = guard.LineUp.Select(seat => (seat.Slot, seat.Hero.HeroId));
        var foes = JourneyResidue.Wounded(LineUps.Placed(sides.Fighters, seats), journey.MonsterRemain);
        Fights.Instance.Start(new(EFightType.March, own, [foes], Battlefield.Journey(journey.IsNormal))
        {
            Title = guard.Card.Nickname, IsRecorded = true, Recovers = journey.IsNormal,
        });
    }

    static void OnJourneyGameEnd(ServerMsgObj msg, Msg.JourneyInfo info)
    {
        bool won = msg.SubId == 1;
        Journey.SetData(info);
        Tell(EventConst.ONJOURNEYFIGHTENDRESPONSE, won);
        Tell(EventConst.JOURNEYREPLACE);
        Fights.Instance.Settle(won, new() { Type = SettlementType.March });
    }

    static void OnGetJourneyAward(ServerMsgObj msg)
    {
        Journey.Level = (int)msg.param1;
        JourneyRoad.Prepare(Journey.JsonData);
    }

    static void OnJourneyReLive(Msg.JourneyInfo info)
    {
        Role.Instance.Journey = new(info);
        Tell(EventConst.ONUPDATESTUB);
    }
}

sealed class JourneyFight() : FightKind(EFightType.March)
{
    public override StubType LineUp => StubType.March;

    public override void Report(FightOutcome outcome) => Send(
        MsgId.CCMD_JOURNEY, JourneyResidue.Report(outcome.Own, outcome.Enemies), (int)JourneyStep.Report, param2: outcome.Win ? 1 : 0);

    /// <summary>The road opens over the field, so that the next fight is only a click away. Back from there is the city.</summary>
    public override void Leave()
    {
        (Fights.Instance.Logic.FightPause, Clock.Scale) = (true, 1);
        UIFace.GetSingleton().ForgetWayBack();
        UIFace.GetSingleton().Open(UIID.Journey);
    }
}
