using Qingshi.Battle;
using Qingshi.Playing.Month;
using Qingshi.Tables;
using Qingshi.Testing;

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

    /// <param name="Part">The chapter, or whatever the mode has in its place.</param>
    /// <param name="Scores">In the order of <see cref="s_hands"/>.</param>
    sealed record Result(string Mode, int Part, Score[] Scores);

    public static void Run()
    {
        var months = MonthBench.Months.Select(async month => Refight((await Routine.Play(Days, month.Seed, month.Habit)).Encounters));
        var results = Task.WhenAll(months).Result.SelectMany(month => month).ToArray();
        Console.WriteLine($"won, stars{"",13}{string.Concat(s_hands.Select(hand => $"{hand,14}"))}");
        foreach (var part in results.GroupBy(result => (result.Mode, result.Part)).OrderBy(part => part.Key))
            Console.WriteLine($"{part.Key.Mode,-20}{part.Key.Part,3}"
                + string.Concat(ByHand(part).Select(score => $"{score.Won,8:P0}{score.Stars,6:F2}")));
        foreach (string road in new[] { Campaign, EliteCampaign }) Judge(road, ByHand(results.Where(result => result.Mode == road)));
    }

    static void Judge(string road, Score[] byHand)
    {
        var (alone, automatic, good) = (byHand[0], byHand[1], byHand[2]);
        double gain = good.Stars - automatic.Stars;
        Line("won when left alone", $"{alone.Won:P0}", $"at most {MostWonAlone:P0}", alone.Won <= MostWonAlone);
        Line("won on 自動", $"{automatic.Won:P0}", $"at least {LeastWonAutomatically:P0}", automatic.Won >= LeastWonAutomatically);
        Line("stars that a good hand adds", $"{gain:F1}", $"at least {LeastStarsGained}", gain >= LeastStarsGained);

        void Line(string what, string figure, string goal, bool holds) =>
            Report.Line($"large stages of each {road}, {what}", figure, $"goal {goal}", holds);
    }

    static Score[] ByHand(IEnumerable<Result> results) =>
        [.. s_hands.Select((_, hand) => Score.Mean([.. results.Select(result => result.Scores[hand])]))];

    /// <summary>With tables of its own, for the months are fought side by side.</summary>
    static List<Result> Refight(List<Encounter> encounters)
    {
        var (tables, results) = (Routine.Tables(), new List<Result>());
        var rules = new FightTables(tables, static _ => { });
        foreach (var met in encounters)
            if (PartOf(met, tables) is var (mode, part))
                results.Add(new(mode, part, [.. s_hands.Select(hand => met.Refight(rules, hand, Repeats))]));
        return results;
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
