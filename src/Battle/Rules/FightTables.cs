/*
 * Looks up effect and buff rows by ID and keeps each with its parsed Expression, so that a row is
 * split and parsed at its first use only. The dictionaries fill during fights and have no lock,
 * which ties an instance to one thread.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Battle;

public sealed record EffectRule(SkillEffect Row, Expression Value);

public sealed record BuffRule(BuffConfig Row, Expression Value);

/// <summary>The rows that fights read, with their expressions parsed once. All fights of a thread may share it.</summary>
public sealed class FightTables(JsonMgr tables, Action<string>? log = null)
{
    readonly Dictionary<int, EffectRule?> _effects = [];
    readonly Dictionary<int, BuffRule?> _buffs = [];

    public JsonMgr Tables { get; } = tables;
    public FightNumbers Numbers { get; } = new(tables);
    public Action<string> Log { get; } = log ?? (_ => { });

    public EffectRule? Effect(int id)
    {
        // An unknown ID is stored as null, so TryGetValue finds it next time and the tables are
        // not asked again.
        if (!_effects.TryGetValue(id, out var rule))
            _effects[id] = rule = Tables.GetSkillEffectByID(id) is { } row
                ? new EffectRule(row, Expression.Parse(row.paramtype, row.effectparam.Split('#'), Log))
                : null;
        return rule;
    }

    public BuffRule? Buff(int id)
    {
        // Works like Effect, except that buffparam is already split.
        if (!_buffs.TryGetValue(id, out var rule))
            _buffs[id] = rule = Tables.GetBuffConfigByID(id) is { } row
                ? new BuffRule(row, Expression.Parse(row.caltype, row.buffparam, Log))
                : null;
        return rule;
    }
}
