/*
 * Layers a grove in one Set: dark trunks and foliage far off, fog, five sacred trees in a row, and
 * before them a pool with its plants. Build does the planting, calls SacredTree for each crown and
 * then Pool, which adds its flowers through Lotus. Trees and flowers bring their own lamps. Places
 * and sizes draw on the set's seeded chance, so the order of the calls is part of the picture.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A sacred grove before daybreak: five trees, each nobler than the last, behind a pool of still water.</summary>
static class Grove
{
    /// <summary>In the colours of the rarities. Their trunks stand 320 pixels apart, the middle one at x 960.</summary>
    static readonly SKColor[] s_crowns = [Rgb(0xc4ccb8), Rgb(0x74a46c), Rgb(0x6c98b8), Rgb(0xb084b4), Rgb(0xf0a444)];

    public static Set Build()
    {
        // MirrorLevel is the height of the water's surface in Pool, 0.02; change both or neither.
        var set = new Set(new(4, 13, 350), new()
        {
            ToSun = new(-0.45f, 0.75f, -0.3f), Sun = Rgb(0x48645c), Shade = (Rgb(0x788c90), Rgb(0x485864)),
            Haze = (Rgb(0x4c8888), -7, -34, 0.92), Vignette = Rgb(0x406070), MirrorLevel = 0.02,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(620, 0x14303c, 0x2c5c64, 0x64a09c);
            canvas.Cloud(900, 300, 700, 420, (0, Rgb(0xb4e0c8).At(0.5)), (1, Rgb(0xb4e0c8).At(0)));
        };
        set.Ground(Rgb(0x647c58), -40);
        foreach (var (i, crown) in s_crowns.Index()) SacredTree(set, At(4.2 * (i - 2), 0, -8), crown, 0.84 + 0.03 * i);
        for (int i = 0; i < 26; i++)
        {
            // A shake of at most 1 on a spacing of 2.3 keeps the trunks in order from left to
            // right, and z keeps them behind the sacred trees at -8.
            double x = 2.3 * (i - 12.5) + set.Any(-1, 1), z = set.Any(-32, -14), radius = set.Any(0.3, 0.7);
            set.Add(new(Rgb(0x34484c)) { Outline = 0, Crease = 80 }, Make.Sweep(
                [(x, 0, z, 1.8 * radius, radius), (x, 1.2, z, radius, radius), (x + set.Any(-0.6, 0.6), 8, z, 0.8 * radius, radius),
                    (x + set.Any(-2, 2), 18, z, 0.6 * radius, radius)]));
        }
        // The leaves form an arch: y falls with the square of the distance from the middle, from
        // 7.2 to about 5.7 at the ends, give or take 0.2.
        for (int i = 0; i < 15; i++)
            set.Foliage(At(1.25 * (i - 7), 7.2 - 0.03 * (i - 7) * (i - 7) + set.Any(-0.2, 0.2), set.Any(-0.6, 0.6), size: 1.15),
                Rgb(0x40745c), 0.55);
        for (int i = 0; i < 14; i++) set.Foliage(At(2.4 * (i - 6.5), 0.3, set.Any(-13, -11), size: set.Any(1, 1.6)), Rgb(0x3c6c58), 0.7);
        for (int i = 0; i < 12; i++)
            set.Foliage(At(3.6 * (i - 5.5), set.Any(8.5, 11), set.Any(-22, -17), size: set.Any(2.4, 3.2)), Rgb(0x2c5850), 0.5);
        Pool(set);
        // At z -10 the fog covers trunks and undergrowth but passes behind the sacred trees. The
        // next veil, at 9, lies before trees and pool alike.
        set.Veils.Add((-10, canvas => canvas.Fog(510, 220, Rgb(0x9cd0c4).At(0.45))));
        set.Veils.Add((9, canvas =>
        {
            foreach (double x in (double[])[240, 470, 560, 860, 1130])
                canvas.Stroke(Rgb(0xd0f4d8).At(0.045), (30, 80, 0), (x, -20), (x + 190, 360), (x + 400, 780));
            canvas.Motes(960, 600, 1100, 380, 110, 3, Rgb(0xd8f890));
        }));
        return set;
    }

    static void SacredTree(Set set, Matrix4x4 place, SKColor crown, double size)
    {
        set.Add(place, Stone, Make.Lathe([(1.5, 0), (1.5, 0.2), (1.25, 0.2), (1.25, 0.42), (1.05, 0.42)], 7));
        set.Tree(At(0, 0.4, 0, size: size) * Matrix4x4.CreateScale(0.8f, 1.1f, 0.8f) * place, crown, set.Any(-0.06, 0.06));
        set.Add(place, Fabric(Crimson) with { Outline = 0.5 },
            Many(6, i => Block(0.4 * i - 1, set.Any(2.5, 2.9), 0.2, 0.06, 1.1, 0.01, 0)));
        set.Cauldron(At(0, 0.42, 0.8, size: 0.42) * place);
        set.Lamps.Add(new(place.Translation + Point(0, 3.8, 2.2), crown.Lighter(0.5f), 1.5, 5.5) { Halo = 0 });
        set.Lamps.Add(new(place.Translation + Point(0, 3.8, -1.5), crown, 0.6, 5) { Halo = 1 });
    }

    static void Pool(Set set)
    {
        // Depth squeezes the disc to half axes of 7.4 and 4.88. The bank below uses 7.5 and 4.95
        // round the same z of -0.4, so its stones follow the water's edge.
        set.Add(new(Mirror: 0.55f), At(0, 0, -0.4), new(Rgb(0x1c4450)) { Outline = 0 },
            Make.Lathe([(7.4, 0), (7.4, 0.02)], 30, depth: 0.66));
        var plants = new Plants(set.Mesh);
        for (int i = 0; i < 46; i++)
        {
            double angle = Math.Tau * i / 46, x = 7.5 * Math.Sin(angle), z = 4.95 * Math.Cos(angle) - 0.4;
            set.Crag(At(x, 0, z), Stone with { Colour = Rgb(0x84948c) }, set.Any(0.35, 0.65), set.Any(0.1, 0.26));
            plants.Grass(1.1 * x, z - 0.4, 0.7, i, Rgb(0x7ca868));
            // Angle 0 is nearest the viewer, so this lets through i 5 to 16 and 28 to 39, the two
            // sides, and keeps front and back free of lilies.
            if (i % 23 is < 5 or > 16) continue;
            plants.WaterLily(x * set.Any(0.62, 0.88), z * 0.8, set.Any(0.25, 0.42), flowering: false);
            if (i % 3 == 0) Lotus(set, At(x * set.Any(0.55, 0.75), 0.06, z * 0.8));
        }
        foreach (int side in BothSides) set.StoneLantern(At(7.3 * side, 0, -1.4));
    }

    static void Lotus(Set set, Matrix4x4 place)
    {
        // Two rings of seven petals, the outer leaning by 62 degrees, the inner by 30. Steps of 51
        // degrees come to 357, nearly a full round, and lean added to the turn keeps the rings
        // from lining up.
        foreach (var (lean, colour) in ((double, uint)[])[(62, 0xe880a0), (30, 0xf8b8b8)])
            set.Add(new(Glow: 1.35f), place, new(Rgb(colour)) { Shade = 0.4, Outline = 0.6, Crease = 85 },
                Many(7, i => Make.Sweep([(0, 0, 0, 0.03, 0.02), (0, 0.16, 0.02, 0.085, 0.025), (0, 0.33, -0.03, 0.004, 0.004)],
                    5).Turned(lean, 51 * i + lean)));
        set.Lamps.Add(new(place.Translation + Point(0, 0.25, 0), Rgb(0xffa8a0), 0.9, 1.8) { Halo = 0.2 });
    }
}
