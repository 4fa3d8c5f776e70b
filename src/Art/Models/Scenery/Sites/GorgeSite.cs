/*
 * Builds a ravine from a painted backdrop of ranges and a waterfall, a stony floor, and crags,
 * pines and a rope bridge in the mesh. Furnish lists the crags for one side and mirrors them with
 * small shifts, then sets the pines and the bridge by the positions of those crags. The waterfall
 * exists twice, as paint in PaintDistance and as a moving effect requested at the end of Furnish,
 * and the two must stay at the same pixels.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A pass between red cliffs, with a waterfall and a hanging bridge.</summary>
sealed class GorgeSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0xd4ccbc);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0xc4ccc4, 0xe8e0c8, 0xe4dcc4);

    protected override float Repeat => 44;

    protected override void PaintDistance(SKCanvas canvas)
    {
        // Peak positions are fractions of the 1920 pixel width. In the nearer range the peak at
        // 0.505 comes to pixel 970, which is where the water is drawn, with taller peaks on both
        // sides of it.
        new PaintedRange(380, 370, Rgb(0x74848c).At(0.6), Rgb(0xb4bcb4).At(0.6), 3,
            [(0.36, 0.9, 0.05), (0.44, 0.7, 0.03), (0.6, 1, 0.05), (0.15, 1, 0.1), (0.85, 1, 0.1)])
            { Blur = 1.6 }.Paint(canvas, 1920);
        new PaintedRange(400, 330, Rgb(0x44565c), Rgb(0x84908c), 8,
            [(0.46, 0.7, 0.07), (0.505, 0.6, 0.05), (0.555, 0.76, 0.06), (0.3, 1, 0.05), (0.7, 1, 0.05)])
            { Strokes = 2.4, Roughness = 1.5, Fade = 1.2 }.Paint(canvas, 1920);
        canvas.Stroke(Rgb(0xf4f8f0), (16, 34, 52), (972, 176), (968, 250), (968, 380));
        // Five thin strands over the white fall, spreading from 965 to 977 at the top to 950 to
        // 986 at the foot. The term i * i % 3 is 0 only for the middle strand, which so starts 17
        // pixels above the others.
        for (int i = -2; i <= 2; i++)
            canvas.Stroke(Rgb(0x88b0b8), (0, 2.5, 0), (971 + 3 * i, 190 + 17 * (i * i % 3)), (968 + 6 * i, 270), (968 + 9 * i, 370));
        // Drawn last, so that the mist lies over the foot of the fall and the ranges.
        canvas.Haze(350, 70, Rgb(0xf0ecdc).At(0.85), 30);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-15, 0xc4b498), (-7, 0xa08464), (-2, 0xccb088), (2, 0xd0b48c), (7, 0x94785c), (11, 0x745c48));
        floor.Patches(Rgb(0x6a4430).At(0.22), 70, -9, 10);
        floor.Patches(Rgb(0xf0dcb0).At(0.35), 30, -4, 4);
        floor.Streaks(Rgb(0x6a4430).At(0.35), 90, -6, 7, 2.6, 0.07, 0.3);
        floor.Pebbles(Rgb(0xb8987c), 300, -10, -4, 0.2);
        floor.Pebbles(Rgb(0xb8987c), 240, 4.2, 10, 0.18);
        floor.Pebbles(Rgb(0xc8b090), 110, -4, 4, 0.09);
    }

    protected override void Furnish()
    {
        SKColor rock = Rgb(0xb88460), moss = Rgb(0x78805a);
        foreach (int side in BothSides)
            foreach (var (x, z, radius, height) in ((double, double, double, double)[])
                     [(6, -12.4, 2.2, 6.2), (9, -12, 2.5, 9), (12.6, -11, 2.6, 10), (16.4, -9.6, 2.9, 10),
                         (20.4, -8, 3, 10), (8.2, -9.2, 1.5, 2.4),
                         (11.2, -8.4, 1.5, 3.8),
                      (14.4, -6.4, 1.8, 5.6), (16.6, -3.2, 2, 4), (4.6, -10, 0.9, 1), (11, -14, 2.6, 10)])
            {
                // The offsets keep the two sides from being exact mirrors, and the right side is a
                // tenth taller, the left a tenth lower. The first entry gives a crag 6.82 high at
                // x 6.3 and one 5.58 high at x -5.7. Tint and moss depend on the listed x and
                // height, before side is applied, so a pair shares them.
                Wilds.Crag(side * x + 0.3, z + 0.3 * side, radius, height * (1 + 0.1 * side),
                    rock.Mix(Rgb(0x8c7468), (float)(x * 0.37 % 0.6)),
                    height < 7 ? moss : null);
                Shade(side * x, z + 0.8, 1.9 * radius);
            }
        // The last argument is the height of the roots. This pine stands at 2.5 on the right-hand
        // crag listed at 8.2, whose top is at 2.64, and the next at 3.3 on the left-hand one
        // listed at 11.2, whose top is at 3.42. Moving those crags would leave the trees in the
        // air.
        Plants.Pine(8.4, -8.9, 0.95, 2, Rgb(0x55785c), 2.5);
        Plants.Pine(-10.9, -8.6, 1, 5, Rgb(0x55785c), 3.3);
        Plants.Pine(-3.4, -11, 0.9, 7, Rgb(0x55785c));
        Bridge();
        foreach (var (x, z, size) in ((double, double, double)[])
                 [(-8.4, 6.7, 0.9), (-7, 7.1, 0.45), (8.6, 6.6, 0.8), (2.4, 7.1, 0.4), (-6.2, -7.4, 0.6), (6.2, -7, 0.5)])
        {
            Wilds.Crag(x, z, size, 0.9 * size, Rgb(0x9c8068));
            Shade(x, z, 1.6 * size);
        }
        Works.Barricade(1.9, -9.4, -10);
        Works.Wheel(-3, 6.4, 14);
        foreach (var (x, z) in ((double, double)[])[(5, 6.1), (5.5, 6.5), (-1, -6.6), (-5, 6)]) Camp.SpentArrow(x, z, 30 * x);
        StirInDistance(StirKind.Waterfall, 969, 350);
    }

    /// <summary>
    /// Collects the planks in one shape and the ropes in another, so that each is added once with
    /// its own paint. On already yields positions in the site, hence the identity matrix.
    /// </summary>
    void Bridge()
    {
        Shape planks = new(), ropes = new();
        for (int i = 0; i < 24; i++)
        {
            planks.With(Shapes.Box(0, 0, 0, 0.38, 0.08, 1, 0).At(On(i)));
            foreach (int side in BothSides)
            {
                Vector3 edge = Point(0, 0, 0.5 * side), rail = edge + Point(0, 0.6, 0);
                // Each rope piece reaches to the next plank's position, so the last one uses
                // On(24), one step past the last plank, and closes the curve.
                ropes.With(Shapes.Rod(On(i) + rail, On(i + 1) + rail, 0.03, sides: 4));
                // Uprights stand at even planks only, from the edge of the deck to the handrail
                // 0.6 above it.
                if (i % 2 == 0) ropes.With(Shapes.Rod(On(i) + edge, On(i) + rail, 0.02, sides: 4));
            }
        }
        Add(Matrix4x4.Identity, new(Rgb(0x94704c)), planks);
        Add(Matrix4x4.Identity, new(Rgb(0x4a3428)) { Outline = 0 }, ropes);

        // Steps of 0.46 under planks 0.38 wide leave gaps of 0.08. The sine is 0 at both ends and
        // 1 in the middle, so the deck hangs from 4.7 down to 3.8 at plank 12. The ends, x -5.2
        // and 5.84, run into the first pair of crags.
        static Vector3 On(int plank) => Point(0.46 * plank - 5.2, 4.7 - 0.9 * Math.Sin(Math.PI * plank / 24), -12);
    }
}
