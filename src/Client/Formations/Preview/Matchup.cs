using Qingshi.Client.Heroes;
using Qingshi.Client.Players;

namespace Qingshi.Client.Formations;

/// <summary>What the preview of a fight is opened with: the kind of line-up that goes, and the opponent.</summary>
public sealed record Matchup(
    StubType Type, uint RoleId, IReadOnlyDictionary<int, HeroData>? EnemyStub, int HeadId, int BorderId, int Level, string Name, int Power,
    string CorpsName)
{
    /// <summary>Without an enemy line-up the player meets his own, this much stronger.</summary>
    public float PowerRate { get; init; } = 1;

    /// <summary>Who guards the player's own mine; shown instead of his line-up.</summary>
    public IReadOnlyDictionary<int, HeroData>? Garrison { get; init; }

    /// <summary>The same as a plain list in this order, then perhaps the rate, the opponent's server and the garrison.</summary>
    public static Matchup? Read(object?[] args) =>
        args is [StubType type, uint role, var enemies, int head, int border, int level, string name, int power, string legion, ..]
            ? new(type, role, enemies as IReadOnlyDictionary<int, HeroData>, head, border, level, name, power, legion)
            {
                PowerRate = args.ElementAtOrDefault(9) as float? ?? 1,
                Garrison = args.ElementAtOrDefault(11) as IReadOnlyDictionary<int, HeroData>,
            }
            : null;

    /// <summary>Looks for an opponent who may change his line-up meanwhile; null when he can't be challenged any more.</summary>
    public Func<Matchup?>? Look { get; init; }

    /// <summary>Asks for the fight, where the line-up's kind doesn't tell how: in the arenas.</summary>
    public Action? Challenge { get; init; }
}
