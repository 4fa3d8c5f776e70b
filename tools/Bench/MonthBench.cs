/*
 * Plays several scripted months at once and prints them as tables, followed by verdicts. Run waits
 * for all diaries, shows the days for each habit, then the functions for the keen players only,
 * then the fights. Last, Verdict judges each diary and Report counts the goals that were missed.
 * The tables share the column widths of s_currencies and Sums, so these have to change together.
 */
using Qingshi.Playing.Month;
using Qingshi.Tables;

namespace Qingshi.Bench;

/// <summary>The first month of a keen player in each kingdom, each with other luck, and of one who has only the evenings.</summary>
static class MonthBench
{
    const int Days = 30;
    public static readonly (int Seed, Habit Habit)[] Months = [(1, Habit.Keen), (2, Habit.Keen), (3, Habit.Keen), (4, Habit.Evenings)];
    /// <summary>
    /// Headings for the columns that Sums prints, each ten wide; they must follow the order of
    /// Diary.Accounted.
    /// </summary>
    static readonly string s_currencies = $"{"stamina",10}{"copper",10}{"gold",10}{"medals",10}";

    public static void Run()
    {
        // Nothing is played yet: the query is lazy, and Task.WhenAll below starts the plays as it
        // goes through them.
        var plays = Months.Select(month => Routine.Play(Days, month.Seed, month.Habit));
        // WhenAll returns the results in the order of Months, whichever play ends first. The Zip
        // below relies on that to match seeds with diaries.
        var (diaries, tables) = (Task.WhenAll(plays).Result, Routine.Tables());
        foreach (var alike in diaries.GroupBy(diary => diary.Habit)) ShowDays(alike.Key, [.. alike]);
        ShowFunctions([.. diaries.Where(diary => diary.Habit == Habit.Keen)], tables);
        ShowFights(diaries);
        foreach (var (month, diary) in Months.Zip(diaries))
        foreach (var finding in Verdict.Of(diary, tables))
            Report.Line($"month {month.Seed}, {finding.What}", finding.Figure, finding.Goal, finding.Holds);
    }

    /// <summary>Levels of all months; stages of the first, the worst rank across servers, and of all else the mean.</summary>
    static void ShowDays(Habit habit, Diary[] diaries)
    {
        var promised = Verdict.PromisedLevels(habit);
        Console.WriteLine($"{habit}\nday     level  page    power  skills  gear rarity  stars  rank tally  stage  elite  tier  arena  cross"
            + $"  hours{s_currencies}");
        for (int day = 1; day <= Days; day++)
        {
            // Days count from 1 and the list from 0. A diary with fewer than Days evenings would
            // throw here.
            Evening[] all = [.. diaries.Select(diary => diary.Evenings[day - 1])];
            string levels = string.Join(' ', all.Select(one => $"{one.Level,2}"));
            // Income only; what was spent would otherwise hide what the day brought in. Sums
            // divides by the number of diaries, so 900 copper among three players shows as 300.
            var gains = diaries.SelectMany(diary => diary.Ledger).Where(entry => entry.Day == day && entry.Amount > 0).ToArray();
            Console.WriteLine($"{day,3}  {levels,8}  {promised.GetValueOrDefault(day),4:#}{Mean(one => one.Power),9:N0}"
                + $"{Mean(one => one.Skills),8:F0}{Mean(one => one.Strength),6:F0}{Mean(one => one.Rarity),7:F1}"
                + $"{Mean(one => one.Stars),7:F1}{Mean(one => one.Rank),6:F1}{Mean(one => one.Tallies),6:F1}"
                + $"{all[0].Stage,7}{all[0].Elite,7}{Mean(one => one.Tier),6:F0}"
                + $"{Mean(one => one.ArenaRank),7:F0}{all.Max(one => one.CrossRank),7:#}{Mean(one => one.Hours),7:F1}"
                + $"{Sums(gains, diaries.Length)}");

            double Mean(Func<Evening, double> figure) => all.Average(figure);
        }
        Console.WriteLine();
    }

    static void ShowFunctions(Diary[] diaries, JsonMgr tables)
    {
        Console.WriteLine($"level  opened on  first used  a day: in{s_currencies}   out{s_currencies}");
        foreach (var row in tables.OpenFuncArray().OrderBy(row => row.openlevel))
        {
            var function = (GameFunction)row.ID;
            // Splits the function's entries by sign: true holds what it brought in, false what it
            // took.
            var entries = diaries.SelectMany(diary => diary.Ledger).Where(entry => entry.Function == function)
                .ToLookup(entry => entry.Amount > 0);
            // Divided by all days of all diaries, 90 for three months, this is a daily mean. The
            // negative divisor turns expenses into positive figures.
            Console.WriteLine($"{row.openlevel,5}  {OnDays(diary => diary.Opened),9}  {OnDays(diary => diary.FirstUsed),10}{"",11}"
                + $"{Sums(entries[true], Days * diaries.Length)}{"",6}{Sums(entries[false], -Days * diaries.Length)}  {row.name}");

            string OnDays(Func<Diary, Dictionary<GameFunction, int>> days) =>
                string.Join(' ', diaries.Select(diary => days(diary).TryGetValue(function, out int day) ? $"{day,2}" : " -"));
        }
    }

    /// <summary>
    /// One column for each accounted item. The format prints nothing for zero, so an empty column
    /// means no movement.
    /// </summary>
    static string Sums(IEnumerable<Entry> entries, int divisor) => string.Concat(
        Diary.Accounted.Select(item => $"{entries.Where(entry => entry.Item == item).Sum(entry => entry.Amount) / divisor,10:#,#}"));

    static void ShowFights(Diary[] diaries)
    {
        Console.WriteLine("\nwon of fought, in each month");
        // Modes from all diaries together, so that each row has a column for every month; a month
        // without that mode shows 0/0.
        foreach (string mode in diaries.SelectMany(diary => diary.Fights.Keys).Distinct().Order(StringComparer.Ordinal))
        {
            var tallies = diaries.Select(diary => diary.Fights.GetValueOrDefault(mode)).Select(tally => $"{tally.Won,5}/{tally.Fought,-4}");
            Console.WriteLine($"{mode,-26}{string.Concat(tallies)}");
        }
        Console.WriteLine();
    }
}
