/*
 * Supplies the large grounds as a table of styles, with small factories for windows, veils and
 * plain shades. Painters build on one another: a window with a sheet paints the board, then its
 * bosses, then the paper. Boards, sheets and plates draw shadow, fill and lines through Stretched
 * and lay the texture over the real area afterwards. Nothing is kept between calls, but some
 * numbers are shared by a painter and the table, such as paddings and reaches, and must change
 * together.
 */
using Qingshi.Art.Backdrops;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>The grounds that everything else stands on: lacquer boards frame, paper sheets carry.</summary>
static class Surfaces
{
    /// <summary>
    /// The reaches go both to the stamp in the table and to Stretched in the painter, so that the
    /// two agree on the room for shadows. LeastPainted is the least width and height at which a
    /// sheet gets its hills.
    /// </summary>
    const float BoardRadius = 14, BoardReach = 58, SheetReach = 18, PlateReach = 26, LeastPainted = 400;

    // Running text on paper and on lacquer.
    static readonly Func<float, ControlState, TextStyle> Dark = static (_, _) => TextStyles.Body,
        Light = static (_, _) => TextStyles.LacquerBody;

    /// <summary>
    /// Dark and Light are read while this table is being filled. They must stay above it, since
    /// static fields are set in the order of the text.
    /// </summary>
    public static readonly Dictionary<string, Style> Table = new()
    {
        ["board"] = new() { Ground = new(BoardReach, Board), Padding = new(20), Letters = Light },
        ["window small"] = Window(640, 370, WithSheet),
        ["window medium"] = Window(1200, 800, WithSheet),
        ["window large"] = Window(1600, 920, WithSheet),
        // For windows that place several sheets themselves.
        ["window bare small"] = Window(640, 370, Bossed, Light),
        ["window bare medium"] = Window(1200, 800, Bossed, Light),
        ["window bare large"] = Window(1600, 920, Bossed, Light),
        ["sheet"] = new() { Ground = new(SheetReach, Sheet), Padding = new(32), Letters = Dark },
        ["sheet narrow"] = new() { Ground = new(SheetReach, Sheet), Padding = new(28), Letters = Dark },
        ["top-bar"] = new() { Ground = new(20, TopBar), Size = new(0, 88), Padding = new(32, 0), Letters = Light },
        ["tooltip"] = new() { Ground = new(44, Tooltip), Size = new(456, 0), Padding = new(20), Letters = Light },
        ["strip"] = new() { Ground = new(0, (canvas, area) => Strip(canvas, area, 0.85f)), Padding = new(22, 12), Letters = Light },
        ["strip player"] = new() { Ground = new(1, PlayerStrip), Size = new(470, 104), Padding = new(22, 12), Letters = Light },
        ["strip task"] = new() { Ground = new(0, TaskStrip), Size = new(312, 92), Padding = new(22, 12), Letters = Light },
        ["band"] = new() { Ground = new(2, Band), Padding = new(32), Letters = Light },
        ["plate"] = new() { Ground = new(PlateReach, (canvas, area) => Plate(canvas, area, 0.93f)),
            Padding = new(24, 12), Letters = Light },
        ["plate solid"] = new() { Ground = new(PlateReach, (canvas, area) => Plate(canvas, area, 1)),
            Padding = new(24, 12), Letters = Light },
        ["pane"] = new() { Ground = new(1, Pane), Padding = new(16), Letters = Light },
        ["wash"] = new() { Ground = new(0, Wash), Padding = new(24) },

        // Darken what lies behind: a window, the waiting sign, letters at the screen's edge, the end of a list.
        ["veil"] = Veil(0.62f),
        ["veil light"] = Veil(0.45f),
        ["black"] = Even(Palette.Night),
        ["shade top"] = Even(Palette.LacquerDeep.At(0.7f), Palette.LacquerDeep.At(0)),
        ["shade bottom"] = Even(Palette.LacquerDeep.At(0), Palette.LacquerDeep.At(0.75f)),
        ["shade loading"] = Even(Palette.LacquerDeep.At(0), Palette.LacquerDeep.At(0.88f), Palette.LacquerDeep.At(0.95f)),
        ["shade list"] = Even(Palette.LacquerDeep.At(0), Palette.LacquerDeep.At(0.95f)),
        ["shade sheet"] = Even(Palette.Paper.At(0), Palette.Paper.At(0.95f)),
    };

