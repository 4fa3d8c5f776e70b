/*
 * Lays a river bank across the floor and continues the water into the painted distance. Shore is
 * the shared rule for where land ends: PaintFloor turns it into the outline of the river, and
 * Furnish uses it to set reeds at the water's edge. The jetty, boats and lilies have fixed
 * positions chosen to suit that curve. Ripples are requested last, some by floor position and some
 * by picture pixel.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A bank of sand and reeds; beyond it the great river with its sails.</summary>
sealed class RiverSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0xd0e0d8);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0xb8d0cc, 0xe8ead4, 0xf4eed4);

    protected override Orb? Orb => new(1010, 104, 32, 0xdc6a48, 0xf8d4a0);

    protected override void PaintDistance(SKCanvas canvas)
    {
        canvas.Range(236, 200, Rgb(0x7c9ca4).At(0.5), Rgb(0xc4d4cc).At(0.3), 5, 12, 0.035, 2);
        canvas.Range(262, 140, Rgb(0x44747c).At(0.8), Rgb(0x94b4ac).At(0.6), 9, 8, 0.06);
        // The water goes over the feet of the ranges, and the haze at the same height, 246, then
        // softens the line where they meet.
        canvas.Water(246, 0xd8e4d4, 0x9cc0bc, SKColors.White.At(0.55));
        canvas.Haze(246, 24, Rgb(0xf4f2dc).At(0.8));
        // Ships lower in the picture are drawn larger, from 0.42 at y 272 to 1 at y 312, which
        // makes them seem nearer.
        foreach (var (x, y, size) in ((int, int, double)[])[(690, 272, 0.42), (790, 286, 0.62), (1130, 312, 1), (1290, 274, 0.45)])
            canvas.Ship(x, y, size, Rgb(0x54584c), Rgb(0xe8d0a0));
        canvas.Geese(1330, 52);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-7, 0xbcac84), (-4, 0xdccca0), (1, 0xe4d4a8), (4.5, 0xc8c08c), (7, 0x94a46c), (11, 0x7c9460));
        floor.Patches(Rgb(0xa48c60).At(0.18), 50, -6, 5);
        floor.Patches(Rgb(0x6c8c54).At(0.3), 30, 5, 10);
        floor.Streaks(Rgb(0xa48c60).At(0.3), 90, -5, 4, 3, 0.06, 0.15);
        floor.Pebbles(Rgb(0xd0ccbc), 320, -7.5, -4.4, 0.15);
        floor.Pebbles(Rgb(0xd0ccbc), 90, -4, 8, 0.11);
        using var river = FloorBrush.Beyond(Shore);
        // Drawn before the water, which then covers the inner half, so only a damp strip about
        // half the line's width remains on the sand.
        floor.Canvas.Line(river, Rgb(0x7c7458).At(0.35), 1.1f);
        floor.Within(river, () =>
        {
            floor.Ground((-15, 0x94bcb8), (-10, 0x5c9ca4), (-6, 0x84bcb4));
            // Within the river only the inner half of these lines shows. Where the narrow one lies
            // over the wide one the tint doubles, so the water grows paler towards the bank.
            foreach (float shallow in (float[])[2.6f, 1.4f]) floor.Canvas.Line(river, Rgb(0xdcf0dc).At(0.25), shallow);
            floor.Streaks(Rgb(0x2c6c7c).At(0.45), 170, -15, -7, 2.2, 0.11, 0.22);
            floor.Streaks(SKColors.White.At(0.7), 230, -15, -6, 2, 0.09, 0.22);
        });
        // The foam comes last and outside the clip, so it covers the seam between sand and water
        // on both sides.
        floor.Canvas.Line(river, Rgb(0xfcfcf0), 0.16f);
    }

    protected override void Furnish()
    {
        foreach (var (x, z, size) in ((double, double, double)[])[(-12.6, -5.6, 1.9), (-15.6, -6.4, 1.5), (13.8, -5.6, 1.7)])
        {
            Plants.Willow(x, z, size, (int)x);
            Shade(x, z, 1.4 * size);
        }
        // Subtracting 0.3 sets the reeds just beyond the bank, in the water. The sine varies their
        // size between 1.2 and 1.8 without random numbers.
        foreach (double x in (double[])[-10.4, -9.5, -8.7, -3.4, -2.6, 1.6, 9.4, 10.3, 11.2])
            Wilds.Reeds(x, Shore(x) - 0.3, 1.5 + 0.3 * Math.Sin(5 * x));
        foreach (double x in (double[])[-9, -8.1, -7.3, -2, 6.8, 7.7, 8.8]) Wilds.Reeds(x, 7 + 0.2 * Math.Sin(3 * x), 0.95);
        var wood = new Paint(Rgb(0x9a7850)) { Shade = 0.2 };
        // Planks 0.36 deep at steps of 0.42 leave narrow gaps, and the sine gives each a slight
        // turn. The first, at z -6.2, is on land, since Shore(5.2) is about -6.84; the last is at
        // -10.82.
        for (int i = 0; i < 12; i++) Add(Place(5.2, -6.2 - 0.42 * i, 3 * Math.Sin(7 * i)), wood, Shapes.Box(0, 0.35, 0, 1.9, 0.1, 0.36));
        // Three pairs of posts: i % 2 picks the side and i / 2 the pair. The last, i = 5, stands
        // at x 6.15 and z -10.7, and the lantern below uses the same point.
        for (int i = 0; i < 6; i++)
            Add(Place(4.25 + 1.9 * (i % 2), -6.5 - 2.1 * (i / 2)), wood, Shapes.Rod(default, Point(0, 0.85, 0), 0.09, sides: 5));
        Landmarks.Lantern(Point(6.15, 0.3, -10.7), true);
        Landmarks.Boat(Place(8.9, -10, 12, 1.15));
        Landmarks.Boat(Place(-5.8, -11, -10, 1.1));
        for (int i = 0; i < 9; i++) Plants.WaterLily(-1.8 + 0.42 * i, -8.6 + 0.7 * Math.Sin(2.4 * i), 0.3, i % 4 == 1);
        foreach (var (x, z, size) in ((double, double, double)[])[(-6.4, -7, 0.7), (-5.4, -6.7, 0.35), (2.9, -7, 0.45), (3.4, 6.7, 0.4)])
            Camp.Rock(x, z, size, (int)x);
        // The fixed seed gives the same grass at each build. Each tuft draws x and then z, so
        // another draw in between would move the tufts after it.
        var random = new Random(2);
        for (int i = 0; i < 40; i++) Plants.Grass(26 * random.NextDouble() - 13, 5.2 + 3.5 * random.NextDouble(), 0.42, i, Rgb(0x6c8c4c));
        foreach (var (x, z) in ((double, double)[])
                 [(-9.6, -13.2), (-9.8, -10.6), (-5.6, -14.6), (-2, -13.4), (-1.2, -10.8), (1.6, -12.2),
                     (2.4, -10), (3.4, -14.4), (9.4, -14.4)])
            Stir(StirKind.Ripples, x, z);
        // These are pixels of the backdrop, not floor positions, and must stay below the waterline
        // at 246.
        foreach (var (x, y) in ((int, int)[])[(480, 290), (620, 330), (940, 284), (1270, 336), (1470, 296)])
            StirInDistance(StirKind.Ripples, x, y, 0.7);
    }

    /// <summary>
    /// Gives the z of the bank at x; smaller z is water. The two waves keep it between -7.47 and
    /// -5.93, and Shore(0) is about -6.24. Fixed props such as the jetty do not follow a change
    /// here.
    /// </summary>
    static double Shore(double x) => -6.7 + 0.55 * Math.Sin(0.42 * x + 1) + 0.22 * Math.Sin(1.1 * x);
}
