/*
 * Fills in what Site.Build needs for a burnt village. Furnish runs first: it puts the houses and
 * the gate into the shared mesh, hangs the flag as a prop of its own, and notes fires and dark
 * spots. The paint methods run later, when the scenery's picture functions are called; Site then
 * lays those spots and the glow of the fires over the floor painted here.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A village that has burned all night: bare rafters, broken walls, smoke. Its gate still stands.</summary>
sealed class RuinSite(MeshBuilder mesh) : Site(mesh)
{
    static readonly Paint Charred = new(Rgb(0x2e2420)) { Shade = 0.2 }, Clay = new(Rgb(0x4a3c34)) { Shade = -0.9, Crease = 20 };

    protected override SKColor Haze => Rgb(0x7c5444);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x3c3034, 0x84503c, 0xd08850);

    protected override void PaintDistance(SKCanvas canvas)
    {
        canvas.Range(320, 170, Rgb(0x4c383c).At(0.7), Rgb(0x94604c).At(0.6), 5, 8, 0.07, 1.6);
        canvas.Haze(310, 60, Rgb(0xa86c48).At(0.6));
        // Smoke comes last, so that it rises in front of the hills and the haze.
        foreach (int x in (int[])[330, 610, 820, 1130, 1400]) canvas.Smoke(x, 340, 250, Rgb(0x201818).At(0.4));
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-12, 0x483834), (-6, 0x645044), (0, 0x8c7058), (5, 0x70584c), (11, 0x443834));
        floor.Patches(Rgb(0x1c1614).At(0.4), 90, -12, 10);
        floor.Patches(Rgb(0xb4aca0).At(0.22), 40, -9, 8, 1.6);
        floor.Litter(Rgb(0x201814).At(0.7), 500, -10, 10, 0.4, 0.06);
        floor.Pebbles(Rgb(0xff8a3c).At(0.7), 120, -10, 2, 0.06);
    }

    protected override void Furnish()
    {
        foreach (var (x, z, yaw) in ((double, double, double)[])
                 [(-10.4, -6, 26), (-5.6, -6.6, 12), (5.4, -6.2, -14), (10.4, -5.6, -28), (-2, -11.6, 4),
                     (3.4, -12, -8), (-9, -12, 0), (9.4, -11.6, 6)])
            House(x, z, yaw);
        Gate(Place(0, -3.4));
        Camp.Fence(Point(-4.6, 0, -3), Point(-2.3, 0, -3.4), 5, 1);
        Camp.Fence(Point(3.2, 0, -3.3), Point(4.4, 0, -3), 3, 2);
        foreach (double x in (double[])[-13.4, -3.2, 7.8, 13.6]) Wilds.BareTree(x, -8.6, 1.3, Charred.Colour);
        Works.Wheel(3.8, 1.4, 14);
        Landmarks.Barrel(-4.4, -1.6, jar: true);
        // The roll stands to the left of Place and so is applied first: the flag tilts about its
        // own origin, not about the middle of the scene.
        Hang(StorySites.BlankFlag(), Turn(0, 0, 4) * Place(-2.5, -1.2, 6, 0.95));
    }

    /// <summary>What is left of one: stumps of walls, the posts, some of the rafters.</summary>
    void House(double x, double z, double yaw)
    {
        // Seeded from x alone: −10.4 gives 27, −5.6 gives 60. Two houses with the same x would get
        // the same walls.
        var (place, random) = (Place(x, z, yaw), new Random((int)(7 * x + 100)));
        for (int i = 0; i < 6; i++)
        {
            // The pieces of wall stand 0.62 apart and are 0.64 wide, so they overlap. The back one
            // is 0.8 to 2 high, the front one 0.2 to 0.9.
            double along = 0.62 * (i - 2.5), back = 0.8 + 1.2 * random.NextDouble(), front = 0.2 + 0.7 * random.NextDouble();
            Add(place, Clay, Shapes.Box(along, back / 2, -1.3, 0.64, back, 0.26, 0.05));
            // Without pieces 2 and 3 a doorway about 1.2 wide stays open.
            if (i is not (2 or 3)) Add(place, Clay, Shapes.Box(along, front / 2, 1.3, 0.64, front, 0.26, 0.05));
            // The tops sink by 0.18 a rafter, from 3.2 to 2.3, and so follow the slanting ridge
            // beam below. The last two have slid down to 0.1; rafter 1 is broken off halfway.
            Vector3 ridge = Point(along, 3.2 - 0.18 * i, 0), eave = Point(along + 0.3, i < 4 ? 2 : 0.1, 1.6);
            Add(place, Charred, Shapes.Rod(ridge, Vector3.Lerp(ridge, eave, i == 1 ? 0.5f : 1), 0.06, sides: 4));
        }
        // Posts and ridge beam belong together: at side −1 the post is 3.25 high and the beam
        // passes at 3.26, at side 1 it is 2.25 and 2.22.
        foreach (int side in BothSides)
        {
            Add(place, Charred, Shapes.Rod(Point(1.9 * side, 0, 0), Point(1.8 * side, 2.75 - 0.5 * side, 0), 0.13, 0.09, 5),
                Shapes.Rod(Point(1.9 * side, 0, 1.4), Point(1.95 * side, 1.6 - 0.5 * side, 1.45), 0.12, 0.07, 5));
        }
        Add(place, Charred, Shapes.Rod(Point(-2.2, 3.38, 0), Point(2.2, 2.1, 0), 0.11, sides: 5),
            Shapes.Rod(Point(-1.95, 2, 1.5), Point(0.8, 2, 1.5), 0.09, sides: 5),
            Shapes.Rod(Point(-1, 0.1, 2.4), Point(1.2, 0.7, 1), 0.1, sides: 5));
        // Fires take scene units, not those of the house, so yaw doesn't turn them. Both burn
        // below 3, which makes Site paint their glow on the floor.
        Works.Fire(Point(x - 0.5, 0.1, z + 0.4), 1.2 + random.NextDouble());
        Works.Fire(Point(x + 1.3, 0, z + 1.8), 0.6);
        Shade(x, z, 3.4);
    }

    void Gate(Matrix4x4 place)
    {
        foreach (int side in BothSides) Add(place, Charred, Shapes.Rod(Point(1.9 * side, 0, 0), Point(1.85 * side, 3.5, 0), 0.15, 0.12, 6));
        Add(place, Charred, Shapes.Rod(Point(-2.5, 3.4, 0), Point(2.5, 3.3, 0), 0.13, sides: 5),
            Shapes.Rod(Point(-1.9, 2.9, 0), Point(-0.4, 2.75, 0), 0.09, 0.04, 5));
    }
}