    /// <summary>
    /// The padding equals the margins at which WithSheet lays its paper, so content begins at the
    /// sheet's edge. The small window leaves 592 by 258 of its 640 by 370. Without letters of its
    /// own a window gets dark ones, for paper; the bare ones pass light ones, for lacquer.
    /// </summary>
    static Style Window(float width, float height, Action<SKCanvas, SKRect> draw, Func<float, ControlState, TextStyle>? letters = null) =>
        new() { Ground = new(BoardReach, draw), Size = new(width, height), Padding = new(24, 88, 24, 24), Letters = letters ?? Dark };

    /// <summary>
    /// One colour fills evenly, several run from top to bottom in the order given.
    /// </summary>
    static Style Even(params SKColor[] colours) => new()
    {
        Ground = Stamp.Even((canvas, area) => canvas.Fill(area, colours.Length == 1 ? colours[0] : Tint.Down(area, colours))),
    };

    /// <summary>
    /// Only the ground is taken from Even; the new style around it adds the veil mark, which plain
    /// shades don't carry.
    /// </summary>
    static Style Veil(float strength) => new() { Ground = Even(Palette.Night.At(strength)).Ground, IsVeil = true };

    /// <summary>Lacquered wood with a thin gold line.</summary>
    static void Board(SKCanvas canvas, SKRect area)
    {
        // The inner area is the one that Stretched hands in and hides the outer one. The lambda is
        // static and can use only that and constants. The corner of 28 has room for the gold
        // line's curve, which ends 4 + 14 = 18 from the edge.
        canvas.Stretched(area, 2 * BoardRadius, BoardReach, static (canvas, area) =>
        {
            using var shape = Shapes.Tablet(area, BoardRadius);
            canvas.Shadow(shape, 10, 16, 0.5f);
            canvas.Fill(shape, Tint.Down(area, Palette.LacquerWarm, Palette.Lacquer, Palette.LacquerDeep));
            canvas.Line(shape, Palette.Night, 3);
            GoldLine(canvas, area.Inset(4), BoardRadius);
        });
        // The gold line lies 4 inside and is 2 wide, so its inner edge is at 5; an inset of 6
        // keeps the grain off it.
        canvas.Texture(area.Inset(6), Textures.Grain);
    }

    static void Bossed(SKCanvas canvas, SKRect area)
    {
        Board(canvas, area);
        // At 5 inside the corners the bosses sit on the bends of the gold line and, with a radius
        // of 9, stand out 4 beyond the board.
        var bosses = area.Inset(5);
        foreach (float x in new[] { bosses.Left, bosses.Right })
        {
            Boss(canvas, x, bosses.Top);
            Boss(canvas, x, bosses.Bottom);
        }
    }

    static void WithSheet(SKCanvas canvas, SKRect area)
    {
        Bossed(canvas, area);
        // The same 24 and 88 as in Window's padding. The 88 at the top leaves a strip of bare
        // lacquer above the paper.
        Sheet(canvas, new SKRect(area.Left + 24, area.Top + 88, area.Right - 24, area.Bottom - 24));
    }

    /// <summary>Paper that carries content.</summary>
    static void Sheet(SKCanvas canvas, SKRect area)
    {
        // The corner of 12 takes in the inner frame's curve, which ends 7 + 3 = 10 from the edge.
        canvas.Stretched(area, 12, SheetReach, static (canvas, area) =>
        {
            using var shape = Shapes.Rounded(area, 6);
            canvas.Shadow(shape, 3, 5, 0.5f);
            canvas.Fill(shape, Tint.Down(area, Palette.PaperLight, Palette.Paper, Rgb(0xe7d8b6)));
            canvas.Line(shape, Palette.PaperBorder, 2);
            canvas.Frame(area.Inset(7), Rgb(0xa98a55).At(0.55f), 1, 3);
        });
        canvas.Texture(area.Inset(2), Textures.Fibre, 0.8f);
        // Both sides must reach 400, so the small window's sheet, 258 high, stays plain. The hills
        // take 42 % of the inset height, at most 320: about 282 in the medium window, the full 320
        // in the large one.
        if (area.Width >= LeastPainted && area.Height >= LeastPainted) Watermark(canvas, area.Inset(8));
    }

