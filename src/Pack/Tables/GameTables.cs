using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Makes the configuration tables from the sheets of content/tables.</summary>
public static class GameTables
{
    /// <param name="folder">Where the sheets lie, content/tables unless told otherwise.</param>
    public static TableSet Make(string? folder = null)
    {
        var (sheets, tables) = (new SheetSet(folder ?? Path.Combine(ContentFolder.Path, "tables")), new TableSet());
        var armies = new Armies(sheets, tables);
        tables.Add("RoundPlan", FieldSheet.Read<RoundPlan>(sheets, "rounds"));
        tables.Add("RivalNames", FieldSheet.Read<RivalNames>(sheets, "rival_names"));
        tables.Add("RivalLegion", FieldSheet.Read<RivalLegion>(sheets, "rival_legions"));
        HeroTables.Add(sheets, tables);
        SkillTables.Add(sheets, tables);
        ItemTables.Add(sheets, tables);
        var walks = StageTables.Add(sheets, tables, armies);
        ModeTables.Add(sheets, tables, armies);
        armies.AddTables();
        WarTables.Add(sheets, tables, walks);
        ShopTables.Add(sheets, tables);
        LootTables.Add(sheets, tables);
        ActivityTables.Add(sheets, tables);
        TaskTables.Add(sheets, tables);
        TextTables.Add(sheets, tables);
        InterfaceTables.Add(sheets, tables);
        // The tutorial points at nodes of the screens.
        tables.Add("Guide", FieldSheet.Read<GuideConfig>(sheets, "guide"));
        tables.Add("GuideGroup", FieldSheet.Read<GuideGroup>(sheets, "guide_groups"));
        // After all that gives something.
        SourceTables.Add(sheets, tables);
        // Last, since all others name pictures and resources.
        AssetTables.Add(sheets, tables);
        return tables;
    }
}
