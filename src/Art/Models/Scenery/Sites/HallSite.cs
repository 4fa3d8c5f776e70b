/*
 * Builds an interior with a patterned carpet painted on the floor and a row of columns, curtains
 * and lanterns before a panelled back wall. Furnish works from the wall forward and leaves the
 * middle open for Throne, which receives the place and two of the paints. The folding screen
 * behind the throne is a separate model with its own picture, painted by PaintScreen and hung just
 * in front of a gold panel. Carpet and furniture share one coordinate grid, so their numbers
 * depend on each other.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Inside the throne hall.</summary>
sealed class HallSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0x3c2018);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x1d1210, 0x2c1a14, 0x38221b);

    protected override float Repeat => 45.4f;

    protected override void PaintFloor(FloorBrush floor)
    {
        var canvas = floor.Canvas;
        floor.Ground((-12, 0x40342c), (-2, 0x6c5c4c), (11, 0x382c28));
        floor.Paving(-15, 11, 2, 2, Palette.Night, 0.1);
        SKColor red = Rgb(0x8c3a2a), gold = Palette.GoldLight.At(0.65);
        // The runner ends at z -4, inside the carpet that starts at -4.8, so no floor shows
        // between them. The red field and the lighter one inside it share the centre (0, 0.2),
        // which the rings and petals below also use.
        canvas.Bar(-1.5, -9, 3, 5, red);
        canvas.Bar(-11.5, -4.8, 23, 10, red);
        canvas.Bar(-10.5, -3.8, 21, 8, Rgb(0xb89464));
        canvas.Frame(-11.35, -4.65, 22.7, 9.7, gold, 0.07);
        canvas.Frame(-10.5, -3.8, 21, 8, Palette.Lacquer, 0.1);
        for (double x = -11; x < 10.6; x += 0.85)
            foreach (double z in (double[])[-4, 4.9]) canvas.Path($"M{x},{z} v-.5 h.6 v.34 h-.32 v-.14 M{x},{z} h.85", gold, 0.06);
        var thread = red.At(0.38);
        foreach (float ring in (float[])[1, 3, 3.3f]) canvas.Ring(0, 0.2f, ring, thread, 0.1f);
        // Eight petals, with the canvas turned by 45 degrees after each. The turns add up to 360,
        // so the canvas ends as it began without a save and restore. Change the count and the
        // angle together, or what follows is drawn askew.
        for (int i = 0; i < 8; i++)
        {
            canvas.Path("M0,-.8 C-1.3,-1.4 -.7,-2.2 0,-2.7 C.7,-2.2 1.3,-1.4 0,-.8 Z", thread);
            canvas.RotateDegrees(45, 0, 0.2f);
        }
        // The lowest bit of i picks the side, i / 2 % 4 the column and i / 8 the row, with odd
        // columns shifted by 1. For i = 11 that is the right side, column 1 and row 1, so x 6.2
        // and z 0.1.
        for (int i = 0; i < 24; i++)
            canvas.Path($"M{(i % 2 * 2 - 1) * (4.6 + 1.6 * (i / 2 % 4))},{2.4 * (i / 8) - 3.3 + i / 2 % 2} l.5,.6 l-.5,.6 l-.5,-.6 Z",
                thread, 0.08);
        floor.Spot(0, -1, 11, Rgb(0xffe0a0).At(0.16));
    }

    protected override void Furnish()
    {
        var lacquer = new Paint(Rgb(0x3c1e18)) { Shade = 0.2, Gloss = 0.2 };
        var red = new Paint(Rgb(0xa83424)) { Shade = 0.3, Gloss = 0.15 };
        Add(Place(0, -12), lacquer, Shapes.Box(0, 6, 0, 2 * Side, 12, 0.3));
        for (int bay = -8; bay <= 8; bay++)
        {
            // Leaves out the three middle bays. The nearest panels then start 4.2 from the centre,
            // just clear of the throne's lowest step, which reaches 4.1.
            if (Math.Abs(bay) < 2) continue;
            var wall = Place(2.7 * bay, -11.8);
            Add(wall, red, Shapes.Box(0, 0.65, 0, 2.3, 1, 0.1), Shapes.Box(0, 3.6, -0.04, 2.4, 4.5, 0.1));
            for (int i = 0; i < 2; i++)
                Add(wall, new(Rgb(0xf0c078)) { Gloss = -1, Pattern = Pattern.Lattice }, Shapes.Box(0, 2.55 + 2.1 * i, 0.02, 2, 2, 0.1, 0));
        }
        foreach (int side in BothSides)
        {
            foreach (double x in (double[])[5.2, 10.2, 15.2, 20.2])
            {
                var column = Place(x * side, -7.8);
                Add(column, red, Shapes.Rod(default, Point(0, 11, 0), 0.46, sides: 12));
                Add(column, new(Rgb(0x9c9080)), Shapes.Lathe([(0.75, 0), (0.78, 0.2), (0.55, 0.42)], 12));
                Add(column, Paint.Gold, Shapes.Lathe([(0.5, 0.42), (0.5, 0.8)], 12, open: true),
                    Shapes.Lathe([(0.5, 5), (0.5, 5.25)], 12, open: true));
                Shade(x * side, -7.6, 1.6);
                // Columns stand 5 apart, so x + 2.5 is the middle of the bay outside each one;
                // curtain, lantern and cord all hang there. The loop leaves the central bay empty,
                // and the two Curtain calls near the end fill it.
                Curtain((x + 2.5) * side);
                Landmarks.Lantern(Point((x + 2.5) * side, 4.7, -7.6), false);
                Add(Place((x + 2.5) * side, -7.6), lacquer, Shapes.Rod(Point(0, 5, 0), Point(0, 7, 0), 0.02, sides: 4));
            }
            Works.Brazier(3.9 * side, -6.6);
            Works.Brazier(12.6 * side, -5.6);
            Landmarks.Censer(Place(7.7 * side, -8.6, size: 1.2));
        }
        Add(Place(0, -7.8), new(Rgb(0x3f6a5c)), Shapes.Box(0, 7.85, 0, 2 * Side, 0.9, 0.6));
        // The strips sit on the beam's lower and upper edges, 7.4 and 8.3, and are 0.1 deeper than
        // the beam, so they stand out from its face.
        Add(Place(0, -7.8), Paint.Gold, Shapes.Box(0, 7.4, 0, 2 * Side, 0.12, 0.7), Shapes.Box(0, 8.3, 0, 2 * Side, 0.12, 0.7));
        Curtain(-2.5);
        Curtain(2.5);
        Throne(Place(0, -10), lacquer, red);
    }

    /// <summary>
    /// A swag five units wide, as wide as a bay, with its ends at height 7.2 and its middle at
    /// 6.75.
    /// </summary>
    void Curtain(double x) => Add(Place(x, -7.8), new(Rgb(0xd8a440)) { Shade = 0.35, Pattern = Pattern.Folds },
        Shapes.Sweep([(-2.5, 7.2, 0, 0.25, 0.15), (-1.3, 6.85, 0, 0.5, 0.2), (0, 6.75, 0, 0.55, 0.2),
            (1.3, 6.85, 0, 0.5, 0.2), (2.5, 7.2, 0, 0.25, 0.15)], 6,
            2));

    void Throne(Matrix4x4 place, Paint lacquer, Paint red)
    {
        // Each step is 0.32 high and 0.8 narrower and shallower than the one below, which puts the
        // top at 0.96. The red runner is raised by 0.02 and pushed forward by 0.03, since faces in
        // the same plane as the lacquer would fight with it.
        for (int step = 0; step < 3; step++)
        {
            Add(place, lacquer, Shapes.Box(0, 0.16 + 0.32 * step, 0, 8.2 - 0.8 * step, 0.32, 4.6 - 0.8 * step));
            Add(place, red, Shapes.Box(0, 0.18 + 0.32 * step, 0.03, 2.8, 0.32, 4.6 - 0.8 * step));
        }
        Add(place, Paint.Gold, Shapes.Box(0, 1.2, 0, 2.6, 0.5, 1.1, 0.08), Shapes.Box(0, 1.9, -0.5, 2.3, 1.2, 0.16, 0.08),
            Shapes.Box(0, 3.15, -1.3, 7, 4.2, 0.12));
        foreach (int side in BothSides) Add(place, Paint.Gold, Shapes.Box(1.25 * side, 1.65, 0, 0.2, 0.5, 1.1, 0.08));
        Add(place, red, Shapes.Box(0, 1.5, 0.05, 2.1, 0.16, 0.9, 0.06), Shapes.Box(0, 1.98, -0.4, 1.8, 0.7, 0.08));
        // The picture needs its own texture, so it gets its own builder and is hung as a model
        // instead of joining the shared mesh.
        var screen = new MeshBuilder(Detail.Scene);
        screen.Add(new(Palette.Lacquer) { Pattern = Pattern.Own, Outline = 0, Gloss = -1 },
            new Shape().Picture(Point(-3.3, 1.2, 0), Point(3.3, 1.2, 0), Point(3.3, 5.05, 0), Point(-3.3, 5.05, 0)));
        // The offset applies before place, so it is measured from the throne. The gold panel's
        // face is at -1.24, which leaves the picture 0.02 in front of it.
        Hang(screen.Build(Patterns.Tile(PaintScreen)), Move(0, 0, -1.22) * place);
    }

    /// <summary>Golden mountains and a red sun on black lacquer.</summary>
    static void PaintScreen(SKCanvas canvas)
    {
        canvas.Clear(Palette.Lacquer);
        // Taller than wide on purpose: the square tile is stretched over a picture 6.6 by 3.85,
        // which turns 46 by 80 into a nearly round sun.
        canvas.Oval(256, 150, 46, 80, Rgb(0xd8442c));
        new PaintedRange(470, 330, Palette.GoldLight, Palette.GoldShade, 2,
            [(0.12, 1, 0.1), (0.3, 0.62, 0.08), (0.7, 0.66, 0.08), (0.88, 0.95, 0.1)]).Paint(canvas, 512);
        // Two bars, at 102 and 410, part the screen into a wide middle and two narrow wings.
        for (int x = 102; x < 500; x += 308) canvas.Bar(x - 1.5, 0, 3, 512, Palette.Gold);
    }
}
