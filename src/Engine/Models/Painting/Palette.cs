/*
 * Keeps shared colours as opaque values and chooses a colour and a sign for each kingdom, with
 * Free taking the last case in both.
 */
namespace Qingshi.Engine.Models;

/// <summary>The colours that more than one thing shares.</summary>
static class Palette
{
    public static readonly SKColor
        Ink = Rgb(0x2b1c14),
        Lacquer = Rgb(0x1d1210),
        LacquerLight = Rgb(0x3a211a),
        Silk = Rgb(0xefe3c8),
        Paper = Rgb(0xe2d2ad),
        WarmWhite = Rgb(0xf6ecd6),
        Vermilion = Rgb(0xb5382a),
        Jade = Rgb(0x4f8f74),
        Gold = Rgb(0xc9a14a),
        DarkGold = Rgb(0x8a6a2b),
        Steel = Rgb(0xcfd6da),
        Wood = Rgb(0x5a2f22),
        Leather = Rgb(0x7a2a22),
        Skin = Rgb(0xecc098),
        Hair = Rgb(0x2a211f);

    /// <summary>
    /// Fills the top byte, so 0x2b1c14 becomes 0xff2b1c14, fully opaque.
    /// </summary>
    public static SKColor Rgb(uint hex) => new(0xff000000 | hex);

    /// <summary>
    /// Replaces the alpha instead of scaling it: 0.5 gives 128 whatever the colour had before.
    /// Opacity must stay within 0 to 1 to fit the byte.
    /// </summary>
    public static SKColor Fade(this SKColor colour, double opacity) => colour.WithAlpha((byte)Math.Round(255 * opacity));

    public static SKColor Of(Kingdom kingdom) => kingdom switch
    {
        Kingdom.Wei => Rgb(0x3f6fa8),
        Kingdom.Shu => Rgb(0x3f8a55),
        Kingdom.Wu => Rgb(0xb8433a),
        _ => Rgb(0x7d6a94),
    };

    public static string Sign(Kingdom kingdom) => kingdom switch
    {
        Kingdom.Wei => "魏",
        Kingdom.Shu => "蜀",
        Kingdom.Wu => "吳",
        _ => "群",
    };
}
