/*
 * Builds halls from a Hall description and their roofs from a Roof. Halls.Build sums up the
 * heights, Floor plus Platform plus Columns, and lets its helpers add platform, walls and columns
 * at these levels before it lays the beams and roof. Roof knows nothing of the mesh: it works with
 * its eaves at height 0 and hands paint and shapes to a delegate, which Halls uses to lift them to
 * the top of the columns. A house of several storeys is several Hall values at one place, with
 * rising Floor.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A hall with columns under a hipped roof; lengths in units.</summary>
sealed record Hall(double Width, double Depth, double Columns, int Bays)
{
    /// <summary>
    /// Height of the base below the walls; 0 leaves out base and steps, whatever Steps says.
    /// </summary>
    public double Platform { get; init; }
    public bool Steps { get; init; } = true;
    public bool Door { get; init; } = true;
    /// <summary>Height at which an upper storey begins.</summary>
    public double Floor { get; init; }
    public double RoofHeight { get; init; } = 1.5;
    public double Eaves { get; init; } = 1.25;
    public SKColor RoofColour { get; init; } = Rgb(0x6a5f58);
    public SKColor WallColour { get; init; } = Rgb(0xeee2c8);
    public SKColor ColumnColour { get; init; } = Rgb(0xa8402f);
}

/// <summary>Builds halls from bottom to top: platform, walls with windows, columns, beams, roof.</summary>
sealed class Halls(MeshBuilder mesh) : ScenePart(mesh)
{
    static readonly Paint Stone = new(Rgb(0xb9ac8e)) { Shade = 0.12 }, PaleStone = new(Rgb(0xc4b798)) { Shade = 0.08 };
    static readonly Paint Window = new(Rgb(0x8a3a2c)) { Shade = 0.1, Pattern = Pattern.Lattice, Outline = 0 };
    static readonly Paint DoorWood = new(Rgb(0x7a2c22)) { Shade = 0.1, Pattern = Pattern.Planks, Outline = 0 };

    public void Build(Hall hall, Matrix4x4 place)
    {
        if (hall.Platform > 0) Platform(hall, place);
        // The order of levels: the platform stands on hall.Floor, and the walls and columns on the
        // platform.
        double floor = hall.Floor + hall.Platform, top = floor + hall.Columns;
        Walls(hall, place, floor);
        Columns(hall, place, floor);
        Add(place, new(Rgb(0x3f6a5c)) { Shade = 0.1 }, Shapes.Box(0, top - 0.16, 0, hall.Width + 0.5, 0.34, hall.Depth + 0.5, 0.04));
        Add(place, new(Palette.Gold) { Shade = 0.1 }, Shapes.Box(0, top + 0.08, 0, hall.Width + 0.9, 0.2, hall.Depth + 0.9, 0.04));
        // The ridge gets shorter as the hall gets deeper: 17 by 8 gives 8.5 - 2.72 = 5.78 for half
        // of it. For a hall deeper than it is wide the difference could fall to zero or below, so
        // 0.3 is the least.
        new Roof(hall.Width / 2 + hall.Eaves, hall.Depth / 2 + hall.Eaves, Math.Max(0.3, hall.Width / 2 - 0.34 * hall.Depth),
            hall.RoofHeight)
            .Build(Shapes, (paint, shapes) => Add(Move(0, top + 0.10, 0) * place, paint, shapes), hall.RoofColour);
    }

    void Platform(Hall hall, Matrix4x4 place)
    {
        double height = hall.Platform;
        Add(place, Stone, Shapes.Box(0, hall.Floor + height / 2, 0, hall.Width + 2.4, height, hall.Depth + 2.4, 0.08));
        Add(place, PaleStone, Shapes.Box(0, hall.Floor + height - 0.07, 0, hall.Width + 2.7, 0.16, hall.Depth + 2.7, 0.05));
        // A platform of height 1 gets 3 steps, one of 0.6 gets 2, and a low one of 0.25 still gets
        // 2. The steps share the height evenly, the lowest lying farthest out, and the highest
        // reaches slightly into the platform so that no gap opens.
        int steps = hall.Steps ? Math.Max(2, (int)(height / 0.28)) : 0;
        for (int i = 0; i < steps; i++)
            Add(place, PaleStone, Shapes.Box(
                0, hall.Floor + height * (i + 0.5) / steps - 0.02, hall.Depth / 2 + 1.1 + (steps - i) * 0.30,
                hall.Width * 0.30, height / steps, 0.5));
    }

    void Walls(Hall hall, Matrix4x4 place, double floor)
    {
        Add(place, new(hall.WallColour) { Shade = 0.12 },
            Shapes.Box(0, floor + hall.Columns / 2, 0, hall.Width - 0.9, hall.Columns, hall.Depth - 0.9, 0.03));
        // The wall block is drawn in by 0.45 on each side; doors and windows stand at 0.42, a
        // little before its face, so that the two surfaces don't flicker through each other.
        double bay = hall.Width / hall.Bays, front = hall.Depth / 2 - 0.42;
        for (int i = 0; i < hall.Bays; i++)
        {
            // Integer division picks the middle bay: 3 of 0 to 6 for seven bays. With an even
            // number it is the one right of the middle, such as 2 of 0 to 3.
            bool door = hall.Door && i == hall.Bays / 2;
            // 0.40 of a bay to either side leaves a fifth of it as bare wall. The upper edge
            // depends on the columns, the lower doesn't, so columns must be higher than about 0.95
            // for the side windows below to keep a positive height.
            double x = bay * (i + 0.5) - hall.Width / 2, half = 0.40 * bay, low = floor + (door ? 0.02 : 0.7),
                high = floor + 0.88 * hall.Columns;
            Add(place, door ? DoorWood : Window,
                new Shape().Picture(Point(x - half, low, front), Point(x + half, low, front),
                    Point(x + half, high, front), Point(x - half, high, front)));
        }
        int sideBays = SideBays(hall);
        foreach (int side in BothSides)
            for (int i = 0; i < sideBays; i++)
            {
                // half carries the sign of the side. This swaps the corners on the left, so the
                // picture there faces outwards too.
                double z = hall.Depth * ((i + 0.5) / sideBays - 0.5), half = 0.36 * hall.Depth / sideBays * side,
                    x = side * (hall.Width / 2 - 0.42),
                    low = floor + 0.8, high = floor + 0.84 * hall.Columns;
                Add(place, Window, new Shape().Picture(Point(x, low, z + half), Point(x, low, z - half),
                    Point(x, high, z - half), Point(x, high, z + half)));
            }
    }

    void Columns(Hall hall, Matrix4x4 place, double floor)
    {
        var columns = new Shape();
        int sideBays = SideBays(hall);
        foreach (int side in BothSides)
        {
            // Front and back rows include the corners; the side rows below run from 1 to sideBays
            // - 1 and leave them out, so no corner column is added twice. Seven bays with three at
            // the side give 2 * (8 + 2) = 20 columns.
            for (int i = 0; i <= hall.Bays; i++) Column(hall.Width * ((double)i / hall.Bays - 0.5), side * hall.Depth / 2);
            for (int i = 1; i < sideBays; i++) Column(side * hall.Width / 2, hall.Depth * ((double)i / sideBays - 0.5));
        }
        Add(place, new(hall.ColumnColour) { Gloss = 0.1 }, columns);

        void Column(double x, double z) => columns.With(Shapes.Rod(Point(x, floor, z), Point(x, floor + hall.Columns, z), 0.17, 0.15, 8));
    }

    /// <summary>
    /// Chooses the number that makes side bays about as wide as those in front: 8 * 7 / 17 is 3.3,
    /// so 3. Walls and Columns both ask here, which keeps side windows between side columns. Width
    /// must not be zero.
    /// </summary>
    static int SideBays(Hall hall) => Math.Max(1, (int)Math.Round(hall.Depth * hall.Bays / hall.Width));
}

/// <summary>A hipped roof, slightly hollow, its corners swept up.</summary>
/// <param name="HalfWidth">At the eaves; likewise the depth.</param>
/// <param name="HalfRidge">Half the length of the ridge.</param>
sealed record Roof(double HalfWidth, double HalfDepth, double HalfRidge, double Height)
{
    const double Lift = 0.55; // of the corners
    const int Across = 8, Up = 5;

    static readonly Paint Ridge = new(Rgb(0xd8cba6)) { Shade = 0.12 };

    /// <summary>Adds paint and shapes, with the eaves at height 0.</summary>
    public delegate void Adder(Paint paint, params ReadOnlySpan<Shape> shapes);

    public void Build(Solids shapes, Adder add, SKColor tiles)
    {
        Shape roof = new(), board = new(), ridges = new();
        for (int side = 0; side < 4; side++)
        {
            // The loop variable is shared by all rounds, so the lambda captures a copy that keeps
            // its value whenever Net calls it.
            int slope = side;
            double tilesAcross = 0.62 * (side < 2 ? HalfWidth : HalfDepth), tilesUp = 0.62 * HalfDepth;
            roof.Net(Up + 1, Across + 1, (row, column) =>
            {
                double across = (double)column / Across, up = (double)row / Up;
                return new(On(slope, across, up), new((float)(tilesAcross * across), (float)(-tilesUp * up)));
            });
            for (int i = 0; i < Across; i++)
            {
                Vector3 a = On(side, (double)i / Across, 0), b = On(side, (i + 1.0) / Across, 0), down = Point(0, -0.16, 0);
                // The first quad is the edge board, 0.16 high; the second closes the underside
                // from its foot inwards, so nobody looks into the hollow roof from below.
                board.Quad(new(a + down), new(b + down), new(b), new(a)).Quad(new(Inside(a)), new(Inside(b)), new(b + down), new(a + down));
            }
        }
        add(new(tiles) { Shade = 0.16, Pattern = Pattern.Tiles, Crease = 50 }, roof);
        add(new(Rgb(0x6b3a2c)) { Shade = 0.2 }, board);

        ridges.With(shapes.Box(0, Height + 0.06, 0, 2 * HalfRidge + 0.3, 0.26, 0.24, 0.05));
        foreach (int end in (int[])[-1, 1])
        {
            ridges.With(shapes.Sweep(
                [(end * (HalfRidge + 0.1), Height, 0, 0.10, 0.14), (end * (HalfRidge + 0.22), Height + 0.30, 0, 0.09, 0.13),
                 (end * (HalfRidge + 0.05), Height + 0.58, 0, 0.05, 0.07)], 6, 2));
            // Front and back slopes are enough for the four hips, as their outer edges are the
            // ones the side slopes meet. Back runs from right to left, so for it the same across
            // lands at the other end.
            foreach (int side in (int[])[0, 1])
            {
                var hip = new Ring[Up + 1];
                for (int i = 0; i <= Up; i++) hip[i] = new(On(side, end > 0 ? 1 : 0, (double)i / Up) + Point(0, 0.05, 0), 0.09, 0.09);
                ridges.With(shapes.Sweep(hip, 6, 1, Vector3.UnitY));
            }
        }
        add(Ridge, ridges);
    }

    /// <summary>A point on one of the slopes: front, back, right, left.</summary>
    Vector3 On(int side, double across, double up)
    {
        // aside runs from -1 to 1 along the eaves. Its fifth power keeps the middle flat and lifts
        // the corners: 0.55 at the end, but 0.017 halfway there. The slope is hollow because
        // halfway up it has reached 0.5 * 0.76 = 0.38 of the height. The corner's lift fades with
        // the third power and is gone at the ridge, where depth is 0.
        double aside = 2 * across - 1, corner = Lift * Math.Pow(Math.Abs(aside), 5),
            y = Height * up * (0.52 + 0.48 * up) + corner * Math.Pow(1 - up, 3);
        double width = Mix(HalfWidth + 0.25 * corner * (1 - up), HalfRidge, up), depth = Mix(HalfDepth, 0, up);
        return side switch
        {
            0 => Point(aside * width, y, depth),
            1 => Point(-aside * width, y, -depth),
            2 => Point(Mix(HalfWidth, HalfRidge, up), y, -aside * depth),
            _ => Point(-Mix(HalfWidth, HalfRidge, up), y, aside * depth),
        };
    }

    /// <summary>
    /// Drops the eave's own height, so the inner edge stays level even below a lifted corner.
    /// </summary>
    static Vector3 Inside(Vector3 eave) => new(eave.X * 0.70f, -0.05f, eave.Z * 0.70f);
}
