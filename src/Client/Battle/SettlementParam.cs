namespace Qingshi.Client.Battle;

public enum SettlementType { PVE = 1, PVP, March, Rob, Activity, CorpsCopy, Challenge, Tower, Invasion }

/// <summary>What the result panel shows. It only shows: the mode applies what was won.</summary>
public sealed record SettlementParam
{
    public SettlementType Type { get; init; } = SettlementType.PVE;
    public int Star { get; init; }
    public int Cash { get; init; }
    public int Honor { get; init; }
    public int CorpsCoin { get; init; }

    /// <summary>Experience of the player, of each hero of the line-up, and for the pool.</summary>
    public int Exp { get; init; }
    public int HeroExp { get; init; }
    public int PoolExp { get; init; }

    /// <summary>What else has come of the fight.</summary>
    public string News { get; init; } = "";

    /// <summary>Equal ids are shown as one.</summary>
    public IReadOnlyList<(int Id, int Count)> Items { get; init; } = [];
}
