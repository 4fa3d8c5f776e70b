/*
 * Sets a tower far behind a parapet and lets painted clouds hide the ground between. Build fixes
 * the light, stores the sky, adds Tower, crags, pines and the near wall to one Set, and appends
 * the veils with the farther one first, as Veils asks. Tower, crags and pines lie behind both
 * veils, the wall, braziers and flags before them, so a thing moved across z -24 or -12 changes
 * which clouds cover it.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A beacon tower that climbs out of a sea of clouds in the last light, seen from the wall that leads to it.</summary>
static class Beacon
{
    static readonly SKColor s_lit = Rgb(0xffe0b4), s_cloud = Rgb(0xd49c98);

    public static Set Build()
    {
        var set = new Set(new(3, 13, 560), new()
        {
            ToSun = new(-0.85f, 0.25f, 0.05f), Sun = Rgb(0xb87840), Shade = (Rgb(0x8880a8), Rgb(0x987080)),
            Haze = (Rgb(0xc89498), -8, -110, 0.8), Vignette = Rgb(0x807890), Sinks = (-3, -9), Shadows = 44, Windows = 1.35,
        });
        set.Sky = canvas =>
        {
            canvas.Sky(1000, 0x343c70, 0x7c6490, 0xe89880, 0xf8c890, 0xc89098, 0x9c7c9c);
            canvas.Orb(540, 470, 62, Rgb(0xfff4d0), Rgb(0xffb870));
            canvas.Streak(520, 380, 620, Rgb(0xfcc8a0).At(0.7));
            canvas.Streak(1500, 260, 520, Rgb(0xd89c9c).At(0.6));
            canvas.Range(680, 250, Rgb(0x84688c), Rgb(0xc8909c), 17, 7);
            canvas.Billows(-100, 2000, 670, 34, s_lit, Rgb(0xe8b098), 1);
            canvas.Billows(-100, 2000, 740, 54, s_lit, s_cloud, 2);
        };
        Tower(set, At(0, -4.4, -34, 24, 1.2));
        foreach (var (x, y, z, size) in ((double, double, double, double)[])[(-17, -9, -26, 3),
            (-21, -9, -28, 2.2), (19, -9, -30, 3.4), (14.5, -10, -28, 2.2),
            (-4, -10, -31, 2.6), (4.5, -10, -31, 2.4)])
            set.Crag(At(x, y, z, size: size), Stone with { Colour = Rgb(0x8c8088) }, 0.9, 1.7);
        set.Pine(At(18.6, 2, -30, size: 0.9), Rgb(0x486860), -0.4);
        set.Pine(At(-17, 0.6, -26, size: 0.7), Rgb(0x486860));
        set.Flagstones(24, -2.4, 7, Stone with { Colour = Rgb(0x807c74) }, 0.12f, 1.4);
        new Landmarks(set.Mesh).Wall(At(0, -0.5, -2.2), 0, 26, 0.6, 0.36);
        foreach (int side in BothSides)
        {
            set.Brazier(At(4.6 * side, 0, -1), 1.4, 1.5);
            set.Flag(At(7 * side - 0.8, 0, -2.6), side < 0 ? "登" : "峰", Crimson, 6.4);
        }
        set.Veils.Add((-24, canvas =>
        {
            canvas.Billows(560, 900, 500, 26, s_lit.At(0.85), s_cloud.At(0.8), 8);
            canvas.Billows(1020, 1400, 400, 24, s_lit.At(0.8), s_cloud.At(0.7), 9);
            canvas.Motes(990, 120, 120, 110, 40, 2, Rgb(0xffa030));
        }));
        set.Veils.Add((-12, canvas =>
        {
            canvas.Billows(-100, 2000, 830, 70, s_lit, s_cloud, 4);
            canvas.Billows(-100, 2000, 920, 90, Rgb(0xf4c4ac), Rgb(0xac84a0), 5);
        }));
        return set;
    }

    static void Tower(Set set, Matrix4x4 place)
    {
        const int storeys = 4;
        const double storey = 3.1, foot = 1.6;
        // The wall starts 7 below the tower's own zero and is 7 + foot high, so its top meets the
        // first hall's floor at 1.6.
        new Landmarks(set.Mesh).Wall(Move(0, -7, 0) * place, 0, 9.6, 7 + foot, 9.6);
        for (int i = 0; i < storeys; i++)
        {
            // For i from 0 to 3 the widths are 6.6, 5.75, 4.9 and 4.05 and the floors 1.6, 4.7,
            // 7.8 and 10.9.
            double width = 6.6 - 0.85 * i;
            new Halls(set.Mesh).Build(new(width, width, 2.2, 3) { Floor = foot + storey * i, Door = i == 0, RoofHeight = 1.7, Eaves = 1.2,
                RoofColour = Rgb(0x4f656b) }, place);
            // Half the width plus 1.1 keeps the lanterns outside the walls as the storeys shrink:
            // 4.4 from the middle at the bottom, 3.125 at the top.
            foreach (int side in BothSides)
                set.Lantern(At(side * (width / 2 + 1.1), foot + storey * i + 1.9, width / 2 + 1.1, size: 0.7) * place, 0.5, 0);
        }
        // One storey above the last floor, at 14 in the tower's units; place scales that by 1.2
        // and lowers it by 4.4, which makes 12.4 in the scene.
        var top = Move(0, foot + storey * storeys, 0) * place;
        set.Add(top, Stone, Block(0, -0.3, 0, 2.4, 1, 2.4, taper: 1.2));
        set.Brazier(At(0, 0.2, 0, size: 1.9) * top, 1.2, 0.7);
    }
}
