/*
 * Builds the whole TableSet in one pass: a World reads the sheets, and the table classes take
 * their lines from it and add rows to the shared set. Armies is shared too, since stages put their
 * waves into it while their own rows are made.
 */
namespace Qingshi.Pack.Tables;

/// <summary>Makes the configuration tables from the sheets of content/tables.</summary>
public static class GameTables
{
    /// <summary>
    /// Written as empty arrays. Keep the blank at the end of each piece, or two names run together
    /// at the seam.
    /// </summary>
    const string WithoutRows = "ActivityDate ActivityList ArenaAward ArenaPeakAward Beauty Charge ClickToJump CorpsLevel Ction Daily " +
        "Dialog DinnerConfig Donate DonateSpend DropOrder Expression First GM Grade GradeNPC Guide GuideGroup " +
        "GuildResource HebdomadAward InvadeWay Journey Klotski KlotskiAeward KlotskiSort Lead LimitHero " +
        "LoginReward Mine NavigateShow OnLine OpenFunc Questions Random Range RankingList Res RoleCase " +
        "ServerDistrict ServerRegion SevenCharge SevenDaysList Sevenstar SevenstarReward ShopRefresh Sound " +
        "Sprite Story StrategyIntroduce Stronger Stub Task Tower UI Vip WarCity WarPath WarSolider";

    /// <param name="folder">Where the sheets lie, content/tables unless told otherwise.</param>
    public static TableSet Make(string? folder = null)
    {
        var (world, tables) = (new World(folder ?? Path.Combine(ContentFolder.Path, "tables")), new TableSet());
        var armies = new Armies(world, tables);
        HeroTables.Add(world, tables);
        SkillTables.Add(world, tables);
        ItemTables.Add(world, tables);
        var walks = StageTables.Add(world, tables, armies);
        // Must follow StageTables.Add, which hands the armies over.
        armies.AddTables();
        TextTables.Add(world, tables);
        tables.AddText("ClientCfg", """{"ip":"127.0.0.1","port":7101,"test":0}""");
        foreach (var name in WithoutRows.Split(' ')) tables.AddText(name, """{"Array":[]}""");
        return tables;
    }
}
