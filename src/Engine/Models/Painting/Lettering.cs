namespace Qingshi.Engine.Models;

/// <summary>Chinese text on pictures.</summary>
static class Lettering
{
    /// <summary>Names in brush hand.</summary>
    public static SKTypeface Brush { get; } = Find("LXGW WenKai");

    public static SKTypeface Title { get; } = Find("Noto Serif CJK TC");

    /// <param name="halo">Width of a dark line round the letters.</param>
    public static void Write(SKCanvas canvas, string text, double x, double y, SKTypeface face, double size, SKColor colour, double halo = 0,
        SKTextAlign align = SKTextAlign.Center)
    {
        using var font = new SKFont(face, (float)size) { Subpixel = true };
        if (halo > 0)
        {
            using var line = Drawing.Line(Palette.Ink.Fade(colour.Alpha / 255.0), halo);
            canvas.DrawText(text, (float)x, (float)y, align, font, line);
        }
        using var paint = Drawing.Fill(colour);
        canvas.DrawText(text, (float)x, (float)y, align, font, paint);
    }

    /// <summary>A kingdom's sign in a small square, as a seal would print it.</summary>
    public static void Seal(SKCanvas canvas, Kingdom kingdom, double x, double y, double size)
    {
        canvas.Bar(x - size / 2, y - size / 2, size, size, Palette.Of(kingdom), 0.14 * size);
        canvas.Frame(x - size / 2 + 2.5, y - size / 2 + 2.5, size - 5, size - 5, Palette.WarmWhite.Fade(0.55), 1.2, 0.08 * size);
        Write(canvas, Palette.Sign(kingdom), x, y + 0.27 * size, Title, 0.68 * size, Palette.WarmWhite);
    }

    /// <summary>The wanted family in bold, else whatever the system has for Chinese.</summary>
    static SKTypeface Find(string family)
    {
        using var found = new SKFont(SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold) ?? SKTypeface.Default);
        return found.ContainsGlyph('將') ? found.Typeface : SKFontManager.Default.MatchCharacter('將') ?? SKTypeface.Default;
    }
}
