/*
 * Builds the styles of list rows and of the rules between them. Rows differ only in height and
 * rule colour: Row puts the colour into a closure, which hands it to Draw together with the
 * current state.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Rows of lists and the rules between them. A disabled row's content is shown at 42 %.</summary>
static class Rows
{
    /// <summary>
    /// These must stand above Table, whose initialiser passes their values to Row; set later, they
    /// would arrive there as transparent.
    /// </summary>
    static readonly SKColor Rule = Palette.PaperRule.At(0.3f), GoldRule = Palette.Gold.At(0.35f);

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["row"] = Row(74, Rule),
        ["row tall"] = Row(104, Rule),
        ["row lacquer"] = Row(74, GoldRule),
        ["rule"] = new() { Ground = Stamp.Even((canvas, area) => canvas.Fill(area, Rule)), Size = new(0, 1) },
        ["rule lacquer"] = new() { Ground = Stamp.Even((canvas, area) => canvas.Fill(area, GoldRule)), Size = new(0, 1) },
    };

    static Style Row(float height, SKColor rule) => new()
    {
        Ground = new(1, (canvas, area, state) => Draw(canvas, area, state, rule)),
        Size = new(0, height),
        Padding = new(18, 0, 24, 0),
        IsControl = true,
    };

    static void Draw(SKCanvas canvas, SKRect area, ControlState state, SKColor rule)
    {
        var pointer = state.Pointer();
        // Selected wins over hover, so the two tints don't add up. Pressed is tested apart and
        // darkens a selected row too.
        if (state.Has(Selected))
        {
            var glow = Rgb(0xd98a4a);
            canvas.Fill(area, Tint.Across(area, glow.At(0.42f), glow.At(0.08f)));
            canvas.Fill(Area.At(area.Left, area.Top, 6, area.Height), Palette.Vermilion);
        }
        else if (pointer == Hover) canvas.Fill(area, Rgb(0xd9ac50).At(0.2f));
        if (pointer == Pressed) canvas.Fill(area, Rgb(0x8a5a2c).At(0.26f));
        canvas.Line(area.Left + 12, area.Bottom, area.Right - 12, area.Bottom, rule, 1);
    }
}
