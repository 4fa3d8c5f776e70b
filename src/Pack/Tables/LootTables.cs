/*
 * Builds the StageLoot table and the DropGroup table. Drop groups come from four sources that
 * share one range of ids: the five divination trees, the oracle shell, items with contents and the
 * boxes sheet. The trees are made first because the shell's group is cut from one of them.
 */
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>What stages, boxes, consumed items and the divination give, for the game server.</summary>
static class LootTables
{
    /// <summary>
    /// ShellTree is the number of the tree, counted from 1, whose odds the shell borrows.
    /// </summary>
    const int OracleShell = 40061, ShellTree = 3;

    public static void Add(SheetSet sheets, TableSet tables)
    {
        tables.Add("StageLoot", sheets.Stages.Select(Stage));
        var trees = Enumerable.Range(1, 5).Select(tree => Tree(sheets, tree)).ToArray();
        // The shell gives what tree 3 gives without the broken tile. The chances of the totems
        // stay as they are and are not scaled up to fill the gap.
        Drop[] totems = [.. trees[ShellTree - 1].drops.Where(drop => drop.item != DivinationRules.BrokenTile)];
        // BOX and PAYBOX are left out, as ItemTables already writes their contents. A consumed
        // item gives each of its things with chance 100, whereas the boxes sheet states a chance
        // for each.
        tables.Add("DropGroup", trees
            .Append(new DropGroup { ID = OracleShell, drops = totems })
            .Concat(sheets.Items.Where(line => (FuncType)line.Int("type") is not (FuncType.BOX or FuncType.PAYBOX))
                .Where(line => line["contents"] != "")
                .Select(line => new DropGroup { ID = line.Id,
                    drops = [.. line.Items("contents").Select(thing => new Drop { item = thing.Item, num = thing.Count, chance = 100 })] }))
            .Concat(sheets.Sheet("boxes").Select(line => new DropGroup { ID = line.Id, drops = Drops(line, "contents") })));
    }

    static StageLoot Stage(Line line)
    {
        // A legion's boss costs its funds, not stamina.
        int stamina = line["kind"] == "boss" ? 0 : line.Int("stamina");
        // Levels above 90 are paid as level 90.
        int level = Math.Min(90, line.Int("level"));
        // Rewards grow with the stamina spent: 6 stamina give 60 roleexp and six times the copper
        // of the level. For a boss these are all 0, and only first and drops remain.
        return new StageLoot
        {
            ID = line.Id, roleexp = 10 * stamina, copper = Curves.Copper(level) * stamina, pool = Curves.Pool(level) * stamina,
            heroexp = stamina == 0 ? 0 : Curves.Lesson(level),
            first = [.. line.Items("first_clear").Select(thing => new AwardData { item = thing.Item, num = thing.Count })],
            drops = Drops(line, "drops")
        };
    }

    /// <summary>The better the tree, the rarer the broken tile.</summary>
    static DropGroup Tree(SheetSet sheets, int tree)
    {
        // Each totem's line needs odds for every tree, five in all.
        var totems = sheets.Totems
            .Select(line => new Drop { item = line.Id, num = 1, chance = line.Numbers("odds_by_tree")[tree - 1] }).ToArray();
        // The tile takes what the totems leave of 100: odds that sum to 70 leave 30, and a sum
        // above 100 leaves 0.
        var tile = new Drop { item = DivinationRules.BrokenTile, num = 1, chance = Math.Max(0, 100 - totems.Sum(totem => totem.chance)) };
        return new DropGroup { ID = tree, drops = [.. totems, tile] };
    }

    static Drop[] Drops(Line line, string column) =>
        [.. line.Items(column).Select(thing => new Drop { item = thing.Item, num = thing.Count, chance = thing.Chance })];
}
