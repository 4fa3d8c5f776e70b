using JsonData;

namespace Qingshi.Tables;

/// <summary>Who may wear what, and how tallies and treasures grow.</summary>
public static class Gear
{
    /// <summary>The global text with the hero's level from which each slot is open.</summary>
    public const int SlotLevels = 10004;

    /// <summary>Armour and weapons are worked on in the forge; bonds between heroes, which come as gear too, have part 0.</summary>
    public static bool IsForged(this EquipPart part) => part is >= EquipPart.Helmet and <= EquipPart.Weapon;

    /// <summary>The hero's type for a slot.</summary>
    public static int TypeOf(EquipPart part, Hero hero) => part switch
    {
        EquipPart.Helmet or EquipPart.Body or EquipPart.Shoes => hero.armortpye,
        EquipPart.Weapon => hero.weapontype,
        _ => 0,
    };

    /// <summary>Armour up to the hero's type, weapons of exactly his type.</summary>
    public static bool Suits(Equip piece, Hero hero)
    {
        var part = (EquipPart)piece.EquipPrat;
        return part == EquipPart.Weapon ? piece.Type == TypeOf(part, hero) : piece.Type <= TypeOf(part, hero);
    }

    /// <summary>Experience that a tally or treasure needs to leave a strength level, null after the last one.</summary>
    public static int? TallyNeed(JsonMgr tables, int itemId, int strength) =>
        tables.GetStrengthenSpendByID(strength)?.treasure_exp[(tables.GetItemConfigByID(itemId)?.rare ?? 1) - 1];

    /// <summary>The experience with which one of this strength reaches the cap, or the last level that there is.</summary>
    public static long TallyNeed(JsonMgr tables, int itemId, int strength, int cap) =>
        Enumerable.Range(strength, Math.Max(0, cap - strength)).Select(level => TallyNeed(tables, itemId, level))
            .TakeWhile(need => need != null).Sum(need => (long)need!);

    /// <summary>What it gives to the one that swallows it: its own worth and all it has grown.</summary>
    public static long TallyWorth(JsonMgr tables, int itemId, int strength, int exp) =>
        (tables.GetTokenExpByID(itemId)?.exp ?? 0) + exp
        + Enumerable.Range(0, strength).Sum(level => (long)(TallyNeed(tables, itemId, level) ?? 0));
}
