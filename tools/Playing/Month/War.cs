using Qingshi.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Each evening he fights the last minutes of a round of the war, takes the award and hunts robbers during the truce.</summary>
sealed class War(Lord lord)
{
    const int SecondsAtTheFront = 180, SecondsForAFight = 70;

    /// <summary>With less of his health he rests.</summary>
    const double FitToMarch = 0.7;

    JsonMgr Tables => lord.Tables;
    MsgHead Announced => lord.Knows.Latest(MsgId.SCMD_WAR_AWARD).Head;
    bool IsOn => Announced.param1 == 1;

    /// <summary>Until the war or the truce ends.</summary>
    long SecondsLeft => Announced.param2 - lord.Knows.SecondsSince(MsgId.SCMD_WAR_AWARD);

    public void AwaitTheEnd() => lord.Visit(GameFunction.War, () =>
    {
        if (!IsOn) lord.Wait(SecondsLeft);
        lord.Wait(SecondsLeft - SecondsAtTheFront);
    });

    public void Wage() => lord.Visit(GameFunction.War, () =>
    {
        Order(WarRequest.Enter);
        for (long arrives = 0; IsOn;)
        {
            if (lord.Time >= arrives && NextCity() is { } city)
            {
                Order(WarRequest.March, city);
                arrives = lord.Time + WarRules.MarchSeconds;
            }
            foreach (var result in lord.Wait(1)[MsgId.SCMD_WAR_BATTLE_RESULT]) lord.Diary.Fought("war for a city", result.Head.sub_id == 1);
        }
        Order(WarRequest.Award);
        Hunt();
        Order(WarRequest.Leave);
    });

    void Order(WarRequest request, int city = 0) => lord.Do(MsgId.CCMD_WAR_REQUEST, subId: (int)request, param1: (uint)city);

    /// <summary>The first step to the nearest city that burns or isn't his kingdom's; null while he had better stay.</summary>
    int? NextCity()
    {
        var team = lord.Knows.Latest(MsgId.SCMD_WAR_PLAYER_HP).Read<Msg.WarPlayerState>();
        var map = lord.Knows.Latest(MsgId.SCMD_WAR_STATE).Read<Msg.WarState>();
        int here = (int)team.CurCity, camp = lord.Role.Camp;
        if (team.Revivecd != 0 || map.Fight[here - 1] || team.Hp < FitToMarch * team.MaxHp) return null;
        HashSet<int> seen = [here];
        for (Queue<(int City, int? FirstStep)> open = new([(here, null)]); open.TryDequeue(out var from);)
        {
            foreach (int next in City(from.City).city.Where(id => !City(id).IsClosedTo(camp) && seen.Add(id)))
            {
                if (map.City[next - 1] != camp || map.Fight[next - 1]) return from.FirstStep ?? next;
                open.Enqueue((next, from.FirstStep ?? next));
            }
        }
        return null;
    }

    JsonData.WarCity City(int id) => Tables.GetWarCityByID(id)!;

    /// <summary>One invader, with whom he stays until he falls, then robbers and chests.</summary>
    void Hunt()
    {
        for (int wins = 0; wins < Tables.GetWarPlan().raids && SecondsLeft > SecondsForAFight;)
        {
            var foes = lord.Ask(MsgId.CCMD_INVADE_JOIN).Body<invade_list>(MsgId.SCMD_INVADE_SYNC).Items.Where(foe => !foe.Finish);
            if ((wins == 0 ? foes.MaxBy(IsInvader) : foes.MinBy(IsInvader)) is not { } next) break;
            if (Fight(next)) wins++;
        }
        lord.Ask(MsgId.CCMD_INVADE_LEAVE);
    }

    static bool IsInvader(invade_item foe) => WarRules.KindOf(foe.Type) == RobberKind.Invader;

    bool Fight(invade_item foe)
    {
        lord.Ask(MsgId.CCMD_INVADE_COMBAT_BEGIN, foe);
        var waves = UnitStart.Waves(Tables, Tables.GetGradeDataByLevel(Tables.GetGradeNPCyId(foe.Id)!.grade, lord.Level)!.monsters);
        foreach (var (unit, left) in waves[0].Zip(foe.Hps)) unit.CurHP = left;
        bool isInvader = IsInvader(foe);
        var outcome = lord.Fight(isInvader ? "invader" : "robber", EFightType.Invasion, lord.Own(), waves, recovers: !isInvader);
        foe.Hps.Clear();
        if (isInvader) foe.Hps.Add(outcome.Enemies.Select(unit => unit.IsDead ? 0 : (int)unit.CurHP));
        lord.Do(MsgId.CCMD_INVADE_COMBAT_END, foe, param2: outcome.Win ? 1 : 0);
        return outcome.Win;
    }
}
