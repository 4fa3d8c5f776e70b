/*
 * Furnishes the road gate and the land around it. Furnish builds the common gate first, then hands
 * over to one method per kind of land, and ends with rocks and grass that are shared. Tower and
 * Dome are the two ways to crown a wall, and each takes the height of the wall it stands on.
 * Colours come from the climate chosen in the other half of the class, and several props are
 * placed to match the road and pool painted there.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

// The gate, and what grows and lies beside the road in each land.
partial class RoadSite
{
    /// <summary>
    /// GateZ is the middle line of the walls, not their front. WallHeight is for the low walls
    /// beside the gate and also lifts the banners standing on them.
    /// </summary>
    const double GateZ = -9.4, WallHeight = 2.1;

    static readonly SKColor s_snow = Rgb(0xf4f8fc);

    protected override void Furnish()
    {
        Gate();
        switch (land)
        {
            case Land.Valley: Valley(); break;
            case Land.Gorge: Cliffs(Rgb(0xb88460), Rgb(0x78805a)); break;
            case Land.Steppe: Steppe(); break;
            case Land.Desert: Desert(); break;
            case Land.Oasis: Oasis(); break;
            // Snow lands here, and so would a land without its own case, in step with the default
            // climate.
            default: Cliffs(Rgb(0x78808f), s_snow); break;
        }
        (double, double, double)[] rocks = [(-8.2, 3.2, 0.55), (-7.4, 3.7, 0.28), (8.4, 2.6, 0.45), (5.4, -5.6, 0.35)];
        foreach (var (x, z, size) in rocks)
        {
            Wilds.Crag(x, z, size, 0.85 * size, Rgb(_climate.Wall), land == Land.Snow ? s_snow : null);
            Shade(x, z, 1.4 * size);
        }
        // Snow gets no grass. Whatever is added after this line will be missing there as well.
        if (land == Land.Snow) return;
        // The fixed seed keeps the tufts in place between builds. Both numbers are drawn before
        // the test, so changing the test does not move the tufts that remain.
        var random = new Random(4);
        for (int i = 0; i < 70; i++)
        {
            double x = (i % 2 * 2 - 1) * (7.6 + 5 * random.NextDouble()), z = 10 * random.NextDouble() - 5;
            // On the left, tufts with z of 1 or less are dropped, which keeps grass off the pool
            // that some lands have there.
            if (x > 0 || z > 1) Plants.Grass(x, z, 0.42, i, Rgb(_climate.Front).Darker(0.25f));
        }
    }

    void Gate()
    {
        // The main wall takes its height from WestRoad.Rampart, so the scenery agrees with the
        // rampart defined there. Tower and Dome get the same value as their floor.
        var (place, top) = (Move(0, 0, GateZ), WestRoad.Rampart.Y);
        Landmarks.Wall(place, 0, 7.4, top, 4.4, _climate.Wall);
        // Scaling comes first, about the arch's own origin. In the other order the distance would
        // shrink too, and the arch would stand at z -8.46 instead of -9.4.
        Landmarks.Arch(Scale(0.9) * place, 2.52);
        if (land == Land.Oasis) Dome(0, GateZ - 1, top, 1.9);
        else Tower(new(4.6, 1.8, 1.5, 3), Move(0, 0, -0.9) * place, top);
        foreach (int side in BothSides)
        {
            Landmarks.Wall(place, 7 * side, 7.4, WallHeight, 1.8, _climate.Wall);
            // As the -0.4 is not mirrored, both banners shift the same way, to 4.5 and -5.3. The
            // left one bears 西 and the right one 關.
            Hang(Banner.Build(Rgb(0xb5382a), side, side < 0 ? "西" : "關"), Place(4.9 * side - 0.4, GateZ + 0.3, 0, 0.95, WallHeight));
            Works.Brazier(2.6 * side, -6.3);
            // The main wall is 4.4 deep and its face is at z -7.2, while the side walls, 1.8 deep,
            // have theirs at -8.5. The shadows change rows at x 4 to lie just in front of each.
            for (double x = 1; x < 11; x += 2) Shade(x * side, x < 4 ? -7 : -8.2, 1.8);
        }
    }

    /// <summary>
    /// Callers give only the sizes of the hall; the floor, roof and missing door are filled in
    /// here. The place must be at ground level, because floor does the lifting.
    /// </summary>
    void Tower(Hall hall, Matrix4x4 place, double floor)
    {
        var tiles = land == Land.Snow ? s_snow : Rgb(0x4f656b);
        Halls.Build(hall with { Floor = floor, RoofHeight = 1, Eaves = 0.8, Door = false, RoofColour = tiles }, place);
    }

    /// <summary>
    /// Profiles are pairs of radius and height for a dome of radius 1, which Place then scales. The
    /// roof starts at 0.74, where the drum ends. With radius 1.9 the tip of the gold ball is about
    /// 3.48 above the floor.
    /// </summary>
    void Dome(double x, double z, double floor, double radius)
    {
        var place = Place(x, z, size: radius, y: floor);
        Add(place, new(Rgb(0xecd8b0)) { Shade = 0.2 }, Shapes.Lathe([(0.92, 0), (0.92, 0.62), (1.02, 0.66), (1.02, 0.74)], 14));
        Add(place, new(Rgb(0x48a0a0)) { Shade = 0.3, Gloss = 0.4, Crease = 80 },
            Shapes.Lathe([(0.88, 0.74), (0.94, 0.98), (0.76, 1.3), (0.4, 1.54), (0.05, 1.7)], 14));
        Add(place, Paint.Gold, Shapes.Ball(0, 1.74, 0, 0.09));
    }

    void Valley()
    {
        foreach (int side in BothSides)
        {
            Landmarks.Wall(Move(0, 0, GateZ), 11.4 * side, 3, 2.7, 3, _climate.Wall);
            Tower(new(1.7, 1.6, 1.2, 2), Move(11.4 * side, 0, GateZ), 2.7);
        }
        foreach (var (x, z, size) in ((double, double, double)[])[(-10.2, 0.4, 1.5), (9.6, -2.6, 1.7), (13.2, -5, 1.5), (-15, -7.6, 1.6)])
        {
            Plants.Willow(x, z, size, (int)x);
            Shade(x, z, 1.4 * size);
        }
        Plants.Blossom(7.4, -6.8, 1.1, 3);
        Landmarks.Boat(Place(-9, -5.6, -12, 0.85));
        // The formula runs along the slanting bank of the painted pool: x -5.4 gives z -6.02 and x
        // -7.6 gives -4.48.
        foreach (double x in (double[])[-5.4, -6.2, -7.6]) Wilds.Reeds(x, -9.8 - 0.7 * x, 1.2);
    }

    /// <summary>
    /// Serves both the gorge and the snow, which differ in the colours passed in and in the snowy
    /// trees.
    /// </summary>
    void Cliffs(SKColor rock, SKColor cap)
    {
        foreach (int side in BothSides)
            foreach (var (x, z, radius, height) in ((double, double, double, double)[])
                     [(10.6, -10, 2.4, 5.4), (13.4, -8.6, 2.6, 8), (16.6, -6, 2.8, 9), (9.6, -6.8, 1.4, 2), (12, -3.4, 1.7, 3.4)])
            {
                // Side shifts the depth and changes the height by a tenth, so the cliffs are not
                // exact mirrors. The cap goes by the listed height: 5.4 gets one, 8 does not.
                Wilds.Crag(side * x, z + 0.3 * side, radius, height * (1 + 0.1 * side), rock, height < 7 ? cap : null);
                Shade(side * x, z + 0.8, 1.8 * radius);
            }
        // The first pine has its roots at 2, on the right-hand crag listed at 9.6, which rises to
        // 2.2. The other two stand on the ground.
        foreach (var (x, z, size, y) in ((double, double, double, double)[])[(9.6, -6.6, 1, 2), (-7.6, -6, 1.2, 0), (-10.2, -0.6, 1.5, 0)])
            Plants.Pine(x, z, size, (int)x, Rgb(0x486c58), y, snowy: land == Land.Snow);
        Works.Barricade(6.4, -6.4, -8);
        if (land == Land.Snow) Wilds.BareTree(9.2, -0.6, 1.3, Rgb(0x3c2c2c), Rgb(0xe03850));
    }

    void Steppe()
    {
        foreach (int side in BothSides)
        {
            // The ends are chosen so that the smaller x comes first on both sides. The fence
            // starts at 10.4, slightly inside the end of the low wall at 10.7, so no gap shows.
            Works.Palisade(side < 0 ? -22 : 10.4, side < 0 ? -10.4 : 22, GateZ, 1.9);
            Works.Watchtower(11 * side, -8, 3.4, Rgb(0x8a6a44));
        }
        foreach (var (x, z, size) in ((double, double, double)[])[(-8.2, -5.4, 1), (-11, -2.4, 1.15), (10.4, -3.6, 1.1)])
        {
            Camp.Tent(x, z, -3 * x, size, Rgb(0xf0e6cc), Rgb(x < 0 ? 0x3f6fa8u : 0xb5382au));
            Shade(x, z, 2.2 * size);
        }
        Works.SpearRack(6.6, -6.6, -12);
        Camp.Fence(Point(8, 0, 0.4), Point(12, 0, 1.2), 8, 3);
    }

    void Desert()
    {
        var earth = new Paint(Rgb(_climate.Wall)) { Shade = 0.24, Crease = 20, Pattern = Pattern.Crags };
        // The block is 4.2 high, and the fire below burns at exactly that height.
        Add(Place(-11.4, GateZ, 18), earth, Shapes.Box(0, 2.1, 0, 3.4, 4.2, 3.2, 0, 0.68));
        Works.Fire(Point(-11.4, 4.2, GateZ), 1.4);
        Works.Ladder(Point(-10.4, 0, -6.9), Point(-10.9, 2.6, -8.1));
        Shade(-11.2, -8.6, 3.4);
        // Heights fall from 1.95 to 0.91 away from the gate, in the colour of the earthen tower,
        // like a wall worn down to stumps.
        foreach (var (x, size) in ((double, double)[])[(11, 1.5), (12.8, 1), (14.8, 0.7)])
            Wilds.Crag(x, GateZ, size, 1.3 * size, earth.Colour);
        foreach (var (x, z, size) in ((double, double, double)[])[(9.4, -2.6, 1.6), (-9.4, -1.6, 1.05)])
        {
            Wilds.BareTree(x, z, size, Rgb(0x7c5838));
            Shade(x, z, size);
        }
        Works.Wheel(-6.4, -5.6, 62);
    }

    void Oasis()
    {
        foreach (int side in BothSides)
        {
            Landmarks.Wall(Move(0, 0, GateZ), 11.2 * side, 2.8, 2.9, 2.8, _climate.Wall);
            Dome(11.2 * side, GateZ, 2.9, 1.05);
            // This pair stands behind the low walls with its floor at 1.4, below their top at 2.1,
            // so the walls hide where the drums begin.
            Dome(7.6 * side, GateZ - 2.6, 1.4, 1.3);
        }
        foreach (var (x, z, size) in ((double, double, double)[])[(-10, 0.6, 1.45), (10.4, -1.6, 1.6), (14, -6, 1.6), (-14.6, -8, 1.5)])
        {
            Plants.Pine(x, z, size, (int)x, Rgb(0xe0a828));
            Shade(x, z, 1.3 * size);
        }
        Landmarks.Stall(Place(7.6, -6, -16, 0.9), Rgb(0x3f8f86));
        foreach (var (x, z) in ((double, double)[])[(9.6, -5), (10.3, -5.4)]) Landmarks.Barrel(x, z, jar: true);
        Wilds.Reeds(-6, -6.6, 1.2);
    }
}
