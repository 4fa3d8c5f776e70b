using Qingshi.Tables;

namespace JsonData;

/// <summary>An effect of a skill: an <see cref="EffectType"/>, and its amounts as an expression of a <see cref="ValueKind"/>.</summary>
public sealed class SkillEffect
{
    public int ID;
    public string name = "";
    public int effect, paramtype;
    /// <summary>Parts of the expression, joined by "#".</summary>
    public string effectparam = "";
    /// <summary>1 lands on foes only, anything else on the caster's own side only.</summary>
    public int target;
    public int isnormal, hiteffect, hitvigour;
}

public sealed class BuffConfig
{
    public int ID;
    public string desc = "";
    /// <summary>A <see cref="BuffType"/> and, for triggered ones, a <see cref="BuffTrigger"/>.</summary>
    public int type, trigger;
    public float triggerparam;
    /// <summary>Copies a unit carries at most; the oldest goes first.</summary>
    public int layers;
    /// <summary>Above 0 the higher one stays alone; below 0 it replaces those of the same priority.</summary>
    public int priority;
    /// <summary>The <see cref="ClearBuffType"/> that removes it, 0 none.</summary>
    public int dispel;
    public int needcaster;
    /// <summary>A <see cref="BuffEffect"/>, and the <see cref="ValueKind"/> of its amount.</summary>
    public int effect, caltype;
    public string[] buffparam = [];
    public float bufftime;
    public int usetimes;
    public float buffcd;
    public int resid, onfoot, pop;
}

public sealed class Bullet
{
    public int ID;
    public string name = "";
    /// <summary>Below 0: seconds of flight whatever the distance.</summary>
    public float speed;
    public float bulletheight;
    /// <summary>A <see cref="BulletType"/>.</summary>
    public int type;
    public int bounce;
    public int[] effects = [];
    public float[] offset = [];
    public int resid;
}

/// <summary>A wave of monsters with the formation place of each.</summary>
public sealed class Monsters
{
    public int ID;
    public int[] monster = [], position = [], storyid = [];
}

/// <summary>Where the n-th chest of a drop lies, in box sizes.</summary>
public sealed class DropOrder
{
    public int ID, x, y;
}

/// <summary>A formation place that can be bought, and what it gives.</summary>
public sealed class StubData
{
    public int ID, cost;
    public Pro[] attrerty = [];
}

/// <summary>A figure that marches on the war map.</summary>
public sealed class WarSolider
{
    public int ID, resid, horseid, headid;
}

/// <summary>Ascending upper bounds of the brackets in which a value is reported.</summary>
public sealed class Range
{
    public int ID;
    public int[] range = [];
}
