using System.Text;
using Qingshi.Battle.Record;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

public class RecordTests
{
    readonly TestTables tables = new();

    /// <param name="fight">It has ended.</param>
    /// <param name="held">Seconds for which a lesson holds it up.</param>
    RecordData Fight(out FightLogic fight, float held = 0)
    {
        var live = fight = new FightLogic(tables.Build(), new Random(3));
        live.SetFightUnit(
            [Unit(stub: 51), Unit(stub: 53, hp: 300), Unit(Archer, 13)], [[Unit(stub: 52), Unit(stub: 53, hp: 600)]],
            EFightType.Arena, isRecord: true);
        RecordData? record = null;
        live.Events.RecordOver += over => record = over;
        live.Events.FightStateChange += state =>
        {
            if (state == FightState.Fight)
                live.Summon(Soldier, 1, true, 1, 0);
        };
        FightRunner.Run(live, _ => live.FightPause = live.AccRoundTime > 1 && (held -= FightRunner.Step) > 0);
        return record!;
    }

    [Fact]
    public void A_record_that_was_written_and_read_shows_the_same_fight()
    {
        var record = Fight(out var fight);
        string text = RecordText.Write(record);
        Assert.Contains("\"ActiveSkilllDatas\"", text);
        Assert.Contains("\"Pos\":{\"x\":", text);

        var replay = new FightLogic(tables.Build(), new Random(4));
        Assert.True(replay.SetRecord(RecordText.Read(Encoding.UTF8.GetBytes(text))!, true));
        int summoned = 0;
        replay.Events.CreateSummon += unit => summoned += unit.GridPos;
        FightRunner.Run(replay);

        Assert.Equal(fight.HasWin, replay.HasWin);
        Assert.Equal(75, summoned);
        Assert.Equal(Result(fight), Result(replay));
    }

    [Fact]
    public void A_record_leaves_out_how_long_everybody_waited_for_the_player() =>
        Assert.InRange(Fight(out _, held: 60).OverTime, 1, Fight(out _).OverTime + 10);

    static IEnumerable<string> Result(FightLogic fight) => fight.AllFighters.OrderBy(unit => unit.UID)
        .Select(unit => $"{unit.UID} {unit.HeroId} {unit.IsEnemy} {unit.IsDead} {unit.CurHP} {unit.HarmCount}");

    public static TheoryData<string, Action<RecordData>> Faults => new()
    {
        { "fog", record => record.FogParams = [1, 2] },
        { "no length", record => record.OverTime = 0 },
        { "no side", record => record.Enemies.Clear() },
        { "missing part", record => record.Fighters[0].PopDatas = null! },
        { "missing unit", record => record.Fighters[0] = null! },
        { "missing start", record => record.Enemies[0].InitData = null! },
        { "doubled id", record => record.Enemies[0].InitData.UID = 1 },
        { "unknown hero", record => record.Fighters[1].InitData.ID = 4711 },
        { "absurd health", record => record.Fighters[1].InitData.MaxHP = long.MaxValue },
        { "absurd place", record => record.Fighters[0].PathDatas.Add(new PathData { Pos = new(1e30f, 0) }) },
        { "absurd time", record => record.Bullets.Add(new BulletRecord { Time = -1 }) }
    };

    [Theory, MemberData(nameof(Faults))]
    public void A_broken_record_is_refused(string name, Action<RecordData> spoil)
    {
        var record = Fight(out _);
        spoil(record);
        var replay = new FightLogic(tables.Build(), new Random(4));
        Assert.False(replay.SetRecord(record, true), name);
        Assert.False(replay.CreateFight());
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("""{"Fighters": 5}""")]
    [InlineData("""{"MapId": "NaN"}""")]
    public void A_text_that_is_no_record_gives_none(string text) =>
        Assert.Null(RecordText.Read(Encoding.UTF8.GetBytes(text)));
}
