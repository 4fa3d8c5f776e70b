using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

// He fights as the client does, on automatic and at the higher speed.
partial class Lord
{
    /// <summary>Loading, the result panel and the way to the next fight.</summary>
    const int SecondsAround = 12;

    readonly FightTables _rules = new(tables, diary.Fault);
    readonly Random _luck = new(seed);
    (Knowledge? Of, int Changes, Msg.FightUnit[] Units) _mustered;
    int _sparringPartner;

    /// <summary>The heroes of his line-up, strongest first.</summary>
    public Msg.HeroMsg[] Five => [.. Knows.LineUps.Pve.Select(seat => Knows.Heroes[seat.Heroid]).OrderByDescending(hero => hero.Fighting)];

    public int Power => Five.Sum(hero => hero.Fighting);

    /// <summary>His line-up for a fight. He doesn't reckon its attributes: the server tells them to whoever asks to spar.</summary>
    public List<FightUnitData> Own()
    {
        if (_sparringPartner == 0)
        {
            var ranking = Ask(MsgId.CCMD_RANK_LIST, subId: (int)RankingType.RANK_LV).Body<rankList>(MsgId.SCMD_RANK_LIST);
            _sparringPartner = (int)ranking.Items[0].Uid;
        }
        if (_mustered.Of != Knows || _mustered.Changes != Knows.Changes)
        {
            var sides = Ask(MsgId.CCMD_EXERCISE_START, subId: _sparringPartner).Body<Msg.ExerciseFightList>(MsgId.SCMD_EXERCISE_START);
            _mustered = (Knows, Knows.Changes, [.. sides.OwnFighters]);
        }
        return Placed(_mustered.Units, Knows.LineUps.Pve);
    }

    public static List<FightUnitData> Placed(IEnumerable<Msg.FightUnit> fighters, IEnumerable<Msg.StubNode> seats) =>
        Client.Heroes.LineUps.Placed(fighters, seats.Select(seat => (seat.Pos, seat.Heroid)));

    /// <summary>His line-up against the waves of monsters that a table names.</summary>
    public FightOutcome Fight(string mode, int place, EFightType type, int[] waves) =>
        Fight(mode, type, Own(), UnitStart.Waves(tables, waves), place);

    /// <param name="mode">Under which name the diary counts it.</param>
    /// <param name="place">The number of the stage, tier, star or gate.</param>
    public FightOutcome Fight(
        string mode, EFightType type, List<FightUnitData> own, List<List<FightUnitData>> waves, int place = 0, bool recovers = true,
        bool records = false)
    {
        if (place > 0) diary.Meet(new(mode, place, Level, type, own, waves, recovers));
        var fight = new FightLogic(_rules, _luck) { PVEAutoFight = true };
        fight.SetFightUnit(own, waves, type, isRecord: records);
        fight.FightOverAward = recovers;
        fight.RecordDatas?.MapId = tables.Number(ArenaRules.Map);
        Wait(FightRunner.Run(fight) / FightLogic.SpeedUpScale + SecondsAround);
        diary.Fought(mode, fight.HasWin);
        return new(fight.HasWin, fight.Fighters, fight.EnemyFighters[0], records ? RecordText.Write(fight.RecordDatas!) : "");
    }
}
