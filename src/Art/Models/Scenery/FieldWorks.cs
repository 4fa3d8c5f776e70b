/*
 * Adds timber works, a drum, spears and flames to a mesh handed in by the owner. The methods shape
 * their solids round the origin or along x and pass them to Add with a place, while Ladder takes
 * two points of the scene. Fire does two jobs: it adds the flames and records their spot in Fires,
 * so that list is complete only after the last call. Brazier ends in Fire, and so feeds the same
 * list.
 */
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>What armies build from timber, and their fires.</summary>
sealed class FieldWorks(MeshBuilder mesh) : ScenePart(mesh)
{
    static readonly Paint Timber = new(Rgb(0x7a5638)) { Shade = 0.3 }, Bronze = new(Rgb(0x6a5434)) { Shade = 0.25, Gloss = 0.4 };

    /// <summary>Where something burns.</summary>
    public List<Stir> Fires { get; } = [];

    /// <summary>A bowl of fire on three legs.</summary>
    public void Brazier(double x, double z, double y = 0, double size = 1)
    {
        var place = Place(x, z, size: size, y: y);
        var stand = Shapes.Lathe([(0.12, 0.85), (0.36, 1), (0.44, 1.22)], 8);
        for (int i = 0; i < 3; i++) stand.With(Shapes.Rod(Point(0.4, 0, 0), Point(0.12, 0.95, 0), 0.045, sides: 4).Turned(0, 120 * i + 30));
        Add(place, Bronze, stand);
        // Fire is given a point in the scene, so the bowl's height is scaled by hand: 1.18 lies
        // just under the rim at 1.22, and the flames seem to rise from inside.
        Fire(Point(x, y + 1.18 * size, z), size);
    }

    public void Fire(Vector3 at, double size)
    {
        // Three flames of different size, the brightest and smallest in front. A flame is first
        // scaled by its part, then shifted, then the whole fire is scaled and moved, so the gaps
        // between flames grow with the fire: -0.14 becomes -0.28 at size 2.
        foreach (var (colour, x, front, part) in ((uint, double, double, double)[])
                 [(0xf0501e, -0.14, 0, 0.8), (0xff7a22, 0.08, 0.04, 1.05), (0xffe27a, 0, 0.2, 0.58)])
            Add(Scale(part) * Move(x, 0, front) * Scale(size) * Move(at),
                new(Rgb(colour)) { Shade = -0.1, Gloss = -1, Outline = 0.4 }, Shapes.Sweep(
                [(0, 0, 0, 0.18, 0.1), (0.03, 0.2, 0, 0.25, 0.14), (-0.06, 0.52, 0, 0.12, 0.08), (0.07, 0.9, 0, 0.01, 0.01)], 5, 2));
        Fires.Add(new(StirKind.Fire, at + Point(0, 0.3 * size, 0), (float)size));
    }

    /// <summary>Pointed trunks side by side, along x.</summary>
    public void Palisade(double from, double to, double z, double height)
    {
        var random = new Random((int)from);
        // A step of 0.4 lets trunks of radius 0.2 touch at the foot. The last trunk stands at or
        // before to, up to one step short, while the rail always reaches it. Trunks vary between
        // 0.9 and 1.1 of the height, and the top 0.4 is the point, so height must be well above
        // 0.45.
        for (double x = from; x <= to; x += 0.4)
        {
            double top = height * (0.9 + 0.2 * random.NextDouble());
            Add(Place(x, z), Timber with { Colour = Timber.Colour.Darker(0.25f * random.NextSingle()) },
                Shapes.Lathe([(0.2, 0), (0.19, top - 0.4), (0, top)], 5, open: true));
        }
        Add(Place(0, z + 0.22), Timber, Shapes.Rod(Point(from, 0.6 * height, 0), Point(to, 0.6 * height, 0), 0.08, sides: 5));
    }

    /// <summary>Crossed stakes against horses, along x.</summary>
    public void Barricade(double x, double z, double yaw, int crosses = 4)
    {
        var stakes = Shapes.Rod(Point(-0.3 * crosses, 0.5, 0), Point(0.3 * crosses, 0.5, 0), 0.1, sides: 5);
        // Stakes lean to alternate sides, so neighbours form a cross; 4 crosses give 8 stakes from
        // x -0.98 to 0.98. Turned before being raised to 0.5, they pivot on the bar, and their
        // lower 0.7 reaches the ground: 0.7 times the cosine of 44 degrees is about 0.5.
        for (int i = 0; i < 2 * crosses; i++)
            stakes.With(Shapes.Lathe([(0.06, -0.7), (0.06, 0.55), (0, 0.85)], 4).Turned(i % 2 == 0 ? 44 : -44, 0, 6)
                .At(0.28 * (i - crosses + 0.5), 0.5, 0));
        Add(Place(x, z, yaw), Timber, stakes);
    }

