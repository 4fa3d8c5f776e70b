/*
 * Builds the tables of the war map, legions, arenas, rankings and veins, and registers the
 * pictures they show. Add runs through them once, handing the road rows to City so that each city
 * can name the road to every neighbour. Picture numbers are computed from a base and a position in
 * a list or sheet, so the order of those lists and rows is part of the result. City, AddLegion and
 * AddVeins stop with an error when a row names a road, attribute or gem that doesn't exist.
 */
using JsonData;
using Qingshi.Art.Pictures;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Cities and roads, legions, arenas, rankings and veins.</summary>
static class WarTables
{
    /// <summary>
    /// The position of an owner here is its offset within a stronghold's pictures, and the length
    /// is the step from one stronghold to the next.
    /// </summary>
    const string Owners = "魏蜀吳群";
    /// <summary>
    /// Six strongholds for four owners take 26200 to 26223, and three riders in eight facings take
    /// 26300 to 26323. Longer lists must not run into the next range.
    /// </summary>
    const int FirstStronghold = 26200, FirstRider = 26300, Facings = 8;
    /// <summary>
    /// Halls are numbered by row, so 50 of them fit before the ranking tabs begin.
    /// </summary>
    const int HallPictures = 25850, HallGlow = 10550, RankingTabs = 25900, FirstRanking = 1000;

    /// <summary>
    /// Holds every emblem that Atlas.EmblemOf may give for a city, since the index decides the
    /// picture number. Inserting one in the middle shifts all that follow.
    /// </summary>
    static readonly string[] Strongholds = ["imperium", "capital", "city", "town", "pass", "ford"];

    /// <summary>The three soldiers of each owner's guards, and who leads each kingdom's armies over the map.</summary>
    static readonly int[][] Guards =
        [[14240, 14230, 14250], [14100, 14090, 14110], [14290, 14280, 14300], [14060, 14050, 14070]];
    static readonly int[] Riders = [11380, 11630, 11760];

    public static void Add(SheetSet sheets, TableSet tables, IEnumerable<WarPath> walks)
    {
        var roads = sheets.Sheet("roads");
        tables.Add("WarCity", sheets.Sheet("cities").Select(line => City(tables, line, roads)));
        tables.Add("WarPath", roads.Select(line => new WarPath
        {
            ID = line.Id,
            path = [.. line.Words("points").Select(point => point.Split(','))
                .Select(point => new v2 { x = line.ToNumber(point[0]), y = line.ToNumber(point[1]) })]
        }).Concat(walks));
        tables.Add("WarPlan", FieldSheet.Read<WarPlan>(sheets, "war"));
        // Owners count from 1 in the soldier's number, ranks from 0.
        tables.Add("WarSolider", Guards.SelectMany((figures, owner) => figures.Select((figure, rank) => new WarSolider
        {
            ID = WarRules.Soldier(owner + 1, rank), resid = figure, headid = figure
        })));
        // Facings run fastest: i = 10 is rider 10 / 8 = 1 in facing 10 % 8 = 2, so picture 26310
        // shows "rider 11630 2".
        for (int i = 0; i < Riders.Length * Facings; i++)
            tables.Picture(FirstRider + i, "newcommon", $"rider {Riders[i / Facings]} {i % Facings}");
        tables.Add("InvadeWay", Array.Empty<InvadeWayData>());
        AddLegion(sheets, tables);
        AddArenas(sheets, tables);
        tables.Add("RankingList", sheets.Sheet("rankings").Select(line =>
        {
            var tab = FieldSheet.Row<RankingList>(line);
            // Each ranking takes two numbers, the chosen tab first: ranking 1003 gets 25906 and
            // 25907. Ids are expected from 1000 on.
            int picture = RankingTabs + 2 * (tab.ID - FirstRanking);
            tab.resid =
                [tables.Picture(picture, "newcommon", $"chosen {tab.name}"), tables.Picture(picture + 1, "newcommon", $"tab {tab.name}")];
            return tab;
        }));
        AddVeins(sheets, tables);
    }

