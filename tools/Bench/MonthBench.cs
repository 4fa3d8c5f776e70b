using Qingshi.Bench.Month;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Bench;

/// <summary>A keen player's first month in each of the three kingdoms, on three servers with different luck.</summary>
static class MonthBench
{
    const int Days = 30;
    static readonly int[] s_seeds = [1, 2, 3];

    public static void Run()
    {
        var plays = s_seeds.Select(seed => Task.Factory.StartNew(() => Routine.Play(Days, seed), TaskCreationOptions.LongRunning));
        var (diaries, tables) = (Task.WhenAll(plays).Result, Routine.Tables());
        ShowDays(diaries);
        ShowFunctions(diaries, tables);
        ShowFights(diaries);
        foreach (var (seed, diary) in s_seeds.Zip(diaries))
        foreach (var finding in Verdict.Of(diary, tables))
            Report.Line($"month {seed}, {finding.What}", finding.Figure, finding.Goal, finding.Holds);
    }

    /// <summary>Levels of all months; the other figures are their means, and stages those of the first.</summary>
    static void ShowDays(Diary[] diaries)
    {
        var promised = Verdict.PromisedLevels();
        Console.WriteLine("day     level  page    power  skills  gear rarity  stars  rank  stage  elite  tier  arena   copper  gold  hours");
        for (int day = 1; day <= Days; day++)
        {
            Evening[] all = [.. diaries.Select(diary => diary.Evenings[day - 1])];
            Console.WriteLine(
                $"{day,3}  {string.Join(' ', all.Select(one => $"{one.Level,2}")),8}  {(promised.TryGetValue(day, out int level) ? level : ""),4}"
                + $"{all.Average(one => one.Power),9:N0}{all.Average(one => one.Skills),8:F0}{all.Average(one => one.Strength),6:F0}"
                + $"{all.Average(one => one.Rarity),7:F1}{all.Average(one => one.Stars),7:F1}{all.Average(one => one.Rank),6:F1}"
                + $"{all[0].Stage,7}{all[0].Elite,7}{all.Average(one => one.Tier),6:F0}{all.Average(one => one.ArenaRank),7:F0}"
                + $"{all.Average(one => one.Copper),11:N0}{all.Average(one => one.Gold),6:F0}{all.Average(one => one.Hours),7:F1}");
        }
    }

    static void ShowFunctions(Diary[] diaries, JsonMgr tables)
    {
        Console.WriteLine("\nlevel  opened on  first used  gold a day     copper a day  function");
        foreach (var row in tables.OpenFuncArray().OrderBy(row => row.openlevel))
        {
            var function = (GameFunction)row.ID;
            var sums = diaries.Select(diary => diary.Ledger.GetValueOrDefault(function)).ToArray();
            Console.WriteLine($"{row.openlevel,5}  {OnDays(diary => diary.Opened),9}  {OnDays(diary => diary.FirstUsed),10}"
                + $"{sums.Average(sum => sum.GoldIn) / Days,7:+0;;}{sums.Average(sum => sum.GoldOut) / Days,5:-0;;}"
                + $"{sums.Average(sum => sum.CopperIn) / Days,9:+0;;}{sums.Average(sum => sum.CopperOut) / Days,8:-0;;}  {row.name}");

            string OnDays(Func<Diary, Dictionary<GameFunction, int>> days) =>
                string.Join(' ', diaries.Select(diary => days(diary).TryGetValue(function, out int day) ? $"{day,2}" : " -"));
        }
    }

    static void ShowFights(Diary[] diaries)
    {
        Console.WriteLine("\nwon of fought, in each month");
        foreach (string mode in diaries.SelectMany(diary => diary.Fights.Keys).Distinct().Order(StringComparer.Ordinal))
        {
            var tallies = diaries.Select(diary => diary.Fights.GetValueOrDefault(mode)).Select(tally => $"{tally.Won,5}/{tally.Fought,-4}");
            Console.WriteLine($"{mode,-26}{string.Concat(tallies)}");
        }
        Console.WriteLine();
    }
}
