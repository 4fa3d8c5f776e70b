/*
 * Holds the fixed colours that the drawings share, as opaque values written in hexadecimal red,
 * green and blue. The drawings name them directly through a static using, so they stay as they are
 * when another main colour is asked for. A few also serve as the main colour of a row, such as
 * Clay for the wine jar.
 */
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>The materials that icons are painted in. Four of them are enough for one icon.</summary>
static class Pigments
{
    /// <summary>
    /// IconPen takes this for outlines, creases, the sides of rods and the rim of letters, so a
    /// change here shows far beyond the drawings that name it.
    /// </summary>
    public static readonly SKColor Ink = Rgb(0x1f130e);
    public static readonly SKColor Hollow = Rgb(0x2b1a12);
    public static readonly SKColor Gold = Rgb(0xe3b34c);
    public static readonly SKColor GoldLine = Rgb(0x8a5a1c);
    public static readonly SKColor Iron = Rgb(0x98a4ac);
    public static readonly SKColor Steel = Rgb(0xcdd5d8);
    public static readonly SKColor Bronze = Rgb(0x6f9a86);
    public static readonly SKColor Copper = Rgb(0xb8793f);
    public static readonly SKColor Wood = Rgb(0x97623a);
    public static readonly SKColor DarkWood = Rgb(0x6e4427);
    public static readonly SKColor Lacquer = Rgb(0x8f452e);
    public static readonly SKColor Bamboo = Rgb(0xb9b06a);
    public static readonly SKColor Clay = Rgb(0x7a4630);
    public static readonly SKColor Stone = Rgb(0x9b8a78);
    public static readonly SKColor Tile = Rgb(0x566673);
    public static readonly SKColor Red = Rgb(0xbf4030);
    public static readonly SKColor Blue = Rgb(0x4a7db5);
    public static readonly SKColor Green = Rgb(0x5a9c5c);
    public static readonly SKColor Jade = Rgb(0x78bd9c);
    public static readonly SKColor Paper = Rgb(0xf0e1bd);
    public static readonly SKColor RawSilk = Rgb(0xe0c998);
    public static readonly SKColor White = Rgb(0xf6efdf);
    public static readonly SKColor Skin = Rgb(0xe8b98e);
}
