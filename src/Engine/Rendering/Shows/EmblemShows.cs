/*
 * Builds the skill effects as a table of shows, one for each pairing of an emblem with a stage. An
 * emblem gives the shape and two colours; a stage gives the duration and the method that paints
 * it. Find hands out a show by a name such as "fire_cast", and its closure passes emblem, brush
 * and time to Cast, Hit, Mark or Bullet. These keep no state: a frame follows from time alone,
 * which their formulas expect to run from 0 to 1, and the scatter comes from Chance.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// The effects of skills. Each kind of skill has a shape and two colours; how these gather, burst, stay and fly is the
/// same for all.
/// </summary>
static class EmblemShows
{
    /// <summary>A part of a show that looks random but is the same every time, 0 to 1.</summary>
    static float Chance(int mote, uint what) => Noise.Speck(mote, 7, what);

    sealed record Emblem(SKPath Shape, SKColor Light, SKColor Deep)
    {
        public Emblem(string shape, uint light, uint deep) : this(Shapes.Svg(shape), Rgb(light), Rgb(deep)) { }

        /// <summary>
        /// A third of the signs are deep: of the ten in Cast, numbers 0, 3, 6 and 9.
        /// </summary>
        public SKColor Of(int mote) => mote % 3 == 0 ? Deep : Light;
    }

    /// <summary>
    /// Shapes are drawn around the origin, roughly within -50 … 50, with negative y upwards. The
    /// key becomes the first half of the show's name. This table and s_stages must stay above
    /// s_shows, because static fields are initialized in the order of the text.
    /// </summary>
    static readonly Dictionary<string, Emblem> s_emblems = new()
    {
        ["fire"] = new("M0,-50 C30,-20 34,10 20,36 Q0,52 -20,36 C-34,10 -10,2 0,-50 Z", 0xffb347, 0xe2552c),
        ["flood"] = new("M0,-46 C16,-16 32,4 30,20 A30,28 0 0 1 -30,20 C-32,4 -16,-16 0,-46 Z", 0x8fd0e0, 0x3c88b0),
        ["thunder"] = new("M10,-50 L-24,6 L-2,6 L-12,50 L26,-10 L4,-10 Z", 0xfff0a0, 0xb89af0),
        ["ice"] = new("M0,-50 L16,-14 L12,34 L0,50 L-12,34 L-16,-14 Z", 0xe4f6fa, 0x8fc0d8),
        ["wind"] = new("M-46,12 C-30,-36 30,-36 46,0 C26,-16 -16,-18 -46,12 Z", 0xe6f2e0, 0x9fc8a8),
        ["rock"] = new("M-36,20 L-30,-22 L4,-40 L36,-14 L30,28 L-6,40 Z", 0xc0ae90, 0x8a765c),
        ["poison"] = new("M-30,0 A30,30 0 1 1 30,0 A30,30 0 1 1 -30,0 Z", 0xb6dc6a, 0x6f8f3a),
        ["heal"] = new("M0,-44 C30,-20 30,20 0,44 C-30,20 -30,-20 0,-44 Z", 0xc8f0b4, 0x5fb27a),
        ["slash"] = new("M-46,30 C-30,-20 10,-46 48,-40 C10,-24 -16,0 -46,30 Z", 0xffffff, 0xe8c878),
        ["arrow"] = new("M0,-50 L14,-24 L5,-26 V50 H-5 V-26 L-14,-24 Z", 0xf2e6c8, 0xb98a4a),
        ["charge"] = new("M0,-40 L34,0 V24 L0,-14 L-34,24 V0 Z", 0xf6d49a, 0xc06a3a),
        ["roar"] = new("M-44,4 C-20,-34 20,-34 44,4 L32,14 C14,-12 -14,-12 -32,14 Z", 0xffd9a0, 0xd8643a),
        ["wall"] = new("M0,-44 C14,-32 30,-32 38,-32 C38,6 26,32 0,46 C-26,32 -38,6 -38,-32 C-30,-32 -14,-32 0,-44 Z", 0xf0d890, 0x7f98a8),
        ["scheme"] = new("M-20,-44 H20 V44 L0,34 L-20,44 Z", 0xf6ecd6, 0x9a7fb0),
        ["inspire"] = new("M0,-46 L13,-14 L46,-14 L20,8 L30,42 L0,22 L-30,42 L-20,8 L-46,-14 L-13,-14 Z", 0xffe690, 0xe89a3c),
        ["city"] = new("M-38,-18 H38 V18 H-38 Z", 0xd8c8a4, 0x9a8668),
    };

    static readonly Dictionary<string, (double Seconds, Action<Emblem, ShowBrush, float> Paint)> s_stages = new()
    {
        ["cast"] = (1.0, Cast),
        ["hit"] = (0.6, Hit),
        ["mark"] = (2.4, Mark),
        ["bullet"] = (0.5, Bullet),
    };

    /// <summary>
    /// 16 emblems times 4 stages make 64 shows. Only bullets and marks loop, so only their painters
    /// must end where they began. A name that came up twice would make ToDictionary throw and the
    /// class unusable.
    /// </summary>
    static readonly Dictionary<string, Show> s_shows = (
        from emblem in s_emblems
        from stage in s_stages
        select (Name: $"{emblem.Key}_{stage.Key}", Show: new Show(stage.Value.Seconds, (brush, time) => stage.Value.Paint(emblem.Value, brush, time)) { Flies = stage.Key == "bullet", Loops = stage.Key is "bullet" or "mark" }))
        .ToDictionary(entry => entry.Name, entry => entry.Show);

    public static IEnumerable<string> Names => s_shows.Keys;

    /// <summary>
    /// Gives null for an unknown name.
    /// </summary>
    public static Show? Find(string name) => s_shows.GetValueOrDefault(name);

    /// <summary>A ring opens at the feet, and the signs of the skill rise from it.</summary>
    static void Cast(Emblem emblem, ShowBrush brush, float time)
    {
        // The root opens the ring quickly: half its width at a quarter of the time. Fading stays 1
        // until two thirds have passed, then falls to 0 at the end.
        float opening = MathF.Sqrt(time), fading = Math.Min(1, 3 * (1 - time));
        brush.Glow(0, -0.9f, 0.6f + 0.9f * opening, emblem.Deep, 0.5f * fading);
        brush.Ring(0, 0, 1.3f * opening, 0.5f * opening, emblem.Light, 0.09f * fading, fading);
        brush.Ring(0, 0, 1.0f * opening, 0.38f * opening, emblem.Deep, 0.05f, 0.8f * fading);
        for (int i = 0; i < 10; i++)
        {
            // Each sign has its own clock, starting up to 0.23 late and running 1.3 times as fast,
            // so that even the last one reaches 1 by the end. Steps of 0.63 spread ten signs over
            // one full turn.
            float own = time * 1.3f - 0.3f * Chance(i, 1), angle = 0.63f * i + 2.2f * time;
            if (own <= 0) continue;
            // Fades in until own is 1/6 and out from 2/3 to 1. The clamp matters because own can
            // reach 1.3, where the alpha would turn negative.
            float away = 1.05f * (1 - 0.6f * own), alpha = Math.Min(1, 6 * own) * Math.Clamp(3 * (1 - own), 0, 1);
            brush.Mote(emblem.Shape, away * MathF.Cos(angle), 0.35f * away * MathF.Sin(angle) - 2.4f * own, 0.40f + 0.18f * Chance(i, 2),
                30 * MathF.Sin(3 * angle), emblem.Of(i), alpha);
        }
    }

    /// <summary>A flash, and the signs fly apart.</summary>
    static void Hit(Emblem emblem, ShowBrush brush, float time)
    {
        // The white flash is gone after 2/7 of the time, while out1 starts fast and slows down: at
        // 0.5 it is already 0.75.
        float flash = Math.Max(0, 1 - 3.5f * time), out1 = 1 - (1 - time) * (1 - time);
        brush.Glow(0, -1.1f, 0.5f + 1.1f * out1, emblem.Light, 0.85f * (1 - time));
        brush.Disc(0, -1.1f, 0.45f * flash, SKColors.White, flash);
        brush.Ring(0, -1.1f, 1.25f * out1, 1.25f * out1, emblem.Deep, 0.12f * (1 - time), 1 - time);
        for (int i = 0; i < 9; i++)
        {
            float angle = 0.7f * i + 0.5f * Chance(i, 3), away = (0.7f + 0.7f * Chance(i, 4)) * out1;
            // The term with time squared lets the signs drop as if by weight. 57.3 turns radians
            // into degrees, and 90 more points the upright shapes along their flight.
            brush.Mote(emblem.Shape, away * MathF.Cos(angle), -1.1f + away * MathF.Sin(angle) + 0.9f * time * time, 0.56f * (1 - 0.5f * time),
                angle * 57.3f + 90, emblem.Of(i), Math.Min(1, 2.5f * (1 - time)));
        }
    }

    /// <summary>A few signs circle slowly as long as the state lasts.</summary>
    static void Mark(Emblem emblem, ShowBrush brush, float time)
    {
        for (int i = 0; i < 4; i++)
        {
            // One whole turn per loop, so the end joins the start without a jump. A positive sine
            // is the near side, where signs are larger and denser: size 0.30 … 0.42, alpha 0.5 …
            // 1.
            float angle = MathF.Tau * (time + i / 4f), near = MathF.Sin(angle);
            brush.Mote(emblem.Shape, 0.55f * MathF.Cos(angle), 0.16f * near, 0.36f + 0.06f * near, 12 * MathF.Sin(2 * angle), emblem.Of(i), 0.75f + 0.25f * near);
        }
    }

    /// <summary>One sign flies ahead of its trail.</summary>
    static void Bullet(Emblem emblem, ShowBrush brush, float time)
    {
        brush.Glow(0, 0, 0.5f, emblem.Deep, 0.7f);
        // Painted from the far end, so that nearer signs cover farther ones. Number 5 lies 1.1
        // behind with size 0.11 and alpha 0.1; from number 7 on, both would be negative, so a
        // longer trail needs smaller steps.
        for (int i = 5; i > 0; i--)
            brush.Mote(emblem.Shape, -0.22f * i, 0.05f * MathF.Sin(MathF.Tau * time + i), 0.46f - 0.07f * i, 90, emblem.Deep, 0.5f - 0.08f * i);
        brush.Mote(emblem.Shape, 0, 0, 0.66f, 90, emblem.Light);
    }
}
