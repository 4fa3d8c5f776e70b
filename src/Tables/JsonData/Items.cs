using Qingshi.Tables;

namespace JsonData;

/// <summary>An item. Gear, totems, gems and tokens have a second row of the same id in their own table.</summary>
public sealed class ItemConfig
{
    public int ID;
    public string name = "";
    /// <summary>A <see cref="FuncType"/>.</summary>
    public int type;
    public int icon, rare, price;
    public string propertydes = "", usedes = "", condition = "";
    public BoxAward[] param = [];
    public int max_number;
    /// <summary>The item or hero of which this one is a piece.</summary>
    public int target;
    /// <summary>Up to two action buttons in the bag, keys of <see cref="ClickToJump"/>.</summary>
    public int[] iconid = [];
    public int name_art, model;
}

/// <summary>Choice boxes name their choices in <see cref="param"/>; locked boxes the key and its price.</summary>
public sealed class BoxAward
{
    public int param, num;
}

public sealed class SelectBoxData
{
    public int ID;
    public AwardData[] item_id = [];
}

/// <summary>A piece of gear: attributes that grow with its strength, and fixed ones.</summary>
public sealed class Equip
{
    public int ID;
    public string Name = "";
    /// <summary>An <see cref="EquipPart"/>.</summary>
    public int EquipPrat;
    public int Type;
    public Pro[] Attribute = [], Innate = [];
    public int[] Ran = [];
    /// <summary>Strength from which the piece can advance into one of <see cref="Advanced"/>.</summary>
    public int AdvancedCondition;
    public int[] Advanced = [];
    public int Condation;
}

/// <summary>What leaving this strength level costs; treasures have one entry per rarity.</summary>
public sealed class StrengthenSpend
{
    public int ID, spend;
    public int[] treasure_exp = [];
    public int bookexp, horseexp;
}

/// <summary>What advancing into the key's item costs; the last entry is the copper.</summary>
public sealed class AdvancedSpend
{
    public int ID;
    public MaterialSpend[] material = [];
}

public sealed class MaterialSpend
{
    public int material, num;
}

public sealed class TotemTree
{
    public int ID, spend;
    public string name = "";
    /// <summary>The luck that a divination adds, and the chance that it leads on to the next tree.</summary>
    public float rate, onward;
    public int dropGroup;
}

public sealed class Diamond
{
    public int ID;
    public Pro[] attribute = [];
    public int target;
}

/// <summary>The levels of one family of gems.</summary>
public sealed class DiamondGroup
{
    public int ID;
    public int[] title = [], gem = [];
}
