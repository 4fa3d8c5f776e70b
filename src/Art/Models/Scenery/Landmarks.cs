/*
 * Adds walls, an arch, a bridge, stalls, lanterns, a boat and other landmarks to a mesh handed in
 * by the owner. The methods work in local coordinates, with x along the object and z to its front,
 * and leave turning and moving to the matrix they are given; Lantern and Barrel take positions
 * instead. Besides the mesh there is one more result: Lantern records its glowing centre in Lamps,
 * so the list should be read after the last lantern. Arch has to be fitted by its caller to the
 * wall it lies on.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Walls, gate, bridge, stalls and lanterns of a city.</summary>
sealed class Landmarks(MeshBuilder mesh) : ScenePart(mesh)
{
    static readonly Paint DarkWood = new(Rgb(0x4a2e24)), PaleStone = new(Rgb(0xbdb097));

    /// <summary>Where lanterns hang: they glow in the finished picture.</summary>
    public List<Vector3> Lamps { get; } = [];

    /// <summary>A stretch of brick wall with battlements; it leans in towards the top.</summary>
    public void Wall(Matrix4x4 place, double x, double width, double height, double depth, uint colour = 0xb3a58c)
    {
        const double bricks = 0.34; // tiles of the pattern per unit
        var body = new Shape();
        foreach (int side in BothSides)
        {
            // Multiplying by side mirrors the corners for the opposite face, so their order turns
            // with it and both faces look outwards. The second quad does the same for the two
            // ends.
            body.Quad(Corner(-side, 0, side, 0, 0), Corner(side, 0, side, width, 0), Corner(side, 1, side, width, height),
                Corner(-side, 1, side, 0, height));
            body.Quad(Corner(side, 0, side, 0, 0), Corner(side, 0, -side, depth, 0), Corner(side, 1, -side, depth, height),
                Corner(side, 1, side, 0, height));
        }
        Add(place, new(Rgb(colour)) { Shade = 0.16, Pattern = Pattern.Bricks }, body);
        Add(place, new(Rgb(0xc9bda2)) { Shade = 0.12 },
            new Shape().Quad(Corner(-1, 1, 1, 0, 0), Corner(1, 1, 1, 0, 0), Corner(1, 1, -1, 0, 0), Corner(-1, 1, -1, 0, 0)));
        var battlements = new Shape();
        int count = (int)(width / 1.1);
        // Places the blocks evenly about the middle: a width of 11.5 gives 10 of them, from -4.75
        // to 4.75. The step of 1.056 is 1.1 narrowed by the same 0.96 as the top of the wall. A
        // wall below 1.1 in width gets none. In depth 0.45 is half of the narrowed top, so the
        // blocks end just inside its edge.
        for (int i = 0; i < count; i++)
            foreach (int side in BothSides)
                battlements.With(
                    Shapes.Box(x + 1.056 * (i - (count - 1) / 2.0), height + 0.28, side * (0.45 * depth - 0.16), 0.66, 0.60, 0.30, 0.03));
        Add(place, PaleStone, battlements);

        // across and front are -1 or 1, up is 0 or 1. The top is drawn in to 0.96 of the width and
        // 0.9 of the depth. Picture coordinates follow real lengths, so bricks keep their size on
        // walls of any width, and they are counted down from the top.
        Corner Corner(int across, int up, int front, double along, double above) => new(
            Point(x + across * width / 2 * (up > 0 ? 0.96 : 1), up * height, front * depth / 2 * (up > 0 ? 0.9 : 1)),
            new((float)(bricks * along), (float)(bricks * (height - above))));
    }

    /// <summary>The dark way through a gate and the stones of its arch, laid on the front of a wall.</summary>
    public void Arch(Matrix4x4 place, double front)
    {
        var opening = new Shape().Quad(Corner(-1.3, 0), Corner(1.3, 0), Corner(1.3, 1.5), Corner(-1.3, 1.5));
        var stones = new Shape();
        // Eleven stones but ten triangles: the fan has one part fewer than it has edges, hence the
        // check for i < 10.
        for (int i = 0; i <= 10; i++)
        {
            double angle = Math.PI * i / 10, next = Math.PI * (i + 1) / 10;
            if (i < 10) opening.Triangle(Corner(0, 1.5), Corner(1.3 * Math.Cos(angle), 1.5 + 1.2 * Math.Sin(angle)),
                Corner(1.3 * Math.Cos(next), 1.5 + 1.2 * Math.Sin(next)));
            stones.With(Shapes.Box(1.52 * Math.Cos(angle), 1.5 + 1.42 * Math.Sin(angle), front - 0.17, 0.34, 0.34, 0.26, 0.05));
        }
        Add(place, new(Rgb(0x3a241e)) { Shade = 0.1, Outline = 0 }, opening);
        Add(place, new(Rgb(0xd8ccb0)) { Shade = 0.12 }, stones);

        // The opening leans back by 0.065 per unit of height, to stay just before a leaning wall.
        // This suits a wall 4.8 deep and 3.7 high, whose front recedes 0.24 in 3.7, or 0.065 per
        // unit. Another wall may need another slope.
        Corner Corner(double x, double y) => new(Point(x, y, front - 0.065 * y));
    }

    /// <summary>A high-arched stone bridge with red rails, along x.</summary>
    public void Bridge(Matrix4x4 place)
    {
        const int parts = 12;
        const double half = 6.6;
        Shape deck = new(), rails = new();
        for (int i = 0; i < parts; i++)
        {
            // The four quads are top, underside and the two long sides, with their corners ordered
            // to face outwards. The ends stay open.
            Vector3 a = On(i, 1.2), b = On(i + 1, 1.2), c = On(i + 1, -1.2), d = On(i, -1.2), down = Point(0, -0.42, 0);
            deck.Quad(new(a), new(b), new(c), new(d)).Quad(new(d + down), new(c + down), new(b + down), new(a + down))
                .Quad(new(a + down), new(b + down), new(b), new(a)).Quad(new(c + down), new(d + down), new(d), new(c));
        }
        Add(place, new(Rgb(0xd3c7ab)) { Shade = 0.1 }, deck);
        foreach (int side in BothSides)
        {
            var rail = new Ring[parts + 1];
            for (int i = 0; i <= parts; i++)
            {
                var post = On(i, 1.15 * side);
                rails.With(Shapes.Box(0, 0.38, 0, 0.16, 0.76, 0.16, 0.03).At(post));
                rail[i] = new(post + Point(0, 0.66, 0), 0.06, 0.06);
            }
            rails.With(Shapes.Sweep(rail, 5, 1));
        }
        Add(place, new(Rgb(0xb5483a)) { Shade = 0.1 }, rails);

        // Half a sine wave: 0.25 high at both ends and 1.80 in the middle. Deck, posts and rail
        // all take their points here, so they follow the same arch.
        static Vector3 On(int part, double z) =>
            Point(Mix(-half, half, (double)part / parts), 0.25 + 1.55 * Math.Sin(Math.PI * part / parts), z);
    }

    /// <summary>A market stall with a striped awning and fruit.</summary>
    public void Stall(Matrix4x4 place, SKColor stripes)
    {
        var posts = new Shape();
        // The posts end just under the sloping cloth, which is about 1.92 high at z 0.8 and 2.47
        // at z -0.8. Change the slope below and these heights must follow.
        foreach (int x in BothSides)
            foreach (int z in BothSides)
                posts.With(Shapes.Rod(Point(1.3 * x, 0, 0.8 * z), Point(1.3 * x, z > 0 ? 1.9 : 2.4, 0.8 * z), 0.06, sides: 5));
        Add(place, DarkWood, posts);
        for (int i = 0; i < 6; i++)
        {
            // Six strips of 0.533 cover the stall from -1.6 to about 1.6. Each has an upper side,
            // an underside 0.06 lower and a fringe hanging from the front edge.
            double left = 0.533 * i - 1.6, right = left + 0.533;
            Vector3 a = Point(left, 1.80, 1.15), b = Point(right, 1.80, 1.15), c = Point(right, 2.52, -0.95), d = Point(left, 2.52, -0.95),
                under = Point(0, -0.06, 0), fringe = Point(0, -0.28, 0);
            Add(place, new(i % 2 == 0 ? stripes : Rgb(0xf1e6cb)) { Shade = 0.08, Outline = 0.6 }, new Shape()
                .Quad(new(a), new(b), new(c), new(d)).Quad(new(d + under), new(c + under), new(b + under), new(a + under))
                    .Quad(new(a + fringe), new(b + fringe), new(b), new(a)));
        }
        Add(place, new(Rgb(0x8a6242)) { Shade = 0.2, Pattern = Pattern.Planks }, Shapes.Box(0, 0.5, 0.45, 2.5, 0.9, 0.8, 0.04));
        // Four fruits to a heap: i % 2 chooses left or right, and i / 2, an integer division, back
        // or front. The last is raised by 0.12 to make the heap uneven.
        foreach (var (x, fruit) in ((double, uint)[])[(-0.85, 0xd2733a), (-0.3, 0xc9a14a), (0.28, 0x7f9a52), (0.85, 0xb5382a)])
            for (int i = 0; i < 4; i++)
                Add(place, new(Rgb(fruit)) { Shade = 0.1, Outline = 0.6 },
                    Shapes.Ball(x + 0.22 * (i % 2 - 0.5), i == 3 ? 1.15 : 1.03, 0.45 + 0.24 * (i / 2 - 0.5), 0.14, 0.12, 0.14, 6));
    }

    /// <summary>A paper lantern, on a post or hanging freely.</summary>
    public void Lantern(Vector3 at, bool post)
    {
        if (post)
        {
            Add(Move(at), DarkWood, Shapes.Rod(default, Point(0, 2.4, 0), 0.052, 0.043, 6),
                Shapes.Rod(Point(0, 2.28, 0), Point(0.52, 2.28, 0), 0.033, sides: 5));
            // With a post, at is its foot and is now shifted to the lantern under the arm; without
            // one, it is the lantern's centre from the start. Lamps therefore receives the centre
            // in both cases, and the caller's own vector stays unchanged.
            at += Point(0.48, 1.88, 0);
        }
        Add(Move(at), new(Rgb(0xe0563a)) { Shade = 0.05, Gloss = -1 }, Shapes.Ball(0, 0, 0, 0.24, 0.27, 0.24, 10));
        Add(Move(at), new(Palette.Gold), Shapes.Rod(Point(0, 0.22, 0), Point(0, 0.31, 0), 0.12, sides: 8),
            Shapes.Rod(Point(0, -0.31, 0), Point(0, -0.22, 0), 0.12, sides: 8));
        Lamps.Add(at);
    }

    /// <summary>A flat boat with a mat roof, along x.</summary>
    public void Boat(Matrix4x4 place)
    {
        Add(place, new(Rgb(0x7a5238)) { Shade = 0.2 }, Shapes.Sweep(
            [(-2.3, 0.30, 0, 0.05, 0.05), (-1.6, 0.10, 0, 0.42, 0.18), (0, 0.06, 0, 0.52, 0.2),
                (1.4, 0.12, 0, 0.40, 0.18), (2.1, 0.34, 0, 0.05, 0.05)],
            8, 2, Vector3.UnitY));
        // The first turn lays the upright plate down, the second swings its length along the boat;
        // in the other order it would lie differently.
        Add(place, new(Rgb(0xc9a868)) { Shade = 0.2, Pattern = Pattern.Folds },
            Shapes.Plate([(0.55, -0.7), (0.55, 0.7)], -1.5, 1.5, 0.04, 8).Turned(-90).Turned(0, 90).At(0, 0.15, 0));
    }

    /// <summary>
    /// Despite the name, a jar or a square crate, both standing on the ground at height 0.
    /// </summary>
    public void Barrel(double x, double z, bool jar) => Add(Place(x, z),
        jar ? new(Rgb(0x8a4a32)) { Shade = 0.2, Gloss = 0.2 } : new(Rgb(0x9a7048)) { Shade = 0.2, Pattern = Pattern.Planks },
        jar ? Shapes.Lathe([(0.22, 0), (0.36, 0.3), (0.30, 0.62), (0.18, 0.74)], 10) : Shapes.Box(0, 0.35, 0, 0.7, 0.7, 0.7, 0.05));

    /// <summary>A bronze bowl for incense.</summary>
    public void Censer(Matrix4x4 place) =>
        Add(place, new(Rgb(0x8a6a3a)) { Shade = 0.2, Gloss = 0.4 },
            Shapes.Lathe([(0.3, 0), (0.42, 0.1), (0.24, 0.3), (0.5, 0.62), (0.56, 0.95), (0.46, 1)], 12));

    /// <summary>
    /// Almost level at 1.2 out to a radius of 6.6, so buildings can be set on it at that height.
    /// Its depth is 0.8 of its width, which leaves less room towards front and back.
    /// </summary>
    public void Mound(Matrix4x4 place) =>
        Add(place, new(Rgb(0xa9ad80)) { Shade = 0.2, Outline = 0.6, Crease = 80 },
            Shapes.Lathe([(9.4, 0), (8.6, 0.7), (6.6, 1.2), (0, 1.25)], 20, depth: 0.8, open: true));

    /// <summary>Two terraces with rails and a broad stair before a palace.</summary>
    public void Terrace(Matrix4x4 place)
    {
        Add(place, new(Rgb(0xb9ac8e)) { Shade = 0.12 }, Shapes.Box(0, 0.7, 0, 27, 1.4, 14.5, 0.1));
        var pale = new Shape().With(Shapes.Box(0, 1.36, 0, 27.4, 0.18, 14.9, 0.05));
        // Leaving out posts -1 to 1 opens the rail for the stair. The two rails start at 8.1 - 5.1
        // = 3.0 from the middle, and the stair reaches 2.6.
        for (int post = -8; post <= 8; post++)
            if (Math.Abs(post) > 1) pale.With(Shapes.Box(1.6 * post, 1.85, 7.2, 0.18, 0.8, 0.18, 0.03));
        foreach (int side in BothSides) pale.With(Shapes.Box(8.1 * side, 2.0, 7.2, 10.2, 0.14, 0.12, 0.03));
        // Five steps of 0.28 climb exactly the 1.4 of the terrace. The lowest lies farthest out,
        // at z 9.5, and steps 0.7 deep set 0.42 apart overlap, so no gaps show between them.
        for (int step = 0; step < 5; step++) pale.With(Shapes.Box(0, 0.14 + 0.28 * step, 7.4 + 0.42 * (5 - step), 5.2, 0.28, 0.7, 0.03));
        Add(place, new(Rgb(0xc4b798)) { Shade = 0.08 }, pale);
    }
}
