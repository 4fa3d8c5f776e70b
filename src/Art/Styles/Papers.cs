using Qingshi.Art.Backdrops;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>What is set into a sheet, and the slip on which somebody's words stand.</summary>
static class Papers
{
    const float Tail = 20;

    static readonly SKColor Amber = Rgb(0xe6b04e);

    public static readonly Dictionary<string, Style> Table = new()
    {
        // Holds what belongs together: a few figures, one of several offers.
        ["inset"] = new() { Ground = new(2, Inset) },
        // Lies under a row or card that is the player's own, or has something to claim.
        ["lit"] = new() { Ground = new(0, Lit) },
        // Stands behind a figure, so that it doesn't stand on blank paper.
        ["moon-gate"] = new() { Ground = new(16, MoonGate), Size = new(400, 400) },
        // Its tail points down at the speaker.
        ["speech"] = new() { Ground = new(Tail + 16, Speech), Padding = new(28), Letters = static (_, _) => TextStyles.Body },
    };

    static void Inset(SKCanvas canvas, SKRect area)
    {
        using var shape = Shapes.Tablet(area, Shapes.TabletRadius(area.Height));
        canvas.Fill(shape, Tint.Down(area, Rgb(0xe1cda0), Rgb(0xe9dab6)));
        canvas.Texture(shape, Textures.Fibre, 0.8f);
        canvas.Line(shape, Palette.PaperRule.At(0.5f), 1.5f);
    }

    static void Lit(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area, Tint.Across(area, Amber.At(0.55f), Amber.At(0.16f)), 4);
        canvas.Frame(area.Inset(1), Tint.Across(area, Palette.DeepGold.At(0.7f), Palette.DeepGold.At(0.2f)), 1.5f, 4);
    }

    static void MoonGate(SKCanvas canvas, SKRect area)
    {
        float x = area.MidX, y = area.MidY, radius = area.Width / 2;
        using var opening = Shapes.Circle(x, y, radius - 6);
        canvas.Shadow(opening, 3, 6, 0.4f);
        canvas.Fill(opening, Tint.Down(area, Rgb(0xa9bcb4), Rgb(0xecd9ae), Rgb(0xe3c592)));
        canvas.Save();
        canvas.ClipPath(opening, antialias: true);
        float sunX = x - radius * 0.42f, sunY = y - radius * 0.36f;
        canvas.Disc(sunX, sunY, radius * 0.6f, Tint.Round(sunX, sunY, radius * 0.6f, Palette.Glow.At(0.8f), Palette.Glow.At(0)));
        canvas.Disc(sunX, sunY, radius * 0.22f, Rgb(0xbd4330).At(0.85f));
        Hills.Draw(canvas, new(area.Left, y - radius * 0.45f, area.Right + radius * 0.1f, area.Bottom - radius * 0.2f), 1);
        canvas.Texture(opening, Textures.Fibre);
        canvas.Restore();
        canvas.Ring(x, y, radius - 7, Palette.Night, 16);
        canvas.Ring(x, y, radius - 7, Tint.Down(area, Palette.LacquerBright, Palette.Lacquer), 12);
        canvas.Ring(x, y, radius - 9, Palette.GoldLine(area), 2);
    }

    static void Speech(SKCanvas canvas, SKRect area)
    {
        using var slip = Shapes.Tablet(area, 12);
        using var tail = Shapes.Diamond(area.MidX, area.Bottom, Tail);
        using var shape = slip.Op(tail, SKPathOp.Union);
        canvas.Shadow(shape, 4, 6, 0.5f);
        canvas.Fill(shape, Tint.Down(area, Palette.PaperLight, Palette.PaperShade));
        canvas.Texture(shape, Textures.Fibre, 0.8f);
        canvas.Line(shape, Palette.Lacquer, 3);
        using var line = Shapes.Tablet(area.Inset(7), 12);
        canvas.Line(line, Palette.Vermilion.At(0.55f), 1.5f);
    }
}
