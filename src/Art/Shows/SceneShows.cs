/*
 * Maps names to shows that a brush paints anew for each moment, from the time alone and without
 * stored state. Time runs from 0 to 1 over a show's seconds, and y grows downwards. Lasting and
 * OnScreen set the flags, while Burst, Halo and Round paint what several entries need or repeat.
 * Crests loop only after an hour: their time is turned back into seconds and divided by CrestTime,
 * so after 3 seconds the painter gets 1.25 and must accept values far above 1.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>Effects that belong to no skill: markers, stars, the glow of precious things.</summary>
static class SceneShows
{
    /// <summary>Seconds in which a crest unfolds, and for which it then stays.</summary>
    const float CrestTime = 2.4f, Hour = 3600;

    static readonly SKColor s_dust = Rgb(0xf3e4c2), s_spark = Rgb(0xffe08a), s_blood = Rgb(0xd8553a);
    /// <summary>
    /// Centred on 0,0 and 88 to 100 units high, so that the sizes given to Mote compare and shapes
    /// turn about their middle.
    /// </summary>
    static readonly SKPath s_star = Shapes.Star(0, 0, 50), s_petal = Shapes.Svg("M0,-44 C34,-24 26,24 0,44 C-26,24 -34,-24 0,-44 Z"),
        s_arrow = Shapes.Svg("M0,44 L38,-4 H16 V-44 H-16 V-4 H-38 Z"), s_ray = Shapes.Svg("M0,-50 L14,10 L0,50 L-14,10 Z"),
        s_coin = Shapes.Circle(0, 0, 44);

    public static readonly Show Flash = new(0.4, static (brush, time) => brush.Glow(0, -1, 1.2f, s_spark, 1 - time));

    /// <summary>
    /// Entries are set through the indexer, so a name used twice raises no error: the later show
    /// replaces the earlier.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Show> All = new Dictionary<string, Show>
    {
        // These go on until somebody ends them.
        ["dust"] = Lasting(0.9, FightShows.Dust),
        ["skill_veil"] = new(0.3, FightShows.Veil) { Loops = true, Covers = true },
        ["skill_light"] = Lasting(0.5, FightShows.Limelight),
        ["focus"] = Lasting(1.2, static (brush, time) =>
            brush.Mote(s_arrow, 0, -0.3f - 0.12f * MathF.Abs(MathF.Sin(MathF.PI * time)), 0.5f, 0, Palette.Alert)),
        ["ground_ring"] = Lasting(3, static (brush, time) =>
        {
            // A whole sine wave fits into one round, so the light has the same strength at the end
            // as at the start and the loop doesn't jump.
            brush.Glow(0, 0, 1.1f, Palette.Gold, 0.35f + 0.1f * MathF.Sin(MathF.Tau * time));
            brush.Ring(0, 0, 1.15f, 0.42f, Palette.Gold, 0.05f, 0.9f);
            // Six rays a sixth of a turn apart, on the same 1.15 by 0.42 ellipse as the ring. If
            // the ring changes, these numbers must follow.
            for (int i = 0; i < 6; i++) Round(brush, s_ray, time + i / 6f, 1.15f, 0.42f, 0.22f, Palette.GoldLight);
        }),
        ["ground_petals"] = Lasting(6, static (brush, time) =>
        {
            for (int i = 0; i < 12; i++)
            {
                // Each petal runs the same course a twelfth later than the one before. For i = 3
                // at time 0.9, own is 0.15.
                float own = (time + i / 12f) % 1, side = 1.3f * MathF.Sin(4 * own + i);
                // Falls from -2.6 to the ground at 0. The last factor is 0 at both ends and 1
                // halfway, so the leap back to the top isn't seen.
                brush.Mote(s_petal, side, -2.6f * (1 - own), 0.16f, 360 * own + 40 * i, Rgb(0xeebfb6), 4 * own * (1 - own));
            }
        }),
        ["star_sparkle"] = OnScreen(true, 1.4,
            static (brush, time) => brush.Mote(s_star, 0, 0, 0.5f + 0.05f * MathF.Sin(MathF.Tau * time), 0, s_spark)),
        ["flying_treasure"] = Lasting(0.6, static (brush, time) =>
        {
            brush.Glow(0, 0, 0.5f, s_spark, 0.8f);
            brush.Mote(s_coin, 0, 0, 0.42f, 0, Palette.Gold);
            // Sways by 0.12 with size 0.2, and 0.32 is less than the 0.42 of the coin beneath, so
            // it never leaves it.
            brush.Mote(s_coin, 0.12f * MathF.Sin(MathF.Tau * time), 0, 0.2f, 0, Palette.GoldLight, 0.8f);
        }),
        ["chest_glow"] = Lasting(2.6, static (brush, time) =>
        {
            brush.Glow(0, 0, 1.2f, s_spark, 0.3f + 0.12f * MathF.Sin(MathF.Tau * time));
            for (int i = 0; i < 12; i++)
            {
                // Bright peaks at 1 halfway up and sets both the size, 0.1 to 0.24, and the
                // strength.
                float own = (time + i / 12f) % 1, bright = 4 * own * (1 - own);
                brush.Mote(s_star, MathF.Sin(2.4f * i), 0.4f - 1.4f * own, 0.1f + 0.14f * bright, 120 * own, s_spark, bright);
            }
        }),
        ["hall_glow"] = OnScreen(true, 3, static (brush, time) => Halo(brush, time, Palette.Gold)),
        ["glow_orange"] = OnScreen(true, 2.4, static (brush, time) => Halo(brush, time, Palette.Of(Rarity.Orange))),
        ["glow_violet"] = OnScreen(true, 2.4, static (brush, time) => Halo(brush, time, Palette.Of(Rarity.Violet))),
        ["glow_red"] = OnScreen(true, 2.4, static (brush, time) => Halo(brush, time, Palette.Of(Rarity.Red))),
        ["victory_crest"] = OnScreen(true, Hour, static (brush, time) => FightShows.Triumph(brush, time * Hour / CrestTime, '勝')),
        ["merit_crest"] = OnScreen(true, Hour, static (brush, time) => FightShows.Triumph(brush, time * Hour / CrestTime, '功')),
        ["defeat_crest"] = OnScreen(true, Hour, static (brush, time) => FightShows.Rout(brush, time * Hour / CrestTime)),
        ["challenge_body"] = Lasting(2, static (brush, time) => Halo(brush, time, s_blood)),

        // These are over soon.
        ["fight_start"] = new(1.6, FightShows.Start) { Covers = true },
        ["victory"] = new(CrestTime, FightShows.Victory),
        ["skill_band"] = OnScreen(false, 1.4, FightShows.Band),
        ["death"] = new(1.5, FightShows.Death),
        ["star_won"] = OnScreen(false, 0.7, static (brush, time) =>
        {
            // Shrinks from 1.7 to 0.9, fast at first, while turning upright; it is fully visible
            // after a third of the time.
            brush.Mote(s_star, 0, 0, 0.9f + 0.8f * (1 - time) * (1 - time), 40 * (1 - time), s_spark, Math.Min(1, 3 * time));
            Burst(brush, time, 0, s_ray, s_spark, 8, 0.9f);
        }),
        ["star_lost"] = OnScreen(false, 0.5,
            static (brush, time) => brush.Mote(s_star, 0, 0.2f * time, 0.9f, 0, Rgb(0x5a4034), Math.Min(1, 3 * time))),
        ["challenge_clash"] = new(0.6, FightShows.Clash),
        ["war_hit"] = new(0.5, FightShows.Clash),
        ["war_clash"] = new(0.8, static (brush, time) =>
        {
            // The dust is painted first so that the clash stands in front of it.
            brush.Billow(0, 0, time, 1.2f, 1.1f, s_dust, 1);
            FightShows.Clash(brush, time);
        }),
    };

    /// <summary>
    /// A looping painter should give the same picture at time 0 and 1, or the repeat shows as a
    /// jerk.
    /// </summary>
    static Show Lasting(double seconds, Action<ShowBrush, float> paint) => new(seconds, paint) { Loops = true };

    /// <summary>Fills a rectangle of the interface.</summary>
    static Show OnScreen(bool loops, double seconds, Action<ShowBrush, float> paint) => new(seconds, paint) { Loops = loops, Flat = true };

    /// <summary>Rays that shoot outwards and vanish.</summary>
    static void Burst(ShowBrush brush, float time, float y, SKPath ray, SKColor colour, int count, float reach)
    {
        for (int i = 0; i < count; i++)
        {
            // The root makes rays start fast and slow down, and odd ones get three quarters of the
            // way. With reach 0.9 at time 0.25, even rays are 0.585 out and odd ones 0.44.
            float angle = MathF.Tau * i / count, away = reach * (0.3f + 0.7f * MathF.Sqrt(time)) * (i % 2 == 0 ? 1 : 0.75f);
            // Angle 0 points up and angles run clockwise, so turning the upright shape by the same
            // angle, with 57.3 degrees to the radian, makes it point outwards.
            brush.Mote(ray, away * MathF.Sin(angle), y - away * MathF.Cos(angle), 0.95f * (1 - time), angle * 57.3f, colour, 1 - time);
        }
    }

    /// <summary>A breathing light with sparks that rise in it.</summary>
    static void Halo(ShowBrush brush, float time, SKColor colour)
    {
        brush.Glow(0, 0, 1.15f + 0.08f * MathF.Sin(MathF.Tau * time), colour, 0.6f);
        for (int i = 0; i < 7; i++)
        {
            // Seven sparks, each a seventh of a round apart. Their strength, at most 0.75, is 0
            // when own wraps from 1 to 0, which hides the jump from -0.9 back to 0.8.
            float own = (time + i / 7f) % 1;
            brush.Mote(s_star, 0.8f * MathF.Sin(2.1f * i), 0.8f - 1.7f * own, 0.11f, 90 * own, SKColors.White, 3 * own * (1 - own));
        }
    }

    /// <summary>
    /// Turn counts whole rounds, so values above 1 need no wrapping: 0 is the right end, 0.25 the
    /// lowest point. The shape itself stays upright.
    /// </summary>
    static void Round(ShowBrush brush, SKPath shape, float turn, float width, float height, float size, SKColor colour) =>
        brush.Mote(shape, width * MathF.Cos(MathF.Tau * turn), height * MathF.Sin(MathF.Tau * turn), size, 0, colour);
}
