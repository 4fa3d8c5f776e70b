namespace Qingshi.Tables;

public enum FuncType
{
    CONSUMABLES = 1, EQUIP, MATERIAL, ITEMS, PIECES, CURRENCY, HERO, EQUIPPIECE, TOKENEXP, CARD, TOTEM, BOX,
    DIAMOND = 14, SKILLBOOKS, PAYBOX
}

public enum EquipPart { Helmet = 1, Body, Shoes, Weapon, Hufu, Treasure, Mount, Book, Normal, Devoured }

public sealed class AwardData
{
    public int item, num;
}

/// <summary>Where an item comes from.</summary>
public sealed class ItemGuide
{
    public int ID;
    public string name = "";
    public int icon;
    public GetWayParameter[] getway = [];
    public int[] forward = [];
}

/// <summary>A source: the screen it opens. 1020 stands for every stage that drops the item.</summary>
public sealed class GetWayParameter
{
    public int jump, par, icon;
    public string desc = "";
}

public sealed class Totem
{
    public int ID, prior, Exp;
    public Pro[] Attribute = [];
}

/// <summary>Experience to leave a totem level, by rarity.</summary>
public sealed class TotemExp
{
    public int ID;
    public int[] exp = [];
}

/// <summary>Experience that an item gives to a token.</summary>
public sealed class TokenExp
{
    public int id, exp;
}
