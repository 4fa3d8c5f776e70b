/*
 * Builds the tables Section for stages and Battle for chapters, and returns the marker's walks for
 * the caller to use. Add first works out the walks, then makes every stage row, which also
 * registers the stage's army and pictures, and then links rows to walks by stage id. The opening
 * fight's second army and the chapters follow. The order of lines in the stage sheet matters: it
 * decides which stage a walk starts from.
 */
using JsonData;
using Qingshi.Art.Maps;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Pack.Tables;

/// <summary>Chapters and stages with their waves, and the marker's way from stage to stage.</summary>
static class StageTables
{
    const int OpeningFight = 100;
    const int LargeAhead = 25101, LargeOpen = 25102, LargeWon = 25103, SmallAhead = 25111, SmallOpen = 25112, SmallWon = 25113;

    /// <summary>Where a run of pictures or texts begins: a chapter's id or a difficulty is added.</summary>
    const int Titles = 22000, Headlines = 23000, Maps = 24000, ShuHolds = 25120, WuHolds = 25130, DifficultyTexts = 5100;

    /// <summary>
    /// In the order of the last digit of a copy stage's id, beginning with 1.
    /// </summary>
    static readonly string[] Difficulties = ["ford", "pass", "town", "city", "capital", "imperium"];
    static readonly string[] Everyday = ["0", "1", "2", "3", "4", "5", "6"];

    public static IEnumerable<WarPath> Add(SheetSet sheets, TableSet tables, Armies armies)
    {
        var chapters = sheets.Chapters.ToDictionary(line => line.Id);
        // A walk bears the id of the stage it leads to. Grouping keeps the order of the sheet, so
        // each stage on the road is joined to the one before it in its chapter.
        var walks = sheets.Stages.Where(Charts.IsOnRoad).GroupBy(line => line["chapter"])
            .SelectMany(stages => Walks([.. stages])).ToDictionary(walk => walk.ID);
        // Made into an array at once, because making a row adds an army and the next line changes
        // the rows; a lazy query would do the work again and lose the changes.
        CopyLevel[] rows = [.. sheets.Stages.Select(line => Stage(sheets, tables, armies, line, chapters[line.Int("chapter")]))];
        // 0 stands for no walk, as for the first stage on a chapter's road and for stages off it.
        foreach (var row in rows) row.paths = walks.ContainsKey(row.ID) ? row.ID : 0;
        tables.Add("Section", rows);
        var opening = sheets.Stages.Single(line => line.Id == OpeningFight);
        // The stage's own waves were added with the rows above under id 100; its own_side becomes
        // another army under 101.
        armies.Add(opening, OpeningFight + 1, opening["own_side"], opening.Int("foe_level"), 100);
        armies.NameLastWave(OpeningFight);
        // Chapters of type 0 get no row here, though their stages are in Section.
        tables.Add("Battle", sheets.Chapters.Where(line => line.Int("type") > 0).Select(line => Chapter(sheets, tables, line)));
        return walks.Values;
    }