    /// <summary>Pale hills at the foot of a large sheet, as on letter paper: a short list doesn't leave it blank.</summary>
    static void Watermark(SKCanvas canvas, SKRect area) =>
        Hills.Draw(canvas, area with { Top = area.Bottom - MathF.Min(area.Height * 0.42f, 320) }, 0.14f);

    /// <summary>The upper edge of a full page, with a band of key frets over its gold line.</summary>
    static void TopBar(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area, Tint.Down(area, Palette.LacquerWarm, Palette.Outline));
        canvas.Texture(area, Textures.Grain);
        // The shadow falls below the area, over what comes under the bar; its 20 matches the
        // stamp's reach in the table.
        var shadow = Area.At(area.Left, area.Bottom, area.Width, 20);
        canvas.Fill(shadow, Tint.Down(shadow, Palette.Night.At(0.55f), Palette.Night.At(0)));
        // Drawn after the shadow, whose upper end it covers: the edge runs from 2 above the bar's
        // end to 0.5 below it.
        var edge = Area.At(area.Left, area.Bottom - 2, area.Width, 2.5f);
        canvas.Fill(edge, Tint.Across(edge, [Palette.GoldShade, Palette.GoldLight, Palette.Gold, Palette.GoldShade], [0, 0.2f, 0.6f, 1]));
        // Frets draws past the right end, and the clip cuts it off there. Restore must follow, or
        // the clip would stay on for later drawing.
        canvas.Save();
        canvas.ClipRect(area);
        Frets(canvas, area.Left, area.Right, area.Bottom - 14);
        canvas.Restore();
    }

    /// <summary>Near-black card with a wash in the colour of the thing it explains.</summary>
    static void Tooltip(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        using var shape = Shapes.Rounded(area, 8);
        canvas.Shadow(shape, 8, 12, 0.6f);
        canvas.Fill(shape, Palette.LacquerDeep.At(0.97f));
        // A thing without rarity leaves the card plain.
        if (traits.Rarity != Rarity.None)
        {
            // The wash is 100 high at most and stays 2 inside the card. On a card of 80 it ends at
            // 78 instead of running out below.
            var head = new SKRect(area.Left + 2, area.Top + 2, area.Right - 2, MathF.Min(area.Top + 102, area.Bottom - 2));
            canvas.Fill(head, Tint.Across(head, Palette.Of(traits.Rarity).At(0.42f), Palette.Of(traits.Rarity).At(0)), 6);
        }
        canvas.Line(shape, Palette.GoldLine(area), 2);
    }

    /// <summary>The head of a board that shows one item.</summary>
    static void Wash(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        var colour = Palette.Of(traits.Rarity);
        // Even at the right end a trace of the colour remains, 0.04, so the wash doesn't fade out
        // wholly as the tooltip's does.
        canvas.Fill(area, Tint.Across(area, colour.At(0.45f), colour.At(0.04f)), 6);
    }

    /// <summary>A strip over the world that fades out to the right.</summary>
    static void Strip(SKCanvas canvas, SKRect area, float opacity)
    {
        var lacquer = Palette.LacquerDeep;
        // Colours and positions belong together in pairs. With an opacity of 0.85 the strip still
        // has about 0.73 at 60 % of its width and then falls quickly to nothing, so words belong
        // on the left.
        canvas.Fill(area, Tint.Across(area, [lacquer.At(opacity), lacquer.At(opacity * 0.86f), lacquer.At(0)], [0, 0.6f, 1]));
    }

    static void PlayerStrip(SKCanvas canvas, SKRect area)
    {
        Strip(canvas, area, 0.92f);
        // The lower line starts 2 above the end, so that both lie within the area.
        foreach (float y in new[] { area.Top, area.Bottom - 2 })
        {
            var line = Area.At(area.Left, y, area.Width, 2);
            canvas.Fill(line, Tint.Across(line, Palette.Gold, Palette.Gold.At(0)));
        }
    }

    static void TaskStrip(SKCanvas canvas, SKRect area)
    {
        Strip(canvas, area, 0.85f);
        canvas.Fill(Area.At(area.Left, area.Top, 5, area.Height), Palette.Vermilion);
    }

    /// <summary>A band between two gold lines that fades out at both sides.</summary>
    static void Band(SKCanvas canvas, SKRect area)
    {
        SKColor lacquer = Palette.Lacquer.At(0.96f), clear = lacquer.At(0), gold = Palette.GoldLight, end = gold.At(0);
        // The middle 68 % is solid: in a band 1000 wide, from 160 to 840.
        canvas.Fill(area, Tint.Across(area, [clear, lacquer, lacquer, clear], [0, 0.16f, 0.84f, 1]));
        foreach (float y in new[] { area.Top, area.Bottom })
        {
            // Each line straddles its edge, from 1 above to 1.5 below, which the stamp's reach of
            // 2 covers.
            var line = Area.At(area.Left, y - 1, area.Width, 2.5f);
            canvas.Fill(line, Tint.Across(line, [end, gold, gold, end], [0.04f, 0.3f, 0.7f, 0.96f]));
        }
    }

    /// <summary>A small plate for a few words over a picture.</summary>
    static void Plate(SKCanvas canvas, SKRect area, float opacity)
    {
        // The radius follows from the height, so the lambda below has to capture it, along with
        // the opacity, and can't be static like the board's.
        float radius = Shapes.TabletRadius(area.Height);
        canvas.Stretched(area, 2 * radius, PlateReach, (canvas, area) =>
        {
            using var shape = Shapes.Tablet(area, radius);
            canvas.Shadow(shape, 4, 7, 0.4f);
            canvas.Fill(shape, Tint.Down(area, Palette.LacquerWarm.At(opacity), Palette.LacquerDeep.At(opacity)));
            canvas.Line(shape, Palette.Night, 2);
            GoldLine(canvas, area.Inset(4), radius);
        });
        canvas.Texture(area.Inset(6), Textures.Grain);
    }

    /// <summary>A dark pane over the world, for chat.</summary>
    static void Pane(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area, Palette.ButtonOutline.At(0.74f), 8);
        canvas.Frame(area, Palette.Gold.At(0.35f), 1.5f, 8);
    }

    /// <summary>
    /// The caller insets the area first and passes the radius of the outer shape.
    /// </summary>
    static void GoldLine(SKCanvas canvas, SKRect area, float radius)
    {
        using var shape = Shapes.Tablet(area, radius);
        canvas.Line(shape, Palette.GoldLine(area), 2);
    }

    static void Boss(SKCanvas canvas, float x, float y)
    {
        canvas.Disc(x, y, 9, Palette.Night);
        // The light's centre is moved 2 left and 3 up, as if lit from there. The disc's far edge
        // is then about 10.6 away, so 10.5 brings the darkest gold just to the rim.
        canvas.Disc(x, y, 7, Tint.Round(x - 2, y - 3, 10.5f, Rgb(0xfff0c4), Palette.Gold, Palette.GoldShade));
    }

    static void Frets(SKCanvas canvas, float left, float right, float top)
    {
        const int pitch = 20;
        // One fret moves the pen 20 to the right and back to its starting height, so the pitch
        // must change with the path. The width is cut to a whole number before the division, and
        // one more fret is added to fill the rest: 1930 gives 96 + 1 = 97 frets, 1940 wide.
        string frets =
            $"M{left} {top}" + string.Concat(Enumerable.Repeat("m0 9 v-9 h14 v7 h-8 v-3 h4 m10 -4 ", (int)(right - left) / pitch + 1));
        canvas.Line(frets, Palette.Gold.At(0.26f), 1.6f);
    }
}
