namespace Qingshi.Engine.Drawing;

/// <summary>Makes and mixes colours. Every file can say Rgb without naming this class.</summary>
public static class Colours
{
    /// <summary>The black of shadows, and of a window in which nothing is drawn.</summary>
    public static readonly SKColor Shade = Rgb(0x0d0706);

    static readonly SKColor Light = Rgb(0xfff4dc);
    static readonly SKColor Dark = Rgb(0x140a08);

    public static SKColor Rgb(uint rgb) => new(0xff000000 | rgb);

    public static SKColor Mix(this SKColor colour, SKColor other, float share) => new(
        Between(colour.Red, other.Red, share),
        Between(colour.Green, other.Green, share),
        Between(colour.Blue, other.Blue, share),
        Between(colour.Alpha, other.Alpha, share));

    public static SKColor Lighter(this SKColor colour, float share) => colour.Mix(Light, share);

    public static SKColor Darker(this SKColor colour, float share) => colour.Mix(Dark, share);

    /// <summary>The same colour at another opacity, from 0 to 1.</summary>
    public static SKColor At(this SKColor colour, double opacity) => colour.WithAlpha((byte)(Math.Clamp(opacity, 0, 1) * 255 + 0.5));

    /// <summary>Red, green and blue from 0 to 1, to reckon with.</summary>
    public static Vector3 Vector(this SKColor colour) => new Vector3(colour.Red, colour.Green, colour.Blue) / 255;

    static byte Between(byte from, byte to, float share) => (byte)(from + (to - from) * share + 0.5f);
}