    static WarCity City(TableSet tables, Line line, Line[] roads)
    {
        var neighbours = line.Ints("neighbours");
        ComonAward[] award = [.. line.Items("award").Select(i => new ComonAward { item = i.Item, num = i.Count })];
        string emblem = Atlas.EmblemOf(line.Int("rank"), line["name"]);
        // For "city", at index 2, this is 26200 + 2 * 4 = 26208, and the four owners' looks are
        // 26208 to 26211.
        int firstLook = FirstStronghold + Array.IndexOf(Strongholds, emblem) * Owners.Length;
        // The entries of paths match those of city one by one. Roads have a direction, so a
        // neighbour needs a road that starts at this city and ends there; a road the other way
        // round doesn't count.
        return new WarCity
        {
            ID = line.Id, name = line["name"], camp = line.Int("kingdom"),
            x = line.Int("x"), y = line.Int("y"), guards = line.Int("guards"), desc = line["description"],
            looks = [.. Owners.Select((owner, i) => tables.Picture(firstLook + i, "newcommon", $"stronghold {emblem} {owner}"))],
            level = line.Int("rank"), nameid = tables.Picture(line.Int("nameplate"), "newcommon", $"cityplate {line["name"]}"),
            city = neighbours, award = award, award2 = award,
            paths = [.. neighbours.Select(to => roads.FirstOrDefault(road => road.Int("from") == line.Id && road.Int("to") == to)?.Id
                ?? throw line.Error($"no road leads to {to}"))]
        };
    }

    static void AddLegion(SheetSet sheets, TableSet tables)
    {
        // The divisions drop the remainder: level 4 needs 32000 exp and allows 32 members, 4
        // officers and 2 resets.
        tables.Add("CorpsLevel", Enumerable.Range(1, 10).Select(level => new CorpsLevel
        {
            ID = level, exp = 2000 * level * level, maxMember = 20 + 3 * level, maxOfficer = 3 + level / 3, reset = 1 + level / 4
        }));
        tables.Add("Donate", sheets.Sheet("legion_halls").Select((line, i) => new Donate
        {
            ID = line.Id, attribute = (int)Enum.Parse<Attr>(line["attribute"]), name = line["name"], type = 1,
            limit = line.Int("limit"), max = line.Number("max"),
            icon = tables.Picture(HallPictures + i, "icon_common", $"hall {line["name"]}"),
            effect = tables.Asset(HallGlow, "effect", "hall_glow")
        }));
        // Each point costs more than the one before, and more contribution than it earns; the rows hold the sums.
        var sum = new DonateSpend();
        // The initializer still reads the previous sum, which is replaced only once the new row is
        // complete: money is 2000 for point 1 and 6000 for point 2. ToArray runs this exactly
        // once, in order; a second enumeration would go on adding from the row of point 100.
        tables.Add("DonateSpend", Enumerable.Range(1, 100).Select(point => sum = new DonateSpend
        {
            ID = point, percent = point / 100f, attrnum = .15f * point / 100, money = sum.money + 2000 * point,
            gold = sum.gold + 2 + point / 5, coin = sum.coin + 15 + point, contribution = sum.contribution + 10 + point / 2
        }).ToArray());
        tables.Add("GuildResource", FieldSheet.Read<CorpsRob>(sheets, "legion_spoils"));
    }

    static void AddArenas(SheetSet sheets, TableSet tables)
    {
        var brackets = sheets.Sheet("arena_awards");
        tables.Add("ArenaAward", brackets.Select(FieldSheet.Row<ArenaAward>));
        // ID is the first rank of a bracket and range its last: after a bracket that ends at 5,
        // the next begins at 6. The rows must therefore be sorted by rising range.
        tables.Add("ArenaPeakAward", brackets.Select((line, i) => new PeakArena
        {
            ID = i == 0 ? 1 : brackets[i - 1].Int("range") + 1, range = line.Int("range"),
            award = [.. line.Items("peak_award").Select(thing => new AwardData { item = thing.Item, num = thing.Count })]
        }));
    }

    static void AddVeins(SheetSet sheets, TableSet tables) => tables.Add("Mine", sheets.Sheet("veins").Select((line, point) =>
    {
        var vein = FieldSheet.Row<MineData>(line);
        // Name and resource come from the gem, whatever the sheet row held. The point is counted
        // by row from 1, so moving rows moves veins to other points.
        var gem = sheets.Gems.FirstOrDefault(gem => gem.Id == vein.gemstone) ?? throw line.Error($"there is no gem {vein.gemstone}");
        (vein.name, vein.gemdesc, vein.resource, vein.type, vein.page) = (gem["name"] + "礦", $"point{point + 1}", gem.Id, 1, 1);
        return vein;
    }));
}
