namespace Qingshi.Server.Core;

/// <summary>
/// The machine's clock was ahead and has been put right, so what was kept meanwhile lies in the future. A feature that keeps a moment
/// passes it through here in <see cref="Feature.SetBack(Player, Setback)"/> or its like for the world.
/// </summary>
/// <param name="From">The server time that was reached, in Unix seconds.</param>
/// <param name="To">The server time now.</param>
public readonly record struct Setback(long From, long To, DateOnly Today)
{
    /// <summary>For when something happened last: what lies in the future counts as now, and earns nothing by that.</summary>
    public long Past(long moment) => Math.Min(moment, To);

    /// <inheritdoc cref="Past(long)"/>
    public DateOnly Past(DateOnly day) => day > Today ? Today : day;

    /// <summary>For when something will happen: from now on it takes as long as was left.</summary>
    public long Coming(long moment) => moment <= To ? moment : Math.Max(To, moment - (From - To));
}
