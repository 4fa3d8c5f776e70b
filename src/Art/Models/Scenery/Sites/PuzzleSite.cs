/*
 * Draws a board of four columns and five rows on the floor and surrounds it with a raised frame,
 * then dresses the clearing with braziers, trees and rocks. The squares are paint only, laid by
 * PaintFloor through PaintCell, while Furnish builds the frame from Rail and Post. Both halves
 * take their measures from the same constants, so the frame keeps fitting the squares if the cell
 * size changes.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>A carved board on a paved clearing beside a muddy path, seen from above. Its gate opens towards the viewer.</summary>
sealed class PuzzleSite(MeshBuilder mesh) : Site(mesh)
{
    /// <summary>
    /// Right and Front are half the board's width and depth, for 4 by 5 cells centred on the
    /// origin. Cell comes from PuzzleBoard, so the painted grid follows the size used there.
    /// </summary>
    const double Cell = PuzzleBoard.Cell, Right = 2 * Cell, Front = 2.5 * Cell, Rim = .5;

    protected override SKColor Haze => Rgb(0x4c5a48);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x3c4a3c, 0x44523f, 0x4c5a48);

    protected override void PaintFloor(FloorBrush floor)
    {
        var canvas = floor.Canvas;
        floor.Ground((-14, 0x4c5a40), (-2, 0x74824f), (11, 0x56623e));
        floor.Patches(Rgb(0x97a062).At(.35), 70, Far, Near);
        floor.Streaks(Rgb(0x3c4a2c).At(.4), 900, Far, Near, .3, .03);
        canvas.Path("M0,4 C0,7 1.5,9 1,12", Rgb(0xa08a5e).At(.9), 3.6);
        floor.Litter(Rgb(0xc98a4a).At(.7), 260, Far, Near, .2, .08);
        using var court = Wash.Polygon([Wash.Spot(-5.6, -6.4), Wash.Spot(5.6, -6.4), Wash.Spot(5.6, 6.2), Wash.Spot(-5.6, 6.2)]);
        // The bar is larger than the court and relies on being held within its outline, which
        // gives the paving its edge.
        floor.Within(court, () =>
        {
            canvas.Bar(-6, -7, 12, 14, Rgb(0xa69c88));
            floor.Paving(-7, 7, 1.4, 1.05, Rgb(0x5c5344));
        });
        canvas.Bar(-Right, -Front, 2 * Right, 2 * Front, Rgb(0x5a3629));
        // Column is i % 4 and row is i / 4. Cells 13, 14, 17 and 18 are the middle two columns of
        // the last two rows and are painted as the exit; cell 13 has its corner at x -Cell and z
        // Cell / 2.
        for (int i = 0; i < 20; i++) PaintCell(canvas, (i % 4 - 2) * Cell, (i / 4 - 2.5) * Cell, i is 13 or 14 or 17 or 18);
        canvas.Bar(-Cell, Front, 2 * Cell, 1.5, Rgb(0xa83424));
        foreach (double z in (double[])[.25, .7]) canvas.Path($"M-.6,{Front + z} l.6,.42 l.6,-.42", Palette.GoldLight, .11);
    }

    /// <summary>
    /// Here x and z are the far left corner of the cell. The inset of .04 lets the brown base show
    /// as a line .08 wide between neighbours. The diamond has a fixed size and distance from the
    /// far edge, so it does not scale with Cell.
    /// </summary>
    static void PaintCell(SKCanvas canvas, double x, double z, bool exit)
    {
        var line = Rgb(exit ? 0xa83424u : 0x8a6a40u).At(.55);
        canvas.Bar(x + .04, z + .04, Cell - .08, Cell - .08, Rgb(exit ? 0xe8c486u : 0xd9bd8cu));
        canvas.Frame(x + .2, z + .2, Cell - .4, Cell - .4, line, .04);
        canvas.Path($"M{x + Cell / 2},{z + .55} l.38,.38 l-.38,.38 l-.38,-.38 Z", line, .04);
    }

    protected override void Furnish()
    {
        // The far rail is long enough to include both corners, and the side rails are only as long
        // as the board, so they fit between the ends without overlapping.
        Rail(0, -Front - Rim / 2, 2 * (Right + Rim), Rim);
        foreach (int side in BothSides)
        {
            Rail(side * (Right + Rim / 2), 0, Rim, 2 * Front);
            // Each front piece runs from Cell to the outer corner, leaving an opening two cells
            // wide that matches the painted exit.
            Rail(side * (Right + Rim + Cell) / 2, Front + Rim / 2, Right + Rim - Cell, Rim);
            Post(side * (Cell + Rim / 2), Front + Rim / 2);
            foreach (int end in BothSides) Post(side * (Right + Rim / 2), end * (Front + Rim / 2));
            Works.Brazier(side * 5.1, -5.8, size: .8);
        }
        (double, double)[] pines = [(-8, -9), (-2.5, -9.5), (3.5, -9.8), (8.5, -7), (12, -3), (-13, -5), (-17, 1)];
        foreach (var (i, (x, z)) in pines.Index())
        {
            Plants.Pine(x, z, 1.1, i, Rgb(0x3f6a4c));
            Shade(x, z, 2);
        }
        Plants.Blossom(7.8, -1.5, .8, 3);
        // Tufts alternate between left and right. They start at 6.2 from the middle, outside the
        // court's edge at 5.6, and advance from z -6.5 to 6.25.
        for (int i = 0; i < 16; i++) Plants.Grass((i % 2 * 2 - 1) * (6.2 + i % 3 * .9), i * .85 - 6.5, 1, i, Rgb(0x7c8f4c));
        foreach (var (x, z) in ((double, double)[])[(7, 3.4), (-6.8, 4.6), (6.6, -8.4)]) Wilds.Crag(x, z, .8, .9, Rgb(0x8c8878));
    }

    /// <summary>
    /// The gold inlay is .36 smaller than the rail both ways, so width and depth must stay above
    /// that. Half of its .04 thickness shows above the wood.
    /// </summary>
    void Rail(double x, double z, double width, double depth)
    {
        Add(Place(x, z), new(Rgb(0x5a2a1e)) { Gloss = .3, Pattern = Pattern.Clouds }, Shapes.Box(0, .2, 0, width, .4, depth, .05));
        Add(Place(x, z), Paint.Gold, Shapes.Box(0, .4, 0, width - .36, .04, depth - .36));
    }

    /// <summary>
    /// The ball's lowest point is at .64, inside the post that ends at .7, so that it looks seated
    /// and not balanced on top.
    /// </summary>
    void Post(double x, double z)
    {
        Add(Place(x, z), new(Rgb(0xa83424)) { Gloss = .3 }, Shapes.Box(0, .35, 0, .66, .7, .66, .06));
        Add(Place(x, z), Paint.Gold, Shapes.Ball(0, .86, 0, .22));
    }
}