    public void Watchtower(double x, double z, double height, SKColor roof)
    {
        var place = Place(x, z, 12);
        var frame = new Shape();
        // One corner post and one pair of crossed braces, repeated in quarter turns, make all four
        // sides. The posts run up to height + 1.4 and so end inside the roof, which begins at
        // height + 1.35.
        for (int i = 0; i < 4; i++)
            frame.With(Shapes.Rod(Point(0.95, 0, 0.95), Point(0.7, height + 1.4, 0.7), 0.1, sides: 5)
                .With(Shapes.Rod(Point(-0.9, 0.4, 0.92), Point(0.78, height, 0.78), 0.05, sides: 4))
                .With(Shapes.Rod(Point(0.9, 0.4, 0.92), Point(-0.78, height, 0.78), 0.05, sides: 4)).Turned(0, 90 * i));
        Add(place, Timber, frame);
        Add(place, new(Rgb(0x96704a)) { Pattern = Pattern.Planks }, Shapes.Box(0, height + 0.25, 0, 2, 0.7, 2));
        Add(place, new(roof) { Shade = 0.25, Crease = 20 },
            Shapes.Lathe([(1.9, 0), (0.8, 0.4), (0, 1)], 3).Turned(0, 9).At(0, height + 1.35, 0));
    }

    public void Ladder(Vector3 foot, Vector3 top)
    {
        // The rails are set apart along x whatever the direction of the climb, so a ladder should
        // lean along z.
        var half = Point(0.32, 0, 0);
        var ladder = Shapes.Rod(foot - half, top - half, 0.06, sides: 4).With(Shapes.Rod(foot + half, top + half, 0.06, sides: 4));
        // Gives nine rungs for any length, at 0.1 to 0.9 of the way; a longer ladder has wider
        // gaps.
        for (float up = 0.1f; up < 1; up += 0.1f)
            ladder.With(Shapes.Rod(Vector3.Lerp(foot, top, up) - half, Vector3.Lerp(foot, top, up) + half, 0.04, sides: 4));
        Add(Matrix4x4.Identity, Timber, ladder);
    }

    /// <summary>A war drum on its stand, its skin to the front.</summary>
    public void Drum(double x, double z, double yaw)
    {
        var place = Place(x, z, yaw);
        foreach (int side in BothSides)
            Add(place, Timber, Shapes.Rod(Point(0.6 * side, 0, 0.1), Point(-0.45 * side, 1.1, 0.1), 0.07, sides: 4));
        // Lays the upright barrel on its side at height 1.4, before the stand's own place applies.
        // Its underside is then at 1.4 - 0.68 = 0.72, just above the point where the legs cross.
        var lying = Turn(90) * Move(0, 1.4, 0) * place;
        Add(lying, new(Palette.Vermilion), Shapes.Lathe([(0.55, -0.55), (0.68, -0.2), (0.68, 0.2), (0.55, 0.55)], 12));
        foreach (int end in BothSides)
            Add(Move(0, 0.52 * end, 0) * lying, new(Rgb(0xe4cc98)) { Gloss = -1 }, Shapes.Lathe([(0.59, -0.08), (0.59, 0.08)], 12));
        // Turning before lying moves the studs round the drum's own axis. At 0.36 along it the
        // barrel has narrowed from 0.68 to about 0.62, the distance used here.
        for (int i = 0; i < 12; i++)
            Add(Turn(0, 30 * i) * lying, Paint.Gold with { Outline = 0 }, Shapes.Box(0.62, 0.36, 0, 0.08, 0.08, 0.08, 0));
    }

    public void SpearRack(double x, double z, double yaw)
    {
        var place = Place(x, z, yaw);
        Add(place, Timber, Shapes.Box(0, 1.1, 0, 1.9, 0.1, 0.12), Shapes.Box(-0.9, 0.65, 0, 0.12, 1.3, 0.12),
            Shapes.Box(0.9, 0.65, 0, 0.12, 1.3, 0.12));
        for (int i = 0; i < 4; i++)
        {
            // Leaning back by 8 degrees from 0.25 in front, a shaft is about 0.15 further back at
            // the rail's height of 1.1, and so rests against the rail's front.
            var spear = Turn(-8) * Move(0.4 * i - 0.6, 0, 0.25) * place;
            Add(spear, Timber, Shapes.Rod(default, Point(0, 1.9, 0), 0.03, sides: 4));
            Add(spear, new(Palette.Vermilion), Shapes.Lathe([(0.1, 1.7), (0.03, 1.92)], 4));
            Add(spear, new(Tones.Steel) { Gloss = 0.6 }, Shapes.Lathe([(0.02, 1.9), (0.08, 2.02), (0, 2.35)], 4));
        }
    }

    /// <summary>Lost from a cart.</summary>
    public void Wheel(double x, double z, double pitch)
    {
        var wheel = Shapes.Hoop(angle => Point(0.7 * Math.Sin(angle), 0, 0.7 * Math.Cos(angle)), 0.07, 0.07)
            .With(Shapes.Ball(0, 0, 0, 0.14, 5));
        // Five rods through the hub, 36 degrees apart, make ten spokes.
        for (int i = 0; i < 5; i++) wheel.With(Shapes.Rod(Point(-0.7, 0, 0), Point(0.7, 0, 0), 0.03, sides: 4).Turned(0, 36 * i));
        Add(Turn(pitch) * Place(x, z, 20, y: 0.12), Timber, wheel);
    }
}
