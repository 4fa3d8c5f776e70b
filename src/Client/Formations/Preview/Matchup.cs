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

    /// <summary>Asks for the fight, where the line-up's kind doesn't tell how: in the arenas.</summary>
    public Action? Challenge { get; init; }
}
