/*
 * Composes the city scene once and keeps it. The first call of Build runs BuildOnce, which
 * constructs a City; the constructor fills one shared mesh through four builders, district by
 * district. Only then does BuildOnce build that mesh and take over the lamp positions gathered by
 * the landmarks, adding banners as separate props, and light, camera, floor, mist and signs. x
 * grows to the right, y upwards and z towards the viewer. Positions are plain numbers, so a
 * building, its sign and its neighbours have to be moved together.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>
/// The main city, seen from the south: the palace on its terraces, streets, market, gate and river. River, lower
/// right and sky stay calm, because buttons lie there.
/// </summary>
public sealed class City
{
    static readonly SKColor BlueTiles = Rgb(0x4f656b), GreyTiles = Rgb(0x6f6a62), GreenTiles = Rgb(0x5f7358);

    readonly MeshBuilder _mesh = new(Detail.Scene);
    readonly Halls _halls;
    readonly Landmarks _landmarks;
    readonly Plants _plants;
    readonly CampProps _camp;

    /// <summary>
    /// The builders must exist before the first district is laid out, and all four write into the
    /// same _mesh. The lanterns added at the end stand in pairs at x -7.4 and -1.6, on both sides
    /// of the palace's axis at x -4.5.
    /// </summary>
    City()
    {
        (_halls, _landmarks, _plants, _camp) = (new(_mesh), new(_mesh), new(_mesh), new(_mesh));
        Palace();
        TrainingGround();
        Tavern();
        Market();
        Gate();
        Shrine();
        Homes();
        Greenery();
        foreach (double z in (double[])[-8.6, -5.2, 0.2, 3.6])
            foreach (int side in (int[])[-1, 1]) _landmarks.Lantern(Point(-4.5 + 2.9 * side, 0, z), true);
        // The turn comes before the move, so the bridge turns about its own middle; the other way
        // round it would swing about the middle of the scene.
        _landmarks.Bridge(Turn(0, 18) * Move(25.4, 0, -7.4));
        _landmarks.Boat(Turn(0, -16) * Move(23.8, 0, 1.8));
    }

    /// <summary>
    /// Lazy matters here beyond saving work: BuildOnce reads Signs, a static field set further
    /// down, so running it directly in this initialiser would find Signs still null. Lazy also lets
    /// just one thread build, while others wait for the same scenery.
    /// </summary>
    static readonly Lazy<Scenery> s_scenery = new(BuildOnce);

    /// <summary>The same each time: what has been painted for it stays with it.</summary>
    public static Scenery Build() => s_scenery.Value;

    static Scenery BuildOnce()
    {
        // Must come first: constructing the city fills both the mesh and the list of lamps that
        // are read below.
        var city = new City();
        return new()
        {
            Light = Lights.City,
            Scroll = SkyScroll.City.Paint,
            FarEdge = new(0, 0, -47),
            Home = Cameras.City(1920, 1080),
            Floor = () => GroundPainting.City(3072, 1536), // seen from 23 degrees above, it needs fewer rows than columns
            FloorPanel = new(new(-55, 0, 50), new(55, 0, 50), new(55, 0, -60), new(-55, 0, -60)),
            Props = [new(city._mesh.Build(), Matrix4x4.Identity), .. Banners()],
            Shadows = (new(-2, 0, -6), 44),
            Mist = Mist.Bank,
            Mists =
            [
                Panel.Standing(-24, -3, -33, 56, 11), Panel.Standing(16, -3, -34, 56, 12), Panel.Standing(-30, -2, -18, 34, 6),
                Panel.Standing(24, -2, -15, 36, 6), Panel.Standing(30, -2.4, 4, 40, 7),
            ],
            Spots = Signs,
            Lamps = city._landmarks.Lamps,
        };
    }

    /// <summary>Buildings that can be entered, and where their signs hang.</summary>
    static readonly Dictionary<string, Vector3> Signs = new()
    {
        ["皇宮"] = Point(-4.5, 9.7, -22),
        ["校場"] = Point(-25.4, 5.6, -11),
        ["酒館"] = Point(12.4, 8.3, -8.5),
        ["市集"] = Point(1.6, 3.5, 6.4),
        ["城樓"] = Point(-13.2, 7.7, 20),
        ["宗祠"] = Point(26.5, 7.3, -22),
    };

    static IEnumerable<Prop> Banners()
    {
        // One mesh serves four props, since they share a sign. They stand 4.4 and 6.6 to either
        // side of x -25, the middle of the training hall.
        var army = Banner.Build(Palette.Vermilion, 0.5, "漢");
        foreach (double x in (double[])[-31.6, -29.4, -20.6, -18.4]) yield return new(army, Scale(1.4) * Move(x, 0, -13.6));
        yield return new(Banner.Build(Rgb(0x3f6a70), 1.8, "酒"), Scale(1.35) * Move(5.4, 0, -5.6));
    }

    void Palace()
    {
        var court = Move(-4.5, 0, -25);
        _landmarks.Terrace(court);
        // Floor 1.4 is the height of the terrace's body. With platform 1 and columns of 3.6 the
        // beams lie at 6.0 and the roof reaches from 6.1 to 7.8, so the upper storey, which begins
        // at 7.3, rises out of the lower roof without a gap. Change one of these heights and the
        // next Floor must follow.
        _halls.Build(new(17, 8, 3.6, 7) { Platform = 1, Floor = 1.4, RoofHeight = 1.7, Eaves = 1.7, RoofColour = BlueTiles }, court);
        _halls.Build(new(11.5, 4.6, 1.7, 5) { Floor = 7.3, RoofHeight = 2.5, Eaves = 1.5, Door = false, RoofColour = BlueTiles }, court);
        foreach (int side in (int[])[-1, 1])
            _halls.Build(new(6.4, 5.4, 2.6, 3) { Platform = 0.6, RoofHeight = 2, Eaves = 1.1, RoofColour = Rgb(0x5b6f72) },
                Move(-4.5 + 18.2 * side, 0, -22.5));
    }

    void TrainingGround()
    {
        // The two fences meet at x -33.4, z -14.9 and close the back and the left; front and right
        // stay open to view.
        _camp.Fence(Point(-33.4, 0, -14.9), Point(-16.6, 0, -14.9), 22, 3);
        _camp.Fence(Point(-33.4, 0, -14.9), Point(-33.4, 0, -1.6), 16, 4);
        _halls.Build(new(5.6, 3, 2.2, 3) { Platform = 0.8, RoofHeight = 1.4, Eaves = 0.9, RoofColour = GreenTiles }, Move(-25, 0, -13.2));
        _camp.StrawMan(-20.2, -6.5);
        _camp.StrawMan(-18.6, -6.5);
    }

    void Tavern()
    {
        var place = Turn(0, -8) * Move(12.2, 0, -9.2);
        var storey = new Hall(8.4, 6, 2.5, 4)
        { Platform = 0.5, RoofHeight = 1.2, Eaves = 1.2, WallColour = Rgb(0xf1e3c4), ColumnColour = Rgb(0x8f3a2a) };
        _halls.Build(storey, place);
        // The upper storey keeps the colours of the lower one. That one ends at 0.5 + 2.5 = 3.0
        // and its roof at 4.3, so a floor at 3.9 sits inside the roof. Platform must be 0 here, or
        // the storey would be raised by it.
        _halls.Build(storey with { Width = 6.8, Depth = 4.6, Columns = 2.1, Bays = 3, Platform = 0,
            RoofHeight = 1.9, Door = false, Floor = 3.9 }, place);
        // Lantern takes a point in the scene, not a matrix, so the hanging places are carried
        // through the tavern's own turn and move. Depth 4.05 keeps them just within the eaves,
        // which reach 6 / 2 + 1.2 = 4.2.
        for (int i = -2; i <= 2; i++) _landmarks.Lantern(Vector3.Transform(Point(1.9 * i, 2.62, 4.05), place), false);
    }

    void Market()
    {
        _landmarks.Stall(Turn(0, 12) * Move(-1.2, 0, 7.0), Palette.Vermilion);
        _landmarks.Stall(Turn(0, -4) * Move(2.8, 0, 6.6), Palette.Of(Kingdom.Wei));
        _landmarks.Stall(Turn(0, -14) * Move(6.4, 0, 7.8), Palette.Jade);
        _landmarks.Stall(Turn(0, 70) * Move(-3.4, 0, 10.6), Palette.Gold);
        foreach (var (x, z) in ((double, double)[])[(7.2, 10.6), (7.9, 11.1), (7.4, 11.6)]) _landmarks.Barrel(x, z, jar: false);
        foreach (var (x, z) in ((double, double)[])[(-0.2, 11.6), (0.5, 11.9)]) _landmarks.Barrel(x, z, jar: true);
    }

    void Gate()
    {
        var wall = Move(-13.2, 0, 19.8);
        // The stretches overlap at their feet: this one spans -5.75 to 5.75 along the wall, the
        // next begins at -5.5 and the one to the right at 5.6. The gatehouse below stands on Floor
        // 3.7, the height of this stretch.
        _landmarks.Wall(wall, 0, 11.5, 3.7, 4.8);
        _landmarks.Wall(wall, -15.5, 20, 2.5, 2.8);
        _landmarks.Wall(wall, 12.6, 14, 2.5, 2.8);
        _landmarks.Wall(wall, 20.6, 3.6, 3.3, 3.8);
        // The front of the main wall lies at 4.8 / 2 = 2.4, so 2.46 lays the arch just before it.
        _landmarks.Arch(wall, 2.46);
        _halls.Build(new(7.6, 2.9, 1.9, 5) { Floor = 3.7, RoofHeight = 1.7, Eaves = 1.1, Door = false, RoofColour = BlueTiles }, wall);
    }

    /// <summary>On a mound across the river.</summary>
    void Shrine()
    {
        _landmarks.Mound(Move(26.5, 0, -23));
        _halls.Build(new(6.4, 4.8, 2.6, 3) { Platform = 0.7, RoofHeight = 2.3, Eaves = 1.2, RoofColour = Rgb(0x8a5a3a) },
            Move(26.5, 1.2, -23));
        _landmarks.Censer(Move(26.5, 1.2, -17.6));
    }

    void Homes()
    {
        // Width is filled in per house below. This template must not be built as it is, because
        // Halls divides by the width.
        var home = new Hall(0, 3.2, 1.9, 3)
        {
            Platform = 0.25,
            Steps = false,
            Eaves = 0.8,
            RoofColour = GreyTiles,
            WallColour = Rgb(0xece0c4),
            ColumnColour = Rgb(0x7a4a36),
        };
        foreach (var (x, z, yaw, width) in ((double, double, double, double)[])
                 [
                     (-12.8, 4.2, 6, 4.6), (-22.5, 6.2, -4, 4.6), (-29.5, 7.4, 8, 4.6), (-13.6, -9.6, 90, 4.2), (15, 1, -14, 4.4),
                     (8.6, 2.4, -4, 3.8), (-32, -20, 10, 5), (-25, -22, -8, 4.4), (17, -20, 6, 4.4),
                 ])
            _halls.Build(home with { Width = width }, Turn(0, yaw) * Move(x, 0, z));
    }

    void Greenery()
    {
        foreach (var (x, z, size) in ((double, double, double)[])
                 [
                     (-18, -22, 2), (-20.5, -19, 1.6), (10, -22, 2), (12.5, -19.6, 1.5), (20.5, -27, 1.9),
                     (33, -21, 1.9), (31, -26, 2.2), (-38, -14, 2.1),
                     (-37, -3, 1.8), (-36, 12, 1.9), (22, -21, 1.4), (-40, -24, 2.4), (3, -33, 2.3), (-13, -34, 2.3), (40, -28, 2.2),
                 ])
            _plants.Pine(x, z, size, (int)(x + 50), Rgb(0x5f7a62));
        foreach (var (x, z) in ((double, double)[])
                 [(-9.2, -8.2), (0.4, -8.4), (-9.2, 1.2), (7.4, -12.6), (-16.4, 2.2), (-25, 10.6), (-6.6, 15), (-33.5, -1)])
            _plants.Blossom(x, z, 1.26, (int)(x + 50));
        foreach (var (x, z, seed) in ((double, double, int)[])[(18.4, -2.6, 1), (13.6, 8.6, 2), (18.4, -13.4, 3),
            (8.6, 14.6, 4), (35, -12, 5)])
            _plants.Willow(x, z, 1.45, seed);

        var random = new Random(4);
        for (int i = 0; i < 34; i++)
        {
            // Follows the curved river bank: at z 5 it lies near x 20.6, at z 16 near 15.1, at z
            // 21 near 12.9. Lilies float up to 2.6 to the right of it. z never drops below 5, so
            // the base of the power stays positive. The order of the random calls decides the
            // picture.
            double z = 5 + 16 * random.NextDouble(), bank = 21.3 - 11.5 * Math.Pow((z - 4) / 24, 0.9);
            _plants.WaterLily(bank + 2.6 * random.NextDouble(), z, 0.28 + 0.3 * random.NextDouble(), i % 6 == 0);
        }
    }
}
