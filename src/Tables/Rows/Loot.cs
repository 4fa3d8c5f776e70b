namespace Qingshi.Tables;

/// <summary>What a stage pays: each time experience, copper and pool, by chance its drops, and once the first gifts.</summary>
public sealed class StageLoot
{
    public int ID, roleexp, copper, pool;
    /// <summary>For each hero who fought; a sweep teaches nobody.</summary>
    public int heroexp;
    public AwardData[] first = [];
    /// <summary>Each is drawn for itself.</summary>
    public Drop[] drops = [];
}

/// <summary>A box, a thing to consume or a tree of the divination: exactly one of its things comes out.</summary>
public sealed class DropGroup
{
    public int ID;
    /// <summary>Their chances are weights.</summary>
    public Drop[] drops = [];
}

public sealed class Drop
{
    public int item, num;
    /// <summary>In per cent.</summary>
    public float chance;
}
