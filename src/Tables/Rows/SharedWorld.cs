namespace Qingshi.Tables;

/// <summary>Something that comes again every <see cref="period"/> seconds and lasts <see cref="length"/> of them.</summary>
public sealed class RoundPlan
{
    public int ID, period, length;
    /// <summary>Moves all its rounds, so that different kinds don't begin together.</summary>
    public int offset;
}

/// <summary>Given names of the computer's players; the id is the sex.</summary>
public sealed class RivalNames
{
    public int ID;
    public string[] names = [];
}
