/*
 * Builds a room against a rear wall at z = Back. Build makes the Set, has Room put up walls, beams
 * and chains, then places Furnace and Anvil and dresses the rest with the Set's own props. Furnace
 * and Anvil give their parts relative to place, and turn lamp positions into the set's coordinates
 * with Vector3.Transform, since a lamp takes a point and no matrix.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A smithy: the furnace throws the anvil's shadow across the floor, cold daylight falls in through bars.</summary>
static class Smithy
{
    const double Back = -7;

    static readonly Paint s_brick = new(Rgb(0x80645a)) { Shade = 0.1 }, s_hot = new(Rgb(0xff6424)) { Shade = -0.4, Outline = 0.6 };

    public static Set Build()
    {
        var set = new Set(new(3.2, 12, 450), new()
        {
            ToSun = new(0.55f, 0.5f, -0.66f), Sun = Rgb(0x7498bc), Shade = (Rgb(0x6c7488), Rgb(0x544850)),
            Haze = (Rgb(0x484050), 0, -12, 0.25), Vignette = Rgb(0x505068), Beams = 0.13, Shadows = 16,
        });
        set.Sky = canvas => canvas.Sky(500, 0x9cbcd8, 0xd4e4ec);
        Room(set);
        Furnace(set, At(-1.2, 0, Back + 1.4));
        Anvil(set, At(0.9, 0, -1.9, -14, 1.15));
        set.Rack(At(6.3, 0, -5.2, -16, 1.1), 6);
        set.Tub(At(3.7, 0, -3, size: 1.3));
        set.Tub(At(6, 0, 1.9, size: 1.2));
        for (int i = 0; i < 5; i++) set.Sword(Turn(0, 0, 170 + 9 * i) * At(5.6 + 0.2 * i, 1.6 + set.Any(0, 0.3), 1.7 + set.Any(0, 0.4)));
        for (int i = 0; i < 4; i++) set.Sword(Turn(0, 0, 180) * At(-8.3 + 0.7 * i, 4.2, Back + 0.3, size: 1.2));
        set.Add(Timber, Block(-7.25, 4.28, Back + 0.2, 3.2, 0.16, 0.2));
        set.Shield(At(3.1, 3.2, Back + 0.2, size: 1.2), Rgb(0x9a5a34));
        set.Crate(At(-8, 0, -4.6, 10, 1.4));
        set.Sack(At(-6.9, 0, -3, size: 1.2));
        set.Brazier(At(-5.5, 0, 1.2), 1.2, 1.1);
        // A heap of dark lumps: each lies 0.026 higher than the last, and the spread shrinks from
        // 0.9 at the foot to 0.15 at the top. 30.0 must stay a double, because i / 30 in integers
        // is 0 and the heap would not narrow.
        for (int i = 0; i < 26; i++)
            set.Crag(At(-4.6 + set.Any(-0.9, 0.9) * (1 - i / 30.0), 0.026 * i, -3.9 + set.Any(-0.5, 0.5)),
                new(Rgb(0x3c383c)) { Gloss = 0.3 }, 0.26, 0.17);
        set.Veils.Add((-3.6, canvas =>
        {
            canvas.Smoke(1350, 690, 330, 70, Rgb(0xc8d4e0).At(0.12), 40);
            canvas.Motes(850, 480, 330, 330, 130, 2.6, Rgb(0xffa030));
        }));
        set.Veils.Add((3, canvas => canvas.Motes(1060, 590, 150, 110, 46, 2.6, Rgb(0xffc050), 4)));
        return set;
    }

    static void Room(Set set)
    {
        var soot = Plaster with { Colour = Rgb(0x6c6868), Shade = -0.3 };
        set.Flagstones(28, Back, 7, Stone with { Colour = Rgb(0x686468) }, 0.22f, 1.4);
        // The three walls meet at x = 4.1 and 8.7. The middle one stops at 3.9 and the block over
        // it starts at 6.3, which leaves a window 2.4 high for the lattice.
        set.Wall(At(-4.6, 0, Back), 17.4, 9, soot);
        set.Wall(At(6.4, 0, Back), 4.6, 3.9, soot);
        set.Wall(At(12.7, 0, Back), 8, 9, soot);
        set.Add(soot, Block(6.4, 6.3, Back - 0.15, 4.6, 3, 0.3), Block(0, 9, 0, 34, 0.3, 16), Block(14, 0, 0, 0.3, 9, 16));
        set.Lattice(At(6.4, 3.9, Back), 4.4, 2.4, pitch: 0.62);
        set.Add(DarkWood, Block(0, 6.5, Back + 0.2, 30, 0.4, 0.4), Block(0, 6.4, -1.4, 30, 0.5, 0.5));
        foreach (int side in BothSides)
            set.Add(DarkWood, Block(7.2 * side, 0, -1.4, 0.55, 9, 0.55, 0.06),
                Make.Rod(Point(7.2 * side, 4.9, -1.4), Point(5.6 * side, 6.5, -1.4), 0.17, sides: 4));
        // Each link is turned 80 degrees from the one above. The hoops are 0.26 high but only 0.2
        // apart, so neighbours overlap as in a chain.
        foreach (var (x, links) in ((double, int)[])[(-4.6, 10), (-4.1, 6), (4.2, 5)])
            set.Add(Iron, Many(links, i => Make.Hoop(angle =>
                Point(0.07 * Math.Sin(angle), 0.13 * Math.Cos(angle), 0), 0.025, 0.025, steps: 8,
                flat: Vector3.UnitZ).Turned(0, 80 * i).At(x,
                6.3 - 0.2 * i, -1.4)));
    }

    /// <summary>A bottle of bricks, laid one by one round an arched mouth.</summary>
    static void Furnace(Set set, Matrix4x4 place)
    {
        const double hearth = 1.1, mouth = 1.25, spring = 2;
        for (int row = 0; row < 26; row++)
        {
            double y = 0.34 * row, radius = Mix(2.9, 1.25, Step(2.2, 6.4, y));
            // Dividing by radius keeps the bricks 0.76 apart along the arc however narrow the row
            // is, and odd rows start half a brick later. The angle stops at 1.7 radians either
            // way, so the back stays open.
            for (double angle = -1.7 + row % 2 * 0.38 / radius; angle < 1.7; angle += 0.76 / radius)
            {
                double x = radius * Math.Sin(angle);
                // Leaves out the bricks in the mouth. Below spring the height term is 0, so the
                // edge is a straight 1.67 from the middle; above it the test becomes a circle. At
                // x = 1.5 the row at y = 1.36 is skipped, while the row at 2.72 gives about 1.74
                // and is laid.
                if (y > hearth - 0.2 && double.Hypot(x, Math.Max(0, y + 0.17 - spring)) < mouth + 0.42) continue;
                set.Add(place, set.Varied(s_brick, 0.16),
                    Block(0, y, 0, 0.75, 0.33, 0.6, 0.04).Turned(0, angle * 46).At(x, 0, 0.55 * radius * Math.Cos(angle)));
            }
        }
        // For the arch, each of the nine boxes is made 1.61 above the origin, turned about it by
        // -80 to 80 degrees and only then raised to spring; moving it first would break the curve.
        set.Add(place, Stone, Block(0, hearth - 0.2, 1.7, 4.3, 0.26, 1.5, 0.05),
            Many(2, i => Block((2 * i - 1) * (mouth + 0.36), hearth, 1.65, 0.75, spring - hearth, 0.8, 0.05)),
            Many(9, i => Make.Box(0, mouth + 0.36, 0, 0.56, 0.76, 0.8, 0.05).Turned(0, 0, 20 * i - 80).At(0, spring, 1.65)));
        set.Masonry(Move(0, 0, 2.3) * place, 3.9, hearth - 0.3, 1.2, s_brick);
        set.Add(new(Glow: 1.5f), place, new(Rgb(0x84200c)) { Shade = -1.2, Outline = 0 }, Sheet(0, hearth, 0.6, 3.4, 2.5));
        for (int i = -1; i <= 1; i++) set.Flame(At(0.66 * i, hearth, 1.2, size: 1.75 - 0.5 * Math.Abs(i)) * place, 7);
        set.Add(new(Glow: 1.3f), place, s_hot,
            Many(22, _ => Make.Ball(set.Any(-1.1, 1.1), hearth + 0.1, set.Any(1.5, 2.1), set.Any(0.08, 0.17), 4)));
        set.Plaque(At(0, 4.25, 1.7, size: 0.8) * place, "百鍊");
        set.Lamps.Add(new(Vector3.Transform(Point(0, 2.3, 2), place), Rgb(0xff8838), 2.9, 13) { Throws = Point(0, -0.35, 1), Halo = 1 });
        set.Lamps.Add(new(Vector3.Transform(Point(0, 2.6, 3.8), place), Rgb(0xff7830), 1.3, 8) { Halo = 0 });
    }

    static void Anvil(Set set, Matrix4x4 place)
    {
        set.Add(place, Timber with { Pattern = Pattern.Hair }, Make.Lathe([(0.85, 0), (0.7, 0.2), (0.66, 0.72)], 12, tilesAround: 3));
        // The blocks are stacked by their numbers: 0.72 + 0.26 = 0.98, then + 0.18 = 1.16, then +
        // 0.2 = 1.36 for the face, with the hot blade just over it at 1.43. A change in one height
        // shifts those above.
        set.Add(place, Iron, Make.Lathe([(0.7, 0.42), (0.69, 0.54)], 12), Block(0, 0.72, 0, 1, 0.26, 0.7, 0.04, 0.55),
            Block(0, 0.98, 0, 0.6, 0.18, 0.4, 0.02, 1.7), Block(0, 1.16, 0, 1.25, 0.2, 0.66, 0.04),
            Make.Sweep([(0.55, 1.22, 0, 0.13, 0.24), (0.9, 1.27, 0, 0.09, 0.14), (1.25, 1.36, 0, 0.01, 0.01)]));
        set.Sword(Turn(0, 0, -90) * Turn(-50) * Move(-0.75, 1.43, 0.1) * place, s_hot, 1.9f);
        set.Add(Turn(0, 0, 24) * Move(1.35, 0.14, 0.5) * place, Timber, Pole(0, 0, 0, 1.3, 0.045));
        set.Add(Turn(0, 0, 24) * Move(1.35, 0.14, 0.5) * place, Iron, Make.Box(0, 0.04, 0, 0.5, 0.26, 0.26, 0.05));
        set.Lamps.Add(new(Vector3.Transform(Point(0, 1.7, 0.4), place), Rgb(0xff8838), 0.8, 3.4) { Halo = 0.3 });
    }
}
