namespace Qingshi.Art;

/// <summary>In this game a grade is a rarity and a party a kingdom.</summary>
public static class GameTraits
{
    extension(ref Traits traits)
    {
        public Rarity Rarity { get => (Rarity)traits.Grade; set => traits.Grade = (int)value; }

        public Kingdom Kingdom { get => (Kingdom)traits.Party; set => traits.Party = (int)value; }
    }
}
