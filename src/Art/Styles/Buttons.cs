/*
 * Builds pressable tablets and bare arrows as Style entries, whose lambdas turn a control state
 * into paint, letters and movement. Button, Menu and Square draw their ground with Tablet, which
 * gets its three colours from a Look by way of Fill. Square puts a Sign on top, while Arrow draws
 * nothing but signs. The signs are small paths around the origin that Sign scales to the area.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Tablets that are pressed, and bare arrows.</summary>
static class Buttons
{
    /// <summary>
    /// IsPaper decides two things beyond the colours: Letters drops the shadow, and Tablet draws a
    /// plain inner line in place of the gold tint.
    /// </summary>
    sealed record Look(SKColor Top, SKColor Middle, SKColor Bottom, SKColor Letters, Textures Texture, bool IsPaper = false);

    /// <summary>Other actions on lacquer.</summary>
    static readonly Look Dark = new(Palette.LacquerBright, Rgb(0x432619), Rgb(0x301a12), Rgb(0xf0dca8), Textures.Grain);

    static readonly Look Paper = new(Rgb(0xf6ecd4), Rgb(0xe9dab6), Rgb(0xd6c193), Palette.Ink, Textures.Fibre, IsPaper: true);

    /// <summary>
    /// Must stay above Table, as must Dark and Paper. Static fields are set in the order of the
    /// text, and Letters reads these three while Table is being built: further down, the looks
    /// would still be null and this colour the default one.
    /// </summary>
    static readonly SKColor DisabledLetters = Rgb(0xa09384);

    public static readonly Dictionary<string, Style> Table = new()
    {
        // The one next step of a screen.
        ["button primary"] = Button(new(Rgb(0xcb4b39), Rgb(0xb0362a), Rgb(0x8e271b), Palette.Cream, Textures.Grain)),
        ["button dark"] = Button(Dark),
        // Cancel and second choice on paper.
        ["button paper"] = Button(Paper),
        // An entry of a side menu. Like a tab, the chosen one is paper.
        ["button menu"] = Menu(),
        // Takes something that was earned.
        ["button jade"] = Button(new(Rgb(0x64a98a), Rgb(0x4b8a6f), Rgb(0x356a53), Palette.Cream, Textures.Grain)),
        ["button close"] = Square("M-1 -1 L1 1 M1 -1 L-1 1"),
        ["button back"] = Square("M0.9 -1.5 L-0.8 0 L0.9 1.5"),
        ["button next"] = Square("M-0.9 -1.5 L0.8 0 L-0.9 1.5"),
        ["button plus"] = Square("M-1.2 0 L1.2 0 M0 -1.2 L0 1.2"),
        ["button minus"] = Square("M-1.2 0 L1.2 0"),

        // Leafing through a gallery.
        ["arrow back"] = Arrow("M0.9 -1.5 L-0.8 0 L0.9 1.5", 52, Palette.GoldLight, 7, rimmed: true),
        ["arrow next"] = Arrow("M-0.9 -1.5 L0.8 0 L-0.9 1.5", 52, Palette.GoldLight, 7, rimmed: true),
        // Ends a link, on paper and on lacquer.
        ["arrow link"] = Arrow("M-0.9 -1.5 L0.8 0 L-0.9 1.5", 16, Palette.Link, 3),
        ["arrow link lacquer"] = Arrow("M-0.9 -1.5 L0.8 0 L-0.9 1.5", 16, Palette.GoldLight, 3),
    };

    static Style Button(Look look) => new()
    {
        Ground = new(22, (canvas, area, state) => Tablet(canvas, area, look, state)),
        Size = new(220, 68),
        Padding = new(24, 0),
        Letters = Letters(look),
        Nudge = state => state.Pointer() == Pressed ? new(1, 2) : Nudge.Still,
        IsControl = true,
        Notch = area => Shapes.TabletRadius(area.Height),
    };

    /// <summary>
    /// The chosen entry trades the Dark look for Paper. Selected is masked out before Tablet is
    /// called, for Tablet would otherwise add its outer gold line as well.
    /// </summary>
    static Style Menu()
    {
        // Both sets of letters are made once, here, and the lambda below only picks between them.
        var (waiting, chosen) = (Letters(Dark), Letters(Paper));
        return new()
        {
            Ground = new(22, (canvas, area, state) => Tablet(canvas, area, state.Has(Selected) ? Paper : Dark, state & ~Selected)),
            Size = new(220, 76),
            Padding = new(24, 0),
            Letters = (height, state) => (state.Has(Selected) ? chosen : waiting)(height, state),
            Nudge = state => state.Pointer() == Pressed ? new(1, 2) : Nudge.Still,
            IsControl = true,
            Notch = area => Shapes.TabletRadius(area.Height),
        };
    }

    /// <summary>Close, back, plus and minus. The sign grows with its button while its lines keep their width.</summary>
    static Style Square(string sign) => new()
    {
        Ground = new(22, (canvas, area, state) =>
        {
            Tablet(canvas, area, Dark, state);
            Sign(canvas, sign, area, area.Width * 0.17f, state.Has(Disabled) ? DisabledLetters : Palette.Highlight, 4.6f);
        }),
        Size = new(56, 56),
        Nudge = state => state.Pointer() == Pressed ? new(1, 2) : Nudge.Still,
        IsControl = true,
    };

    static Style Arrow(string sign, float height, SKColor colour, float width, bool rimmed = false) => new()
    {
        Ground = new(8, (canvas, area, state) =>
        {
            // The arrow paths reach from -1.5 to 1.5, so a third of the height as unit makes them
            // fill the area: 52 high gives a unit of 17.3.
            float unit = area.Height / 3, opacity = state.Pointer() switch { Disabled => 0.4f, Hover => 1, _ => 0.9f };
            // The dark rim is the same path drawn first and 6 wider, so 3 show on either side of
            // the arrow. Its opacity follows the arrow's, so both fade together.
            if (rimmed) Sign(canvas, sign, area, unit, Palette.Night.At(0.6f * opacity), width + 6);
            Sign(canvas, sign, area, unit, colour.At(opacity), width);
        }),
        Size = new(height, height),
        Nudge = state => new(state.Pointer() == Pressed ? 0.9f : 1),
        IsControl = true,
    };

    /// <summary>
    /// Paints from the back to the front: glow and shadow, fill, texture, outline, inner line. A
    /// pressed or disabled tablet casts no shadow and so lies flat on its ground.
    /// </summary>
    static void Tablet(SKCanvas canvas, SKRect area, Look look, ControlState state)
    {
        float radius = Shapes.TabletRadius(area.Height);
        using var shape = Shapes.Tablet(area, radius);
        var pointer = state.Pointer();

        if (pointer == Hover) canvas.Glow(shape, Palette.GoldLight.At(0.45f), 7);
        if (pointer is Normal or Hover) canvas.Shadow(shape, 4, 5, 0.45f);
        canvas.Fill(shape, Tint.Down(area, Fill(look, pointer), [0, 0.55f, 1]));
        canvas.Texture(shape, look.Texture, 0.8f);
        canvas.Line(shape, Palette.ButtonOutline, 2.5f);

        var inner = area.Inset(4);
        using var line = Shapes.Tablet(inner, radius);
        if (pointer == Disabled) canvas.Line(line, Rgb(0x7d6f60), 1.5f);
        else if (look.IsPaper) canvas.Line(line, Palette.GoldShade.At(0.9f), 1.5f);
        else canvas.Line(line, Palette.GoldLine(inner), 2);

        if (!state.Has(Selected)) return;
        // A negative inset grows the area, so this line runs 5 outside the tablet, beyond its
        // bounds.
        using var second = Shapes.Tablet(area.Inset(-5), radius);
        canvas.Line(second, Palette.GoldLight, 2.5f);
    }

    /// <summary>
    /// Gives the colours from top to bottom for the three stops in Tablet. Pressed begins with the
    /// dark Bottom and ends in the Middle, which turns the light around and makes the tablet look
    /// sunk. Disabled ignores the look, so paper and lacquer get the same dull fill.
    /// </summary>
    static SKColor[] Fill(Look look, ControlState pointer) => pointer switch
    {
        Hover => [look.Top.Lighter(0.16f), look.Middle.Lighter(0.13f), look.Bottom.Lighter(0.1f)],
        Pressed => [look.Bottom.Darker(0.18f), look.Middle.Darker(0.16f), look.Middle.Darker(0.06f)],
        Disabled => [Rgb(0x5d5048), Rgb(0x50443c), Rgb(0x453a33)],
        _ => [look.Top, look.Middle, look.Bottom],
    };

    /// <summary>The letters grow with the button's height, in four steps.</summary>
    static Func<float, ControlState, TextStyle> Letters(Look look)
    {
        TextStyle[] Sizes(SKColor colour, float shadow) =>
            [.. new[] { 26f, 28, 32, 46 }.Select(size => new TextStyle(Face.Title, size, colour)
        {
            Tracking = size * 0.06f,
            Shadow = shadow,
            Align = SKTextAlign.Center,
        })];
        TextStyle[] usual = Sizes(look.Letters, look.IsPaper ? 0 : 3), disabled = Sizes(DisabledLetters, 0);
        // Picks by height from the four sizes built above, so the bounds here and the array there
        // must change together. A button 68 high gets 28, a menu entry of 76 gets 32, and from 90
        // on it is 46.
        return (height, state) => (state.Has(Disabled) ? disabled : usual)[height switch { < 60 => 0, < 72 => 1, < 90 => 2, _ => 3 }];
    }

    /// <summary>
    /// Draws a path given around the origin at the middle of the area, with unit as the length of
    /// 1. The canvas scale would thicken the line too, so the width is divided by the unit first:
    /// 4.6 at a unit of 9.52 is passed as 0.48 and comes out as 4.6.
    /// </summary>
    static void Sign(SKCanvas canvas, string sign, SKRect area, float unit, SKColor colour, float width)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(unit);
        canvas.Line(sign, colour, width / unit);
        canvas.Restore();
    }
}
