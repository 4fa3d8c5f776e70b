/*
 * Builds the tables of the tower, the journey, the seven stars, the robbers and the formation
 * places. Add makes one ModeAwards and hands it to the modes whose rewards rise by step. Tower and
 * robber fights are described as text and passed to the shared Armies, which returns the waves for
 * the row. GameTables calls armies.AddTables only after this code has run, so fights must be added
 * here and not later. Each fight's id is a base plus the tier or the grade.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>The modes beside the campaign: tower, journey, seven stars, robbers, formation places.</summary>
static class ModeTables
{
    const int Tiers = 60;
    /// <summary>
    /// Tower fights take 60001 to 60060; robber fights add the grade's id to their base.
    /// </summary>
    const int TowerFights = 60000, RobberFights = 70000;
    const int PlainMap = 10100, WoodMap = 10101, GateMap = 10102, GorgeMap = 10104;
    const int JourneyTitles = 25800, JourneyChest = 10540;

    /// <summary>The vanguard of a tier, the men behind it on every fifth one, and those who stand with the guardian.</summary>
    static readonly (string Vanguard, string Second, string Guards)[] TowerWaves =
    [
        ("刀1 弓1", "盾1 弓1", "校謀 盾1 弓2"), ("盾1 弓1", "刀1 弓1", "校謀 盾2 弓1"),
        ("騎1 弓1", "盾1 弓1", "校謀 弓3"), ("謀1 盾1", "刀1 弓1", "校謀 盾1 弓2"),
    ];

    public static void Add(SheetSet sheets, TableSet tables, Armies armies)
    {
        var awards = new ModeAwards(sheets);
        tables.Add("Tower", Enumerable.Range(1, Tiers).Select(tier => Tower(sheets, tables, armies, awards, tier)));
        AddJourney(sheets, tables, awards);
        // Both values rise evenly over the seven stars: difficulty from .7 to 1.1, cable from 0 to
        // 1. The division is by 6 because there are six steps between seven stars.
        tables.Add("Sevenstar", Enumerable.Range(1, 7).Select(star => new Sevenstar
        {
            ID = star, difficulty = .7f + .4f * (star - 1) / 6, cable = (star - 1) / 6f
        }));
        tables.Add("SevenstarReward", Enumerable.Range(1, Curves.LevelCap).Select(level => Stars(awards, level)));
        AddRobbers(sheets, tables, armies);

        // The places take these attributes in turn, so the sixth is health again. The number of
        // places is the number of prices in the scale.
        Attr[] places = [Attr.MaxHp, Attr.Atk, Attr.Matk, Attr.Def, Attr.MDef];
        tables.Add("Stub", sheets.Scale("formation_place_prices").Select((price, i) => new StubData
        {
            ID = i + 1, cost = price,
            attrerty = [new Pro { attr = (int)places[i % places.Length], per = .5f }]
        }));
        // Bounds at 10, 20 and so on to 100. The type is written in full because System has a
        // Range too.
        tables.Add("Range", [new JsonData.Range { ID = 1001, range = [.. Enumerable.Range(1, 10).Select(band => 10 * band)] }]);
        (int X, int Y)[] heap = [(0, 0), (1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (-1, -1), (1, -1), (-1, 1)];
        // Fallen goods are laid out from the middle outwards: first the centre, then its four
        // sides, then the corners.
        tables.Add("DropOrder", heap.Select((spot, i) => new DropOrder { ID = i + 1, x = spot.X, y = spot.Y }));
    }

    /// <summary>The stages stand where the painted road has its stops.</summary>
    static void AddJourney(SheetSet sheets, TableSet tables, ModeAwards awards)
    {
        // First throws if the journey's map has no line of stops.
        var road = sheets.SheetOf("maps", "features").First(line => line["map"] == "journey" && line["kind"] == "stops");
        // The first line of road_west gets the first stop, and so on; Zip ends with the shorter
        // list, so a line without a stop gets no row. The fightpower rises from .45 at stage 1 to
        // .9 at stage 15. The chest is one and the same asset for each stage.
        tables.Add("Journey", sheets.Sheet("road_west").Zip(road.Words("points"), (line, stop) => new Journey
        {
            ID = line.Id, type = 1, name = line["name"], land = line["land"], fightpower = .45f + .45f * (line.Id - 1) / 14,
            position = [.. stop.Split(',').Select(number => (float)road.ToNumber(number))],
            award = awards.Gate(line.Id),
            ground = tables.Picture(JourneyTitles + line.Id, "journey", $"title {line["name"]}"),
            box = tables.Asset(JourneyChest, "scene", "journey_chest")
        }));
    }

    static Tower Tower(SheetSet sheets, TableSet tables, Armies armies, ModeAwards awards, int tier)
    {
        // Who climbs far has more than the reference team: lieutenants, totems, gems and tallies.
        var (level, strength) = ((int)(10 + 1.5 * tier), 100 + tier / 2f);
        // Steps of seven spread the guardians over the roster: with 40 heroes, tier 6 takes index
        // 42 % 40 = 2. Adding a hero to the sheet therefore changes who guards many tiers.
        var guard = sheets.Heroes[tier * 7 % sheets.Heroes.Length];
        // The last campaign chapter in sheet order that the level has reached, so the chapters
        // must stand in order of level. Tier 1 has level 11, and a chapter must open by then or
        // Last throws.
        var chapter = sheets.Chapters.Where(line => line.Int("type") == 1).Last(line => line.Int("level") <= level);
        // The four patterns take turns; tier 1 uses the second and tier 4 the first.
        var (vanguard, second, guards) = TowerWaves[tier % TowerWaves.Length];
        string last = $"{guard["name"]}/{UnitClass.Find(guard).Letter} {guards}";
        // Semicolons part the waves. Tier 5 uses the second pattern and has three: 盾1 弓1, then 刀1
        // 弓1, then the guardian with 校謀 盾2 弓1. Tier 6 has only vanguard and guardian.
        string waves = tier % 5 == 0 ? $"{vanguard} ; {second} ; {last}" : $"{vanguard} ; {last}";
        var army = armies.Add(guard, TowerFights + tier, waves, level, strength, chapter["id"]);
        // The scene list has one map per wave, so its length follows the army and not the tier.
        return new Tower
        {
            id = tier, condition_level = level, power = sheets.Power(tier),
            hero_model = guard.Id, hero_name = guard["name"],
            hero_dialogue = tables.Picture(InterfaceTables.Half(guard.Id), "dialog", $"half {guard.Id}"), motto = guard["motto"],
            monsters = army.Waves, first_reward = awards.FirstWin(tier, level), repeat_reward = awards.Sweep(tier, level),
            scene = [.. army.Waves.Select(_ => GateMap)], fog = [196, 178, 140, .012f]
        };
    }

    static SevenstarReward Stars(ModeAwards awards, int level)
    {
        // Binds the level, so the seven fields below differ only by star.
        BattleAward[] Chest(int star) => awards.Star(star, level);
        return new SevenstarReward
        {
            ID = level, reward1 = Chest(1), reward2 = Chest(2), reward3 = Chest(3), reward4 = Chest(4),
            reward5 = Chest(5), reward6 = Chest(6), reward7 = Chest(7)
        };
    }

    static void AddRobbers(SheetSet sheets, TableSet tables, Armies armies)
    {
        const int band = 10;
        var robbers = sheets.Sheet("robbers");
        // The first level of each band: 1, 11, 21 and so on. The division drops a remainder, so
        // LevelCap has to be a multiple of ten for the bands to reach it.
        var lowest = Enumerable.Range(0, Curves.LevelCap / band).Select(i => 1 + band * i).ToArray();
        // Robber 3 in the third band has grade 302, for levels 21 to 30, and fights as 70302 at
        // level 26. Robbers' grades lie 100 apart, which leaves room for 100 bands each.
        tables.Add("Grade", robbers.SelectMany(line => lowest.Select((from, i) => new GradeData
        {
            grade_id = 100 * line.Id + i, level_min = from, level_max = from + band - 1,
            monsters = armies.Add(line, RobberFights + 100 * line.Id + i, line["waves"], from + band / 2, line.Number("strength")).Waves,
            scene = [PlainMap, WoodMap, GorgeMap], fog = [186, 176, 140, .013f]
        })).ToArray());
        // The grade ids are worked out again by the same formula as above; change both together or
        // a robber points to grades that don't exist.
        tables.Add("GradeNPC", robbers.Select(line => new GradeNPCData
        {
            npc_id = line.Id, name = line["name"], type = line.Int("type"), show = line.Int("figure"),
            award = [.. line.Items("award").Select(thing => new ComonAward { item = thing.Item, num = thing.Count })],
            grade = [.. lowest.Select((_, i) => 100 * line.Id + i)]
        }));
    }
}
