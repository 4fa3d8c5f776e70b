/*
 * Paints one moment of a moving piece of scenery from the time alone: nothing is kept between
 * frames, so SceneryLife makes a new value for each stir it shows and calls Paint. Paint picks the
 * method for the kind, and Turn derives from the seconds how far each of its numbered things has
 * come. SceneryLife runs its show at scale 1, so places and sizes are multiplied by unit here to
 * become pixels before they reach the brush.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>From <see cref="Snow"/> on they are weather, which passes before the figures.</summary>
public enum StirKind { Fire, Ripples, Glints, Waterfall, Star, Snow, Leaves, Sand }

/// <summary>One moment of one <see cref="Stir"/>. Places are in its own units, y downwards.</summary>
readonly struct StirShows(ShowBrush brush, Vector2 origin, float unit, float seconds, float alpha)
{
    static readonly SKColor s_spark = Rgb(0xffd070), s_glint = Rgb(0xffc080), s_leaf = Rgb(0xe8e4a0), s_sand = Rgb(0xfff0c8);

    public void Paint(StirKind kind)
    {
        // A new kind needs a case here, or nothing is painted. Its place in the enum counts too,
        // for SceneryLife hides only kinds before Snow behind figures.
        switch (kind)
        {
            case StirKind.Fire: Fire(); break;
            case StirKind.Ripples: Ripples(SKColors.White); break;
            case StirKind.Glints: Ripples(s_glint); break;
            case StirKind.Waterfall: Waterfall(); break;
            case StirKind.Star: Stamp(Motifs.Twinkle, default, Swell(Turn(2.6f)), 90 * Turn(2.6f), s_sand); break;
            case StirKind.Snow: Fall(Motifs.Twinkle, 56, 7, 0.3f, SKColors.White); break;
            case StirKind.Leaves: Fall(Motifs.Leaf, 10, 9, 0.42f, s_leaf); break;
            case StirKind.Sand: Sand(); break;
        }
    }

    /// <summary>How far one of several things is that take so many seconds each, 0 to 1.</summary>
    float Turn(float length, int which = 0) => (seconds / length + Chance(which, 1)) % 1;

    void Stamp(Motif motif, Vector2 at, float size, float degrees, SKColor colour, float opacity = 1) =>
        brush.Stamp(motif, origin.X + unit * at.X, origin.Y + unit * at.Y, unit * size, degrees, colour.At(alpha * opacity));

    void Streak(Vector2 tail, Vector2 head, float width, SKColor colour, float opacity) =>
        brush.Streak(Motifs.Ray, origin + unit * tail, origin + unit * head, unit * width, colour.At(alpha * opacity));

    /// <summary>The origin is the heart of the flame.</summary>
    void Fire()
    {
        for (int i = -1; i <= 1; i++)
        {
            float height = (i == 0 ? 1.3f : 0.9f) * (1 + 0.13f * Swing(2.3f * seconds + 0.37f * i) + 0.06f * Swing(5.1f * seconds + i));
            brush.Wave(i == 0 ? Motifs.Flame : Motifs.Tongue, origin.X + unit * 0.2f * i, origin.Y + unit * 0.3f, unit * height, 0.12f * i,
                2.2f * seconds + 0.3f * i, i > 0 ? -1.25f : 1.25f, 0.09f, SKColors.White.At(alpha));
            // One spark per flame, every 1.3 s. At flown 0.5 it has risen to 1.25 above the origin
            // and shrunk to 0.1; at the end its size nears 0, so its jump back into the flame is
            // not seen.
            float flown = Turn(1.3f, i + 1);
            Stamp(Motifs.Drop, new(0.22f * i + 0.15f * Swing(flown + 0.3f * i), -0.6f - 1.3f * flown), 0.2f * (1 - flown), -90, s_spark);
        }
    }

    /// <summary>Crests that rise, drift with the current and sink.</summary>
    void Ripples(SKColor colour)
    {
        for (int i = 0; i < 3; i++)
        {
            float own = Turn(3.2f, i), half = 0.35f + 0.4f * Swell(own);
            // i * 2 % 3 - 1 gives -1, 1, 0, so the rows lie round -0.7, 0.7 and 0 instead of on a
            // slanting line. Each drifts 0.9 to the right in its turn.
            var middle = new Vector2(0.7f * (i * 2 % 3 - 1) + 0.9f * (own - 0.5f), 0.2f * (i - 1) + 0.04f * Swing(own));
            Streak(middle - new Vector2(half, 0), middle + new Vector2(half, 0), 0.13f, colour, 0.9f * Swell(own));
        }
    }

    /// <summary>The origin is where the water lands.</summary>
    void Waterfall()
    {
        for (int i = 0; i < 9; i++)
        {
            // Squaring own makes the water speed up as it falls: y is -2.3 at 0, -1.75 at 0.5 and
            // -0.1 at 1. Meanwhile the strands spread from 60 % to their full width.
            float own = Turn(1.1f, i), x = 0.1f * (i - 4) * (0.6f + 0.4f * own), y = -2.3f + 2.2f * own * own;
            Streak(new(x, y - 0.25f - 0.5f * own), new(x, y), 0.09f, i % 2 == 0 ? Rgb(0x6ca0b0) : SKColors.White, Swell(own));
        }
        for (int i = 0; i < 4; i++)
        {
            float own = Turn(2.4f, i), side = i % 2 * 2 - 1;
            Stamp(Motifs.Cloud, new(side * (0.2f + 0.9f * own), 0.1f - 0.3f * own), 0.6f + 0.7f * own, 0,
                SKColors.White, 0.45f * Swell(own));
        }
    }

    /// <summary>Small things sail down over the whole field.</summary>
    void Fall(Motif motif, int count, float length, float size, SKColor colour)
    {
        for (int i = 0; i < count; i++)
        {
            // A larger near shortens the fall and enlarges the thing, which gives depth: at 1 it
            // takes length seconds, at 0.75 a third longer at three quarters of the size.
            float near = 0.6f + 0.6f * Chance(i, 2), own = Turn(length / near, i);
            var at = new Vector2(28 * (i + 0.5f) / count - 13 - 3 * own + 0.5f * Swing(2 * own + Chance(i, 3)), 12 * own - 8.5f);
            Stamp(motif, at, size * near, 50 * i + 500 * own * Either(i, 4), colour, 2 * Swell(own));
        }
    }

    /// <summary>Veils of it run over the ground.</summary>
    void Sand()
    {
        for (int i = 0; i < 9; i++)
        {
            float own = Turn(2.6f, i);
            // The nine rows lie 0.8 apart. A head moves 8 to the right in its turn and its tail
            // stays to the left, so the veil points where it goes.
            var head = new Vector2(11 * Either(i, 2) + 8 * (own - 0.5f), 0.8f * i - 3.6f - 0.3f * own);
            Streak(head - new Vector2(1 + 2.5f * Swell(own), -0.1f), head, 0.14f, s_sand, 0.7f * Swell(own));
        }
    }
}
