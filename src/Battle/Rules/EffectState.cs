namespace Qingshi.Battle;

/// <summary>What became of a hit, a heal or a change of state; it chooses the floating text.</summary>
public enum EffectState
{
    /// <summary>Damage taken over from another unit.</summary>
    Shared = -1,
    None, Crit, CritUp, CritDown, MDefUp, MDefDown, MAtkUp, MAtkDown, MImmue, Sneer, Slient, Scared, ADefUp, ADefDown,
    Block, BlockUp, BlockDown, AspUp, AspDown, Sow, Faint, Betray, HitUp, HitDown, RoutUp, RoutDown,
    Dodge, DodgeUp, DodgeDown, Spoof, DefUp, DefDown, AtkUp, AtkDown, Immue, Resist, CritIncUp, CritIncDown,
    VigourUp, VigourDown, Heal, HealCrit
}
