namespace Qingshi.Engine.Models;

/// <summary>Health bars and numbers over the fighters. Sizes count in pixels of a picture 1080 high.</summary>
sealed class BattleMarks(SKCanvas canvas, View view)
{
    readonly float scale = view.Height / 1080f;

    /// <summary>How high over the ground a bar hangs, so that hats stay under it.</summary>
    public static double BarHeight(bool mounted) => mounted ? 3.7 : 2.8;

    /// <param name="health">0 … 1; a pale rest shows what was just lost.</param>
    public void Bar(Vector3 at, double health, double before, bool own)
    {
        const int width = 66, height = 8;
        Begin(at);
        canvas.Translate(-width / 2f, -9);
        canvas.Bar(-2, -2, width + 4, height + 4, Palette.Lacquer.Fade(0.92), 3);
        canvas.Bar(0, 0, width, height, Palette.Rgb(0x4a3028));
        canvas.Bar(0, 0, width * before, height, Palette.Rgb(0xf0dfb4));
        using var fill = own
            ? Drawing.Run(default, new(0, height), (0, Palette.Rgb(0x7cc08f)), (1, Palette.Rgb(0x3f8a5c)))
            : Drawing.Run(default, new(0, height), (0, Palette.Rgb(0xe0705a)), (1, Palette.Rgb(0xa8322a)));
        canvas.DrawRect(0, 0, (float)(width * health), height, fill);
        canvas.Restore();
    }

    /// <param name="label">A short word over the number, such as 暴擊.</param>
    public void Number(Vector3 at, string text, double size, SKColor colour, string? label = null)
    {
        Begin(at);
        using var font = new SKFont(Lettering.Title, (float)size) { Subpixel = true, Embolden = true };
        using var line = Drawing.Line(Palette.Rgb(0x2b120c).Fade(colour.Alpha / 255.0), 0.20 * size);
        using var fill = Drawing.Run(Drawing.Spot(0, -0.8 * size), default, (0, Palette.Rgb(0xfff6dc).Fade(colour.Alpha / 255.0)), (1, colour));
        canvas.DrawText(text, 0, 0, SKTextAlign.Center, font, line);
        canvas.DrawText(text, 0, 0, SKTextAlign.Center, font, fill);
        if (label != null)
            Lettering.Write(canvas, label, -font.MeasureText(text) / 2 + 0.05 * size, -0.92 * size, Lettering.Title, 0.5 * size, Palette.Rgb(0xffe9a8),
                0.13 * size, SKTextAlign.Left);
        canvas.Restore();
    }

    void Begin(Vector3 at)
    {
        var pixel = view.Pixel(at);
        canvas.Save();
        canvas.Translate(pixel.X, pixel.Y);
        canvas.Scale(scale);
    }
}
