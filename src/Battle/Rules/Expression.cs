using System.Globalization;
using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>The value of a skill effect or a buff, parsed once from its row and worked out for each use.</summary>
public readonly struct Expression
{
    enum Term { None, Atk, Matk, Hp, CurHp, Def, Mdef }

    readonly ValueKind _kind;
    readonly Term _term;
    readonly bool _ofTarget;
    readonly Vector3 _parts;

    Expression(ValueKind kind, Term term, bool ofTarget, Vector3 parts) =>
        (_kind, _term, _ofTarget, _parts) = (kind, term, ofTarget, parts);

    /// <summary>A row that makes no sense is logged and is worth nothing.</summary>
    public static Expression Parse(int type, string[] parts, Action<string> log)
    {
        var kind = (ValueKind)type;
        if (!Enum.IsDefined(kind)) return default;

        Span<float> numbers = stackalloc float[3];
        bool valid = kind switch { ValueKind.Fixed => parts.Length > 0, ValueKind.Growing => parts.Length == 2, _ => parts.Length == 3 };
        for (int i = kind == ValueKind.Attribute ? 1 : 0; valid && i < Math.Min(parts.Length, 3); i++)
            valid = float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]);
        if (!valid)
        {
            log($"CalExpression failed. type {type} expression {string.Join('#', parts)} is invalid");
            return default;
        }

        var (term, ofTarget) = kind == ValueKind.Attribute ? ParseTerm(parts[0]) : default;
        if (kind == ValueKind.Attribute && term == Term.None)
        {
            log($"expression2Attr failed, {parts[0]} is invalid");
            return default;
        }
        return new Expression(kind, term, ofTarget, new Vector3(numbers));
    }

    static (Term Term, bool OfTarget) ParseTerm(string name) => name switch
    {
        "u_atk" => (Term.Atk, false), "t_atk" => (Term.Atk, true),
        "u_matk" => (Term.Matk, false), "t_matk" => (Term.Matk, true),
        "u_hp" => (Term.Hp, false), "t_hp" => (Term.Hp, true),
        "u_chp" => (Term.CurHp, false), "t_chp" => (Term.CurHp, true),
        "u_def" => (Term.Def, false), "t_def" => (Term.Def, true),
        "u_mdef" => (Term.Mdef, false), "t_mdef" => (Term.Mdef, true),
        _ => default
    };

    /// <summary>
    /// A value built on an attribute is Y, and X tells physical (1) from strategy; in all others X, Y and Z are what
    /// the effect makes of them.
    /// </summary>
    public Vector3 Value(FightUnit user, FightUnit target, float level) => _kind switch
    {
        ValueKind.Attribute => new Vector3(
            _term switch { Term.Atk => 1, Term.Matk => 2, _ => 0 },
            Attribute(_ofTarget ? target : user) * (_parts.Y + _parts.Z * level),
            0),
        _ => Plain(level)
    };

    /// <summary>The value of a row that needs no units, such as the ids of what it sets free; nothing for the others.</summary>
    public Vector3 Plain(float level = 0) => _kind switch
    {
        ValueKind.Fixed => new Vector3(1, _parts.X, 0),
        ValueKind.Growing => new Vector3(0, _parts.X + _parts.Y * level, 0),
        ValueKind.Chance => new Vector3(_parts.X + _parts.Y * level, _parts.Z, 0),
        ValueKind.Plain => _parts,
        _ => default
    };

    float Attribute(FightUnit unit) => _term switch
    {
        Term.Atk => unit.Atk,
        Term.Matk => unit.Matk,
        Term.Hp => unit.MaxHP,
        Term.CurHp => unit.CurHP,
        Term.Def => unit.Def,
        _ => unit.Mdef
    };
}
