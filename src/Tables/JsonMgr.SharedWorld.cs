/*
 * Builds each table on its first lookup and keeps it for later calls; a failed load is kept too,
 * and thrown again each time.
 */
namespace Qingshi.Tables;

/// <summary>The world around the players, which only the game server reads.</summary>
partial class JsonMgr
{
    readonly Lazy<Table<RoundPlan>> _roundPlan = new(() => new(texts, "RoundPlan", r => r.ID));
    public RoundPlan? GetRoundPlan(int id) => _roundPlan.Value[id];

    readonly Lazy<Table<WarPlan>> _warPlan = new(() => new(texts, "WarPlan", r => r.ID));
    /// <summary>
    /// Takes the first row whatever its ID, so an empty table throws.
    /// </summary>
    public WarPlan GetWarPlan() => _warPlan.Value.Rows[0];

    readonly Lazy<Table<RivalNames>> _rivalNames = new(() => new(texts, "RivalNames", r => r.ID));
    public RivalNames? GetRivalNames(int sex) => _rivalNames.Value[sex];

    readonly Lazy<Table<RivalLegion>> _rivalLegion = new(() => new(texts, "RivalLegion", r => r.ID));
    public RivalLegion[] GetRivalLegions() => _rivalLegion.Value.Rows;
}
