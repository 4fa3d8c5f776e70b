/*
 * Builds a garden mirrored about x = 0: Build makes the Set, calls Pavilion once and Wall for each
 * side, and sets tables and planting in a loop where side flips x and yaw. Pavilion and Wall work
 * in their own frame and multiply each part by place, with the left factor acting first, so one
 * matrix moves the whole building.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A spring evening under plum trees: an open pavilion by a pond, and six tables in a bow before it.</summary>
static class PlumGarden
{
    static readonly SKColor s_pink = Rgb(0xf096a0), s_tiles = Rgb(0x56686e);

    public static Set Build()
    {
        var set = new Set(new(4.2, 13, 380), new()
        {
            ToSun = new(0.75f, 0.42f, -0.25f), Sun = Rgb(0x9c7444), Shade = (Rgb(0xa8a0b4), Rgb(0x9c8484)),
            Haze = (Rgb(0xe4b8a8), -3, -38, 0.8), Vignette = Rgb(0x887890), Shadows = 22,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(480, 0x7c7ca4, 0xc8a0ac, 0xf4c8a4, 0xf8dcb0);
            canvas.Orb(1420, 300, 46, Rgb(0xfff0c8), Rgb(0xffc888));
            canvas.Range(500, 300, Rgb(0x9484a4).At(0.7), Rgb(0xc8a4ac).At(0.6), 12);
            canvas.Range(570, 190, Rgb(0x7c7894), Rgb(0xd4b0a8), 5, 7);
        };
        set.Ground(Rgb(0x708458), -24);
        set.Add(Stone with { Colour = Rgb(0x8c8478) }, Make.Lathe([(8.3, 0), (8.3, 0.05)], 40, depth: 0.72).At(0, 0, -0.8));
        // The 0.72 squeezes the disc after the picture is projected on it, so drawing and edge
        // narrow together and match the oval paving below, which has the same depth factor.
        set.Add(new(Picture: Motifs.Rosette(Palette.Ink.At(0.16))), At(0, 0.07, -0.8), new(Rgb(0x9c9484)) { Outline = 0.6 },
            Make.Lathe([(7.8, -0.02), (7.8, 0)], 40).Turned(90).Projected(default, Vector3.UnitX, 16)
                .Turned(-90).By(Matrix4x4.CreateScale(1, 1, 0.72f)));
        Pavilion(set, At(0, 0, -11.5));
        foreach (int side in BothSides)
        {
            foreach (var (x, z, yaw) in ((double, double, double)[])[(1.7, -3.6, 8), (4.2, -1.8, 30), (4.3, 1.2, 48)])
            {
                set.Meal(At(x * side, 0.07, z, -yaw * side, 0.9));
                // The first Move acts in the table's own frame, so the mat keeps its 1.25 from the
                // table at any yaw. The second matrix has to stay equal to the one given to Meal.
                set.Mat(Move(0, 0, -1.25) * At(x * side, 0.07, z, -yaw * side, 0.9), Crimson);
            }
            Wall(set, At(15 * side, 0, -17));
            set.StoneLantern(At(4.9 * side, 0, -7));
            set.Plum(At(8.6 * side, 0, -4.5, size: 1.4), s_pink, -0.3 * side);
            set.Plum(At(10 * side, 0, -13, size: 1.3), side < 0 ? Rgb(0xf4dcd4) : s_pink, 0.1 * side, 3);
            set.Crag(At(7.6 * side, 0, -7.4), Stone, 0.7, 0.8 + 0.3 * side);
            set.Foliage(At(9.6 * side, 0.4, -3.4), Rgb(0x62845c), 0.7);
            set.Foliage(At(6.4 * side, 0.5, -9, size: 1.2), Rgb(0x62845c), 0.7);
            set.Litter(At(5 * side, 0.06, -1), 7, 420, s_pink.Lighter(0.3f));
        }
        set.Veils.Add((9, canvas => canvas.Motes(960, 420, 1100, 520, 70, 3, Rgb(0xffc4c8))));
        return set;
    }

    static void Pavilion(Set set, Matrix4x4 place)
    {
        const double floor = 0.72, eaves = 4.7;
        set.Add(place, Marble, Block(0, 0, 0, 8.6, floor, 6, 0.06));
        set.Stairs(Move(0, 0, 4.3) * place, 3.4, 3, Marble);
        foreach (int side in BothSides)
        {
            foreach (var (x, z) in ((double, double)[])[(1.9, 2.4), (3.7, 2.4), (3.7, -2.4)])
                set.Column(Move(x * side, floor, z) * place, eaves - floor, Lacquer, 0.17);
            // Centre 2.8 and length 1.5 put the rail from 2.05 to 3.55, between the columns at 1.9
            // and 3.7, and keep the middle free for the stairs.
            set.Rail(Move(2.8 * side, floor, 2.4) * place, 1.5, Lacquer, 0.7);
            // A negative width hangs the cloth inwards: from 3.6 it reaches 3.6 - 1.7 = 1.9, where
            // the inner column stands.
            set.Curtain(Move(3.6 * side, eaves - 0.2, 2.1) * place, -1.7 * side, 3.6, Rgb(0xf0dcc0));
            set.Lantern(At(4.5 * side, eaves - 0.8, 3.2, size: 0.8) * place, 0.6);
        }
        set.Add(place, new(Teal), Block(0, eaves - 0.3, 0, 7.8, 0.36, 5.2));
        set.Roof(Move(0, eaves, 0) * place, 10.4, 7.6, 2.6, s_tiles);
        set.Plaque(At(0, eaves - 0.85, 3, size: 0.7) * place, "煮酒亭");
        set.Screen(Move(0, floor, -1.6) * place, 4.4, 2.3, Motifs.Landscape(1.9), new(Palette.Paper));
        set.Cauldron(At(0, floor, 0.8, size: 0.7) * place);
        set.Lamps.Add(new(Vector3.Transform(Point(0, 3, 0.5), place), Firelight, 0.8, 6) { Halo = 0.7 });
    }

    /// <summary>Whitewashed, with tiles on top and round windows.</summary>
    static void Wall(Set set, Matrix4x4 place)
    {
        set.Add(place, new(Rgb(0xf0e6d8)), Block(0, 0, 0, 22, 2.9, 0.4));
        // One sloping sheet: as down goes from 0 to 1 the height falls from 3.4 to 2.85, just
        // under the wall's top at 2.9, and the edge comes 0.7 forward.
        set.Add(place, new(s_tiles) { Pattern = Pattern.Tiles },
            Cloth(2, 2, (across, down) => Point(22 * (across - 0.5), 3.4 - 0.55 * down, 0.7 * down), 12, 0.5));
        for (int i = -2; i <= 2; i++) set.Lattice(Move(4.2 * i, 1.1, 0.22) * place, 1.2, 1.2, pitch: 0.24);
    }
}
