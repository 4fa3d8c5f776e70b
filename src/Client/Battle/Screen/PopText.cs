using Qingshi.Battle;
using static Qingshi.Tables.EffectState;

namespace Qingshi.Client.Battle;

public enum PopStyle { Hurt, Hit, Heal, Vigour, Shield, Critical, Boon, Bane }

public enum PopTextDir { Up, LEFT, RIGHT }

/// <summary>What floats up from a unit: a word, a signed number, or both.</summary>
public readonly record struct PopText(string Word, long Amount, PopStyle Style, PopTextDir Dir)
{
    static readonly Dictionary<Tables.EffectState, string> s_boons = new()
    {
        [CritUp] = "暴擊提升", [MDefUp] = "策防提升", [MAtkUp] = "策攻提升", [ADefUp] = "雙防提升", [BlockUp] = "格擋提升", [AspUp] = "攻速提升",
        [HitUp] = "命中提升", [RoutUp] = "破擊提升", [DodgeUp] = "閃避提升", [DefUp] = "防禦提升", [AtkUp] = "攻擊提升", [CritIncUp] = "致命提升",
        [MImmue] = "策略免疫", [Immue] = "免疫", [Dodge] = "閃避",
    };

    static readonly Dictionary<Tables.EffectState, string> s_banes = new()
    {
        [CritDown] = "暴擊下降", [MDefDown] = "策防下降", [MAtkDown] = "策攻下降", [ADefDown] = "雙防下降", [BlockDown] = "格擋下降",
        [AspDown] = "攻速下降", [HitDown] = "命中下降", [RoutDown] = "破擊下降", [DodgeDown] = "閃避下降", [DefDown] = "防禦下降",
        [AtkDown] = "攻擊下降", [CritIncDown] = "致命下降",
        [Sneer] = "嘲諷", [Slient] = "沉默", [Scared] = "膽怯", [Sow] = "離間", [Faint] = "眩暈", [Betray] = "倒戈", [Spoof] = "偽報",
    };

    /// <summary>Null where there is nothing to say.</summary>
    public static PopText? Of(Pop pop, bool isEnemy)
    {
        var harm = pop.Amount > 0 ? PopStyle.Heal : isEnemy ? PopStyle.Hit : PopStyle.Hurt;
        var (word, style) = pop.Kind switch
        {
            Crit => ("暴擊", isEnemy ? PopStyle.Critical : harm),
            HealCrit => ("暴擊", PopStyle.Heal),
            Block => ("格擋", harm),
            Resist => ("吸收", PopStyle.Shield),
            VigourUp or VigourDown => (pop.Amount == 0 ? "" : "士氣", PopStyle.Vigour),
            var kind when s_boons.TryGetValue(kind, out string? boon) => (boon, PopStyle.Boon),
            var kind when s_banes.TryGetValue(kind, out string? bane) => (bane, PopStyle.Bane),
            _ => ("", harm),
        };
        var dir = pop.Kind is not (Crit or HealCrit) ? PopTextDir.Up : isEnemy ? PopTextDir.RIGHT : PopTextDir.LEFT;
        return word == "" && pop.Amount == 0 ? null : new(word, pop.Amount, style, dir);
    }
}
