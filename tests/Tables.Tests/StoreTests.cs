using Qingshi.Pack.Tables;

namespace Qingshi.Tables.Tests;

public class StoreTests
{
    static readonly TableSet Content = GameTables.Make();

    /// <summary>The game's own tables, some of them replaced.</summary>
    static JsonMgr Tables(params (string Table, string Rows)[] changed) => new(name =>
        changed.FirstOrDefault(table => table.Table == name).Rows is { } rows ? $$"""{"Array":[{{rows}}]}""" : Content.Read(name));

    /// <summary>Client and server share a process, and each loads a store of its own.</summary>
    [Fact]
    public void Stores_that_load_at_once_lose_nothing()
    {
        string whole = TableText.Write(new JsonMgr(Content.Read).GetMonsterArray());
        var texts = new string[16];
        Parallel.For(0, texts.Length, new ParallelOptions { MaxDegreeOfParallelism = 8 },
            i => texts[i] = TableText.Write(new JsonMgr(Content.Read).GetMonsterArray()));
        Assert.All(texts, text => Assert.True(text == whole));
    }

    [Fact]
    public void Looks_up_without_allocating()
    {
        var tables = new JsonMgr(Content.Read);
        Assert.Equal("皇甫嵩", tables.GetHeroByID(11300)!.name);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int id = 11300; id < 11400; id++) tables.GetHeroByID(id);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Of_rows_with_one_id_the_first_is_found_and_strict_tables_report_them_once()
    {
        var tables = Tables(("Hero", """{"ID":5,"name":"a","stage":1},{"ID":5,"name":"b"}"""),
            ("Tower", """{"id":1,"power":1},{"id":1,"power":2}"""));
        Assert.Equal("a", tables.GetHeroByID(5)!.name);
        Assert.Equal((2, 1), (tables.GetHeroArray(true).Length, tables.GetHeroArray(false).Length));
        Assert.Null(tables.GetHeroByID(6));
        Assert.Contains("Tower", Assert.Throws<ArgumentException>(() => tables.GetTowerValue(1)).Message);
        Assert.Equal(1, tables.GetTowerValue(1)!.power);
    }

    [Fact]
    public void A_missing_or_damaged_table_is_named_and_the_next_start_tries_again()
    {
        JsonMgr.Source = name => name == "Exp" ? null : Content.Read(name);
        Assert.Contains("Exp", Assert.Throws<KeyNotFoundException>(JsonMgr.GetSingleton).Message);
        Assert.Contains("Hero", Assert.Throws<InvalidDataException>(() => Tables(("Hero", "{"))).Message);
        JsonMgr.Source = Content.Read;
        Assert.Same(JsonMgr.GetSingleton(), JsonMgr.GetSingleton());
    }

    [Fact]
    public void Derived_answers()
    {
        var tables = Tables(
            ("OpenFunc", """{"ID":1,"ui":1010,"openlevel":10},{"ID":2,"ui":1010,"openlevel":5},{"ID":3,"ui":1010,"openlevel":5}"""),
            ("Charge", """{"id":1,"type":1,"cost":6},{"id":2,"type":2,"cost":30},{"id":3,"type":1,"cost":30}"""),
            ("Vip", """{"ID":0},{"ID":1},{"ID":2}"""),
            ("ArenaAward", """{"ID":1,"range":1},{"ID":2,"range":10},{"ID":3,"range":50}"""),
            ("WarPath", """{"ID":7,"path":[{"x":0,"y":0},{"x":3,"y":4},{"x":3,"y":10}]}"""),
            ("LoginReward", """{"ID":299},{"ID":300},{"ID":331}"""),
            ("Mine", """{"id":10009,"type":1},{"id":10010,"type":1},{"id":20010,"type":2}"""),
            ("Grade", """{"grade_id":1,"level_min":1,"level_max":30},{"grade_id":2,"level_min":31,"level_max":60}"""));
        Assert.Equal(2, tables.GetFuncByUID(1010)!.ID);
        Assert.Equal([false, true, false],
            [tables.HasOpen(GameFunction.SignIn, 9), tables.HasOpen(GameFunction.SignIn, 10), tables.HasOpen(GameFunction.War, 99)]);
        Assert.Equal((1, -1, -1), (tables.GetChargeIdx(30, 1), tables.GetChargeIdx(50, 1), tables.GetChargeIdx(6, 3)));
        Assert.Equal(2, tables.GetVipById(20)!.ID);
        Assert.Null(tables.GetVipById(-1));
        Assert.Equal((2, null, null),
            (tables.GetArenaAwrardByRank(7)!.ID, tables.GetArenaAwrardByRank(0), tables.GetArenaAwrardByRank(51)));
        Assert.Equal([0, 5, 11], tables.GetWarPathDis(7)!);
        Assert.Equal([300, 331], tables.GetRewardByMonth(3).Select(r => r.ID));
        Assert.Equal([10010], tables.GetMineDataByPage(1, 2).Select(r => r.id));
        Assert.Equal(2, tables.GetGradeDataByLevel([9, 1, 2], 35)!.grade_id);
    }

    [Theory]
    [InlineData(1, 10, "1~10")]
    [InlineData(1, 11, "11~20")]
    [InlineData(1, 21, "21~...")]
    [InlineData(2, 5, "")]
    public void Brackets(int set, int value, string text) =>
        Assert.Equal(text, Tables(("Range", """{"ID":1,"range":[10,20]}""")).GetRange(set, value));

    [Fact]
    public void Skill_texts_grow_with_the_level() =>
        Assert.Equal("傷害15%，生命140，護盾11.03%", SkillText.AtLevel("傷害{1:0.05|0.01}，生命{0:120|2}，護盾{1:0.1073|0.0003}", 10));
}
