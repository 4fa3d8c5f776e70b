using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Makes the configuration tables from the sheets of content/tables.</summary>
public static class GameTables
{
    /// <param name="folder">Where the sheets lie, content/tables unless told otherwise.</param>
    public static TableSet Make(string? folder = null)
    {
        var (world, tables) = (new World(folder ?? Path.Combine(ContentFolder.Path, "tables")), new TableSet());
        var armies = new Armies(world, tables);
        tables.Add("RoundPlan", FieldSheet.Read<RoundPlan>(world, "rounds"));
        tables.Add("RivalNames", FieldSheet.Read<RivalNames>(world, "rival_names"));
        tables.Add("RivalLegion", FieldSheet.Read<RivalLegion>(world, "rival_legions"));
        HeroTables.Add(world, tables);
        SkillTables.Add(world, tables);
        ItemTables.Add(world, tables);
        var walks = StageTables.Add(world, tables, armies);
        ModeTables.Add(world, tables, armies);
        armies.AddTables();
        WarTables.Add(world, tables, walks);
        ShopTables.Add(world, tables);
        LootTables.Add(world, tables);
        ActivityTables.Add(world, tables);
        TaskTables.Add(world, tables);
        TextTables.Add(world, tables);
        InterfaceTables.Add(world, tables);
        // The tutorial points at nodes of the screens.
        tables.Add("Guide", FieldSheet.Read<GuideConfig>(world, "guide"));
        tables.Add("GuideGroup", FieldSheet.Read<GuideGroup>(world, "guide_groups"));
        // After all that gives something.
        SourceTables.Add(world, tables);
        // Last, since all others name pictures and resources.
        AssetTables.Add(world, tables);
        return tables;
    }
}
