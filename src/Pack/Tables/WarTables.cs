using JsonData;
using Qingshi.Art.Pictures;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Cities and roads, legions, arenas, rankings and veins.</summary>
static class WarTables
{
    const string Owners = "魏蜀吳群";
    const int FirstStronghold = 26200, FirstRider = 26300, Facings = 8;

    static readonly string[] Strongholds = ["imperium", "capital", "city", "town", "pass", "ford"];

    /// <summary>The three soldiers of each owner's guards, and who leads each kingdom's armies over the map.</summary>
    static readonly int[][] Guards =
        [[14240, 14230, 14250], [14100, 14090, 14110], [14290, 14280, 14300], [14060, 14050, 14070]];
    static readonly int[] Riders = [11380, 11630, 11760];

    public static void Add(World world, TableSet tables, IEnumerable<WarPath> walks)
    {
        var roads = world.Sheet("roads");
        tables.Add("WarCity", world.Sheet("cities").Select(line => City(tables, line, roads)));
        tables.Add("WarPath", roads.Select(line => new WarPath
        {
            ID = line.Id,
            path = [.. line.Words("points").Select(point => point.Split(','))
                .Select(point => new v2 { x = line.ToNumber(point[0]), y = line.ToNumber(point[1]) })]
        }).Concat(walks));
        tables.Add("WarPlan", FieldSheet.Read<WarPlan>(world, "war"));
        tables.Add("WarSolider", Guards.SelectMany((figures, owner) => figures.Select((figure, rank) => new WarSolider
        {
            ID = WarRules.Soldier(owner + 1, rank), resid = figure, headid = figure
        })));
        for (int i = 0; i < Riders.Length * Facings; i++)
            tables.Picture(FirstRider + i, "newcommon", $"rider {Riders[i / Facings]} {i % Facings}");
        tables.Add("InvadeWay", Array.Empty<InvadeWayData>());
        AddLegion(tables);
        AddArenas(tables);
        tables.Add("RankingList", world.Sheet("rankings").Select(line =>
        {
            var tab = FieldSheet.Row<RankingList>(line);
            tab.resid = [tables.Picture(25900 + 2 * (tab.ID - 1000), "newcommon", $"chosen {tab.name}"),
                tables.Picture(25901 + 2 * (tab.ID - 1000), "newcommon", $"tab {tab.name}")];
            return tab;
        }));
        AddVeins(world, tables);
    }

    static WarCity City(TableSet tables, Line line, Line[] roads)
    {
        var neighbours = line.Ints("neighbours");
        ComonAward[] award = [.. line.Items("award").Select(i => new ComonAward { item = i.Item, num = i.Count })];
        string emblem = Atlas.EmblemOf(line.Int("rank"), line["name"]);
        int firstLook = FirstStronghold + Array.IndexOf(Strongholds, emblem) * Owners.Length;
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

    static void AddLegion(TableSet tables)
    {
        tables.Add("CorpsLevel", Enumerable.Range(1, 10).Select(level => new CorpsLevel
        {
            ID = level, exp = 2000 * level * level, maxMember = 20 + 3 * level, maxOfficer = 3 + level / 3, reset = 1 + level / 4
        }));
        (Attr Attr, string Name)[] lines =
            [(Attr.Atk, "磨刀坊"), (Attr.Matk, "藏書樓"), (Attr.MaxHp, "大糧倉"), (Attr.Def, "甲胄庫"), (Attr.MDef, "祈年壇")];
        tables.Add("Donate", lines.Select((line, i) => new Donate
        {
            ID = i + 1, attribute = (int)line.Attr, name = line.Name, limit = 1 + i, type = 1, max = .15f,
            icon = tables.Picture(25850 + i, "icon_common", $"hall {line.Name}"), effect = tables.Asset(10550, "effect", "hall_glow")
        }));
        // Each point costs more than the one before; the rows hold the sums.
        var sum = new DonateSpend();
        tables.Add("DonateSpend", Enumerable.Range(1, 100).Select(point => sum = new DonateSpend
        {
            ID = point, percent = point / 100f, attrnum = .15f * point / 100, money = sum.money + 2000 * point,
            gold = sum.gold + 2 + point / 5, coin = sum.coin + 5 + point, contribution = sum.contribution + 10 + point / 2
        }).ToArray());
        tables.Add("GuildResource",
        [
            new CorpsRob { ID = 1, item = 2009, num_per = 2, interval = 600, max = 500 },
            new CorpsRob { ID = 2, item = 60302, num_per = 1, interval = 600, max = 12 }
        ]);
    }

    static void AddArenas(TableSet tables)
    {
        (int Last, int Gold)[] ranks = [(1, 300), (2, 250), (3, 220), (10, 180), (50, 140), (200, 110), (1000, 80), (9999, 50)];
        tables.Add("ArenaAward", ranks.Select((rank, i) => new ArenaAward
        {
            ID = i + 1, range = rank.Last, gold = rank.Gold, honor = 3 * rank.Gold, cash = 400 * rank.Gold
        }));
        tables.Add("ArenaPeakAward", ranks.Select((rank, i) => new PeakArena
        {
            ID = i == 0 ? 1 : ranks[i - 1].Last + 1, range = rank.Last, award = [new AwardData { item = 71010, num = rank.Gold / 2 }]
        }));
    }

    /// <summary>Nine points; the families of gems take turns, every third point yields the second level.</summary>
    static void AddVeins(World world, TableSet tables)
    {
        var families = world.Gems.GroupBy(line => line["family"]).Select(family => family.ToArray()).ToArray();
        tables.Add("Mine", Enumerable.Range(0, 9).Select(point =>
        {
            var gem = families[point % families.Length][point % 3 == 2 ? 1 : 0];
            return new MineData
            {
                id = 10001 + point, name = gem["name"] + "礦", type = 1, gemstone = gem.Id, gemdesc = $"point{point + 1}",
                per = 7200, production = 1, resource = gem.Id, page = 1
            };
        }));
    }
}
