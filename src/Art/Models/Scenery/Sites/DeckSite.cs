/*
 * Shows a warship's deck with a burning fleet behind it. FarRail and NearRail give the z of the
 * ship's sides for any x; PaintFloor cuts the planks out between them and Furnish sets the
 * bulwarks, shields and ropes along them, so the three agree. In the distance picture x = 1000
 * parts the fleet: ships to the right of it burn, in the painting as well as in the stirring fires
 * and glints. Mast and Bulwark build their parts at scene positions worked out from those curves.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>The deck of a warship by night; under the cliffs a fleet is burning.</summary>
sealed class DeckSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0x5c5468);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x242c4c, 0x5c4c68, 0xc87850);

    protected override Orb? Orb => new(800, 80, 34, 0xf8ecc8, 0xc0b8d0);

    protected override void PaintDistance(SKCanvas canvas)
    {
        canvas.Cloud(1300, 250, 700, 230, (0, Rgb(0xff9040).At(0.85)), (1, Rgb(0xff7030).At(0)));
        canvas.Range(262, 130, Rgb(0x30344c), Rgb(0x54485c), 6, 8, 0.07, 1.4);
        new PaintedRange(290, 190, Rgb(0x2c1820), Rgb(0x8c3828), 4,
            [(0.69, 0.6, 0.03), (0.75, 0.8, 0.04), (0.86, 0.9, 0.05), (0.92, 1, 0.03), (0.98, 0.9, 0.04)])
            { Strokes = 3, Roughness = 2, Fade = 1.5 }.Paint(canvas, 1920);
        // Water goes over the cliffs, ships over the water and sparks over everything, so this
        // order must stay.
        canvas.Water(252, 0x9c6454, 0x34486c, Rgb(0xffb870).At(0.5));
        foreach (var (x, y, size) in ((int, int, double)[])
                 [(250, 286, 0.8), (700, 276, 0.6), (850, 296, 0.95), (1005, 272, 0.6), (1140, 300, 1.1),
                     (1330, 286, 0.85), (1820, 310, 1.2)])
        {
            // The fire comes first, so that the hull stands dark in front of it.
            if (x > 1000) Blaze(canvas, x, y, size);
            canvas.Ship(x, y, size, Rgb(0x201820), Rgb(x > 1000 ? 0x58241cu : 0x8c7468u));
        }
        canvas.Specks(Rgb(0xffc070), 90, 2.2, 260);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        // Sea and firelight are laid over the whole floor first; the deck then covers its own
        // part.
        floor.Ground((-15, 0x3c4c70), (-8, 0x28446c), (11, 0x1c3454));
        floor.Streaks(Rgb(0x9cc0dc).At(0.55), 520, -15, 11, 1.8, 0.1, 0.3);
        floor.Streaks(Rgb(0xffa050).At(0.6), 110, -15, -9, 1.6, 0.12, 0.2);
        using SKPath beyond = FloorBrush.Beyond(FarRail), near = FloorBrush.Beyond(NearRail), deck = near.Op(beyond, SKPathOp.Difference);
        // The deck is what lies beyond the near rail less what lies beyond the far one, the strip
        // between the two curves. Both paths and the result must live until Within has returned.
        floor.Within(deck, () =>
        {
            floor.Ground((-8, 0x7c5c40), (-3, 0xb08858), (2, 0xb89060), (8, 0x80603c));
            floor.Paving(-8, 8, 6, 0.64, Rgb(0x382418), 0.2);
            floor.Streaks(Rgb(0x4c3020).At(0.25), 420, -8, 8, 2.4, 0.035, 0.03);
            floor.Canvas.Line(deck, Rgb(0x281810).At(0.3), 1.4f);
        });
    }

    protected override void Furnish()
    {
        var timber = new Paint(Rgb(0x6c4430)) { Shade = 0.3 };
        var red = new Paint(Rgb(0x9c3424));
        // A unit reaches from i to i + 1, so the far side runs from -16 to 16. The near side
        // leaves out the last unit at each end and is lower, which hides less of the deck.
        for (int i = -16; i < 16; i++)
        {
            Bulwark(FarRail, i, 0.95, timber, red);
            if (Math.Abs(i + 0.5) < 15) Bulwark(NearRail, i, 0.4, timber, red);
            // Shields hang on even units from -12 to 12. The test against 0 also holds for
            // negative odd numbers, whose remainder is -1.
            if (i % 2 != 0 || Math.Abs(i) > 12) continue;
            var shield = Place(i + 0.5, FarRail(i + 0.5) + 0.22);
            Add(shield, Paint.Gold, Shapes.Box(0, 0.72, 0, 0.72, 1.24, 0.08, 0, 0.8));
            Add(shield, new(Rgb(0x2c3c54)) { Pattern = Pattern.BeastMask, Outline = 0 },
                Shapes.Box(0, 0.72, 0.03, 0.58, 1.08, 0.08, 0, 0.8));
        }
        foreach (int side in BothSides)
        {
            Mast(side < 0 ? -7.4 : 8.8, side, timber);
            Works.Brazier(11.6 * side, -4.9);
            Landmarks.Lantern(Point(3 * side - 0.3, 0.2, -7.4), true);
        }
        Works.Drum(-5.2, -6.5, 52);
        foreach (var (x, z, jar) in ((double, double, bool)[])[(5.2, -6.6, false), (6, -6.7, false), (6.6, -6.2, true), (-9.6, -6, true)])
            Landmarks.Barrel(x, z, jar);
        // The first hoop lies at 0.06, its own thickness from the middle, so it rests on the deck.
        // A rise of 0.1 is less than the 0.12 of a full rope, so the coil looks closed.
        for (int i = 0; i < 3; i++)
            Add(Place(-5.6, 5.7, y: 0.06 + 0.1 * i), new(Rgb(0xd0b47c)),
                Shapes.Hoop(angle => Point(0.42 * Math.Sin(angle), 0, 0.42 * Math.Cos(angle)), 0.06, 0.06));
        // Pixels that follow the ships in PaintDistance: the one at 1140, 300 has glints at 1130,
        // 350 and fires at 1108 and 1176. Move a ship there and its entries in both lists here
        // must move too.
        foreach (var (x, y) in ((int, int)[])[(130, 350), (720, 318), (850, 356), (1010, 316), (1130, 350), (1260, 328), (1780, 362)])
            StirInDistance(x > 1000 ? StirKind.Glints : StirKind.Ripples, x, y, 0.8);
        foreach (var (x, y, size) in ((int, int, double)[])
                 [(1018, 254, 0.6), (1108, 268, 1.1), (1176, 272, 0.9), (1304, 262, 0.8), (1786, 276, 1.2), (1860, 280, 1)])
            StirInDistance(StirKind.Fire, x, y, size);
    }

    /// <summary>
    /// Nearly straight at z = -7.7 amidships, then sweeping forward. The limits cross on purpose of
    /// the shape: past about x = 16.7 this rail is at or near 1 and NearRail at 0.9, so the strip
    /// between them has closed.
    /// </summary>
    static double FarRail(double x) => Math.Min(1, -7.7 + 8 * Math.Pow(Math.Abs(x) / 16.5, 5));

    static double NearRail(double x) => Math.Max(0.9, 6.9 - 6 * Math.Pow(Math.Abs(x) / 16, 4));

    /// <summary>One unit of the ship's side, from x on.</summary>
    void Bulwark(Func<double, double> rail, double x, double height, Paint boards, Paint top)
    {
        // Lays a straight piece along the chord from x to x + 1. On the far rail at x = 15 the
        // slant is about 1.9, so the piece is 2.1 long and turned by -62 degrees; the minus is
        // there because a positive yaw swings the right end back. The post stands at the right
        // end, where the next unit begins.
        double slant = rail(x + 1) - rail(x), length = Math.Sqrt(1 + slant * slant);
        var place = Place(x + 0.5, rail(x) + slant / 2, -double.RadiansToDegrees(Math.Atan(slant)));
        Add(place, boards, Shapes.Box(0, height / 2, 0, length, height, 0.16, 0),
            Shapes.Box(length / 2, height / 2 + 0.1, 0, 0.2, height + 0.3, 0.28, 0));
        Add(place, top, Shapes.Box(0, height, 0, length, 0.12, 0.3, 0));
    }

    /// <summary>With a ribbed sail and its ropes.</summary>
    void Mast(double x, int side, Paint timber)
    {
        var place = Place(x, -6.6, -14 * side);
        Add(place, timber, Shapes.Rod(default, Point(0, 10, 0), 0.24, 0.16), Shapes.Box(0, 0.25, 0, 0.8, 0.5, 0.8));
        Shade(x, -6.4, 1.4);
        for (int i = 0; i < 7; i++)
        {
            // A for loop shares i among its lambdas; the copy gives each panel its own number,
            // however late the lambda runs.
            int panel = i;
            Add(place, new(Rgb(i % 2 == 0 ? 0xc8683cu : 0xb85834u)) { Shade = 0.25, Gloss = -0.6 },
                new Shape().Net(2, 6, (row, column) => new(Sail(panel + row, column / 5.0))));
            Add(place, timber,
                Shapes.Sweep([.. Enumerable.Range(0, 5).Select(step => new Ring(Sail(panel, 0.26 * step - 0.02), 0.05, 0.05))], 4, 1));
        }
        // These points are scene positions, since FarRail gives a scene z, so no place is applied.
        // The ropes end at height 1, about the top of the bulwark, two outwards and one inwards.
        foreach (double foot in (double[])[3.2, 4.2, -3])
            Add(Matrix4x4.Identity, new(Rgb(0x281c18)) { Outline = 0 },
                Shapes.Rod(Point(x + side * foot, 1, FarRail(x + side * foot)), Point(x, 10, -6.6), 0.025, sides: 4));

        // The left edge is straight at -1.5, while the right one draws in from 3 at rib 0 to 1.53
        // at rib 7 and rises more. The sine makes the cloth belly back, from -0.3 at the edges to
        // -0.8 halfway.
        static Vector3 Sail(int rib, double across) =>
            Point(Mix(-1.5, 3 - 0.03 * rib * rib, across), 3.1 + 0.85 * rib + 0.14 * rib * across, -0.3 - 0.5 * Math.Sin(Math.PI * across));
    }

    static void Blaze(SKCanvas canvas, double x, double y, double size)
    {
        canvas.Smoke(x, y - 50 * size, 220 * size, Rgb(0x201820).At(0.4));
        canvas.Cloud(x, y, 110 * size, 70 * size, (0, Rgb(0xffc060).At(0.9)), (1, Rgb(0xff8030).At(0)));
        for (int i = 0; i < 12; i++)
        {
            // Six tall red flames come first and six shorter yellow ones over them on the same
            // feet, 15 apart. The ship's x goes into the noise, so ships differ but each burns
            // alike at every painting.
            double foot = x + size * (15 * (i % 6) - 38), tall = size * (i < 6 ? 120 : 70) * (0.5 + 0.5 * Noise.Speck(i, (int)x, 1));
            canvas.Stroke(Rgb(i < 6 ? 0xf0601eu : 0xffd060u), (14 * size, 15 * size, 0), (foot, y - 6), (foot - 4, y - 0.4 * tall),
                (foot + 8, y - 0.7 * tall), (foot + 9, y - tall));
        }
    }
}
