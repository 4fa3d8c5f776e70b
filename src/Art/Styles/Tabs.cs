/*
 * Offers one style, "tab", through Table and paints it with Draw, which sends a selected tab to
 * Melting and any other to Waiting. Both build a path with Shapes.Tab, fill it, lay a texture over
 * it and stroke its outline inside a clip. They differ in how far they reach: Melting runs past
 * the lower end of the area, Waiting starts lower and stops short of it.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>
/// Tabs that stand on the upper edge of a sheet: their area ends there. Draw them after the sheet, so that the chosen one
/// melts into its paper.
/// </summary>
static class Tabs
{
    const float Radius = 9;

    static readonly TextStyle Usual = new(Face.Title, 26, Palette.SilkSoft) { Align = SKTextAlign.Center };
    static readonly TextStyle Lit = Usual.In(Palette.Cream);
    static readonly TextStyle Faint = Usual.In(Palette.SilkFaint.At(0.7f));
    static readonly TextStyle Chosen = TextStyles.Section with { Align = SKTextAlign.Center };

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["tab"] = new()
        {
            Ground = new(4, Draw),
            Size = new(142, 56),
            Padding = new(12, 8, 12, 0),
            Letters = (_, state) => state.Has(Selected) ? Chosen : state.Pointer() switch { Hover => Lit, Disabled => Faint, _ => Usual },
            IsControl = true,
        },
    };

    static void Draw(SKCanvas canvas, SKRect area, ControlState state)
    {
        // Selected is asked first, as in Letters, so a chosen tab looks the same under the pointer
        // or when disabled.
        if (state.Has(Selected)) Melting(canvas, area);
        else Waiting(canvas, area, state.Pointer());
    }

    static void Melting(SKCanvas canvas, SKRect area)
    {
        var paper = new SKRect(area.Left, area.Top, area.Right, area.Bottom + 3); // covers the sheet's border
        using var shape = Shapes.Tab(paper, Radius);
        canvas.Fill(shape, Tint.Down(paper, Rgb(0xf8efd9), Palette.PaperLight));
        canvas.Texture(shape, Textures.Fibre, 0.8f);
        canvas.Save();
        // The clip ends at area.Bottom + 1. A stroke of 2 along paper.Bottom would cover
        // area.Bottom + 2 to + 4, so no line parts the tab from the sheet.
        canvas.ClipRect(new SKRect(area.Left - 4, area.Top - 4, area.Right + 4, area.Bottom + 1));
        canvas.Line(shape, Palette.PaperBorder, 2);
        canvas.Restore();
        // The bar keeps Radius + 6 = 15 from both sides: 112 wide on a tab of 142.
        canvas.Fill(new SKRect(area.Left + Radius + 6, area.Top + 5, area.Right - Radius - 6, area.Top + 9), Palette.Vermilion);
    }

    static void Waiting(SKCanvas canvas, SKRect area, ControlState pointer)
    {
        var lower = new SKRect(area.Left, area.Top + 6, area.Right, area.Bottom - 1); // the sheet's border stays whole
        using var shape = Shapes.Tab(lower, Radius);
        canvas.Fill(shape, pointer switch
        {
            Hover => Tint.Down(lower, Rgb(0x6a4130), Palette.LacquerLight),
            Pressed => Rgb(0x2a1812),
            _ => Tint.Down(lower, Palette.LacquerLight, Rgb(0x301c15)),
        });
        canvas.Texture(shape, Textures.Grain);
        canvas.Save();
        canvas.ClipRect(new SKRect(area.Left - 4, area.Top, area.Right + 4, lower.Bottom));
        // A disabled tab has the usual fill; this weaker outline and the Faint letters set it
        // apart.
        canvas.Line(shape, (pointer == Hover ? Palette.GoldLight : Palette.Gold).At(pointer == Disabled ? 0.25f : 0.6f), 1.5f);
        canvas.Restore();
    }
}
