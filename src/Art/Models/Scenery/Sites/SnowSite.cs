/*
 * Gives Site.Build a winter landscape: sky and hills, a snowed-up floor with a frozen pond, and
 * props around the edge of the fight. Furnish fills the mesh and the list of dark spots before any
 * picture is painted. Floor and props are tied only by their numbers: pond, reeds, petals and plum
 * trees have to be moved together.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Deep winter: pines, a hut, and plum trees in flower.</summary>
sealed class SnowSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0xdce4ec);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x7c8ca4, 0xb0bccc, 0xdce2e8);

    /// <summary>
    /// With an orb here, Build also supplies ScrollBeyond, the same sky without it. The disc
    /// reaches up to y = 44, into the top 60 rows that Scroll fades to the sky's colour; any higher
    /// and it would pale visibly.
    /// </summary>
    protected override Orb? Orb => new(1010, 74, 30, 0xfaf4e8, 0xf0ece8);

    protected override void PaintDistance(SKCanvas canvas)
    {
        // The ranges go from far to near, each over the one before, and the flakes over them all.
        canvas.Range(290, 270, Rgb(0xf8fafc).At(0.9), Rgb(0xb8c4d4).At(0.8), 31, 8, 0.06, 1.4);
        canvas.Range(350, 210, Rgb(0x54687c).At(0.8), Rgb(0xe8eef4), 36, 7);
        canvas.Range(380, 90, SKColors.White, Rgb(0xd0dae6), 4, 6, 0.12);
        canvas.Specks(SKColors.White, 520, 4, 400);
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-15, 0xe4eaf0), (-6, 0xf0f4f6), (0, 0xdce2e8), (5, 0xf0f4f6), (11, 0xc4d0e0));
        floor.Patches(Rgb(0x8ca4c8).At(0.26), 80, -13, 10, 3.4);
        floor.Patches(Rgb(0x94887c).At(0.2), 26, -2.5, 2.5);
        floor.Streaks(Rgb(0x8ca4c8).At(0.35), 130, -12, 10, 4, 0.16, 0.3);
        floor.Streaks(SKColors.White.At(0.9), 160, -12, 10, 4, 0.2, 0.3);
        for (int i = 0; i < 240; i++)
        {
            // Three tracks of 80 footprints: i % 80 is the step, i / 80 the track, in whole
            // numbers. The tracks wind around z = −3, 0 and 3, and i % 2 sets every other foot 0.3
            // aside. For i = 81 that is step 1 of track 1: x = −21.45, z ≈ −0.19.
            double x = 0.55 * (i % 80) - 22, z = 3 * (i / 80 - 1) + 1.2 * Math.Sin(0.22 * x + 2 * (i / 80)) + 0.3 * (i % 2);
            floor.Canvas.Oval(x, z, 0.16, 0.1, Rgb(0x7c90b0).At(0.42));
        }
        // The namespace is written out because plain Shapes means the mesh builder here.
        using var pond = Engine.Drawing.Shapes.Svg("M-3,-8.6 C-2,-11 5,-11.4 6,-9 C7,-6.8 1,-6.2 -1,-7 C-2.6,-7 -3.4,-7.6 -3,-8.6 Z");
        floor.Canvas.Line(pond, Rgb(0x8ca4c0), 0.2f);
        // Ground would otherwise colour the whole floor again. The bank was drawn before, so the
        // ice covers the inner half of its line.
        floor.Within(pond, () =>
        {
            floor.Ground((-11, 0xd0e0e8), (-7, 0x94bcd0));
            floor.Streaks(SKColors.White.At(0.6), 160, -11, -6.5, 2.4, 0.14);
        });
        floor.Canvas.Path("M-1,-8 L1,-8.8 L2,-8 L4.4,-9.2 M1,-8.8 L1.6,-10 M2,-8 L2.4,-7.2", SKColors.White, 0.07);
        // Fallen petals, kept to the depth of the two plum trees at z = −7 and −6.
        floor.Litter(Rgb(0xd0384c).At(0.8), 110, -9, -5, 0.16, 0.12);
    }

    protected override void Furnish()
    {
        SKColor snow = Rgb(0xf4f8fc), bark = Rgb(0x3c2c2c), plum = Rgb(0xe03850);
        foreach (var (x, z, size) in ((double, double, double)[])
                 [(-16.4, -8, 1.9), (-13.4, -12, 1.4), (-4.2, -12, 1.15), (-2.8, -12.8, 0.8), (7.4, -11.8, 1.25),
                     (9.2, -12.4, 0.95), (16, -8.4, 2),
                     (18.6, -9.4, 1.5)])
        {
            Plants.Pine(x, z, size, (int)(3 * x), Rgb(0x3c5c54), snowy: true);
            Shade(x, z, 0.9 * size);
        }
        Halls.Build(new(3.8, 2.8, 1.9, 3) { Eaves = 0.7, RoofHeight = 1.3, RoofColour = snow,
            WallColour = Rgb(0xc8b490), ColumnColour = Rgb(0x5c4030) },
            Place(-8.2, -10.4, 16));
        // Set 0.6 nearer than the hut, so that the shadow shows in front of it.
        Shade(-8.2, -9.8, 3.4);
        Landmarks.Lantern(Point(-5, 0, -8), true);
        Camp.Fence(Point(6.4, 0, -8), Point(9, 0, -7.6), 7, 3);
        Wilds.BareTree(11, -7, 1.55, bark, plum);
        Wilds.BareTree(-12.4, -6, 1.25, bark, plum);
        // The last three lie before the fight, beyond z = 5.5, and are at most 0.56 high so as not
        // to hide it.
        foreach (var (x, z, size) in ((double, double, double)[])[(-2.9, -7.2, 0.6), (12.6, -5.8, 0.8),
            (-7.8, 6.7, 0.7), (-6.7, 7, 0.35), (7.4, 6.8, 0.55)])
        {
            Wilds.Crag(x, z, size, 0.8 * size, Rgb(0x6c7484), snow);
            Shade(x, z, 1.3 * size);
        }
        foreach (var (x, z) in ((double, double)[])[(3, 6.2), (3.5, 6.5), (-2.4, 6.3)]) Camp.SpentArrow(x, z, 40 * x);
        Wilds.Reeds(5.6, -7.4, 1);
        Stir(StirKind.Snow);
    }
}
