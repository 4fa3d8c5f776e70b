/*
 * Gives Site.Build a bamboo grove in two layers: strokes painted on the sky by Grove, and real
 * stalks, rocks and grass set up by Furnish. The stalks leave a gap in the middle, through which
 * the painted light and the shrine are seen. Furnish takes its chances from one fixed seed, so a
 * draw added early on moves everything after it.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>A clearing in a bamboo grove, with slanting light.</summary>
sealed class WoodSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0xc8dab0);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x9cb890, 0xd4e2b8, 0xdce4bc);

    /// <summary>
    /// Fits the grove in Furnish, which reaches about 20.2 to each side: copies 40 apart join
    /// without a gap.
    /// </summary>
    protected override float Repeat => 40;

    protected override void PaintDistance(SKCanvas canvas)
    {
        canvas.Cloud(1040, 120, 520, 300, (0, Rgb(0xfffad8)), (1, Rgb(0xfffad8).At(0)));
        // The haze between the two groves pales only the thin, distant one, which gives the
        // picture depth.
        Grove(canvas, 1, 70, 6, Rgb(0x88a884).At(0.35));
        canvas.Haze(300, 120, Rgb(0xe4ecc8).At(0.8), 24);
        Grove(canvas, 2, 36, 10, Rgb(0x54805e).At(0.55));
        for (int i = 0; i < 5; i++)
        {
            using var light = Wash.Run(default, new(0, 400), (0, Rgb(0xfffbd8).At(0.5)), (1, Rgb(0xfffbd8).At(0)));
            // The left edge slants by 150 pixels from top to floor. Shafts are 30, 52 or 74 wide
            // above and 40 wider below; for i = 2 they run from 1020–1094 down to 870–984.
            using var shaft = Wash.Polygon(new(760 + 130 * i, 0), new(790 + 130 * i + 22 * (i % 3), 0),
                new(680 + 130 * i + 22 * (i % 3), 400),
                new(610 + 130 * i, 400));
            canvas.DrawPath(shaft, light);
        }
        canvas.Haze(350, 50, Rgb(0xd8e4bc).At(0.8), 20);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-15, 0x98b080), (-8, 0x74925c), (-4, 0xa8ac74), (0, 0xc4bc88), (3.5, 0xa4a66c), (7, 0x587848), (11, 0x40603c));
        floor.Patches(Rgb(0x3c5c3c).At(0.26), 70, -12, 10);
        floor.Patches(Rgb(0xfff6c0).At(0.42), 70, -9, 5, 1.7);
        floor.Streaks(Rgb(0x7a6c44).At(0.3), 50, -3, 3, 3, 0.06);
        floor.Litter(Rgb(0x4c6c3c).At(0.55), 500, -12, 10, 0.42, 0.1);
        floor.Litter(Rgb(0xe0cc84).At(0.75), 380, -9, 10, 0.4, 0.09);
    }

    protected override void Furnish()
    {
        var random = new Random(3);
        for (int i = 0; i < 62; i++)
        {
            // Even i stand on the right, odd ones on the left, and each pair shares one of 31
            // slots. For i = 5, aside lies between 3.36 and 3.94. The front edge of the grove
            // curves from z ≈ −9.8 near the middle to −6.4 at the sides, so no stalk enters the
            // fight.
            double aside = 2.2 + 18 * (i / 2 + random.NextDouble()) / 31, x = i % 2 == 0 ? aside : -aside,
                z = Math.Min(-6.4, -10.5 + 0.33 * aside) - 3.4 * random.NextDouble();
            Wilds.Bamboo(x, z, 9.5);
            Shade(x, z, 0.8);
        }
        foreach (var (x, z, size) in ((double, double, double)[])
                 [(-8.6, -7.2, 1.1), (-7.2, -6.8, 0.55), (5.4, -8, 0.9), (12.4, -5.8, 1), (-13, -5, 0.8),
                     (-7.6, 6.6, 0.6), (7.8, 6.8, 0.7), (6.7, 7, 0.35)])
        {
            Wilds.Crag(x, z, size, size, Rgb(0x8c9488), Rgb(0x6c8850));
            Shade(x, z, 1.7 * size);
        }
        // A third grows in front, from z = 5.6, the rest behind, from −5.6: the strip for the
        // fight stays free.
        for (int i = 0; i < 90; i++)
            Plants.Grass(36 * random.NextDouble() - 18, i % 3 == 0 ? 5.6 + 3 * random.NextDouble() : -5.6 - 5 * random.NextDouble(), 0.6, i,
                Rgb(i % 2 == 0 ? 0x4c7a44u : 0x86a858u));
        var shrine = Place(1.2, -10.6, -12);
        var stone = new Paint(Rgb(0xb4b4a0)) { Shade = 0.3 };
        // The slab begins at 0.25, sunk 0.05 into its base, so that no gap shows.
        Add(shrine, stone, Shapes.Box(0, 0.15, 0, 1.5, 0.3, 0.9), Shapes.Box(0, 1.1, 0, 0.95, 1.7, 0.3, 0.1));
        // Its front is at 0.165, just before the slab's at 0.15; further back it would vanish
        // inside the stone.
        Add(shrine, new(Rgb(0x5c6858)) { Pattern = Pattern.Bars, Outline = 0 }, Shapes.Box(0, 1.15, 0.14, 0.55, 1.2, 0.05));
        Shade(1.2, -10.6, 1.5);
        Stir(StirKind.Leaves);
    }

    /// <summary>Bamboo as it is painted: a stroke for each joint, and leaves in fans.</summary>
    static void Grove(SKCanvas canvas, int seed, int stalks, double width, SKColor ink)
    {
        var random = new Random(seed);
        for (int i = 0; i < stalks; i++)
        {
            double x = 1920 * (i + random.NextDouble()) / stalks, lean = 0.16 * random.NextDouble() - 0.08,
                joint = 50 + 25 * random.NextDouble();
            for (double y = 400; y > 0; y -= joint, x += lean * joint)
            {
                // y counts downwards, so + 3 ends the stroke three pixels short of where the next
                // begins. These gaps are the knots.
                canvas.Stroke(ink, (width, 0.8 * width, width), (x, y), (x + lean * joint, y - joint + 3));
                for (int leaf = 0; y < 260 && leaf < 4; leaf++)
                {
                    // The angle stays between 0.2 and 2.9, where the sine is positive: all leaves
                    // hang down, to the left or the right. Only joints that start above y = 260
                    // have any.
                    double angle = 0.2 + 2.7 * random.NextDouble(), length = width * (3.5 + 2.5 * random.NextDouble()),
                        from = x + 3 * width * Math.Cos(angle);
                    canvas.Stroke(ink, (1, 0.8 * width, 0), (from, y - joint),
                        (from + length * Math.Cos(angle), y - joint + 0.7 * length * Math.Sin(angle)));
                }
            }
        }
    }
}
