/*
 * Makes round dishes in two kinds: Dish for entrances, which grow under the pointer and have no
 * letters of their own, and Switch, which writes a sign and turns golden when selected. The
 * painters Function, Plain, Filter and Pause differ in what they add, but each comes to Ground for
 * the disc itself. SignColour serves both the written signs and the drawn bars of Pause, so the
 * two match in each state.
 */
using System.Collections.Concurrent;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>
/// Round lacquer dishes: the entrances on the main screen with an emblem of 74 % and their name 24 below, and switches
/// that shine when on.
/// </summary>
static class Dishes
{
    static readonly SKColor[] Lacquered = [Rgb(0x6a4030), Rgb(0x3a211a), Palette.LacquerDeep];
    static readonly SKColor[] Gilded = [Palette.BrightGold, Palette.DeepGold];

    /// <summary>
    /// The key holds all that the style is made from, so its factory captures nothing. Sizes are
    /// cut to whole numbers: 88 at 0.44 is 38.72 and becomes 38.
    /// </summary>
    static readonly ConcurrentDictionary<(Face, int, SKColor), TextStyle> Signs = new();

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["dish"] = Dish(88, Function),
        ["dish switch"] = Switch(88, Face.Title, 0.44f, (canvas, area, state, _) => Plain(canvas, area, state)),
        // For signs like "×2": the serif face is too thin for them.
        ["dish speed"] = Switch(88, Face.Strong, 0.38f, (canvas, area, state, _) => Plain(canvas, area, state)),
        ["dish pause"] = Switch(88, Face.Title, 0.44f, Pause),
        // The filter for one kingdom, ringed in its colour.
        ["dish kingdom"] = Switch(50, Face.Title, 0.44f, Filter),
    };

    static Style Dish(float size, StampPainter paint) => new()
    {
        Ground = new(26, paint),
        Size = new(size, size),
        Nudge = state => new(state.Pointer() switch { Hover => 1.05f, Pressed => 0.94f, _ => 1 }),
        IsControl = true,
    };

    static Style Switch(float size, Face face, float share, StampPainter paint) => new()
    {
        Ground = new(26, paint),
        Size = new(size, size),
        Letters = (height, state) => Signs.GetOrAdd((face, (int)(height * share), SignColour(state)),
            static key => new(key.Item1, key.Item2, key.Item3) { Align = SKTextAlign.Center }),
        Nudge = state => new(state.Pointer() == Pressed ? 0.94f : 1),
        IsControl = true,
    };

    static void Function(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        canvas.Faded(state.Has(Disabled) ? 0.5f : 1, () =>
        {
            Ground(canvas, area, Lacquered, state.Pointer());
            canvas.Ring(area.MidX, area.MidY, area.Width / 2 - 9, Palette.Gold.At(0.3f), 1);
        });
        // Drawn outside the Faded call, so the ring keeps its full strength on a disabled dish. It
        // runs 4 beyond the edge, and the dish stays lacquered instead of turning golden.
        if (state.Has(Selected)) canvas.Ring(area.MidX, area.MidY, area.Width / 2 + 4, Palette.Selected, 3.4f);
    }

    static void Plain(SKCanvas canvas, SKRect area, ControlState state) =>
        Ground(canvas, area, state.Has(Selected) ? Gilded : Lacquered, state.Pointer());

    static void Filter(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        Plain(canvas, area, state);
        // The same radius and width as the gold ring in Ground, so the kingdom's colour covers
        // that ring. Change both together. A selected filter keeps the gold one.
        if (!state.Has(Selected)) canvas.Ring(area.MidX, area.MidY, area.Width / 2 - 4, Palette.Of(traits.Kingdom), 3);
    }

    /// <summary>The two bars are drawn, for no font has them in this weight.</summary>
    static void Pause(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        Plain(canvas, area, state);
        foreach (int side in new[] { -1, 1 })
        {
            // Measured by the width of the dish: at 88 the bars stand 9.24 to either side of the
            // middle, 9.68 wide and 33.44 high, which leaves a gap of 8.8 between them.
            canvas.Fill(Area.Around(area.MidX + side * area.Width * 0.105f, area.MidY, area.Width * 0.11f, area.Width * 0.38f),
                SignColour(state), 2);
        }
    }

    /// <summary>
    /// Disabled is asked first, so a switch that is both on and disabled has the faint sign.
    /// </summary>
    static SKColor SignColour(ControlState state) =>
        state.Has(Disabled) ? Palette.SilkFaint : state.Has(Selected) ? Palette.InkOnGold : Palette.Highlight;

    /// <summary>
    /// Takes only the pointer part of the state; the caller has already turned selection into
    /// colours. The centre of the tint lies up and to the left, as if lit from there, and a pressed
    /// dish loses its shadow.
    /// </summary>
    static void Ground(SKCanvas canvas, SKRect area, SKColor[] colours, ControlState pointer)
    {
        float radius = area.Width / 2;
        using var shape = Shapes.Oval(area);
        if (pointer == Hover) canvas.Glow(shape, Palette.GoldLight.At(0.5f), 8);
        if (pointer != Pressed) canvas.Shadow(shape, 4, 6, 0.5f);
        canvas.Fill(shape, Tint.Round(area.MidX - radius * 0.2f, area.MidY - radius * 0.3f, radius * 1.3f, colours));
        canvas.Line(shape, Palette.ButtonOutline, 3);
        canvas.Ring(area.MidX, area.MidY, radius - 4, Palette.GoldLine(area), 3);
    }
}
