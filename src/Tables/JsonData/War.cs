using Qingshi.Tables;

namespace JsonData;

/// <summary>A city of the war map; <see cref="paths"/> are the roads to the neighbours in <see cref="city"/>.</summary>
public sealed class WarCity
{
    public int ID;
    public string name = "", desc = "";
    /// <summary>A kingdom's capital has level 2.</summary>
    public int camp, level;
    public int nameid;
    /// <summary>Its place from the middle of the map, and the troops that guard it in peace.</summary>
    public int x, y, guards;
    /// <summary>Its picture under each of the four owners.</summary>
    public int[] looks = [];
    public int[] city = [], paths = [];
    public ComonAward[] award = [], award2 = [];
}

public sealed class ComonAward
{
    public int item, num;
}

/// <summary>A road, from its first point to its last.</summary>
public sealed class WarPath
{
    public int ID;
    public v2[] path = [];
}

public sealed class v2
{
    public float x, y;
}

/// <summary>A kind of robber (type 2: a chest) and his fights by player level.</summary>
public sealed class GradeNPCData
{
    public int npc_id;
    public int[] grade = [];
    public int show, type;
    public ComonAward[] award = [];
    public string name = "";
}

public sealed class GradeData
{
    public int grade_id, level_min, level_max;
    public int[] monsters = [], scene = [];
    public float[] fog = [];
}

public sealed class InvadeWayData
{
    public int ID;
    public int[] coord = [];
}

/// <summary>A legion's donation line; <see cref="type"/> 2 is a flat bonus, else a proportional one.</summary>
public sealed class Donate
{
    public int ID, attribute, icon, limit;
    public string name = "";
    public int type;
    public float max;
    public int effect;
}

/// <summary>Prices up to this percentage, counted from the start.</summary>
public sealed class DonateSpend
{
    public int ID;
    public float percent, attrnum;
    public int money, gold, coin, contribution;
}

public sealed class CorpsLevel
{
    public int ID, exp, maxMember, maxOfficer, reset;
}

/// <summary>A resource that an occupied legion yields.</summary>
public sealed class CorpsRob
{
    public int ID, item, num_per;
    public float interval;
    public int max;
}

/// <summary>Daily reward of the arena up to the rank <see cref="range"/>.</summary>
public sealed class ArenaAward
{
    public int ID, range, honor, gold, cash;
}

/// <summary>Reward of the peak arena from rank <see cref="ID"/> to <see cref="range"/>.</summary>
public sealed class PeakArena
{
    public int ID, range;
    public AwardData[] award = [];
}

/// <summary>A tab of the rankings; <see cref="sidetype"/> 1 is a main tab, the others stand below it.</summary>
public sealed class RankingList
{
    public int ID;
    public string name = "";
    public int sidetype;
    public int[] resid = [];
    public int type;
}

/// <summary>A point of a vein, with the gem it yields every <see cref="per"/> seconds.</summary>
public sealed class MineData
{
    public int id;
    public string name = "";
    public int type, gemstone;
    public string gemdesc = "";
    public int per, production, resource, page;
}
