/*
 * Furnishes the open plain with models: a far rim chosen by the ground's Skyline, then scattered
 * remains and grass that all such grounds share. Everything except the banners is gathered by the
 * camp and plant helpers in one MeshBuilder, which Build turns into a single prop that stays where
 * it was built; banners are props of their own with their own place. The fight is at the origin
 * and the viewer on the side of positive z, so the far rim has z below about -7. Places are
 * written out or drawn from fixed seeds.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>What stands on the far rim and lies on the near rim of the open plain.</summary>
sealed class BattleProps
{
    readonly Battleground _ground;
    readonly MeshBuilder _mesh;
    readonly CampProps _camp;
    readonly Plants _plants;

    public BattleProps(Battleground ground)
    {
        _ground = ground;
        // Both helpers below write into this one builder, so it must exist before them, and its
        // Tint gives all their colours the season and light of the ground.
        _mesh = new(Detail.Scene) { Tint = ground.Seen };
        (_camp, _plants) = (new(_mesh), new(_mesh));
    }

    public Prop[] Build()
    {
        // A skyline without a case gets no far rim, only remains and grass.
        switch (_ground.Skyline)
        {
            case Skyline.Camps: Camps(); break;
            case Skyline.Pines: Pines(); break;
            case Skyline.Rocks: Rocks(); break;
            case Skyline.Village: Village(); break;
        }
        Remains();
        Grass();
        return [new(_mesh.Build(), Matrix4x4.Identity), .. Banners()];
    }

    IEnumerable<Prop> Banners()
    {
        // Lists the skylines without banners, so a new one on the plain would get them unless it
        // is added here.
        if (_ground.Skyline is Skyline.Pines or Skyline.Rocks or Skyline.Village) return [];
        Mesh left = Banner.Build(Palette.Of(_ground.Left), 0.4, Battleground.LeftSign),
            right = Banner.Build(Palette.Of(_ground.Right), 2.2, Battleground.RightSign);
        // Each side's mesh is built once and hung twice.
        return [Hang(left, -9.6, -7.0, 8), Hang(left, -12.6, -5.4, 10), Hang(right, 9.3, -7.0, -8), Hang(right, 12.0, -5.2, -6)];

        // Matrices apply from left to right: the banner is scaled and turned about its own foot
        // and only then moved. With Move first, the turn would swing it round the origin.
        static Prop Hang(Mesh banner, double x, double z, double yaw) => new(banner, Scale(1.1) * Turn(0, yaw) * Move(x, 0, z));
    }

    void Village()
    {
        var home = new Hall(0, 3.2, 1.9, 3)
        {
            Platform = 0.25, Steps = false, Eaves = 0.8, RoofColour = Rgb(0x8a7a5c), WallColour = Rgb(0xdccdaa),
            ColumnColour = Rgb(0x7a4a36),
        };
        // The houses differ only in width, place and yaw; the yaw changes sign with x, so the two
        // sides face each other's way like a mirror.
        foreach (var (x, z, yaw, width) in ((double, double, double, double)[])[(-11.8, -9, 26, 4.8),
            (-6.6, -11.2, 10, 4.2), (6.2, -11, -12, 4.6), (11.8, -8.8, -28, 4.4)])
            new Halls(_mesh).Build(home with { Width = width }, Turn(0, yaw) * Move(x, 0, z));
        // The two fences leave a gap from x = -0.8 to 1.4, with a pine behind it at 0.4.
        _camp.Fence(Point(-4.2, 0, -9.6), Point(-0.8, 0, -10), 9, 1);
        _camp.Fence(Point(1.4, 0, -10), Point(4, 0, -9.6), 7, 2);
        foreach (var (x, z, size, seed) in ((double, double, double, int)[])[(-15.6, -10, 1.5, 3),
            (15.8, -10.2, 1.5, 4), (0.4, -13, 1.3, 5)])
            _plants.Pine(x, z, size, seed, Rgb(0x6a8268));
    }

    /// <summary>
    /// Tents on the left wear the colours of the Left kingdom, those on the right of Right. On each
    /// side the inner tent is smaller and farther back, and the fences leave the middle open from
    /// -3.4 to 3.6.
    /// </summary>
    void Camps()
    {
        _camp.Tent(-11.6, -8.2, 30, 1.05, Rgb(0xe6dcc0), Palette.Of(_ground.Left));
        _camp.Tent(-7.6, -10.0, 14, 0.9, Rgb(0xdcd0b0), Palette.Of(_ground.Left));
        _camp.Tent(12.0, -8.3, -30, 1.05, Rgb(0xddd8cc), Palette.Of(_ground.Right));
        _camp.Tent(8.0, -10.1, -12, 0.9, Rgb(0xd2ccbc), Palette.Of(_ground.Right));
        _camp.Fence(Point(-6.0, 0, -8.4), Point(-3.4, 0, -8.9), 8, 1);
        _camp.Fence(Point(3.6, 0, -8.9), Point(6.2, 0, -8.4), 8, 2);
        foreach (var (x, z, size, seed) in ((double, double, double, int)[])
                 [(-3.9, -11.8, 1.15, 1), (-5.0, -12.6, 0.9, 2), (-15.3, -9.5, 1.5, 3), (15.6, -9.8, 1.5, 4),
                     (4.4, -12.4, 1.15, 5), (5.6, -11.9, 0.85, 6)])
            _plants.Pine(x, z, size, seed, Rgb(0x6a8268));
    }

    void Pines()
    {
        var random = new Random(21);
        // 22 trees at 1.65 make 36.3, the number Battleground gives as Repeat for pines; change
        // count, step and Repeat together.
        for (int i = 0; i < 22; i++)
        {
            double x = 1.65 * i - 17.5 + random.NextDouble(), z = -8.4 - 4.2 * random.NextDouble() - 0.6 * Math.Cos(x * 0.25);
            // In autumn two trees of three turn orange; the rest, and all trees elsewhere,
            // alternate between two greens by even and odd i.
            _plants.Pine(x, z, 1 + 0.7 * random.NextDouble(), i,
                Rgb(_ground.Name == "autumn" && i % 3 != 0 ? 0xb8743au : i % 2 == 0 ? 0x6a8268u : 0x5f7a62u));
        }
        // These rocks have z of -7.6 and more, in front of the trees, which come no nearer than
        // -7.8.
        foreach (var (x, z, size, seed) in ((double, double, double, int)[])[(-8.2, -7.4, 0.9, 11),
            (6.4, -7.6, 0.8, 12), (7.3, -7.2, 0.45, 13)])
            _camp.Rock(x, z, size, seed);
    }

    void Rocks()
    {
        var random = new Random(12);
        for (int i = 0; i < 18; i++)
            _camp.Rock(2 * i - 17.5 + random.NextDouble(), -9 - 3.5 * random.NextDouble(),
                0.8 + 1.9 * random.NextDouble() * random.NextDouble(), i);
        _camp.Fence(Point(-6.0, 0, -8.4), Point(-4.4, 0, -8.7), 5, 3);
    }

    /// <summary>
    /// Keeps the fighting ground free: within 12 of the middle in x, nothing lies nearer than 5.4
    /// in z.
    /// </summary>
    void Remains()
    {
        _camp.LostShield(6.1, 5.6);
        foreach (var (x, z, size, seed) in ((double, double, double, int)[])
                 [(-12.4, -3.8, 0.45, 1), (12.6, -3.2, 0.5, 2), (-3.4, 6.7, 0.42, 3), (-2.7, 6.9, 0.25, 4),
                     (12.2, 5.2, 0.5, 5), (-13.0, 5.6, 0.45, 6),
                  (0.2, -7.6, 0.5, 7)])
            _camp.Rock(x, z, size, seed);
        foreach (var (x, z, yaw) in ((double, double, double)[])
                 [(-11.2, 5.4, 20), (-4.6, 5.9, -35), (-4.1, 6.2, 10), (3.9, 5.6, 40), (7.2, 6.3, -20),
                     (11.4, 6.4, 15), (1.0, -5.6, 30), (-5.3, -6.0, -25)])
            _camp.SpentArrow(x, z, yaw);
    }

    void Grass()
    {
        var random = new Random(8);
        for (int i = 0; i < 170; i++)
        {
            double x = 34 * (random.NextDouble() - 0.5), z = 20 * random.NextDouble() - 12;
            bool track = Math.Abs(z - 0.2) < 4.6;
            // The band from z = -4.4 to 4.8 is worn bare: only about one try in nine grows there,
            // which leaves roughly 100 tufts of 170. The extra draw happens only on the track, so
            // changing the band also moves the tufts that follow.
            if (track && random.Next(9) != 0) continue;
            _plants.Grass(x, z, 0.34 + 0.2 * random.NextDouble(), i, Rgb(random.Next(2) == 0 ? 0x76864cu : 0x9a9a60u));
        }
    }
}
