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

    /// <summary>How many parts a script must give at least, in the order of the constructor.</summary>
    public const int Parts = 9;

    /// <summary>After them come perhaps the rate, the opponent's server and the garrison.</summary>
    public static Matchup Read(ScreenArguments given) =>
        new(given.At(0, StubType.PVE), given.At(1, 0u), given.At<IReadOnlyDictionary<int, HeroData>?>(2, null),
            given.At(3, 0), given.At(4, 0), given.At(5, 0), given.At(6, ""), given.At(7, 0), given.At(8, ""))
        {
            PowerRate = given.At(9, 1f), Garrison = given.At<IReadOnlyDictionary<int, HeroData>?>(11, null),
        };

    /// <summary>Looks for an opponent who may change his line-up meanwhile; null when he can't be challenged any more.</summary>
    public Func<Matchup?>? Look { get; init; }

    /// <summary>Why the own line-up isn't let in; null when it is.</summary>
    public Func<string?>? Barrier { get; init; }

    /// <summary>Asks for the fight, where the line-up's kind doesn't tell how: in the arenas.</summary>
    public Action? Challenge { get; init; }
}
