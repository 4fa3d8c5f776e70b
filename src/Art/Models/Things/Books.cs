/*
 * Builds the mesh of a book on its stand, either rolled up or spread out. Build picks a Look by
 * index, adds the stand, then hands the same MeshBuilder to Spread or Roll. Both shape the body
 * upright about the origin and then turn and lift it with one matrix, so most measurements inside
 * them are in the book's own upright space. Whether a Look has Knobs decides between a scroll and
 * separate slips.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Books of slips and scrolls of silk or paper on their stand, rolled up or spread out. Their front looks along z.</summary>
public static class Books
{
    /// <param name="Slips">Or the columns of a scroll.</param>
    /// <param name="Ground">What is written on.</param>
    /// <param name="Signs">What is written with.</param>
    /// <param name="Binding">Cords, or the border of a scroll.</param>
    sealed record Look(int Slips, uint Ground, uint Signs, uint Binding)
    {
        /// <summary>The colour of a scroll's knobs; a book of slips has none.</summary>
        public uint? Knobs { get; init; }
        public bool IsTorn { get; init; }
        public bool HasNotes { get; init; }
        public double Gloss { get; init; }
    }

    /// <summary>
    /// Thick is the roll's radius, not its diameter, and Lying the height of its axis. The bindings
    /// have radius Thick + 0.04 = 0.30 and so reach down to 0.44 - 0.30 = 0.14, the top of the
    /// stand; change these together.
    /// </summary>
    const double Wide = 1.5, High = 1.1, Thick = 0.26, Lying = 0.44;

    /// <summary>
    /// The index here is the kind that callers pass, so a new order changes which book they get.
    /// </summary>
    static readonly Look[] s_looks =
    [
        new(11, 0xa89878, 0x4a3a2c, 0x6f5a3c) { IsTorn = true },
        new(12, 0x33201c, 0xd9b25a, 0xb5382a) { Gloss = 0.4 },
        new(9, 0xe6c25c, 0x3a1c16, 0x8a5a22) { Knobs = 0x5fa585 },
        new(17, 0x8fae62, 0x22301c, 0x35608f),
        new(11, 0xf3ead6, 0x241a16, 0x2f4f7f) { Knobs = 0x2a1c1a, HasNotes = true },
        new(13, 0xa9dcc3, 0x9a6a1a, 0xe0b040) { Gloss = 0.65 },
    ];

    static readonly Solids s_shapes = new(Detail.Scene);
    static readonly Paint s_stand = new(Rgb(0x5a2a20)) { Gloss = 0.3 }, s_vermilion = new(Rgb(0xc23a28)) { Outline = 0 };

    public static int Count => s_looks.Length;

    /// <param name="kind">From 0 to below <see cref="Count"/>.</param>
    /// <param name="open">Spread out.</param>
    public static Mesh Build(int kind, bool open)
    {
        var (mesh, look) = (new MeshBuilder(Detail.Scene), s_looks[kind]);
        mesh.Add(s_stand, s_shapes.Box(0, 0.1, 0, 1.7, 0.08, 0.6),
            s_shapes.Box(-0.7, 0.03, 0, 0.14, 0.08, 0.56), s_shapes.Box(0.7, 0.03, 0, 0.14, 0.08, 0.56));
        if (open) Spread(mesh, look);
        else Roll(mesh, look);
        if (look.IsTorn) mesh.Add(new(Rgb(0x6f9a48)), s_shapes.Ball(0, 0, 0, 0.2, 0.015, 0.05).Turned(20, 25).At(0.4, 0.16, 0.24));
        return mesh.Build();
    }

    static Paint GroundOf(Look look) => new(Rgb(look.Ground)) { Gloss = look.Gloss };

    /// <summary>How much of a slip is left.</summary>
    static double Whole(Look look, int slip) => look.IsTorn ? 1 - 0.11 * (slip * slip % 5) : 1;

    static Shape Axle(double length, double radius) => s_shapes.Rod(Point(0, -length / 2, 0), Point(0, length / 2, 0), radius, sides: 14);

    static void Roll(MeshBuilder mesh, Look look)
    {
        var lying = Turn(0, 0, 90) * Move(0, Lying, 0);
        // Without knobs the core is 0.03 thinner, since slips cover it. A torn book's core is only
        // 0.7 long, so that its shortest slip, 1.35 * 0.56 = 0.756, still hides it.
        var body = Axle(look.IsTorn ? 0.7 : High + 0.2, Thick - (look.Knobs == null ? 0.03 : 0));
        if (look.Knobs is { } knobs) AddKnobs(mesh, knobs, High + 0.2, lying);
        else
        {
            // The slips share a width of six radii round a circumference of about 6.28, which
            // leaves a narrow gap between them.
            for (int i = 0; i < look.Slips; i++)
                body.With(s_shapes.Box(0, 0, Thick, 6 * Thick / look.Slips, (High + 0.25) * Whole(look, i), 0.035, 0.01)
                    .Turned(0, 360.0 * i / look.Slips));
        }
        mesh.Add(GroundOf(look), body.By(lying));
        foreach (double along in (double[])[-0.3, 0.3])
            mesh.Add(new(Rgb(look.Binding)), Axle(0.08, Thick + 0.04).At(0, along, 0).By(lying));
        mesh.Add(new(Rgb(0xf3e8cf)), s_shapes.Box(0, Lying, Thick + 0.04, 0.38, 0.15, 0.02));
        // The marks' backs lie at 0.312, just in front of the label's face at 0.31.
        for (int i = -1; i <= 1; i++) mesh.Add(s_vermilion, s_shapes.Box(0.11 * i, Lying, Thick + 0.055, 0.07, 0.07, 0.006));
    }

    static void AddKnobs(MeshBuilder mesh, uint colour, double length, Matrix4x4 place)
    {
        foreach (int end in (int[])[-1, 1])
            mesh.Add(new(Rgb(colour)) { Gloss = 0.6 }, s_shapes.Ball(0, end * (length / 2 + 0.05), 0, 0.085, 0.09, 0.085).By(place));
    }

    static void Spread(MeshBuilder mesh, Look look)
    {
        var leaning = Turn(-12) * Move(0, 0.24 + High / 2, 0);
        double pitch = Wide / look.Slips;
        Shape ground = new(), signs = new(), notes = new(), binding = new();
        for (int i = 0; i < look.Slips; i++)
        {
            double x = pitch * (i - (look.Slips - 1) / 2.0), high = High * Whole(look, i);
            // Moving the centre down by half the loss keeps every foot at -0.55, so slips are torn
            // at the top: slip 2 keeps 1.1 * 0.56 = 0.616 and is centred at -0.242.
            if (look.Knobs == null) ground.With(s_shapes.Box(x, (high - High) / 2, 0, pitch * 0.93, high, 0.03, 0.01));
            // Signs are set from the foot upwards while they clear the top: six on a whole slip,
            // two on one 0.616 high.
            for (int sign = 0; 0.28 + 0.12 * sign < high - 0.12; sign++)
                (look.HasNotes && i % 2 == 1 ? notes : signs).With(Sign(i * 7 + sign * 3).At(x, -High / 2 + 0.22 + 0.12 * sign, 0.02));
        }
        // On a torn book the upper cord drops to 0.02, because the shortest slip ends at 0.066.
        foreach (double y in (double[])[-0.45, look.IsTorn ? 0.02 : 0.47]) binding.With(s_shapes.Box(0, y, 0.016, Wide, 0.04, 0.02));
        if (look.Knobs is { } knobs)
        {
            ground.With(s_shapes.Box(0, 0, 0, Wide + 0.1, High, 0.02));
            foreach (double x in (double[])[-Wide / 2 - 0.07, Wide / 2 + 0.07])
            {
                ground.With(Axle(High, 0.075).At(x, 0, 0.02));
                // Knobs go into the mesh at once, so they need the lean here; ground gets it
                // below.
                AddKnobs(mesh, knobs, High, Move(x, 0, 0.02) * leaning);
            }
        }
        mesh.Add(GroundOf(look), ground.By(leaning));
        mesh.Add(new(Rgb(look.Signs)) { Outline = 0 }, signs.By(leaning));
        if (look.HasNotes) mesh.Add(s_vermilion, notes.By(leaning));
        mesh.Add(new(Rgb(look.Binding)) { Outline = 0 }, binding.By(leaning));
    }

    /// <summary>A few strokes that pass for a character.</summary>
    static Shape Sign(int seed) => s_shapes.Box(0, 0.028, 0, 0.058 - 0.012 * (seed % 3), 0.011, 0.006, 0.002)
        .With(s_shapes.Box(0, -0.03 + 0.014 * (seed % 4), 0, 0.06, 0.011, 0.006, 0.002))
        .With(s_shapes.Box(0, 0, 0, 0.011, 0.082, 0.006, 0.002).Turned(0, 0, 14 * (seed % 5 - 2)));
}
