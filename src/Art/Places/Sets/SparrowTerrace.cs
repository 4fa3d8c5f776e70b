/*
 * Composes a floor at height 0 with things near, below and far beyond it. Build makes the Set,
 * lays floor and rail, and calls Sparrow, Tower and Zither, each with a matrix that places it as a
 * whole. The sky is painted from far to near, so the streaks, range and billows cover what came
 * before them, the moon included.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>The Bronze Sparrow Terrace: polished stone high over the river, gauze between columns, the bird against a full moon.</summary>
static class SparrowTerrace
{
    public static Set Build()
    {
        var set = new Set(new(3, 13, 490), new()
        {
            ToSun = new(0.08f, 0.42f, -0.9f), Sun = Rgb(0x58688c), Shade = (Rgb(0x707ca0), Rgb(0x605878)),
            Haze = (Rgb(0x4c6498), -8, -70, 0.8), Vignette = Rgb(0x646888), Sinks = (-0.5, -7), Windows = 1.3, Shadows = 16,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(700, 0x141c44, 0x283c70, 0x5470a4, 0x7c90b8);
            canvas.Motes(960, 100, 1400, 420, 260, 1.5, Rgb(0xc8d8ff));
            canvas.Moon(1010, 320, 190);
            canvas.Streak(1260, 430, 560, Rgb(0x8ca0c8).At(0.7));
            canvas.Streak(720, 230, 420, Rgb(0x7c90bc).At(0.6));
            canvas.Range(660, 200, Rgb(0x344878), Rgb(0x5470a0), 7);
            canvas.Billows(-100, 2000, 680, 46, Rgb(0xb4c4e0), Rgb(0x6c84b4), 3);
        };
        set.Flagstones(28, -7, 7, Marble with { Colour = Rgb(0x848888) }, 0.42f, 2);
        set.Rail(At(0, 0, -6.7), 27.2, Marble, 1.1);
        Sparrow(set, At(0.6, 0, -6));
        foreach (int side in BothSides)
        {
            // side also shifts the height, to -5 at the left and -3 at the right, so the pair is
            // not an exact mirror.
            Tower(set, At(15.5 * side, -4 + side, -27, -20 * side));
            set.Column(At(7 * side, 0, -0.6), 7.3, Lacquer, 0.32);
            set.Curtain(At(7.1 * side, 6.8, -1), -2.8 * side, 6.8, Rgb(0xf0b4c0));
            set.Lantern(At(4.5 * side, 5, -0.6, size: 0.9), 2, 1.3, Rgb(0xf09850));
            set.StoneLantern(At(5.6 * side, 0, -5.6, size: 1.1));
            set.Lamps.Add(new(Point(5.5 * side, 2.5, 1.5), Firelight, 0.8, 7) { Halo = 0 });
        }
        set.Add(Lacquer, Block(0, 6.75, -0.6, 20, 0.5, 0.4));
        set.Swags(At(0, 6.8, -0.5), 14, 5, Rgb(0xf0b4c0), 1);
        set.Plum(At(-8.6, -1, -8, size: 1.2), Rgb(0xffc0d0), 0.45);
        set.Litter(At(-3, 0, -2), 7, 200, Rgb(0xffc8d8));
        Zither(set, At(4.7, 0, 1.6, -28));
        return set;
    }

    /// <summary>With raised wings and three long tail feathers, on a pedestal.</summary>
    static void Sparrow(Set set, Matrix4x4 place)
    {
        var bronze = Bronze with { Colour = Rgb(0xd0a050), Crease = 75 };
        set.Add(place, Marble, Make.Lathe([(1.1, 0), (1.1, 0.25), (0.8, 0.4), (0.55, 0.6), (0.5, 1.9), (0.85, 2.2), (0.85, 2.35)], 7));
        // From here on place means the top of the pedestal, enlarged by 1.2, and the bird's parts
        // and its lamp count from there. The pedestal itself has to be added before this step.
        place = At(0, 2.35, 0, size: 1.2) * place;
        set.Add(place, bronze, Make.Ball(0, 0.1, 0, 0.42, 0.2, 0.42), Pole(-0.08, 0.2, 0.1, 0.7, 0.035), Pole(0.1, 0.2, -0.1, 0.7, 0.035));
        set.Add(place, bronze, Make.Sweep([(0.65, 1, 0, 0.08, 0.08), (0.1, 1.08, 0, 0.33, 0.28),
            (-0.38, 1.35, 0, 0.25, 0.22), (-0.42, 1.85, 0, 0.1, 0.1),
            (-0.5, 2.2, 0, 0.13, 0.12), (-0.68, 2.25, 0, 0.08, 0.08), (-0.98, 2.16, 0, 0.005, 0.005)]));
        // Each pass adds one short crest feather and one long tail plume. The plume tips go from
        // (1.7, 2.25) for the first down to (2.2, 0.35) for the third.
        for (int i = 0; i < 3; i++)
        {
            set.Add(place, bronze, Feather(0.45, 0.05).Turned(0, 0, -10 - 28 * i).At(-0.5, 2.28, 0));
            set.Add(place, bronze, Make.Sweep([(0.5, 1, 0, 0.06, 0.03), (1.1, 0.95 - 0.2 * i, 0, 0.06, 0.03),
                (1.7 - 0.1 * i, 1.35 - 0.55 * i, 0, 0.13, 0.03),
                (1.9, 1.9 - 0.85 * i, 0, 0.15, 0.03), (1.7 + 0.25 * i, 2.25 - 0.95 * i, 0, 0.01, 0.01)]));
        }
        // Seven feathers fan out from nearly the same root: the length falls from 1.85 to 1.01
        // while the angle goes from -4 to -61 degrees.
        for (int i = 0; i < 7; i++)
            set.Add(place, bronze, Feather(1.85 - 0.14 * i, 0.13).Turned(0, 0, -4 - 9.5 * i).At(-0.12 + 0.04 * i, 1.2, 0.3 - 0.01 * i));
        set.Lamps.Add(new(Vector3.Transform(Point(-1, 0.2, 1.6), place), Firelight, 1.5, 5) { Halo = 0 });

        // The root lies at the origin, so Turned swings a feather about its root and At then
        // carries it to the body. It is widest at 0.55 of its length and ends almost in a point.
        static Shape Feather(double length, double width) =>
            Make.Sweep(
                [(0, 0, 0, 0.5 * width, 0.03), (-0.08 * length, 0.55 * length, 0, width, 0.03), (0.1 * length, length, 0, 0.01, 0.01)], 6);
    }

    static void Tower(Set set, Matrix4x4 place)
    {
        // The base reaches from -8 to 1, where the first storey begins. The floors are at 1, 4.3
        // and 7.6, with widths of 7, 5.7 and 4.4.
        set.Add(place, Stone, Block(0, -8, 0, 11, 9, 9, taper: 0.8));
        for (int storey = 0; storey < 3; storey++)
            new Halls(set.Mesh).Build(
                new(7 - 1.3 * storey, 5.4 - storey, 2.3, 3) { Floor = 1 + 3.3 * storey, Door = false, RoofColour = Rgb(0x4f656b) }, place);
    }

    static void Zither(Set set, Matrix4x4 place)
    {
        set.Table(place, 2.4);
        set.Mat(Move(0, 0, -1.2) * place, Rgb(0xb86078));
        set.Add(place, Timber with { Gloss = 0.4 }, Block(0, Furniture.TableTop, 0, 2, 0.14, 0.5, 0.06));
        // The strings run 0.02 above the body, whose top is at TableTop + 0.14, and lie 0.08 apart
        // from -0.16 to 0.16.
        set.Add(place, new(Palette.Cream) { Outline = 0 },
            Many(5, i => Block(0, Furniture.TableTop + 0.16, 0.08 * i - 0.16, 1.8, 0.008, 0.012, 0)));
    }
}
