/*
 * Draws the scenery behind and under figures as styles looked up by name. Table binds each name to
 * a painter that gets a canvas and an area, and the painters run when a style is drawn, not when
 * the table is built. Each paints from back to front, so the order of calls decides what covers
 * what. Podium stacks two discs made by Step, while Board and Tile both take their geometry from
 * TileBoard, which keeps the tiles in line with the board.
 */
using Qingshi.Art.Backdrops;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>What stands behind and under figures: landscapes, warm light, the podium, the board of a formation.</summary>
static class Backgrounds
{
    /// <summary>
    /// Height of a level circle divided by its width, as seen at a slant. The podium's radius of
    /// 226 gives a disc of 452 by 117.5, which is where its size of 452 by 118 fits.
    /// </summary>
    const float Flatness = 0.26f;

    /// <summary>
    /// The prefix "backdrop " keeps a landscape's key apart from the names set below, which would
    /// otherwise replace it without an error.
    /// </summary>
    public static readonly Dictionary<string, Style> Table = new(Landscapes.All.Keys.Select(Backdrop))
    {
        ["light"] = new() { Ground = new(0, Light) },
        // The feet stand in the middle of the area.
        ["podium"] = new() { Ground = new(120, (canvas, area) => Podium(canvas, area.MidX, area.MidY, area.Width / 2)),
            Size = new(452, 118) },
        ["shadow"] = new() { Ground = new(16, Shadow), Size = new(110, 34) },
        ["formation"] = new() { Ground = new(80, Board) },
        // Its count is the tile's place on the board, row by row from the front. Empty invites, locked refuses, selected is the target.
        ["tile"] = new() { Ground = new(4, Tile), IsControl = true },
    };

    /// <summary>
    /// "backdrop morning" for login and loading, "backdrop tavern" and the like for the modes, "backdrop dusk" for the other pages.
    /// </summary>
    static KeyValuePair<string, Style> Backdrop(string name) =>
        new("backdrop " + name, new() { Ground = new(0, (canvas, area) => Landscapes.Draw(canvas, area, name)), IsOpaque = true });

    static void Light(SKCanvas canvas, SKRect area)
    {
        var warm = Rgb(0xf0c98a);
        // Half the shorter side is the radius, so the glow has faded out before it meets an edge:
        // 100 in an area of 400 by 200.
        canvas.Fill(area, Tint.Round(area.MidX, area.MidY, MathF.Min(area.Width, area.Height) / 2, warm.At(0.34f), warm.At(0)));
    }

    static void Shadow(SKCanvas canvas, SKRect area)
    {
        using var ground = Shapes.Oval(area);
        canvas.Glow(ground, Palette.Night.At(0.45f), 5);
    }

    /// <summary>
    /// Paints beyond its area: at radius 226 the lower step is 506 wide. The lower step comes
    /// first, because the wall of the upper one must cover its middle and leave only a rim in view.
    /// </summary>
    static void Podium(SKCanvas canvas, float x, float y, float radius)
    {
        using var ground = Shapes.Oval(Area.Around(x, y + 62, radius * 2.32f, radius * 2.4f * Flatness));
        canvas.Glow(ground, Palette.Night.At(0.6f), 16);
        Step(canvas, x, y + 30, radius * 1.12f, Rgb(0x3a211a), Rgb(0x3a211a));
        Step(canvas, x, y, radius, Rgb(0x6a3a2a), Rgb(0x8f3a2a));
    }

