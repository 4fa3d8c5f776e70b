using System.Numerics;
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>One buff on one unit. Its amount is worked out once, when it is laid on.</summary>
public sealed class Buff
{
    internal Buff(uint uid, BuffConfig row, FightUnit caster, int level, Vector3 value)
    {
        (UID, Row, Caster, BuffLevel) = (uid, row, caster, level);
        EffectParam = new Vector2(value.X, value.Y);
        UseTimes = row.usetimes;
        if (Type is BuffType.Shield or BuffType.ReverseShield) ShieldHP = (long)value.Y;
    }

    public uint UID { get; }
    public BuffConfig Row { get; }
    public int BuffId => Row.ID;
    public string Desc => Row.desc;
    public BuffType Type => (BuffType)Row.type;
    public BuffEffect Effect => (BuffEffect)Row.effect;
    public BuffTrigger Trigger => Type == BuffType.Trigger ? (BuffTrigger)Row.trigger : BuffTrigger.None;
    public FightUnit Caster { get; }
    public int BuffLevel { get; }
    public Vector2 EffectParam { get; }

    /// <summary>Seconds it has lasted, since its last use, and the uses left.</summary>
    public float AccTime { get; internal set; }
    public float AccBuffCD { get; internal set; }
    public int UseTimes { get; internal set; }

    /// <summary>What a shield can still take.</summary>
    public long ShieldHP { get; internal set; }

    /// <summary>False from its removal on; it leaves the list a little later.</summary>
    public bool IsUsing { get; internal set; } = true;

    /// <summary>Whether a buff that waits for low health is in force.</summary>
    internal bool IsTriggered { get; set; }
}
