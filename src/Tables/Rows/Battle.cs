namespace Qingshi.Tables;

/// <summary>A skill: whom it seeks, the area it covers, its timing and its effects.</summary>
public sealed class Skill
{
    public int ID;
    public string name = "";
    public int icon;
    /// <summary>Text with places {kind:base|growth} for the values at a skill level.</summary>
    public string desc = "";
    /// <summary>A <see cref="SkillType"/>.</summary>
    public int type;
    /// <summary>Passive skills: 0 applied in the first round only.</summary>
    public int passivetype;
    /// <summary>A <see cref="SkillTarget"/>; <see cref="selftarget"/> above 0 adds the caster, below 0 removes him.</summary>
    public int target, selftarget;
    /// <summary>A <see cref="ChooseType"/> with its distance limit.</summary>
    public int choosetype, chooseparam;
    public int targetnum;
    /// <summary>A <see cref="RangeType"/> with its sizes and the <see cref="RangeEnemy"/> side it takes.</summary>
    public int rangetype;
    public float[] range = [];
    public int rangeenemy;
    public float cradle, post;
    public int effecttimes;
    public float effectcd;
    public int[] effects = [];
    public int starteffect, fulleffect, attackeffect, casteffect;
    public float casttime;
    public int attackvigour;
}

/// <summary>A unit of the computer's side, with its final values.</summary>
public sealed class Monster
{
    public int ID;
    public string name = "";
    public int resid, horseid, headid;
    /// <summary>A <see cref="HeroType"/>.</summary>
    public int type;
    public int star, rare, desc, level, leadpower, power, strategy;
    public long maxhp;
    public int vigour;
    public float atk, matk, def, mdef, defrate, mdefrate, defbreak, mdefbreak, asp, arange, harmrate, healrate,
        dodgerate, hitrate, blockrate, routrate, firmrate, critrate, critinc,
        desowrate, defaintrate, despoofrate, debetrayrate;
    public int[] skills = [], skillturn1 = [], skillturn2 = [];
}

public enum SkillType { NORMAL = 1, PASSIVE, AUTO, ACTIVE, PROMPT, SPECIAL }

public enum SkillTarget { SELF = 1, CUR, PARTNER, ENEMY, RAND_PARTNER, RAND_ENEMY, ALL_UNIT, ENEMY_UNIT }

/// <summary>How a skill picks among allies or foes: 1 to 10, 18 and 19 take the best one, the others all that match.</summary>
public enum ChooseType
{
    LEAD_MAX = 1, LEAD_MIN, POWER_MAX, POWER_MIN, STRATEGY_MAX, STRATEGY_MIN, HP_MAX, HP_Min,
    DISTANCE_MAX_WITH_LIMIT, DISTANCE_MIN_WITH_LIMIT,
    TYPE_WARRIOR, TYPE_TANK, TYPE_SHOOTER, TYPE_ADVISER, TYPE_ASSIT, SHORT_RANGE, LONG_RANGE,
    VIGOUR_MAX, VIGOUR_MIN
}

public enum RangeType { Line = 1, Circle, Fan, Rectangle, CasterCircle }

public enum RangeEnemy { Both, Enemy, Partner }

/// <summary>How the value of an effect or a buff is written, in parts a, b and c; L is the level of the skill.</summary>
public enum ValueKind
{
    /// <summary>The attribute a of caster or target, times b + cL.</summary>
    Attribute = 1,

    /// <summary>Always a.</summary>
    Fixed,

    /// <summary>a + bL.</summary>
    Growing,

    /// <summary>With a chance of a + bL, what c names.</summary>
    Chance,

    /// <summary>a, b and c as they stand.</summary>
    Plain,
}

public enum EffectType
{
    HARM_HP = 1, HARM_VIGOUR, HEAL_HP, HEAL_VIGOUR, BULLET, BUFF, HEAL_OVER_VIGOUR, Summon, Dispel, Purge, Booster,
    ChangePos, ChangeHPTimes, ChangeHP
}

public enum BuffType { Time = 1, Times, Trigger, Shield, ReverseShield, ReverseBuff }

public enum BuffTrigger
{
    None, HpPro, Kill, PartnerDie, SelfDie, GetHit, UseSkill, ShieldBreak, Booster, HpChange
}

/// <summary>A buff is of the second or third kind, or of none (0); the others stand for both kinds and for all buffs.</summary>
public enum ClearBuffType { Both, Dispel, Purge, All }

public enum BuffEffect
{
    None, AddHPMax, AddVigour, AddAtk, AddMatk, AddDefRate, AddMdefRate, AddDefBreak, AddMdefBreak, AddDeSowRate,
    AddDeFaintRate, AddDeSpoofRate, AddHealRate, AddHarmRate, AddAsp, AddDodgeRate, AddHitRate, AddBlockRate,
    AddRoutRate, AddCritRate, AddFirmRate, AddCritInc, LastHarm, LastHeal, Sow, Faint, Spoof, Sneer, Scared, Slient,
    AddBuff, UsePromotSkill, Invincible, DeInvincible, HpSuck, UseSkill, Betray, AddDeBetrayRate, AddToTransfer,
    AddToAverage, AddToAid, Reverse, Incite, CasterUsePromotSkill, SystemFaint, AddDef, AddMDef
}

public enum BulletType { Normal, Bounce, Pass }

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
