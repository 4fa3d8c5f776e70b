using Qingshi.Battle;

namespace Qingshi.Client.Battle;

/// <summary>How a fight ended. The units stand in the order of the plan, dead ones included.</summary>
/// <param name="Enemies">The first wave.</param>
/// <param name="Record">The text of a recorded fight, otherwise empty.</param>
public sealed record FightOutcome(bool Win, IReadOnlyList<FightUnit> Own, IReadOnlyList<FightUnit> Enemies, string Record)
{
    const int MostStars = 3;

    /// <summary>Each fallen hero costs a star, but a victory keeps one.</summary>
    public int Stars => Win ? Math.Max(1, MostStars - Own.Count(unit => unit.IsDead)) : 0;
}
