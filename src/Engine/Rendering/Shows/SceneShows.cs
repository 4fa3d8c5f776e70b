/*
 * Holds a table of named effects, each a Show made of a length in seconds and a painter that draws
 * a single moment. Callers find an effect by name in All; Flash stands apart as a field. Lasting
 * and OnScreen set the flags of a Show, and several effects share the painters Burst, Halo, Dust
 * and Clash. The painters keep nothing between calls: they work out the picture from time, which
 * they treat as running from 0 to 1, so a looping effect must hide the step from 1 back to 0.
 * Smaller y is higher up.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Engine.Rendering;

/// <summary>Effects that belong to no skill: dust, markers, victory, the glow of precious things.</summary>
static class SceneShows
{
    static readonly SKColor s_dust = Rgb(0xf3e4c2), s_spark = Rgb(0xffe08a), s_blood = Rgb(0xd8553a);
    /// <summary>
    /// Petal, arrow and ray are drawn around 0, 0. The ray stands upright, and Burst relies on that
    /// when it turns rays outwards.
    /// </summary>
    static readonly SKPath s_star = Shapes.Star(0, 0, 50), s_petal = Shapes.Svg("M0,-44 C34,-24 26,24 0,44 C-26,24 -34,-24 0,-44 Z"),
        s_arrow = Shapes.Svg("M0,44 L38,-4 H16 V-44 H-16 V-4 H-38 Z"), s_ray = Shapes.Svg("M0,-50 L14,10 L0,50 L-14,10 Z"),
        s_coin = Shapes.Circle(0, 0, 44);

    public static readonly Show Flash = new(0.4, static (brush, time) => brush.Glow(0, -1, 1.2f, s_spark, 1 - time));

    public static readonly IReadOnlyDictionary<string, Show> All = new Dictionary<string, Show>
    {
        // These go on until somebody ends them.
        ["dust"] = Lasting(0.9, Dust),
        ["focus"] = Lasting(1.2, static (brush, time) =>
            brush.Mote(s_arrow, 0, -0.3f - 0.12f * MathF.Abs(MathF.Sin(MathF.PI * time)), 0.5f, 0, Palette.Alert)),
        ["ground_ring"] = Lasting(3, static (brush, time) =>
        {
            // The strength swings between 0.25 and 0.45 in one whole wave, so it meets itself
            // where the loop starts again.
            brush.Glow(0, 0, 1.1f, Palette.Gold, 0.35f + 0.1f * MathF.Sin(MathF.Tau * time));
            brush.Ring(0, 0, 1.15f, 0.42f, Palette.Gold, 0.05f, 0.9f);
            // Round counts in whole turns: six rays, 60° apart, circle once in three seconds on
            // the same ellipse as the ring.
            for (int i = 0; i < 6; i++) Round(brush, s_ray, time + i / 6f, 1.15f, 0.42f, 0.22f, Palette.GoldLight);
        }),
        ["ground_petals"] = Lasting(6, static (brush, time) =>
        {
            for (int i = 0; i < 12; i++)
            {
                // Petals start a twelfth of a run apart. The sway doesn't end where it began, but
                // the opacity below is 0 at both ends and 1 halfway, which hides the jump.
                float own = (time + i / 12f) % 1, side = 1.3f * MathF.Sin(4 * own + i);
                brush.Mote(s_petal, side, -2.6f * (1 - own), 0.16f, 360 * own + 40 * i, Rgb(0xeebfb6), 4 * own * (1 - own));
            }
        }),
        ["card_star"] = OnScreen(true, 1.4, static (brush, time) => brush.Mote(s_star, 0, 0, 0.5f + 0.05f * MathF.Sin(MathF.Tau * time), 0, s_spark)),
        ["flying_treasure"] = Lasting(0.6, static (brush, time) =>
        {
            brush.Glow(0, 0, 0.5f, s_spark, 0.8f);
            brush.Mote(s_coin, 0, 0, 0.42f, 0, Palette.Gold);
            brush.Mote(s_coin, 0.12f * MathF.Sin(MathF.Tau * time), 0, 0.2f, 0, Palette.GoldLight, 0.8f);
        }),
        ["hall_glow"] = OnScreen(true, 3, static (brush, time) => Halo(brush, time, Palette.Gold)),
        ["glow_orange"] = OnScreen(true, 2.4, static (brush, time) => Halo(brush, time, Palette.Of(Rarity.Orange))),
        ["glow_violet"] = OnScreen(true, 2.4, static (brush, time) => Halo(brush, time, Palette.Of(Rarity.Violet))),
        ["glow_red"] = OnScreen(true, 2.4, static (brush, time) => Halo(brush, time, Palette.Of(Rarity.Red))),
        ["challenge_body"] = Lasting(2, static (brush, time) => Halo(brush, time, s_blood)),

        // These are over soon.
        ["fight_start"] = new(1.6, static (brush, time) => Burst(brush, time, 0, s_ray, Palette.Gold, 14, 1.6f)),
        ["victory"] = new(2.4, Victory),
        ["star_won"] = OnScreen(false, 0.7, static (brush, time) =>
        {
            // The size drops from 1.7 to 1.1 at half time and 0.9 at the end, while the tilt goes
            // evenly from 40° to 0.
            brush.Mote(s_star, 0, 0, 0.9f + 0.8f * (1 - time) * (1 - time), 40 * (1 - time), s_spark, Math.Min(1, 3 * time));
            Burst(brush, time, 0, s_ray, s_spark, 8, 0.9f);
        }),
        ["star_lost"] = OnScreen(false, 0.5, static (brush, time) => brush.Mote(s_star, 0, 0.2f * time, 0.9f, 0, Rgb(0x5a4034), Math.Min(1, 3 * time))),
        ["challenge_clash"] = new(0.6, Clash),
        ["war_hit"] = new(0.5, Clash),
        ["war_clash"] = new(0.8, static (brush, time) =>
        {
            Clash(brush, time);
            Dust(brush, time);
        }),
    };

    static Show Lasting(double seconds, Action<ShowBrush, float> paint) => new(seconds, paint) { Loops = true };

    /// <summary>Fills a rectangle of the interface.</summary>
    static Show OnScreen(bool loops, double seconds, Action<ShowBrush, float> paint) => new(seconds, paint) { Loops = loops, Flat = true };

    /// <summary>Puffs behind somebody's heels.</summary>
    static void Dust(ShowBrush brush, float time)
    {
        for (int i = 0; i < 6; i++)
        {
            float own = (time + i / 6f) % 1;
            // The sine scatters the puffs without random numbers, so each keeps its place from
            // frame to frame. A puff rises, grows from 0.12 to 0.42 and has faded to 0 when it
            // starts anew.
            brush.Glow(0.4f * MathF.Sin(2.4f * i) - 0.15f, -0.08f - 0.35f * own, 0.12f + 0.3f * own, s_dust, 0.75f * (1 - own));
        }
    }

    /// <summary>Where weapon meets armour.</summary>
    static void Clash(ShowBrush brush, float time)
    {
        brush.Glow(0, -1.1f, 0.9f, s_spark, 0.9f * (1 - time));
        Burst(brush, time, -1.1f, s_ray, s_spark, 11, 0.9f);
        brush.Mote(s_star, 0, -1.1f, 0.7f * (1 - time), 30 * time, SKColors.White, 1 - time);
    }

    static void Victory(ShowBrush brush, float time)
    {
        // Over in the first half. After that the time is held at 1, where Burst gives its rays
        // size 0 and opacity 0.
        Burst(brush, Math.Min(1, 2 * time), -1.6f, s_ray, Palette.Gold, 16, 2.2f);
        for (int i = 0; i < 16; i++)
        {
            // Each piece leaves 0.02 later than the one before: the first lands at time 0.71, the
            // last at 0.93, so all are gone before the end. The angles, −0.4 to −2.65 radians, fan
            // out upwards.
            float own = Math.Clamp(time * 1.4f - 0.02f * i, 0, 1), angle = -0.4f - 0.15f * i;
            // The term 3 · own² pulls like gravity: pieces climb first, then drop. The opacity
            // gets below 1 only in the last third of the flight.
            brush.Mote(i % 2 == 0 ? s_petal : s_star, 2.6f * own * MathF.Cos(angle), -1.6f + 2.2f * own * MathF.Sin(angle) + 3 * own * own, 0.3f, 500 * own + 30 * i,
                i % 3 == 0 ? Palette.Vermilion : s_spark, 3 * (1 - own));
        }
    }

    /// <summary>Rays that shoot outwards and vanish.</summary>
    static void Burst(ShowBrush brush, float time, float y, SKPath ray, SKColor colour, int count, float reach)
    {
        for (int i = 0; i < count; i++)
        {
            // The root makes rays fast at first: from 0.3 of the reach to 0.65 after a quarter of
            // the time. Every second ray gets three quarters as far.
            float angle = MathF.Tau * i / count, away = reach * (0.3f + 0.7f * MathF.Sqrt(time)) * (i % 2 == 0 ? 1 : 0.75f);
            // Angle 0 is straight up, as the ray itself stands, so the same angle in degrees (57.3
            // to a radian) points it outwards.
            brush.Mote(ray, away * MathF.Sin(angle), y - away * MathF.Cos(angle), 0.95f * (1 - time), angle * 57.3f, colour, 1 - time);
        }
    }

    /// <summary>A breathing light with sparks that rise in it.</summary>
    static void Halo(ShowBrush brush, float time, SKColor colour)
    {
        brush.Glow(0, 0, 1.15f + 0.08f * MathF.Sin(MathF.Tau * time), colour, 0.6f);
        for (int i = 0; i < 7; i++)
        {
            float own = (time + i / 7f) % 1;
            // A spark climbs from 0.8 to −0.9 and is invisible at both ends, so its return to the
            // bottom isn't seen.
            brush.Mote(s_star, 0.8f * MathF.Sin(2.1f * i), 0.8f - 1.7f * own, 0.11f, 90 * own, SKColors.White, 3 * own * (1 - own));
        }
    }

    /// <summary>
    /// The turn is in whole turns, width and height are half axes; the shape itself stays upright.
    /// </summary>
    static void Round(ShowBrush brush, SKPath shape, float turn, float width, float height, float size, SKColor colour) =>
        brush.Mote(shape, width * MathF.Cos(MathF.Tau * turn), height * MathF.Sin(MathF.Tau * turn), size, 0, colour);
}
