/*
 * Fills a table of styles looked up by key; an entry joins a ground to its measures and letters,
 * and to a nudge where it can be pressed. Plain grounds are painted by lambdas in the table, the
 * others by the methods below it. These keep nothing between calls: the area, and where needed the
 * control's state or the hero's traits, come in as arguments. Later paint covers earlier paint, so
 * a shadow or glow comes first, then the fill, then the lines.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Small plates with a few words or a number.</summary>
static class Plates
{
    /// <summary>
    /// Right-aligned, so a longer amount grows to the left and its last digit keeps its distance
    /// from the plus.
    /// </summary>
    static readonly TextStyle Money = TextStyles.LacquerName.Sized(26) with { Align = SKTextAlign.Right };
    /// <summary>
    /// Static fields are set in the order of the text, so Place must stand before ClosedPlace,
    /// which is derived from it.
    /// </summary>
    static readonly TextStyle Place = new(Face.Title, 27, Palette.Highlight) { Upright = 30 }, ClosedPlace = Place.In(Palette.SilkFaint);
    static readonly TextStyle HeroName = new(Face.Title, 56, Palette.Cream) { Upright = 66, Shadow = 4 };
    static readonly TextStyle Vip = new(Face.Strong, 22, Palette.InkOnGold) { Align = SKTextAlign.Center };
    static readonly TextStyle Tag = TextStyles.LacquerName.Sized(22) with { Align = SKTextAlign.Center };

    public static readonly Dictionary<string, Style> Table = new()
    {
        // Its icon of 46 overhangs at the left, the plus stands at the right.
        ["currency"] = new()
        {
            Ground = new(1, (canvas, area) =>
            {
                // Half the height as radius gives round ends: 21 at a height of 42. The frame
                // takes the same radius to follow the fill.
                canvas.Fill(area, Rgb(0x140b09).At(0.82f), area.Height / 2);
                canvas.Frame(area, Palette.Gold.At(0.65f), 1.5f, area.Height / 2);
            }),
            Size = new(0, 42),
            Padding = new(42, 0, 48, 0),
            Letters = (_, _) => Money,
        },
        ["button add"] = new() { Ground = new(1, Plus), Size = new(32, 32),
            Nudge = state => new(state.Pointer() == Pressed ? 0.94f : 1), IsControl = true },
        // A place in the city: the sign hangs with its lower end over the roof that it names.
        ["sign place"] = new()
        {
            Ground = new(32, PlaceSign),
            Size = new(50, 0),
            Padding = new(0, 16),
            Letters = (_, state) => state.Has(Disabled) ? ClosedPlace : Place,
            Nudge = state => state.Pointer() == Pressed ? new(1, 2) : Nudge.Still,
            IsControl = true,
        },
        // Beside a great figure: kingdom, name, courtesy name.
        ["sign hero"] = new() { Ground = new(36, HeroPlate), Size = new(84, 300), Padding = new(0, 86, 0, 20),
            Letters = (_, _) => HeroName },
        ["vip"] = new() { Ground = new(1, VipPlate), Size = new(88, 32), Padding = new(10, 0), Letters = (_, _) => Vip },
        ["tag"] = new() { Ground = new(0, (canvas, area) => canvas.Fill(area, Palette.Jade, 5)),
            Size = new(68, 32), Padding = new(10, 0), Letters = (_, _) => Tag },
        ["tag alert"] = new() { Ground = new(0, (canvas, area) => canvas.Fill(area, Palette.Vermilion, 5)),
            Size = new(68, 32), Padding = new(10, 0), Letters = (_, _) => Tag },
    };

    static void PlaceSign(SKCanvas canvas, SKRect area, ControlState state)
    {
        // The post runs from the lower edge to 16 below the area. Red 4 wide over dark 7 wide
        // leaves an outline of 1.5 on each side.
        canvas.Line(area.MidX, area.Bottom, area.MidX, area.Bottom + 16, Palette.Outline, 7);
        canvas.Line(area.MidX, area.Bottom, area.MidX, area.Bottom + 16, Palette.Vermilion, 4);
        using var shape = Shapes.Tablet(area, 6);
        // Under the pointer the glow takes the shadow's place; a pressed sign keeps its shadow and
        // is moved by its nudge.
        if (state.Pointer() == Hover) canvas.Glow(shape, Palette.GoldLight.At(0.7f), 8);
        else canvas.Shadow(shape, 3, 4, 0.45f);
        canvas.Fill(shape, Tint.Down(area, Palette.LacquerWarm, Palette.LacquerDeep));
        canvas.Line(shape, Palette.Night, 2.5f);
        using var line = Shapes.Tablet(area.Inset(4), 6);
        canvas.Line(line, state.Has(Selected) ? Palette.Selected : Palette.GoldLine(area), state.Has(Selected) ? 3 : 1.8f);
    }

    static void HeroPlate(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        // Every shade of the plate and its sign is derived from this one colour, so a kingdom
        // needs no further colours here.
        var colour = Palette.Of(traits.Kingdom);
        using var shape = Shapes.Tablet(area, 12);
        canvas.Shadow(shape, 6, 10, 0.5f);
        canvas.Fill(shape, Tint.Down(area, colour.Lighter(0.08f), colour.Darker(0.4f)));
        canvas.Texture(shape, Textures.Grain);
        canvas.Line(shape, Palette.Night, 2.5f);
        using var line = Shapes.Tablet(area.Inset(5), 12);
        canvas.Line(line, Palette.GoldLine(area), 2);
        canvas.WriteCentred(traits.Kingdom.Sign(), area.MidX, area.Top + 44, new TextStyle(Face.Title, 34, colour.Lighter(0.78f)));
        // This line closes the head at 74. The table's upper padding of 86 starts the name 12
        // below it, so change the two together.
        canvas.Line(area.Left + 18, area.Top + 74, area.Right - 18, area.Top + 74, Palette.GoldLight.At(0.6f), 1.5f);
    }

    static void VipPlate(SKCanvas canvas, SKRect area)
    {
        using var shape = Shapes.Tablet(area, 6);
        canvas.Fill(shape, Tint.Down(area, Palette.BrightGold, Palette.DeepGold));
        canvas.Line(shape, Palette.InkOnGold, 1.5f);
    }

    static void Plus(SKCanvas canvas, SKRect area, ControlState state)
    {
        var jade = state.Pointer() switch { Hover => Palette.JadeLight, Pressed => Rgb(0x356a53),
            Disabled => Palette.SilkFaint, _ => Rgb(0x6fb093) };
        using var disc = Shapes.Oval(area);
        canvas.Fill(disc, Tint.Down(area, jade, jade.Darker(0.45f)));
        canvas.Line(disc, Palette.ButtonOutline, 1.5f);
        // Two strokes of 14 cross in the middle: in an area of 32 from the origin they run from 9
        // to 23. Their length is fixed and doesn't grow with the disc.
        canvas.Line($"M{area.MidX - 7} {area.MidY} h14 M{area.MidX} {area.MidY - 7} v14", Palette.Silk, 4);
    }
}
