using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Playing;
using Qingshi.Playing.Month;
using Qingshi.Tables;

namespace Qingshi.Bench;

/// <summary>
/// What the player's hand is worth: the scripted players' fights of sixty days, fought again left alone, on 自動, and with a good
/// hand.
/// </summary>
static class HandsBench
{
    const int Days = 60, Repeats = 10;

    /// <summary>Up to here the lessons lead the player's hand.</summary>
    const int LastLesson = 10103;

    /// <summary>What must hold of the large stages.</summary>
    const double MostWonAlone = 1 / 3.0, LeastWonAutomatically = .9, LeastStarsGained = .5;

    const string Campaign = "chapter", EliteCampaign = "elite chapter";

    static readonly Hand[] s_hands = Enum.GetValues<Hand>();

    /// <param name="ByHand">In the order of <see cref="s_hands"/>.</param>
    sealed record Result(string Mode, int Part, FightOutcome[][] ByHand);

    public static void Run()
    {
        var months = MonthBench.Months.Select(async month => Refight((await Routine.Play(Days, month.Seed, month.Habit)).Encounters));
        var results = Task.WhenAll(months).Result.SelectMany(month => month).ToArray();
        Console.WriteLine($"won, stars{"",13}{string.Concat(s_hands.Select(hand => $"{hand,14}"))}");
        foreach (var part in results.GroupBy(result => (result.Mode, result.Part)).OrderBy(part => part.Key))
        {
            var figures = Figures([.. part]).Select(figure => $"{figure.Won,8:P0}{figure.Stars,6:F2}");
            Console.WriteLine($"{part.Key.Mode,-20}{part.Key.Part,3}{string.Concat(figures)}");
        }
        foreach (string mode in new[] { Campaign, EliteCampaign }) Judge(mode, Figures([.. results.Where(result => result.Mode == mode)]));
    }

    static void Judge(string mode, (double Won, double Stars)[] figures)
    {
        var (alone, automatic, good) = (figures[0], figures[1], figures[2]);
        Report.Line($"large stages, {mode}s: won when left alone", $"{alone.Won:P0}", $"goal {MostWonAlone:P0}", alone.Won <= MostWonAlone);
        Report.Line($"large stages, {mode}s: won on 自動", $"{automatic.Won:P0}", $"goal {LeastWonAutomatically:P0}",
            automatic.Won >= LeastWonAutomatically);
        Report.Line($"large stages, {mode}s: stars that a good hand adds", $"{good.Stars - automatic.Stars:F1}",
            $"goal {LeastStarsGained}", good.Stars - automatic.Stars >= LeastStarsGained);
    }

    static (double Won, double Stars)[] Figures(IReadOnlyCollection<Result> results) =>
        [.. s_hands.Select((_, hand) => results.SelectMany(result => result.ByHand[hand]).ToArray())
            .Select(fights => (fights.Average(fight => fight.Win ? 1 : 0), fights.Average(fight => fight.Stars)))];

    /// <summary>Each month has tables of its own, for it runs beside the others.</summary>
    static List<Result> Refight(List<Encounter> encounters)
    {
        var (tables, results) = (Routine.Tables(), new List<Result>());
        var rules = new FightTables(tables, static _ => { });
        foreach (var met in encounters)
            if (PartOf(met, tables) is var (mode, part))
                results.Add(new(mode, part, [.. s_hands.Select(hand => Enumerable.Range(0, Repeats).Select(seed => Fight(met, hand, seed)).ToArray())]));
        return results;

        FightOutcome Fight(Encounter met, Hand hand, int seed)
        {
            var fight = new FightLogic(rules, new Random(seed));
            fight.SetFightUnit(met.Own, met.Waves, met.Type);
            fight.FightOverAward = met.Recovers;
            hand.Lead(fight);
            return new(fight.HasWin, [.. fight.Fighters], [], "");
        }
    }

    /// <summary>Chapters, difficulties, tens of tiers, stars and fives of gates. Null for the lessons and for the small stages.</summary>
    static (string Mode, int Part)? PartOf(Encounter met, JsonMgr tables) => met.Mode switch
    {
        "stage, new" when met.Place > LastLesson && tables.GetCopyLevelByID(met.Place)!.IsLarge() => (Campaign, met.Place / 100 % 100),
        "elite stage, new" => (EliteCampaign, met.Place / 100 % 100),
        "weekday stage, new" => ("weekday copies", met.Place % 100),
        "tower" => ("tower, tens", (met.Place + 9) / 10),
        "journey" or "hard journey" => ($"{met.Mode}, fives", (met.Place + 4) / 5),
        _ when met.Mode.StartsWith("star ") => ("seven stars", met.Place),
        _ => null,
    };
}
