using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Colours by their role. Those that only one style needs stand with that style.</summary>
public static class Palette
{
    public static readonly SKColor Vermilion = Rgb(0xb5382a);

    // Lacquer, from dark to light.
    public static readonly SKColor Night = Shade;
    public static readonly SKColor LacquerDeep = Rgb(0x1d1210);
    public static readonly SKColor Lacquer = Rgb(0x241612);
    public static readonly SKColor LacquerWarm = Rgb(0x38221b);
    public static readonly SKColor LacquerLight = Rgb(0x4d2e23);
    public static readonly SKColor LacquerBright = Rgb(0x5a3629);

    // What is sunk into lacquer: bars, tracks, number fields.
    public static readonly SKColor Hollow = Rgb(0x120a08);

    // The dark line around buttons, and around slots and letters.
    public static readonly SKColor ButtonOutline = Rgb(0x160b08);
    public static readonly SKColor Outline = Rgb(0x1a0f0b);

    public static readonly SKColor GoldLight = Rgb(0xecd391);
    public static readonly SKColor Gold = Rgb(0xc9a14a);
    public static readonly SKColor GoldShade = Rgb(0x8a6a2b);

    // Things that are switched on shine: fill from light to dark, and the ink on it.
    public static readonly SKColor BrightGold = Rgb(0xf0cf78);
    public static readonly SKColor DeepGold = Rgb(0xb47f28);
    public static readonly SKColor InkOnGold = Rgb(0x3a1c0c);

    /// <summary>Gold letters from top to bottom.</summary>
    public static readonly SKColor[] LetterGold = [Rgb(0xfff2c6), Rgb(0xe9c976), Rgb(0xb98b3a)];

    public static readonly SKColor PaperLight = Rgb(0xf3e8cf);
    public static readonly SKColor Paper = Rgb(0xefe3c8);
    public static readonly SKColor PaperShade = Rgb(0xe2d2ad);
    public static readonly SKColor FieldPaper = Rgb(0xfaf2de);
    public static readonly SKColor PaperBorder = Rgb(0x7a5c34);
    public static readonly SKColor PaperRule = Rgb(0x8a6a40);

    // Letters on paper: main, secondary, hint.
    public static readonly SKColor Ink = Rgb(0x2b1c14);
    public static readonly SKColor InkSoft = Rgb(0x5c4430);
    public static readonly SKColor InkFaint = Rgb(0x836646);

    // Letters on lacquer: main, secondary, hint.
    public static readonly SKColor Silk = Rgb(0xf6ecd6);
    public static readonly SKColor SilkSoft = Rgb(0xcdbb9a);
    public static readonly SKColor SilkFaint = Rgb(0x9a8670);

    // Emphasis on paper.
    public static readonly SKColor Link = Rgb(0x8f3020);
    public static readonly SKColor Amount = Rgb(0x8f5a12);
    public static readonly SKColor Gain = Rgb(0x2f6a49);
    public static readonly SKColor Unaffordable = Vermilion;

    // Emphasis on lacquer.
    public static readonly SKColor Highlight = Rgb(0xf6e3b4);
    public static readonly SKColor Selected = Rgb(0xffe08a);
    public static readonly SKColor Cream = Rgb(0xfff3dc);
    public static readonly SKColor Glow = Rgb(0xffe9ae);
    public static readonly SKColor GainOnLacquer = Rgb(0x8fcfae);
    public static readonly SKColor UnaffordableOnLacquer = Rgb(0xff8f78);

    public static readonly SKColor Jade = Rgb(0x4f8f74);
    public static readonly SKColor JadeLight = Rgb(0x7fc3a2);
    public static readonly SKColor Alert = Rgb(0xd93524);

    /// <summary>A gold line catches light at its upper edge and a reflection at the lower one.</summary>
    public static Tint GoldLine(SKRect area) => Tint.Down(area, [GoldLight, Gold, GoldShade, Gold], [0, 0.25f, 0.8f, 1]);

    public static SKColor Of(Kingdom kingdom) => kingdom switch
    {
        Kingdom.Wei => Rgb(0x3f6fa8),
        Kingdom.Shu => Rgb(0x3f8a55),
        Kingdom.Wu => Rgb(0xb8433a),
        _ => Rgb(0x7d6a94),
    };

    public static SKColor Of(Rarity rarity) => rarity switch
    {
        Rarity.Green => Rgb(0x5d9f5b),
        Rarity.Blue => Rgb(0x4a86c4),
        Rarity.Violet => Rgb(0x9a62bd),
        Rarity.Orange => Rgb(0xec9c36),
        Rarity.Red => Rgb(0xbd1f28),
        _ => Rgb(0xb9b2a4),
    };

    /// <summary>An item's name on lacquer: its rarity, lifted so that it can be read. On paper names stay ink.</summary>
    public static SKColor NameOnLacquer(Rarity rarity) => Of(rarity).Mix(Rgb(0xfff2d8), rarity == Rarity.Red ? 0.5f : 0.38f);
}

/// <summary>The numbers are those of the tables.</summary>
public enum Kingdom { None, Wei, Shu, Wu, Qun }

/// <summary>The numbers are those of the tables.</summary>
public enum Rarity { None, White, Green, Blue, Violet, Orange, Red }
