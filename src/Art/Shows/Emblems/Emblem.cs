using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>
/// How one kind of skill looks. Shows lie over the figures, so each leaves the middle open for the one who stands there:
/// feet at the origin, head at −2.2, facing right.
/// </summary>
abstract class Emblem(char sign, uint light, uint deep)
{
    protected const float Chest = -1.15f;

    /// <summary>Seconds of a cast: it breaks out, the skill lands, the ink begins to run out, it is gone.</summary>
    protected const float Breaks = 0.3f, Lands = 0.6f, Dries = 0.95f, Over = 1.35f;

    const float SignSize = 1.75f, MinorSignSize = 0.8f;

    /// <summary>The caster and the middle of the picture over him.</summary>
    static readonly SKRect s_heart = new(-1.4f, -5.6f, 1.4f, -0.6f);

    static readonly Vector2 s_minorSign = new(0, -3.45f);

    protected static readonly SKColor Ink = Palette.Outline, Dust = Rgb(0xf3e2bc);

    /// <summary>Places round a figure, from the back to the front, and how tall something may be there without hiding him.</summary>
    protected static readonly (float X, float Y, float Tall)[] Crown =
    [
        (-1.3f, -0.75f, 1), (1.35f, -0.7f, 0.92f), (-2.1f, -0.3f, 0.7f), (2.15f, -0.35f, 0.76f), (-2.35f, 0.3f, 0.46f), (2.4f, 0.3f, 0.42f),
        (-1.5f, 0.8f, 0.3f), (1.55f, 0.8f, 0.33f), (-0.55f, 1.05f, 0.2f), (0.5f, 1.05f, 0.18f),
    ];

    protected SKColor Light { get; } = Rgb(light);

    protected SKColor Deep { get; } = Rgb(deep);

    /// <summary>Where the character of a cast is written.</summary>
    protected virtual Vector2 SignPlace => new(0, -4.7f);

    public (string Name, Show Show)[] Stages() =>
    [
        ("cast", new(Over, (brush, time) => Perform(brush, time * Over)) { Telling = [s_heart, Blot(SignPlace, SignSize)] }),
        ("hit", new(0.55, Hit)),
        ("mark", new(2.4, Mark) { Loops = true }),
        ("bullet", new(0.5, Bullet) { Loops = true, Flies = true }),
        ("swing", new(0.65, Attack)),
        ("minor", new(1, Minor) { Telling = [Blot(s_minorSign, MinorSignSize)] }),
        ("nick", new(0.3, Nick)),
    ];

    /// <summary>What rises round the caster. The brush dries by itself towards the end.</summary>
    protected abstract void Cast(ShowBrush brush, float second);

    /// <summary>On whom the skill lands: there at once and soon gone.</summary>
    protected abstract void Hit(ShowBrush brush, float part);

    /// <summary>A lasting state, small and flat, for it may lie round the feet or over the head.</summary>
    protected abstract void Mark(ShowBrush brush, float turn);

    /// <summary>Its tip is at the origin.</summary>
    protected abstract void Bullet(ShowBrush brush, float turn);

    /// <summary>The way of the weapon in a basic attack, at the target; it arrives after a quarter of its time.</summary>
    protected virtual void Swipe(ShowBrush brush, float part) => brush.Crescent(-1.9f, -1, part, 1.65f, -125, 40, Deep, 0.9f);

    /// <summary>How far the parts of a cast have shot up, one after the other.</summary>
    protected static float Risen(float second, int which = 0) => Pop(Part(second - 0.014f * which, Breaks, Breaks + 0.22f));

    /// <summary>From when it breaks out to the end.</summary>
    protected static float Since(float second) => Part(second, Breaks, Over);

    protected void Impact(ShowBrush brush, float part, float size = 1.7f) => brush.Impact(0.15f, Chest, part, size, Light, Deep);

    /// <summary>Some of a motif circle the origin, smaller at the back.</summary>
    protected static void Orbit(ShowBrush brush, Motif motif, float turn, int count, float size, SKColor? colour = null, float degrees = 0)
    {
        for (int i = 0; i < count; i++)
        {
            var way = ShowBrush.Way(360 * (turn + (float)i / count));
            brush.Stamp(motif, 0.75f * way.X, 0.24f * way.Y, size * (0.85f + 0.2f * way.Y), degrees + 10 * way.X, colour);
        }
    }

