/*
 * Builds a night scene from fixed numbers: three stacked terraces, with a cauldron on top and
 * lamps and banners round it. Build fills the set and calls Lamp for the seven lamps, while Night
 * is only handed over as the sky and paints when it gets a canvas. Things on the terraces repeat
 * their measures as plain numbers, a top at 1.8 and a centre at z −8, so these have to change
 * together.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>The altar of the seven stars on a summit at midnight: seven lamps on three round terraces, the Dipper over them.</summary>
static class StarAltar
{
    /// <summary>From the tip of the handle to the lip of the bowl, in pixels.</summary>
    static readonly (double X, double Y)[] s_dipper =
        [(520, 330), (660, 240), (790, 250), (950, 266), (1040, 368), (1220, 352), (1262, 232)];

    static readonly SKColor s_starlight = Rgb(0xa8d0ff);

    public static Set Build()
    {
        var set = new Set(new(3.2, 13, 520), new()
        {
            ToSun = new(0.3f, 0.8f, -0.5f), Sun = Rgb(0x38486c), Shade = (Rgb(0x5c689c), Rgb(0x404068)),
            Haze = (Rgb(0x344880), -4, -40, 0.6), Vignette = Rgb(0x60648c),
        });
        set.Sky = Night;
        set.Flagstones(36, -15, 7, Stone with { Colour = Rgb(0x787c80) }, 0.3f, 2);
        var middle = At(0, 0, -8);
        for (int tier = 0; tier < 3; tier++)
        {
            // The radii come out as 6.4, 4.8 and 3.2, which leaves ledges 1.6 wide. Each tier is
            // 0.6 high, so the top lies at 3 * 0.6 = 1.8.
            double radius = 6.4 - 1.6 * tier;
            set.Add(Move(0, 0.6 * tier, 0) * middle, Stone,
                Make.Lathe([(radius, 0), (radius, 0.12), (radius - 0.1, 0.16), (radius - 0.1, 0.46),
                    (radius + 0.05, 0.5), (radius + 0.05, 0.6)], 40));
            set.Stairs(Move(0, 0.6 * tier, radius + 0.75) * middle, 2.6, 3, Stone, 0.2, 0.33);
        }
        set.Cauldron(At(0, 1.8, -8, size: 1.15));
        set.Flame(At(0, 3.2, -8, size: 1.3), 7, Rgb(0x3880e8));
        set.Lamps.Add(new(Point(0, 4, -7), s_starlight, 1.6, 8) { Halo = 0.8 });
        // Six lamps stand 5.6 from the centre on the lowest ledge, from −81 to 81 degrees in steps
        // of 27. Lamp 3 would get 0 degrees, right on the second flight of stairs, so it goes on
        // the top terrace, and smaller.
        for (int i = 0; i < 7; i++) Lamp(set, i == 3 ? At(0, 1.8, -5.4, size: 0.55) : Move(0, 0.6, 5.6) * Turn(0, 27 * (i - 3)) * middle);
        foreach (int side in BothSides)
        {
            foreach (var (x, z, words, colour) in ((double, double, string, SKColor)[])
                     [(7.4, -3, side < 0 ? "青龍" : "白虎", side < 0 ? Teal : Rgb(0x9c9890)),
                         (9, -10, side < 0 ? "朱雀" : "玄武", side < 0 ? Crimson : Indigo)])
            {
                set.Add(DarkWood, Pole(x * side, 0, z - 0.2, 6.2, 0.06), Block(x * side, 0, z - 0.2, 0.6, 0.4, 0.6, taper: 0.6));
                set.Streamer(At(x * side, 5.8, z), words, 1.1, 3.2, colour);
            }
            set.Rail(At(12 * side, 0, -14), 14, Marble);
            set.Brazier(At(6 * side, 0, 0.4), 1.3);
        }
        return set;
    }

    static void Lamp(Set set, Matrix4x4 place)
    {
        set.Add(place, Bronze, Make.Lathe([(0.3, 0), (0.08, 0.18), (0.05, 0.6), (0.1, 0.7), (0.05, 0.8), (0.06, 1.15), (0.28, 1.32)], 9));
        set.Flame(At(0, 1.3, 0, size: 0.55) * place, 3);
        // Only the light's position goes through place; its other numbers stay the same for the
        // smaller lamp.
        set.Lamps.Add(new(Vector3.Transform(Point(0, 1.55, 0), place), Firelight, 1.1, 3.6) { Halo = 0.35 });
    }

    static void Night(SKCanvas canvas)
    {
        canvas.Sky(720, 0x0c1030, 0x18245c, 0x304888, 0x5870a8);
        canvas.Save();
        canvas.RotateDegrees(-20, 960, 300);
        canvas.Fog(300, 420, Rgb(0x8078d0).At(0.16), 5);
        canvas.Fog(300, 160, Rgb(0xb0c8f8).At(0.14), 6);
        canvas.Motes(960, 300, 1500, 170, 900, 1.1, s_starlight, 2);
        canvas.Restore();
        canvas.Motes(960, 200, 1600, 600, 500, 1.7, s_starlight);
        // Pairing the list with itself less its first star gives six lines for seven stars, as Zip
        // stops at the shorter. The stars come later and cover the joints.
        foreach (var (one, other) in s_dipper.Zip(s_dipper[1..]))
            canvas.Line(one.X, one.Y, other.X, other.Y, Palette.GoldLight.At(0.55), 2);
        foreach (var (x, y) in s_dipper)
        {
            canvas.Cloud(x, y, 70, 70, (0.08, SKColors.White), (0.2, s_starlight.At(0.45)), (1, s_starlight.At(0)));
            canvas.Path($"M{x},{y - 34} q2,32 34,34 q-32,2 -34,34 q-2,-32 -34,-34 q32,-2 34,-34 Z", Palette.Cream);
        }
        canvas.Range(720, 230, Rgb(0x1c2858), Rgb(0x3c5490), 8);
        canvas.Billows(-100, 2000, 720, 40, Rgb(0x8ca4d4), Rgb(0x48609c), 6);
    }
}
