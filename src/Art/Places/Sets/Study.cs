/*
 * Puts together a room from fixed measures and from values drawn with set.Any, which vary the
 * bamboo and the books. Build sets up light and sky, has Room make the wall, beams and blinds,
 * plants the garden behind the wall and then furnishes both sides alike by mirroring x. Books
 * fills one place at a time: the shelves call it back with a matrix for each, and Desk calls it
 * once for a smaller heap on the table.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A scholar's study in the morning: shelves of bamboo books on both sides of a round window on a bamboo garden.</summary>
static class Study
{
    /// <summary>
    /// The wall's z, the round window's radius and the height of its centre. The opening therefore
    /// reaches from 3.5 − 2.5 = 1 up to 6.
    /// </summary>
    const double Back = -6, Window = 2.5, Middle = 3.5;

    static readonly Paint s_slips = new(Rgb(0xd9b873)) { Pattern = Pattern.Planks, Outline = 0.7 };

    public static Set Build()
    {
        var set = new Set(new(3, 12, 470), new()
        {
            ToSun = new(0.22f, 0.48f, -0.85f), Sun = Rgb(0xb4a470), Shade = (Rgb(0xa0a0a4), Rgb(0x8c8070)),
            Haze = (Rgb(0xe8ecc4), -6, -24, 0.6), Vignette = Rgb(0x747078), Beams = 0.018, Shadows = 14,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(640, 0xb4d0b8, 0xe8e8bc);
            canvas.Range(640, 300, Rgb(0x94b0a0).At(0.7), Rgb(0xd0dcbc), 3, 14);
        };
        Room(set);
        set.Ground(Rgb(0x9cb070), -20, -0.2);
        // The sign alternates, so seven stems go to the left and six to the right, at least 1.2
        // from the middle, which keeps the view through the window open. Their z stays behind the
        // wall at −6.
        for (int i = 0; i < 13; i++) set.Bamboo(At((i % 2 * 2 - 1) * set.Any(1.2, 4), 0, set.Any(-15, -7.5)), set.Any(6, 8), Rgb(0x5c9050));
        foreach (int side in BothSides)
        {
            set.Shelves(At(7.3 * side, 0.1, Back + 0.6), 4, 5, 1.35, 1.1, place => Books(set, place));
            set.Streamer(At(3.7 * side, 5.7, Back + 0.2), side < 0 ? "淡泊明志" : "寧靜致遠", 0.85, 3.5, Palette.Paper, Palette.Ink);
            set.Column(At(7.2 * side, 0, -0.6), 7.6, DarkWood, 0.28);
            set.LampTree(At(4.4 * side, 0, -3.2), 1.1);
        }
        Desk(set, At(0, 0, -3.6, size: 1.2));
        set.Cauldron(At(-5, 0, 1.6, size: 0.75));
        set.Vase(At(5.3, 0, 1.6, size: 1.3));
        set.Plum(At(5.3, 1.1, 1.6, size: 0.4), Rgb(0xf0a0a0), -0.3, 3);
        set.Veils.Add((9, canvas =>
        {
            canvas.Smoke(192, 780, 420, 26, Palette.Cream.At(0.2), 50);
            canvas.Motes(880, 560, 320, 260, 60, 1.6, Rgb(0xfff0c0));
        }));
        return set;
    }

    static void Room(Set set)
    {
        set.Boards(28, Back, Timber, 0.26f);
        // The wall is a flat ring between the window's edge and a radius of 16. Point 48 falls on
        // point 0 again, which closes the ring; with 48 points instead of 49 a wedge would stay
        // open.
        set.Add(Plaster, new Shape().Net(2, 49, (outer, i) => new(Round(i / 48.0 * Math.Tau, outer == 0 ? Window : 16))));
        set.Add(DarkWood, Make.Hoop(angle => Round(angle, Window), 0.14, 0.2, steps: 48, flat: Vector3.UnitZ),
            Make.Hoop(angle => Round(angle, Window - 0.34), 0.035, 0.04, steps: 48, flat: Vector3.UnitZ),
            Many(24, i => Make.Rod(Round(Math.Tau * i / 24, Window - 0.34), Round(Math.Tau * i / 24, Window), 0.035, sides: 4)));
        set.Add(DarkWood, Block(0, 0, Back, 28, 0.5, 0.16), Block(0, 6.5, Back, 28, 0.4, 0.4),
            Block(0, 7.6, -0.6, 28, 0.5, 0.5), Block(0, 9, 1, 34, 0.2, 14));
        for (int i = -2; i <= 2; i++)
        {
            // The lowest slat hangs at 7 − drop: 6.2 for the blind before the round window and 5.8
            // for the other four.
            double drop = i == 0 ? 0.8 : 1.2;
            set.Add(Straw with { Outline = 0.5 }, Many(14, slat => Block(2.8 * i, 7 - drop + 0.09 * slat, -0.6, 2.7, 0.07, 0.03, 0)));
            set.Add(Fabric(Teal), Many(2, tape => Block(2.8 * i + 1.7 * (tape - 0.5), 6.6 - drop, -0.42, 0.09, 2, 0.02, 0)));
            set.Add(Straw, Make.Rod(Point(2.8 * i - 1.35, 7 - drop, -0.55), Point(2.8 * i + 1.35, 7 - drop, -0.55), 0.1));
        }

        // Angle 0 is the top of the window, and angles grow towards positive x, since the sine
        // gives x and the cosine y.
        static Vector3 Round(double angle, double radius) => Point(radius * Math.Sin(angle), Middle + radius * Math.Cos(angle), Back);
    }

    /// <summary>A heap of rolled books with their tags, or now and then a vase.</summary>
    static void Books(Set set, Matrix4x4 place)
    {
        if (set.Any(0, 1) < 0.15)
        {
            set.Vase(Scale(0.75) * place);
            return;
        }
        for (int row = 0, rows = (int)set.Any(2, 4); row < rows; row++)
            for (int i = 0; i < 4 - row; i++)
            {
                // Each row has one roll fewer than the row below and is centred by itself: row 0
                // lies at ±0.145 and ±0.435, row 1 at −0.29, 0 and 0.29, over the gaps. Dividing
                // by 2.0 keeps the half steps that make this work. Rows rise by 0.25, less than a
                // roll's thickness of 0.28, so that they nestle.
                var roll = Move(0.29 * (i - (3 - row) / 2.0), 0.14 + 0.25 * row, set.Any(-0.05, 0.08)) * place;
                set.Add(roll, set.Varied(s_slips, 0.15), Make.Lathe([(0.14, -0.4), (0.14, 0.4)], 7).Turned(90));
                set.Add(roll, Timber with { Outline = 0 }, Make.Lathe([(0.06, 0.4), (0.06, 0.41)], 5).Turned(90));
                if (set.Any(0, 1) < 0.3)
                    set.Add(roll, new(i % 2 == 0 ? Crimson : Palette.Paper) { Outline = 0.5 }, Block(0, -0.3, 0.44, 0.09, 0.24, 0.01, 0));
            }
    }

    static void Desk(Set set, Matrix4x4 place)
    {
        set.Rug(Move(0, 0, 2.4) * place, 6.4, 6.4, Rgb(0x5c7468));
        set.Table(place, 3.6);
        set.Mat(Move(0, 0, -1.1) * place, Indigo);
        // From here on height 0 is the table top. Rug, table and mat stand on the floor and have
        // to come before this.
        place = Move(0, Furniture.TableTop, 0) * place;
        set.Add(place, s_slips with { Pattern = Pattern.None }, Many(13, i => Block(0.1 * i - 0.6, 0, 0, 0.09, 0.03, 0.75, 0.01)),
            Make.Rod(Point(0.74, 0.1, -0.38), Point(0.74, 0.1, 0.38), 0.1));
        Books(set, At(-1.25, 0, 0, 15, 0.7) * place);
        set.Add(place, DarkWood, Many(2, i => Pole(1.1 + 0.5 * i, 0, -0.2, 0.7, 0.02)), Block(1.35, 0.68, -0.2, 0.66, 0.04, 0.04, 0),
            Block(1.25, 0, 0.25, 0.34, 0.07, 0.22));
        // The brushes end at 0.68, the underside of the bar, and so hang from it with their tips
        // 0.16 above the table.
        set.Add(place, Straw,
            Many(3, i => Make.Lathe([(0, 0.16), (0.03, 0.26), (0.012, 0.32), (0.012, 0.68)], 4).At(1.22 + 0.13 * i, 0, -0.2)));
    }
}