    static void Step(SKCanvas canvas, float x, float y, float radius, SKColor top, SKColor side)
    {
        const float height = 26;
        var disc = Area.Around(x, y, 2 * radius, 2 * radius * Flatness);
        using var wall = Wall(disc, height);
        // Brightest at 28 % from the left; the highlight of the surface below is also moved left,
        // so that both seem lit from one side.
        canvas.Fill(wall, Tint.Across(disc, [side.Darker(0.2f), side.Lighter(0.22f), side, side.Darker(0.5f)], [0, 0.28f, 0.6f, 1]));
        canvas.Texture(wall, Textures.Grain);
        canvas.Line(wall, Palette.Night, 3);

        using var surface = Shapes.Oval(disc);
        canvas.Fill(surface, Tint.Round(x - radius * 0.3f, y - radius * 0.1f, radius * 1.5f, top.Lighter(0.12f), top, top.Darker(0.3f)));
        canvas.Line(surface, Palette.Night, 3);
        // The inset is flattened like the disc, 10 across but 2.6 down, so the band outside the
        // gold line lies in the same plane.
        using var line = Shapes.Oval(disc.Inset(10, 10 * Flatness));
        canvas.Line(line, Palette.Gold, 2);
    }

    /// <summary>
    /// The near half of the side only. The sweep of -180 from the left runs through the bottom to
    /// the right. Close draws a straight line across the middle of the disc, which stays hidden
    /// only because Step paints the surface afterwards. The caller disposes the path.
    /// </summary>
    static SKPath Wall(SKRect disc, float height)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(disc.Left, disc.MidY);
        path.LineTo(disc.Left, disc.MidY + height);
        path.ArcTo(disc.Moved(0, height), 180, -180, false);
        path.LineTo(disc.Right, disc.MidY);
        path.Close();
        return path.Detach();
    }

    static void Board(SKCanvas canvas, SKRect area)
    {
        var board = new TileBoard(area);
        using var rim = board.Quad(-0.45f, -0.3f, 5.45f, 5.3f);
        canvas.Shadow(rim, 16, 20, 0.6f);
        var (left, right) = (board.At(-0.45f, 5.3f), board.At(5.45f, 5.3f));
        // The front edge hangs from the two lower corners of the rim and narrows by 4 on each
        // side. It is painted before the rim, whose outline then covers the seam.
        using var edge = Shapes.Polygon(left, right, new(right.X - 4, right.Y + TileBoard.Edge), new(left.X + 4, left.Y + TileBoard.Edge));
        canvas.Fill(edge, Rgb(0x1d100c));
        canvas.Line(edge, Palette.Night, 3);
        canvas.Fill(rim, Tint.Down(rim.Bounds, Palette.LacquerLight, Rgb(0x2a1914)));
        canvas.Texture(rim, Textures.Grain);
        canvas.Line(rim, Palette.Night, 3);
        using var line = board.Quad(-0.32f, -0.2f, 5.32f, 5.19f);
        canvas.Line(line, Palette.Gold, 2.4f);
    }

    static void Tile(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        using var shape = TileBoard.TileShape(area, traits.Count);
        bool locked = state.Has(Locked), free = state.Has(Empty);
        // Locked wins over empty, here and for the mark below, and a locked tile does not light up
        // under the pointer.
        var colour = locked ? Rgb(0x7d6a52) : free ? Rgb(0xd8c69c) : Rgb(0xe9d3a0);
        if (state.Pointer() == Hover && !locked) colour = colour.Lighter(0.3f);
        canvas.Fill(shape, Tint.Down(area, colour.Lighter(0.12f), colour.Darker(0.1f)));
        canvas.Texture(shape, Textures.Fibre);
        canvas.Line(shape, Rgb(0x1f130e), 2.5f);
        // Laid over the finished tile, so the wide outline hides the thin one, but under the mark,
        // which stays readable.
        if (state.Has(Selected))
        {
            canvas.Fill(shape, Rgb(0xffd25a).At(0.28f));
            canvas.Line(shape, Palette.Selected, 5);
        }
        if (locked) Marks.Padlock(canvas, area.MidX, area.MidY, 30, Rgb(0x4a3828).At(0.45f));
        else if (free) canvas.Line($"M{area.MidX - 13} {area.MidY} h26 M{area.MidX} {area.MidY - 10} v20", Rgb(0x6a5038).At(0.6f), 4);
    }
}
