using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;

namespace Qingshi.Playing.Month;

/// <summary>The share of some fights that were won, and the mean of their stars.</summary>
public readonly record struct Score(double Won, double Stars)
{
    public static Score Mean(IReadOnlyCollection<Score> scores) =>
        new(scores.Average(score => score.Won), scores.Average(score => score.Stars));
}

/// <summary>Both sides of a fight as they met, so that others may fight it too.</summary>
/// <param name="Mode">Its name in <see cref="Diary.Fights"/>.</param>
/// <param name="Place">The number of the stage, tier, star or gate.</param>
/// <param name="Level">The player's.</param>
public sealed record Encounter(
    string Mode, int Place, int Level, EFightType Type, List<FightUnitData> Own, List<List<FightUnitData>> Waves, bool Recovers)
{
    /// <summary>Fights it again and again, each time with other luck.</summary>
    public Score Refight(FightTables rules, Hand hand, int times) => Score.Mean([.. Enumerable.Range(0, times).Select(seed =>
    {
        var fight = new FightLogic(rules, new Random(seed));
        fight.SetFightUnit(Own, Waves, Type);
        fight.FightOverAward = Recovers;
        hand.Lead(fight);
        return new Score(fight.HasWin ? 1 : 0, new FightOutcome(fight.HasWin, fight.Fighters, [], "").Stars);
    })]);
}
