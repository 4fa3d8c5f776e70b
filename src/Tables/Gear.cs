using JsonData;

namespace Qingshi.Tables;

/// <summary>Who may wear what.</summary>
public static class Gear
{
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
}