    /// <summary>What a bullet leaves behind it.</summary>
    protected void Trail(ShowBrush brush, float turn, float length, float width)
    {
        brush.Streak(Motifs.Stroke, new(-length, 0.05f * Swing(turn)), new(-0.15f, 0), width, Deep.At(0.85));
        brush.Streak(Motifs.Ray, new(-0.8f * length, 0), new(-0.15f, 0), 0.35f * width, Light);
    }

    /// <summary>Small things fall behind a bullet.</summary>
    protected static void Wake(ShowBrush brush, Motif motif, float turn, float size, SKColor? colour = null)
    {
        for (int i = 0; i < 4; i++)
        {
            float own = (turn + i / 4f) % 1;
            brush.Stamp(motif, -0.6f - 1.9f * own, (i % 2 - 0.5f) * (0.3f + 0.6f * own), size * (1 - own), 0, colour);
        }
    }

    static SKRect Blot(Vector2 place, float signSize) => Area.Square(place.X, place.Y, 1.35f * signSize);

    /// <summary>A basic attack: the raised weapon glints, then it comes.</summary>
    void Attack(ShowBrush brush, float part)
    {
        brush.Stamp(Motifs.Twinkle, -2.4f, -2.2f, 0.7f * Swell(Part(part, 0.1f, 0.48f)), 120 * part, Light);
        Swipe(brush, Part(part, 0.4f, 1));
    }

    /// <summary>An auto skill is only announced, so that the active ones stand out.</summary>
    void Minor(ShowBrush brush, float second)
    {
        brush.Shock(Part(second, 0.1f, 0.9f), 2.1f, Deep);
        brush.Rays(0, Chest, Part(second, 0.1f, 0.5f), 9, 1.1f, 2.8f, Light, 220);
        brush.Dry = Part(second, 0.75f, 1);
        brush.Sign(sign, s_minorSign.X, s_minorSign.Y, Part(second, 0.1f, 0.26f), MinorSignSize, Light, Deep);
    }

    /// <summary>The hit of a basic attack. There are many, so it is only a spark.</summary>
    void Nick(ShowBrush brush, float part)
    {
        brush.Rays(0.2f, Chest, part, 7, 0.25f, 1.4f, Deep);
        brush.Stamp(Motifs.Burst, 0.2f, Chest, 1.2f * (1 - Part(part, 0.15f, 0.7f)), 30 * part, Light);
    }

    void Perform(ShowBrush brush, float second)
    {
        Gather(brush, Part(second, 0, Breaks + 0.06f));
        brush.Shock(Part(second, Breaks, Over - 0.2f), 3.6f, Deep);
        brush.Rays(0, Chest, Part(second, Breaks - 0.02f, Lands), 12, 1.2f, 4.6f, Light, 240);
        brush.Dry = Part(second, Dries, Over);
        Cast(brush, second);
        brush.Dry = Part(second, Dries + 0.1f, Over);
        float x = Show.Fitted(Blot(SignPlace, SignSize), brush.RoomBehind).MidX;
        brush.Sign(sign, x, SignPlace.Y, Part(second, Lands - 0.16f, Lands), SignSize, Light, Deep);
    }

    /// <summary>Before it breaks out, strokes are drawn in towards the caster.</summary>
    void Gather(ShowBrush brush, float part)
    {
        if (part >= 1) return;
        float near = part * part, width = Math.Min(1, 1.6f * Swell(part));
        brush.GroundRing(2.6f - 1.7f * near, 0.4f * width, Deep);
        for (int i = 0; i < 9; i++)
        {
            float from = 40 * i + 110 * near, radius = (2.9f - 1.9f * near) * (0.8f + 0.3f * Chance(i, 1));
            if (i % 3 == 0) brush.Arc(Motifs.Stroke, 0, Chest - 0.2f, radius, from, from + 70, 0.4f * width, Ink, 0.85f);
            else brush.Arc(Motifs.Sliver, 0, Chest - 0.2f, radius, from, from + 42, 0.24f * width, i % 3 == 1 ? Light : Deep, 0.85f);
        }
    }
}
