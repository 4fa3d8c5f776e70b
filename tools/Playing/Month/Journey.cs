using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>The road west, once a day, until nobody is left who could go on. After a whole journey he tries the hard road.</summary>
sealed class Journey(Lord lord, Team team)
{
    /// <summary>The cheapest ones, bought when the first hero has fallen.</summary>
    const int Encouragements = 2;

    /// <summary>After so many defeats in a row his reserves are not worth the time.</summary>
    const int Patience = 2;

    bool _hasArrived;

    public void Travel() => lord.Visit(GameFunction.Journey, () =>
    {
        if (!lord.FirstToday("journey")) return;
        var run = lord.Knows.Latest(MsgId.SCMD_JOURNEY_SYNC).Read<Msg.JourneyInfo>();
        if (run.HeroRemain.Count > 0) run = SetOutAnew();
        var (guards, road) = (run.Objs, run.IsNormal == JourneyRules.Normal ? "journey" : "hard journey");
        for (int defeats = 0; defeats < Patience && run.Progress < JourneyRules.Finished && SendOut(run);)
        {
            run = Fight(road, run, guards[JourneyRules.StageOf(run.Progress) - 1]);
            bool won = run.Progress % 2 == 0;
            if (won) run.Progress = (int)Step(JourneyStep.Chest).Head(MsgId.SCMD_JOURNEY_REWARD).param1;
            defeats = won ? 0 : defeats + 1;
        }
        _hasArrived = run.Progress == JourneyRules.Finished;
        lord.Diary.Fought($"{road}, all of it", _hasArrived);
    });

    Msg.JourneyInfo SetOutAnew() =>
        Step(JourneyStep.Restart, _hasArrived ? JourneyRules.Hard : JourneyRules.Normal).Body<Msg.JourneyInfo>(MsgId.SCMD_JOURNEY_SYNC);

    Answer Step(JourneyStep step, int parameter = 0, Msg.ResidueList? report = null) =>
        lord.Do(MsgId.CCMD_JOURNEY, report, (int)step, param2: parameter);

    /// <summary>False when all have fallen.</summary>
    bool SendOut(Msg.JourneyInfo run)
    {
        var standing = lord.Five.Concat(Team.Reserves(lord).OrderByDescending(hero => hero.Fighting))
            .Where(hero => !run.DiedList.Contains(hero.Id)).Take(FormationRules.MostHeroes).ToArray();
        if (standing.Length == 0) return false;
        team.March(standing);
        while (run.DiedList.Count > 0 && run.Encourage < Encouragements && lord.Gold >= lord.Tables.EncouragementPrice(run.Encourage))
            run.Encourage = (int)Step(JourneyStep.Encourage).Head(MsgId.SCMD_ENCOURAGERES).param1;
        return true;
    }

    Msg.JourneyInfo Fight(string road, Msg.JourneyInfo run, Msg.ArenaObj guard)
    {
        var sides = Step(JourneyStep.Fight, (int)guard.Uid).Body<Msg.ArenaFightList>(MsgId.SCMD_JOURNEYBATTLE_START);
        var own = Wounded(Lord.Placed(sides.OwnFighters, lord.Knows.LineUps.March), run.HeroRemain);
        var foes = Wounded(Lord.Placed(sides.Fighters, guard.Pvpdefend), run.MonsterRemain);
        var outcome = lord.Fight(road, EFightType.March, own, [foes], JourneyRules.StageOf(run.Progress),
            recovers: run.IsNormal == JourneyRules.Normal);
        var answer = Step(JourneyStep.Report, outcome.Win ? 1 : 0, JourneyResidue.Report(outcome.Own, outcome.Enemies));
        return answer.Body<Msg.JourneyInfo>(MsgId.SCMD_JOURNEYBATTLE_END);
    }

    static List<FightUnitData> Wounded(List<FightUnitData> units, IEnumerable<Msg.Residue> residues) =>
        JourneyResidue.Wounded(units, [.. residues.Select(JourneyResidue.Read)]);
}
