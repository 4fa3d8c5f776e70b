using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Heroes;

namespace Qingshi.Client.Battle;

/// <summary>All that a mode says about a fight. Units come from <see cref="LineUps"/> and <see cref="UnitStart"/>.</summary>
public sealed record FightPlan(
    EFightType Type, IReadOnlyList<FightUnitData> Own, IReadOnlyList<IReadOnlyList<FightUnitData>> Waves, Battlefield Field)
{
    /// <summary>Reports this one fight in place of the kind of its type.</summary>
    public FightKind? Kind { get; init; }

    /// <summary>The stage, tier or chapter that is fought for.</summary>
    public int StageId { get; init; }

    /// <summary>The number under which the server granted the fight.</summary>
    public long Ticket { get; init; }

    /// <summary>What the screen calls the other side; without it, the name of its leader.</summary>
    public string? Title { get; init; }

    /// <summary>What it calls the own side; without it, the player's name or, in a replay, that of its leader.</summary>
    public string? OwnTitle { get; init; }

    /// <summary>The replay of a fight in which the player was challenged: he is the other side.</summary>
    public bool IsDefence { get; init; }

    /// <summary>Boxes that the enemies drop.</summary>
    public int Treasures { get; init; }

    /// <summary>The fight is recorded, and its outcome carries the record.</summary>
    public bool IsRecorded { get; init; }

    /// <summary>Survivors regain health and vigour when the fight is over.</summary>
    public bool Recovers { get; init; } = true;

    /// <summary>Ids of story beats for each wave, from the first on.</summary>
    public IReadOnlyList<IReadOnlyList<int>> Stories { get; init; } = [];
}