    static CopyLevel Stage(SheetSet sheets, TableSet tables, Armies armies, Line line, Line chapter)
    {
        var (id, kind, level) = (line.Id, line["kind"], line.Int("level"));
        var army = armies.Add(line, id, line["waves"], line.Int("foe_level", level), line.Number("strength"), line["id"], line["chapter"]);
        if (kind == "boss") armies.MultiplyLife(army, Curves.BossLives);
        // With maps 7, 8 and 9, small stage 1 gets 7, 8 and small stage 2 gets 8, 7. Chapters with
        // two maps or fewer are not cut. A last_map replaces the final entry, so it needs a list
        // that isn't empty.
        var maps = chapter.Ints("battle_maps");
        // The chapter's last map is kept for its large stages; the small ones on the way take turns at the others.
        if (kind == "small" && maps.Length > 2) maps = id % 4 < 2 ? maps[..^1] : [.. maps[..^1].Reverse()];
        // A stage whose story names a place ends there.
        if (line["last_map"] != "") maps = [.. maps[..^1], line.Int("last_map")];
        int Mark(int id, string drawing) => tables.Picture(id, "newcommon", "stage " + drawing);
        // The last digit must be 1 to 6. A copy stage ending in 3 gets pictures 25123 and 25133,
        // both drawn as "town", and text 5103.
        int Hold(int first, string roof) => tables.Picture(first + id % 10, "newcommon", $"stronghold {Difficulties[id % 10 - 1]} {roof}");
        // Three maps and two waves leave the last two maps in scene; one map and three waves leave
        // that one map, so scene can be shorter than monster.
        return new CopyLevel
        {
            ID = id, name = line["name"], type = kind == "large" ? 1 : 2, level = level, power = line.Int("stamina"),
            times = line.Int("fights_a_day"),
            pass = kind switch
            {
                "large" => [Mark(LargeAhead, "large ahead"), Mark(LargeOpen, "large open"), Mark(LargeWon, "large won")],
                "copy" => [Hold(ShuHolds, "蜀"), Hold(WuHolds, "吳"), DifficultyTexts + id % 10],
                _ => [Mark(SmallAhead, "small ahead"), Mark(SmallOpen, "small open"), Mark(SmallWon, "small won")]
            },
            // The last wave is fought on the last map.
            scene = maps[^Math.Min(maps.Length, army.Waves.Length)..], fog = chapter.Numbers("fog"),
            position = [line.Int("x"), line.Int("y")], monster = army.Waves, desc = line["story"], monstertip = army.Preview,
            drop = [.. line.Items("drops").Select(drop => drop.Item)],
            combat = sheets.Power(id),
            sound = chapter.Int("music"), dialogue = line.Int("dialogue")
        };
    }

    static Battle Chapter(SheetSet sheets, TableSet tables, Line line)
    {
        var (id, type) = (line.Id, line.Int("type"));
        BattleAward[] Chest(string column) => [.. line.Items(column).Select(i => new BattleAward { item = i.Item, num = i.Count })];
        // Picture ids are a base plus the chapter's id, and the bases lie 1000 apart. Chapter ids
        // must stay below 1000, or a title could meet a headline's id and the table set would
        // refuse it.
        int title = tables.Picture(Titles + id, "journey", $"title {line["name"]}");
        int Picture(int first, string drawing) => tables.Picture(first + id, "journey", drawing);
        int map = Picture(Maps, line["place"] == "" ? $"map {id}" : $"backdrop {line["place"]}");
        return new Battle
        {
            ID = id, Name = title, times = line.Int("shared_fights"), type = type,
            title = line["name"], years = line["years"], story = line["story"],
            date = [.. (line["weekdays"] == "" ? Everyday : line.Words("weekdays")).Select(int.Parse)],
            StageAwardNum = 3, Stage1 = 9, Stage1Award = Chest("chest9"), Stage2 = 12, Stage2Award = Chest("chest12"),
            Stage3 = 15, Stage3Award = Chest("chest15"), background = map,
            section = [.. sheets.Stages.Where(stage => stage.Int("chapter") == id).Select(stage => stage.Id)],
            FirstName = type switch
            {
                ChapterType.Normal => [Picture(Headlines, $"headline {line["name"]}"), map],
                ChapterType.Weekday => [line.Int("open_text"), Picture(Headlines, $"icon {line["emblem"]}")],
                _ => [title, map],
            }
        };
    }

    /// <summary>The ways from one stage of a chapter to the next, along the road that its map shows.</summary>
    static IEnumerable<WarPath> Walks(Line[] stages)
    {
        SKPoint[] places = [.. stages.Select(stage => new SKPoint(stage.Number("x"), stage.Number("y")))];
        var road = Curve.Through(places, 30);
        // Skip shifts the index: i is the stage before and i + 1 the one walked to. With these at
        // points 4 and 9 of the road, the path takes points 4 to 9, both ends included. Places are
        // found by exact equality, and the first match counts, so two stages of a chapter can't
        // share a spot.
        return stages.Skip(1).Select((stage, i) => new WarPath
        {
            ID = stage.Id,
            path = [.. road[Array.IndexOf(road, places[i])..(Array.IndexOf(road, places[i + 1]) + 1)].Select(point =>
                new v2 { x = point.X, y = point.Y })]
        });
    }
}
