/*
 * Builds an interior open at the rear, with pasture, fence and tree beyond the doorway. Build
 * makes the Set, has Barn put up the frame and rear wall, then calls Stall for each side and depth
 * and adds Wheel, Harness and three heaps from Hay. Stall takes a side and a depth and works in
 * the set's coordinates, whereas Wheel, Harness and Hay work in the frame of their place matrix.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A stable in the morning: stalls under a heavy roof, its great door open on the pasture.</summary>
static class Stable
{
    /// <summary>
    /// Door is half the width of the doorway, which spans x = -3.6 to 3.6.
    /// </summary>
    const double Back = -8, Door = 3.6;

    static readonly Paint s_boards = Timber with { Colour = Rgb(0x98805c) };

    public static Set Build()
    {
        var set = new Set(new(3.1, 13, 470), new()
        {
            ToSun = new(-0.3f, 0.42f, -0.85f), Sun = Rgb(0xa88c54), Shade = (Rgb(0xa0a0b0), Rgb(0xa08c74)),
            Haze = (Rgb(0xf0ecc0), -8, -60, 0.8), Vignette = Rgb(0x787078), Beams = 0.014, Shadows = 18,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(540, 0x6ca0bc, 0xa4c4c8, 0xe8e0b8);
            canvas.Range(560, 270, Rgb(0x7c9ca4).At(0.8), Rgb(0xc8d8bc), 14, 13);
            canvas.Range(590, 90, Rgb(0x94ac78), Rgb(0xd0d8a0), 2, 6);
        };
        set.Ground(Rgb(0x648450), -50, -0.05);
        set.Add(new(Rgb(0x94805c)) { Outline = 0 }, Block(0, -0.2, -1, 30, 0.2, 16));
        new CampProps(set.Mesh).Fence(Point(-9, 0, -22), Point(9, 0, -24), 22, 1);
        set.Tree(At(5.2, 0, -27, size: 1.2), Rgb(0x84ac58));
        Barn(set);
        foreach (int side in BothSides)
        {
            // The same two depths are listed again in Barn for the posts and beams; the partitions
            // line up with them only while both lists agree.
            foreach (double z in (double[])[-5.6, -1.4]) Stall(set, side, z);
            set.Lantern(At(5.2 * side, 4.3, -1, size: 0.8), 1.6, 1.2, Rgb(0xe07830));
            Hay(set, At(5.6 * side, 0, -6.6, size: 1.3 + 0.2 * side));
            set.Litter(At(3 * side, 0, -1), 7, 700, Rgb(0xe4c474), 0.2, 0.07);
        }
        Wheel(set, At(-5.5, 3.5, Back + 0.25));
        Harness(set, At(5.5, 4.3, Back + 0.25));
        Hay(set, At(-5.9, 0, 2.4));
        set.Tub(At(5, 0, 2.6));
        set.Sack(At(6, 0, 1.9, size: 1.2));
        set.Basket(At(4.1, 0, 3.3, size: 0.8), Rgb(0xd05038));
        set.Veils.Add((9, canvas => canvas.Motes(1040, 560, 420, 300, 90, 1.7, Rgb(0xffe8a8))));
        return set;
    }

    static void Barn(Set set)
    {
        for (double x = -14; x < 14; x += 0.6)
        {
            // Boards whose middle lies within Door start at 5.4 instead of the floor, so they are
            // 5.1 high and close the wall above the doorway. The posts at -3.6 and 3.6 cover the
            // step between long and short boards.
            double foot = Math.Abs(x) < Door ? 5.4 : 0;
            set.Add(set.Varied(s_boards, 0.12), Block(x, foot, Back, 0.57, 10.5 - foot, 0.1));
        }
        set.Add(DarkWood, Block(0, 10, -1, 36, 0.2, 14), Block(-14, 0, -1, 0.2, 10, 14), Block(0, 5.3, Back + 0.2, 28, 0.45, 0.4),
            Many(2, i => Block((2 * i - 1) * Door, 0, Back + 0.2, 0.5, 5.4, 0.5)));
        set.Plaque(At(0, 5.4, Back + 0.5), "千里");
        foreach (double z in (double[])[-5.6, -1.4])
        {
            set.Add(Timber, Block(0, 6.3, z, 28, 0.42, 0.4, 0.05));
            foreach (int side in BothSides)
                set.Add(Timber, Block(6.2 * side, 0, z, 0.42, 9, 0.42, 0.05),
                    Make.Rod(Point(6.2 * side, 4.9, z), Point(4.7 * side, 6.4, z), 0.15, sides: 4));
        }
    }

    /// <summary>A partition with a manger before it and a saddle cloth over it.</summary>
    static void Stall(Set set, int side, double z)
    {
        for (int i = 0; i < 3; i++) set.Add(set.Varied(s_boards), Block(9.6 * side, 0.2 + 0.58 * i, z, 6.6, 0.48, 0.12));
        set.Add(DarkWood, Block(9.6 * side, 1.9, z, 6.6, 0.16, 0.24));
        // The cloth falls from 2.12 to 0.92 as down goes from 0 to 1. The square root swells it
        // quickly near the top: a quarter of the way down it already stands out by half of its
        // 0.22.
        set.Add(new(Picture: Motifs.Rug(Palette.Gold)), At(7.4 * side, 0, z), Fabric(side < 0 ? Crimson : Indigo),
            Cloth(4, 4, (across, down) => Point(1.4 * (across - 0.5), 2.12 - 1.2 * down, 0.22 * Math.Sqrt(down))));
        set.Add(Stone, Block(6.1 * side, 0, z + 1.7, 0.8, 0.75, 2, 0.06, 1.2));
        set.Add(Straw with { Pattern = Pattern.Fur }, Make.Ball(6.1 * side, 0.74, z + 1.7, 0.42, 0.24, 1.05));
    }

    static void Wheel(Set set, Matrix4x4 place)
    {
        // Sixteen spokes at 22.5 degrees make the full 360, and their length of 1 reaches the rim,
        // whose radius is 1.
        set.Add(place, DarkWood, Make.Hoop(angle => Point(Math.Sin(angle), Math.Cos(angle), 0), 0.08, 0.07, steps: 24, flat: Vector3.UnitZ),
            Many(16, i => Pole(0, 0, 0, 1, 0.03).Turned(0, 0, 22.5 * i)));
        set.Add(place, Bronze, Make.Ball(0, 0, 0.05, 0.2));
    }

    /// <summary>Three bridles with their tassels, on pegs.</summary>
    static void Harness(Set set, Matrix4x4 place)
    {
        set.Add(place, DarkWood, Block(0, 0, 0, 2.4, 0.16, 0.14));
        for (int i = -1; i <= 1; i++)
        {
            double length = set.Any(0.5, 0.75);
            var peg = Move(0.8 * i, 0, 0.12) * place;
            // The loop hangs from the peg: angle 0 gives (0, 0) and half a turn gives y = -2 *
            // length, which is where the lower ball and the tassel go. All three need the same
            // length, so it is drawn once for each bridle.
            set.Add(peg, new(Tones.Leather), Make.Hoop(angle =>
                Point(0.2 * Math.Sin(angle) * (1 - 0.5 * Math.Cos(angle)), length * (Math.Cos(angle) - 1), 0),
                0.035, 0.02, flat: Vector3.UnitZ));
            set.Add(peg, Gold, Make.Ball(0, 0.05, 0, 0.08), Make.Ball(0, -2 * length, 0, 0.09));
            set.Add(peg, Fabric(Crimson), Make.Lathe([(0.12, -0.42), (0.09, -0.2), (0.03, -0.06)], 6).At(0, -2 * length, 0));
        }
    }

    static void Hay(Set set, Matrix4x4 place)
    {
        set.Add(place, Straw with { Pattern = Pattern.Hair, Crease = 80 },
            Make.Lathe([(1.1, 0), (1, 0.5), (0.7, 1.05), (0.25, 1.4), (0, 1.45)], 22, tilesAround: 7,
                wave: (angle, _) => 1 + 0.05 * Math.Cos(11 * angle)));
        set.Add(place, Straw with { Colour = Rgb(0xecd088), Outline = 0, Gloss = -1 }, Many(160, _ =>
        {
            // Follows the rounded outline of the heap: the radius is about 1.11 at y = 0.2 and
            // 0.16 at 1.4. y must stay below the square root of 2, about 1.414, past which
            // Math.Sqrt returns NaN.
            double y = set.Any(0.2, 1.4), radius = 1.12 * Math.Sqrt(1 - y * y / 2);
            return new Shape().Sheet(Point(-0.02, y, radius), Point(0.02, y, radius),
                Point(set.Any(-0.2, 0.2), y - set.Any(0.1, 0.4), radius + 0.25)).Turned(0,
                set.Any(-110, 110));
        }));
    }
}
