/*
 * Lays out a terrace at height 0 with the city far below and behind it, which is why the distant
 * halls get negative floors and GateTower starts its wall 8 down. Build makes the Set and calls
 * GateTower for each side. Halls and Landmarks are given the Set's mesh, while sky and veils are
 * painters on a flat canvas.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>The palace terrace at dawn: the sun rises between two gate towers, over the roofs of the capital in the mist.</summary>
static class Palace
{
    static readonly SKColor s_tiles = Rgb(0x4f656b), s_mist = Rgb(0xf8dcb8);

    public static Set Build()
    {
        var set = new Set(new(3.2, 13, 470), new()
        {
            ToSun = new(-0.12f, 0.3f, -0.95f), Sun = Rgb(0x906834), Shade = (Rgb(0xa09cb4), Rgb(0xa88478)),
            Haze = (Rgb(0xf0c8a8), -6, -90, 0.85), Vignette = Rgb(0x887490), Sinks = (-2, -7.5), Shadows = 16,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(720, 0x687ca0, 0xb8a8b0, 0xf8c8a0, 0xfcdcac, 0xf0ccb0);
            canvas.Orb(860, 380, 108, Rgb(0xe45c3c), Rgb(0xffc888));
            canvas.Streak(1080, 430, 520, Rgb(0xfcd8b0).At(0.75));
            canvas.Streak(560, 250, 460, Rgb(0xfcd8b8).At(0.7));
            canvas.Streak(1380, 170, 400, Rgb(0xf0ccb8).At(0.6));
            canvas.Range(570, 190, Rgb(0xa490a4).At(0.85), Rgb(0xe4bca8), 25);
        };
        set.Flagstones(28, -6, 7, Marble with { Colour = Rgb(0xaca498) }, 0.3f, 2);
        // The disc is stood upright for Projected and laid flat again afterwards. The 7.4 is a
        // little more than its width of 2 * 3.6 = 7.2, and the 0.02 lifts it off the flagstones.
        set.Add(new(Mirror: 0.25f, Picture: Motifs.Rosette(Rgb(0xb8985c).At(0.7))), At(0, 0.02, 0), new(Rgb(0x6c5c5c)) { Outline = 0.6 },
            Make.Lathe([(3.6, -0.01), (3.6, 0)], 40).Turned(90).Projected(default, Vector3.UnitX, 7.4).Turned(-90));
        set.Rail(At(0, 0, -5.7), 27.2, Marble, 1.05);
        foreach (int side in BothSides)
        {
            GateTower(set, At(11 * side, 0, -20, -14 * side));
            set.Cauldron(At(5.4 * side, 0, -4, size: 1.15));
            set.Column(At(7.5 * side, 0, 0), 8, Lacquer, 0.42);
            set.Streamer(At(6.2 * side, 7.4, -0.6), side < 0 ? "天下" : "歸心", 1, 3.4, Crimson, Palette.BrightGold);
            set.Lamps.Add(new(Point(4 * side, 3, 4), Firelight, 0.5, 10) { Halo = 0 });
        }
        // A hall wider than 9 gets two storeys, so 10 does and 9 does not. The widest is 16 on a
        // floor at -5.4, then 12.5 on one at -1.7.
        foreach (var (x, z, width) in ((double, double, double)[])[(0, -46, 16), (-15, -58, 10), (15, -58, 10),
            (-9, -32, 7), (9, -32, 7), (-28, -50, 9),
            (28, -50, 9)])
            for (int storey = 0; storey < (width > 9 ? 2 : 1); storey++)
                new Halls(set.Mesh).Build(new(width - 3.5 * storey, 6 - 2 * storey, 2.6 - storey, 7) { Floor = 3.7 * storey - 5.4,
                    RoofHeight = 2,
                    RoofColour = s_tiles }, At(x, 0, z));
        // -26 lies between the gate towers at z = -20 and the nearest halls at -32, which sets the
        // fog behind the one and before the other.
        set.Veils.Add((-26, canvas => canvas.Fog(690, 110, s_mist.At(0.5))));
        // The plumes stand at 960 - 508 = 452 and 960 + 508 = 1468 on the canvas; they do not
        // follow the cauldrons when those are moved.
        set.Veils.Add(
            (-4.4, canvas => Array.ForEach(BothSides, side => canvas.Smoke(960 + 508 * side, 630, 300, 34, Palette.Cream.At(0.16), 40))));
        return set;
    }

    static void GateTower(Set set, Matrix4x4 place)
    {
        new Landmarks(set.Mesh).Wall(Move(0, -8, 0) * place, 0, 5.4, 10.6, 4.6);
        new Halls(set.Mesh).Build(new(4, 3, 2.2, 3) { Floor = 2.7, Door = false, RoofColour = s_tiles }, place);
        new Halls(set.Mesh).Build(new(2.9, 2.2, 1.5, 3) { Floor = 5.8, Door = false, Eaves = 1.1, RoofColour = s_tiles }, place);
    }
}
