/*
 * Styles the places for writing, together with the caret and the ground behind marked letters. The
 * two fields are painted by Paper and Sunk, which read the state and share the corner Radius;
 * caret and mark are flat fills that take no state. Letters choose their style by state in the
 * paper field, while the number field has one for every state.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Where players write, and what shows there: the caret, and the ground of chosen letters.</summary>
static class Fields
{
    const float Radius = 5;

    static readonly TextStyle Hint = TextStyles.Body.In(Palette.InkFaint);
    static readonly TextStyle Number = TextStyles.LacquerName.Sized(30) with { Align = SKTextAlign.Center };

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["field"] = new()
        {
            Ground = new(4, Paper),
            Size = new(330, 56),
            Padding = new(16, 0),
            // Empty asks for the letters of the hint.
            Letters = (_, state) => state.Has(Disabled | Empty) ? Hint : TextStyles.Body,
            IsControl = true,
        },
        // A number between plus and minus, sunk into lacquer.
        ["field number"] = new() { Ground = new(1, Sunk), Size = new(192, 56), Padding = new(16, 0),
            Letters = (_, _) => Number, IsControl = true },
        ["caret"] = new() { Ground = Stamp.Even((canvas, area) => canvas.Fill(area, Palette.Vermilion)), Size = new(2.5f, 32) },
        ["marked"] = new() { Ground = Stamp.Even((canvas, area) => canvas.Fill(area, Rgb(0xe8c878).At(0.7f))) },
    };

    static void Paper(SKCanvas canvas, SKRect area, ControlState state)
    {
        canvas.Fill(area, state.Has(Disabled) ? Rgb(0xcbbd9f) : Palette.FieldPaper, Radius);
        // A strip of 10 along the upper edge that fades to nothing, like a shadow cast into the
        // field. The border comes later and covers its ends.
        var shade = Area.At(area.Left, area.Top, area.Width, 10);
        canvas.Fill(shade, Tint.Down(shade, Rgb(0x5a3a20).At(0.35f), Rgb(0x5a3a20).At(0)), Radius);
        // The glow is 7 wide and has to come before the border of 2, which would otherwise be
        // tinted by it.
        if (state.Has(Focused)) canvas.Frame(area, Rgb(0xe8c878).At(0.55f), 7, Radius + 1);
        // Focus outranks the pointer, so hovering over a focused field changes nothing.
        var border = state.Has(Focused) ? Rgb(0xb98a2e) : state.Pointer() == Hover ? Rgb(0xa88040) : Palette.PaperBorder;
        canvas.Frame(area, border, 2, Radius);
    }

    static void Sunk(SKCanvas canvas, SKRect area, ControlState state)
    {
        canvas.Fill(area, Palette.Hollow.At(0.8f), Radius);
        canvas.Frame(area, Palette.Gold.At(state.Has(Focused | Hover) ? 0.9f : 0.5f), 1.5f, Radius);
    }
}
