/*
 * Makes the tables Section, with a row for each stage, and Battle, with a row for each chapter
 * whose type is above 0. Add first works out the walks between neighbouring stages, since a
 * stage's row tells whether a walk leads to it. Making a stage's row also registers its army,
 * pictures and marks in the shared Armies and TableSet. The walks go back to the caller.
 */
using JsonData;

namespace Qingshi.Pack.Tables;

/// <summary>Chapters and stages with their waves, and the marker's way from stage to stage.</summary>
static class StageTables
{
    /// <summary>
    /// The sheet must hold this stage exactly once, or Single throws.
    /// </summary>
    const int OpeningFight = 100;
    static readonly string[] Everyday = ["0", "1", "2", "3", "4", "5", "6"];

    public static IEnumerable<WarPath> Add(World world, TableSet tables, Armies armies)
    {
        var chapters = world.Chapters.ToDictionary(line => line.Id);
        // Pairs each stage with the next in the sheet, so the order of the lines matters. A walk
        // is kept under the id of the stage it leads to.
        var walks = world.Stages.Zip(world.Stages.Skip(1)).Where(pair => Follows(pair.First, pair.Second))
            .Select(pair => Walk(pair.First, pair.Second)).ToDictionary(walk => walk.ID);
        tables.Add("Section", world.Stages.Select(line =>
        {
            var stage = Stage(tables, armies, line, chapters[line.Int("chapter")]);
            // 0 where no walk arrives, as at the first stage of a chapter.
            stage.paths = walks.ContainsKey(stage.ID) ? stage.ID : 0;
            return stage;
        }));
        var opening = world.Stages.Single(line => line.Id == OpeningFight);
        // This fight brings its own side as well, stored as a second army under the next number,
        // 101, which no other army may use.
        armies.Add(opening, OpeningFight + 1, opening["own_side"], opening.Int("foe_level"), 100);
        armies.NameLastWave(OpeningFight);
        tables.Add("Battle", world.Chapters.Where(line => line.Int("type") > 0).Select(line => Chapter(world, tables, line)));
        return walks.Values;
    }

    /// <summary>
    /// Only the later stage's kind counts, so no walk leads to a "copy".
    /// </summary>
    static bool Follows(Line before, Line stage) =>
        before["chapter"] == stage["chapter"] && stage["kind"] is "small" or "large";

    static CopyLevel Stage(TableSet tables, Armies armies, Line line, Line chapter)
    {
        var (id, kind, level) = (line.Id, line["kind"], line.Int("level"));
        var army = armies.Add(line, id, line["waves"], line.Int("foe_level", level), line.Number("strength"), line["id"], line["chapter"]);
        var maps = chapter.Ints("battle_maps");
        // Stages of one kind share these ids; a copy's depend on its last digit, so stage 304 has
        // 25124 and 25134.
        int Mark(int id, string drawing) => tables.Picture(id, "newcommon", "stage " + drawing);
        // With three maps and two waves the scene takes the last two maps; with one map and three
        // waves, that one. Any kind but "large" has type 2.
        return new CopyLevel
        {
            ID = id, name = line["name"], type = kind == "large" ? 1 : 2, level = level, power = line.Int("stamina"),
            times = line.Int("fights_a_day"),
            pass = kind switch
            {
                "large" => [Mark(25101, "large ahead"), Mark(25102, "large open"), Mark(25103, "large won")],
                "copy" => [Mark(25120 + id % 10, $"copy {id % 10} won"), Mark(25130 + id % 10, $"copy {id % 10}"), 5100 + id % 10],
                _ => [Mark(25111, "small ahead"), Mark(25112, "small open"), Mark(25113, "small won")]
            },
            // The last wave is fought on the last map.
            scene = maps[^Math.Min(maps.Length, army.Waves.Length)..], fog = chapter.Numbers("fog"),
            position = [line.Int("x"), line.Int("y")], monster = army.Waves, desc = line["story"], monstertip = army.Preview,
            drop = [.. line.Items("drops").Select(drop => drop.Item)],
            combat = Curves.Readable(Curves.TeamPower(level) * line.Number("strength") / 100),
            sound = chapter.Int("music"), dialogue = line.Int("dialogue")
        };
    }

    static Battle Chapter(World world, TableSet tables, Line line)
    {
        var (id, type) = (line.Id, line.Int("type"));
        BattleAward[] Chest(string column) => [.. line.Items(column).Select(i => new BattleAward { item = i.Item, num = i.Count })];
        // Each kind of picture has a thousand ids, so chapter ids must stay below 1000: chapter 3
        // has 22003, 23003 and 24003.
        int title = tables.Picture(22000 + id, "journey", $"title {line["name"]}");
        int picture = tables.Picture(23000 + id, "journey", $"chapter {id}");
        int map = tables.Asset(24000 + id, "map", $"chapter_{id}");
        // The same id as the map is no clash, since pictures and assets go to separate tables.
        if (type == 4) tables.Picture(24000 + id, "journey", $"copy {id}");
        return new Battle
        {
            ID = id, Name = title, times = line.Int("shared_fights"), type = type,
            date = [.. (line["weekdays"] == "" ? Everyday : line.Words("weekdays")).Select(int.Parse)],
            StageAwardNum = 3, Stage1 = 9, Stage1Award = Chest("chest9"), Stage2 = 12, Stage2Award = Chest("chest12"),
            Stage3 = 15, Stage3Award = Chest("chest15"), background = map,
            section = [.. world.Stages.Where(stage => stage.Int("chapter") == id).Select(stage => stage.Id)],
            FirstName = type == 4 ? [line.Int("open_text"), picture] : [title, picture]
        };
    }

    /// <summary>A slightly bent way from one stage to the next.</summary>
    static WarPath Walk(Line from, Line to)
    {
        // The middle point is moved 40 sideways from the straight line: from (0, 0) to (100, 0)
        // the way bends through (50, 40).
        var (a, b) = ((x: from.Number("x"), y: from.Number("y")), (x: to.Number("x"), y: to.Number("y")));
        // At least 1, so that two stages on the same spot do not divide by zero.
        float length = MathF.Max(1, MathF.Sqrt((b.x - a.x) * (b.x - a.x) + (b.y - a.y) * (b.y - a.y)));
        const float bend = 40;
        return new WarPath
        {
            ID = to.Id,
            path =
            [
                new v2 { x = a.x, y = a.y },
                new v2 { x = (a.x + b.x) / 2 - (b.y - a.y) / length * bend, y = (a.y + b.y) / 2 + (b.x - a.x) / length * bend },
                new v2 { x = b.x, y = b.y }
            ]
        };
    }
}
