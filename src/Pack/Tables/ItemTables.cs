/*
 * Builds the item table and the tables of gear, gems and totems. The Item table gathers goods,
 * equipment, gems, totems, hero pieces, whole heroes and bonds, so their ids share one range of
 * numbers. Plain makes the common part of a row, and Item, Gear and Totem add what their kind
 * needs; hero items and bonds are written out on their own. AddGear, AddGems and AddTotems then
 * describe the same ids further, with attributes, prices and upgrades.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Everything that lies in a bag, with the tables of gear, gems and totems.</summary>
static class ItemTables
{
    /// <summary>
    /// GemTabs is the base for the pictures of the gem tabs, with two numbers to each family.
    /// </summary>
    const int LargestHeap = 9999, GemTabs = 25200;

    /// <summary>From a book or a horse to the picture of its name.</summary>
    const int ToName = 30000;

    public static void Add(SheetSet sheets, TableSet tables)
    {
        // Bonds are listed twice, as items here and as equipment in AddGear.
        var relations = sheets.Relations.ToArray();
        tables.Add("Item", sheets.Items.Select(line => Item(sheets, tables, line))
            .Concat(sheets.Equipment.Select(line => Gear(sheets, tables, line)))
            .Concat(sheets.Gems.Select(line => Plain(tables, line, FuncType.DIAMOND, line["description"], line["use"])))
            .Concat(sheets.Totems.Select(line => Totem(tables, line)))
            .Concat(sheets.Heroes.SelectMany(line => HeroItems(tables, line)))
            .Concat(relations.Select(line => new ItemConfig
            {
                ID = line.Id, name = line["name"], type = (int)FuncType.EQUIP, rare = 4, propertydes = line["story"],
                icon = tables.Picture(line.Id, "itemicon", $"bond {line["name"]}")
            })).ToArray());
        // Holds what a BOX item offers. The row has the item's own id, which is also what Item
        // writes into the param of such a box.
        tables.Add("SelectBox", sheets.Items.Where(line => line.Int("type") == (int)FuncType.BOX).Select(line => new SelectBoxData
        {
            ID = line.Id, item_id = [.. line.Items("contents").Select(i => new AwardData { item = i.Item, num = i.Count })]
        }));
        AddGear(sheets, tables, relations);
        AddGems(sheets, tables);
        AddTotems(sheets, tables);
    }

    /// <summary>
    /// The common row for goods, gear, gems and totems. The icon is named after the icon column and
    /// not the id, so several items may share a drawing while each has a picture number of its own.
    /// Without buttons the list is empty, not null.
    /// </summary>
    static ItemConfig Plain(TableSet tables, Line line, FuncType type, string about, string use) => new()
    {
        ID = line.Id, name = line["name"], type = (int)type, rare = line.Int("rarity"), price = line.Int("price"),
        icon = tables.Picture(line.Id, "itemicon", $"item {line["icon"]}"), propertydes = about, usedes = use,
        iconid = line.Has("buttons") ? line.Ints("buttons") : [], max_number = LargestHeap
    };

    static ItemConfig Item(SheetSet sheets, TableSet tables, Line line)
    {
        var item = Plain(tables, line, (FuncType)line.Int("type"), line["description"], line["use"]);
        item.target = line.Int("target");
        // A BOX points to itself, and so to its row in SelectBox, while a PAYBOX carries its
        // contents right here. Other types have an empty list, so contents given for them don't
        // show in this table; LootTables takes those up.
        item.param = (FuncType)item.type switch
        {
            FuncType.BOX => [new BoxAward { param = item.ID, num = 1 }],
            FuncType.PAYBOX => [.. line.Items("contents").Select(price => new BoxAward { param = price.Item, num = price.Count })],
            _ => []
        };
        return item;
    }

    static ItemConfig Gear(SheetSet sheets, TableSet tables, Line line)
    {
        var gear = Plain(tables, line, FuncType.EQUIP, line["description"], "");
        // Only mounts and books have a drawn name and a model of their own. The name's picture
        // lies ToName above the id: piece 41001 would have 71001.
        if ((EquipPart)line.Int("part") is EquipPart.Mount or EquipPart.Book)
        {
            gear.name_art = tables.Picture(line.Id + ToName, "itemicon", $"brush {line["name"]}");
            gear.model = tables.Asset(line.Id, "figure", $"gear_{line.Id}");
        }
        return gear;
    }

    static ItemConfig Totem(TableSet tables, Line line)
    {
        // No field of the row holds this asset's number; it is the totem's own id.
        tables.Asset(line.Id, "totem", $"totem_{line.Id}");
        return Plain(tables, line, FuncType.ITEMS, line["description"], line["use"]);
    }

    /// <summary>A hero's pieces have his own id; the whole hero is an item, too.</summary>
    static IEnumerable<ItemConfig> HeroItems(TableSet tables, Line line)
    {
        // Rarity runs two steps ahead of the grade: grade 1 is rarity 3, grade 4 is rarity 6.
        var (name, rarity) = (line["name"], line.Int("grade") + 2);
        // The icon is the bare id, the number under which HeroTables enters the hero's head, so no
        // picture is entered here.
        yield return new ItemConfig
        {
            ID = line.Id, name = name + "碎片", type = (int)FuncType.PIECES, icon = line.Id, rare = rarity, target = line.Id,
            propertydes = line["bio"], usedes = $"集齊碎片可招募{name}，或提升星級。", max_number = LargestHeap
        };
        // The id is shifted by AsItem because the plain one belongs to the pieces; target leads
        // back to the hero. A heap of these holds just one.
        yield return new ItemConfig
        {
            ID = line.Id + HeroRules.AsItem, name = name, type = (int)FuncType.HERO, rare = rarity, target = line.Id,
            icon = tables.Picture(line.Id + HeroRules.AsItem, "itemicon", $"head {line.Id}"),
            propertydes = line["motto"], usedes = "獲得後加入麾下；已擁有時轉為碎片。", max_number = 1
        };
    }

    static void AddGear(SheetSet sheets, TableSet tables, Line[] relations)
    {
        // The bonds follow the real pieces with only a name and attributes; the other fields keep
        // their defaults.
        tables.Add("Equip", sheets.Equipment.Select(line => new Equip
        {
            ID = line.Id, Name = line["name"], EquipPrat = line.Int("part"), Type = line.Int("type"),
            Attribute = line.Attributes("grows"), Innate = line.Attributes("fixed"),
            AdvancedCondition = line.Int("at_strength"), Advanced = line.Ints("advances_to"), Condation = line.Int("wear_level")
        }).Concat(relations.Select(line => new Equip { ID = line.Id, Name = line["name"], Attribute = line.Attributes("attribute") })));

        // Pieces without a cost are left out here, so Advances can count on a filled cell.
        tables.Add("AdvancedSpend", sheets.Equipment.Where(line => line["cost"] != "").SelectMany(Advances));
        // Starts at level 0, unlike the hero levels, and ends at LevelCap itself.
        tables.Add("StrengthenSpend", Enumerable.Range(0, Curves.LevelCap + 1).Select(level => new StrengthenSpend
        {
            ID = level, spend = Curves.Strengthen(level), treasure_exp = Curves.Treasure(level),
            bookexp = Curves.Training(level), horseexp = Curves.Training(level)
        }));
        // One entry per rarity, counted from 1 in the sheets: rarity 3 reads the third entry. The
        // scale must reach the highest rarity of a tally or treasure.
        int[] tokenWorth = sheets.Scale("token_worth");
        // Two sources make one table: tokens name their worth in their own line, while tallies and
        // treasures get it from their rarity.
        tables.Add("TokenExp", sheets.Items.Where(line => line.Int("type") == (int)FuncType.TOKENEXP)
            .Select(line => new TokenExp { id = line.Id, exp = line.Int("feed_exp") })
            .Concat(sheets.Equipment.Where(line => (EquipPart)line.Int("part") is EquipPart.Hufu or EquipPart.Treasure)
                .Select(line => new TokenExp { id = line.Id, exp = tokenWorth[line.Int("rarity") - 1] })));
    }

    /// <summary>The price of an advance begins with the piece itself and ends with the copper; a tally has its parts alone.</summary>
    static IEnumerable<AdvancedSpend> Advances(Line line)
    {
        // The cost keeps the order of its cell, so the copper comes last only if the sheet puts it
        // there.
        var cost = line.Items("cost").Select(i => new MaterialSpend { material = i.Item, num = i.Count });
        // With no target the row belongs to the piece itself and asks only for the parts.
        if (line["advances_to"] == "") return [new() { ID = line.Id, material = [.. cost] }];
        var itself = new MaterialSpend { material = line.Id, num = 1 };
        // The row's ID is the piece that results, not the one given up. Piece 501 advancing to 502
        // or 503 gives two rows, 502 and 503, each asking for one 501 and then the same cost.
        return line.Ints("advances_to").Select(target => new AdvancedSpend { ID = target, material = [itself, .. cost] });
    }

    static void AddGems(SheetSet sheets, TableSet tables)
    {
        // A gem turns into the one with the next id until level 10, whose target is 0. The gems of
        // a family must therefore have ids that follow each other by level.
        tables.Add("Diamond", sheets.Gems.Select(line => new Diamond
        {
            ID = line.Id, target = line.Int("level") < 10 ? line.Id + 1 : 0,
            attribute = [new Pro { attr = (int)Enum.Parse<Attr>(line["attribute"]), per = line.Number("percent") }]
        }));
        // The gems stand from the highest level down. Look 0 is the chosen tab and look 1 the
        // other: family 3 has pictures 25206 and 25207, named after the icon of its first line.
        tables.Add("DiamondGroup", sheets.Gems.GroupBy(line => line.Int("family")).Select(family => new DiamondGroup
        {
            ID = family.Key, gem = [.. family.OrderByDescending(line => line.Int("level")).Select(line => line.Id)],
            title = [.. Enumerable.Range(0, 2).Select(look => tables.Picture(GemTabs + 2 * family.Key + look, "newcommon",
                $"tab {family.First()["icon"]} {(look == 0 ? "chosen" : "")}"))]
        }));
    }

    static void AddTotems(SheetSet sheets, TableSet tables)
    {
        tables.Add("Totem", sheets.Totems.Select(line => new Totem
        {
            ID = line.Id, prior = line.Int("prior"), Exp = line.Int("feed_exp"), Attribute = line.Attributes("per_level")
        }));
        // Range gives levels 1 to 11 here, since its second number is a count.
        tables.Add("TotemExp", Enumerable.Range(1, 11).Select(level => new TotemExp { ID = level, exp = Curves.Totem(level) }));
        tables.Add("TotemTree", FieldSheet.Read<TotemTree>(sheets, "trees"));
    }
}
