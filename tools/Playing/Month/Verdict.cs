using Qingshi.Sheets;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>One thing that must hold of a month, and how it came out.</summary>
public sealed record Finding(string What, string Figure, string Goal, bool Holds);

/// <summary>Judges a diary.</summary>
public static class Verdict
{
    const double LevelTolerance = 0.15;

    /// <summary>Days that he may need: for a stage of the campaign, for any other obstacle, to find an item, to try a function.</summary>
    const int ForAStage = 1, ForAnObstacle = 7, ForAnItem = 7, ForAFunction = 1;

    /// <summary>The levels that economy.md promises, by day. Its table of days has them as "keen / evenings only".</summary>
    public static Dictionary<int, int> PromisedLevels(Habit habit) =>
        File.ReadLines(Path.Combine(ContentFolder.Path, "tables", "economy.md"))
            .SkipWhile(line => !line.StartsWith("| Day | Level |")).Skip(2).TakeWhile(line => line.StartsWith('|'))
            .Select(line => line.Split('|', StringSplitOptions.TrimEntries))
            .ToDictionary(cells => int.Parse(cells[1]), cells => int.Parse(cells[2].Split('/')[(int)habit]));

    public static IEnumerable<Finding> Of(Diary diary, JsonMgr tables) =>
    [
        Levels(diary),
        Longest("wall in the campaign", diary.DaysStuck.Where(wall => wall.Key.StartsWith("stage")), ForAStage),
        Longest("wall elsewhere", diary.DaysStuck.Where(wall => !wall.Key.StartsWith("stage")), ForAnObstacle),
        Longest("want of a source", diary.DaysWithout.Select(want => KeyValuePair.Create(Name(tables, want.Key), want.Value)), ForAnItem),
        Longest("function left unused", diary.Opened.Select(open => DaysUnused(diary, tables, open.Key, open.Value)), ForAFunction),
        new("refusals and errors", List(diary.Faults.Select(fault => $"day {fault.Value}: {fault.Key}")),
            "goal none", diary.Faults.Count == 0),
    ];

    static Finding Levels(Diary diary)
    {
        var (day, promised) = PromisedLevels(diary.Habit).Where(row => row.Key <= diary.Day)
            .MaxBy(row => Math.Abs(Off(row.Key, row.Value)));
        return new("level furthest from economy.md", $"{diary.Evenings[day - 1].Level} on day {day}",
            $"{promised} ± {LevelTolerance:P0}", Math.Abs(Off(day, promised)) <= LevelTolerance);

        double Off(int day, int level) => (double)diary.Evenings[day - 1].Level / level - 1;
    }

    static Finding Longest(string what, IEnumerable<KeyValuePair<string, int>> days, int most)
    {
        var worst = days.Where(row => row.Value > 0).OrderByDescending(row => row.Value).ToArray();
        var named = worst.Where((row, place) => place == 0 || row.Value > most).Select(row => $"{row.Key}, {row.Value} d");
        return new($"longest {what}", List(named), $"goal {most} d", worst.All(row => row.Value <= most));
    }

    static KeyValuePair<string, int> DaysUnused(Diary diary, JsonMgr tables, GameFunction function, int opened) =>
        new(tables.GetOpenFunc((int)function)!.name, diary.FirstUsed.GetValueOrDefault(function, diary.Day + 1) - opened);

    static string List(IEnumerable<string> things) => string.Join("; ", things.DefaultIfEmpty("none"));

    static string Name(JsonMgr tables, int item) => $"{tables.GetItemConfigByID(item)!.name} {item}";
}
