/*
 * Lays out a tavern hall in world coordinates, with no random choice but what stands on the
 * counter's shelves. Build sets light and sky, then House makes the shell with its gallery and
 * lattices, Counter fills the middle of the rear, and the tables, lanterns and extra lights
 * follow. Most of it is mirrored by multiplying x, and where needed the angle, by the side. House
 * and Counter both measure from Back, the z of the rear wall.
 */
using Qingshi.Art.Models;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A tavern of two storeys at night: the counter and its jars in the middle, the blue street behind the lattices.</summary>
static class Tavern
{
    const double Back = -9, Gallery = 4.7;

    public static Set Build()
    {
        var set = new Set(new(), new()
        {
            ToSun = new(-0.45f, 0.42f, -0.8f), Sun = Rgb(0x4a6c9c), Shade = (Rgb(0x8a7c84), Rgb(0x70584c)),
            Haze = (Rgb(0x70482e), -1, -12, 0.4), Vignette = Rgb(0x6c586c), Beams = 0.035,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(700, 0x16264a, 0x28446c, 0x5a7c9c);
            canvas.Moon(1490, 420, 34);
            canvas.Range(640, 210, Rgb(0x22385c), Rgb(0x2c4a70), 4, 14);
        };
        House(set);
        Counter(set);
        foreach (int side in BothSides)
        {
            set.Meal(At(6.3 * side, 0, -2.6, -12 * side));
            // The mats are placed in the room and not relative to the meal, so they repeat its
            // turn of 12 degrees and have to be moved along with it.
            set.Mat(At(6.5 * side, 0, -3.9, -12 * side), Teal);
            set.Mat(At(8.3 * side, 0, -2.2, -12 * side), Crimson);
            set.Lantern(At(5.7 * side, 5.0, 0.4, size: 1.25), 4, 1.2);
            set.Lantern(At(2.2 * side, 3.55, -5.7, size: 0.9), 0.8, 1.2);
            set.Lantern(At(7.4 * side, 3.55, -5.7, size: 0.9), 0.8, 0.8);
            set.Lanterns(Point(0, 8, -5), Point(9.5 * side, 7.2, -3), 6, 0.9);
        }
        set.Jar(At(-5.5, 0, 2.9, 20, 1.5));
        set.Jar(At(-4.4, 0, 3.7, 10, 0.85));
        set.Meal(At(5.2, 0, 3.4, -24));
        // No lamp is modelled at this spot between counter and shelves, so the light gets no halo.
        set.Lamps.Add(new(Point(0, 2.6, -6.6), Firelight, 1, 7) { Halo = 0 });
        set.Rug(At(0, 0, -0.4), 8.4, 6.4, Rgb(0x7c3a30));
        set.Lamps.Add(new(Point(0, 4.5, 0), Rgb(0xffd098), 1.5, 11) { Halo = 0 });
        return set;
    }

    static void House(Set set)
    {
        set.Boards(30, Back, Timber, 0.34f);
        set.Wall(At(0, 0, Back), 11, Gallery, Plaster);
        set.Add(DarkWood, Block(0, 10, -1, 40, 0.3, 17), Block(0, Gallery, Back + 1.5, 30, 0.25, 3.2), Block(-15, 0, -1, 0.3, 10, 17));
        set.Add(Lacquer, Block(0, Gallery - 0.35, Back + 3, 30, 0.5, 0.3));
        set.Rail(At(0, Gallery + 0.2, Back + 3), 28, Lacquer, 0.85);
        set.Add(Plaster, Block(0, Gallery, Back - 0.2, 30, 6, 0.2));
        // Eleven windows, of which −3, 0 and 3 are brighter; the remainder of −3 is 0 too, so both
        // sides match.
        for (int i = -5; i <= 5; i++) set.Lattice(At(2.5 * i, Gallery + 0.9, Back), 2.1, 2.6, i % 3 == 0 ? Rgb(0xf0a858) : Rgb(0xb8703c));
        foreach (int side in BothSides)
        {
            // Four lattices 2.3 wide at steps of 2.3 join without gaps, from 5.55 to 14.75. They
            // begin where the middle wall ends, at 5.5, and stand on the low wall of height 1.2.
            for (int i = 0; i < 4; i++) set.Lattice(At((6.7 + 2.3 * i) * side, 1.2, Back), 2.3, Gallery - 1.2, pitch: 0.38);
            set.Wall(At(10.2 * side, 0, Back), 9.4, 1.2, Plaster);
            set.Column(At(4.7 * side, 0, Back + 3.2), 9.4, Lacquer);
            set.Column(At(9.9 * side, 0, Back + 3.2), 9.4, Lacquer);
            set.Column(At(7.3 * side, 0, 0.4), 9, Lacquer, 0.36);
            set.Streamer(At(4.7 * side, 4.2, Back + 3.7), side < 0 ? "一壺邀明月" : "四海聚英雄", 0.66, 2.9, Rgb(0xe8d4a4), Palette.Ink);
        }
        set.Plaque(At(0, Gallery + 0.24, Back + 3.3), "聚賢樓"); // above the title bar in the widest windows
    }

    static void Counter(Set set)
    {
        set.Shelves(At(0, 0.9, Back + 0.6), 7, 3, 1.3, 1.05, place =>
        {
            if (set.Any(0, 1) < 0.7) set.Jar(Scale(set.Any(0.66, 0.8)) * place);
            else
                foreach (int side in BothSides) set.Vase(At(0.28 * side, 0, 0, size: set.Any(0.55, 0.8)) * place);
        });
        // Five panels of 1.3 span −3.25 to 3.25, and the six posts stand on their seams and ends.
        // The top ends at 1.2 + 0.14 = 1.34, the height that the jar, vase and bowls on it repeat.
        set.Add(Timber with { Pattern = Pattern.Planks }, Many(5, i => Block(1.3 * i - 2.6, 0, -5.8, 1.3, 1.2, 1)));
        set.Add(DarkWood, Block(0, 1.2, -5.8, 7, 0.14, 1.3), Many(6, i => Block(1.3 * i - 3.25, 0, -5.3, 0.14, 1.2, 0.12)),
            Block(0, 0, -5.3, 6.6, 0.16, 0.14));
        set.Jar(At(-2.6, 1.34, -5.6, size: 0.7));
        set.Vase(At(2.7, 1.34, -5.6, size: 0.7));
        // The remainder picks one of two stacks and the whole division the level: four bowls at
        // 1.5, three at 1.96. They rise by 0.08 but are 0.12 high, so each sits inside the one
        // below.
        set.Add(Marble, Many(7, i => Make.Lathe([(0.08, 0), (0.2, 0.12)], 8).At(1.5 + 0.46 * (i % 2), 1.34 + 0.08 * (i / 2), -5.5)));
        // The third jar rests on the first two: its x of 6.55 is midway between 5.9 and 7.2.
        foreach (var (x, y, z, size) in ((double, double, double, double)[])
                 [(5.9, 0, -6.6, 1.3), (7.2, 0, -6.8, 1.3), (6.55, 1.2, -6.8, 1.1), (8.4, 0, -6.4, 1), (4, 0, -4.8, 0.9)])
            set.Jar(At(x, y, z, -14, size));
        set.Vase(At(-8.3, 0, -6.6, size: 1.5));
        set.Plum(At(-8.3, 1.2, -6.6, size: 0.5), Rgb(0xf0b0b0), 0.3, 3);
    }
}
