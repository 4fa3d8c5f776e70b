using Qingshi.Tables;

namespace JsonData;

/// <summary>A hero; the id is also that of his pieces, his figure and his portrait.</summary>
public sealed class Hero
{
    const int NoKingdom = 3;

    public int ID;
    public string name = "";
    /// <summary>Only heroes of <see cref="stage"/> 1 stand in the hero list.</summary>
    public int sex, stage, cardid;
    /// <summary>Kingdom, counted from 0.</summary>
    public int camp;
    /// <summary>A <see cref="HeroType"/>.</summary>
    public int type;
    /// <summary>Armour is worn up to its type, weapons of exactly this type.</summary>
    public int armortpye, weapontype;
    public int resid, horseid, headid, initstar, order, leadpower, power, strategy;
    public float dodge, hit, block, rout, firm, crit, critinc, hprec;
    public int vigourrec;
    public float hpsuck, vigoursuck, asp, arange, harmrate, healrate, defbreak, mdefbreak;
    /// <summary><see cref="skillturn1"/> opens a fight, <see cref="skillturn2"/> repeats after it.</summary>
    public int[] skills = [], skillturn1 = [], skillturn2 = [];
    public string desc = "";
    public int godlike;
    public int[] equip = [];
    /// <summary><see cref="niubility"/> is the grade's badge.</summary>
    public int anim, niubility, ability, effect;

    /// <param name="kingdom">A player's, counted from 1.</param>
    public bool MayServe(int kingdom) => camp == NoKingdom || camp + 1 == kingdom;
}

/// <summary>How a figure is turned and framed where it is shown alone.</summary>
public sealed class HeroShow
{
    public int ID;
    public float RotX, RotY, Fov;
}

/// <summary>A bond between heroes (type 1) or pieces of gear (type 2); its bonus is the gear row of the same id.</summary>
public sealed class Relation
{
    public int ID;
    public string name = "";
    public int type;
    public int[] relation = [], relations = [];
    public int condition;
}

/// <summary>The bonds of a hero.</summary>
public sealed class RelationGroup
{
    public int ID;
    public int[] relation = [];
}

/// <summary>What raising a skill from this level costs.</summary>
public sealed class SkillUp
{
    public int ID, Exp, Money;
}
