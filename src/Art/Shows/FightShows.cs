using Qingshi.Engine.Drawing;
using static Qingshi.Art.Shows.Beats;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Shows;

/// <summary>The moments of a fight that belong to no skill.</summary>
static class FightShows
{
    static readonly SKColor s_ink = Palette.Outline, s_dust = Rgb(0xf3e2bc), s_red = Rgb(0xc8341f),
        s_gold = Rgb(0xffd970), s_night = Rgb(0x0a0818);

    /// <summary>Two strokes rush at each other, and 戰 stands where they meet.</summary>
    public static void Start(ShowBrush brush, float time)
    {
        const float y = -1.6f;
        float met = Out(Part(time, 0, 0.22f));
        brush.Dry = Part(time, 0.68f, 1);
        for (int side = -1; side <= 1; side += 2)
        {
            brush.Streak(Motifs.Stroke, new(14 * side, y - 1.1f * side), new(side * (11 - 12 * met), y + 0.1f * side), 3.2f, s_ink);
            brush.Streak(Motifs.Stroke, new(12 * side, y - 0.2f * side), new(side * (11 - 10.5f * met), y + 0.7f * side),
                1.1f, side < 0 ? s_gold : s_red);
        }
        brush.Rays(0, y, Part(time, 0.2f, 0.6f), 16, 2.4f, 6.5f, s_gold);
        brush.Sign('戰', 0, y, Part(time, 0.14f, 0.26f), 4.2f, Palette.Cream, s_red);
        brush.Scatter(Motifs.Drop, 0, y, Part(time, 0.2f, 0.9f), 14, 7, 0.7f, s_ink);
    }

    /// <summary>勝 between flags, in a wheel of golden strokes.</summary>
    public static void Victory(ShowBrush brush, float time)
    {
        brush.Dry = Part(time, 0.8f, 1);
        Triumph(brush, time, '勝');
    }

    /// <summary>
    /// The same as the head of a result panel: it stays, and the wheel turns on. One unit of its time is that of the show.
    /// </summary>
    public static void Triumph(ShowBrush brush, float time, char sign)
    {
        float open = Pop(Part(time, 0.03f, 0.2f));
        for (int i = 0; i < 18; i++)
        {
            var way = ShowBrush.Way(20 * i + 25 * time) * open;
            brush.Streak(Motifs.Stroke, way * (i % 2 == 0 ? 5.7f : 4.7f), way * 1.8f, 0.8f, i % 2 == 0 ? s_gold : Palette.Cream);
        }
        for (int i = 0; i < 4; i++)
        {
            float side = i % 2 * 2 - 1;
            brush.Stamp(Motifs.Flag, 1.3f * side, 2.6f, (i < 2 ? 6.2f : 5.4f) * open, side * (i < 2 ? 20 : 48) * open,
                wide: side * (1 + 0.06f * Swing(5 * time + 0.3f * i)));
        }
        brush.Sign(sign, 0, 0, Part(time, 0, 0.1f), 4, s_gold, s_red);
        for (int side = -1; side <= 1; side += 2)
            brush.Stamp(Motifs.Cloud, side * (1.5f + 0.8f * Out(Math.Min(time, 1))), 2.9f, 3.8f * open, 0, Palette.Cream, side);
        brush.Scatter(Motifs.Petal, 0, 0, Part(time, 0.08f, 1), 18, 8, 0.7f);
    }

    /// <summary>敗 between flags that sink, in the rain.</summary>
    public static void Rout(ShowBrush brush, float time)
    {
        float open = Out(Part(time, 0, 0.15f)), sunk = Out(Part(time, 0.12f, 0.6f));
        SKColor ash = Rgb(0x8d9098), pale = Rgb(0xd5d8de);
        for (int side = -1; side <= 1; side += 2)
        {
            brush.Streak(Motifs.Stroke, new(side * 9.5f * open, 0.9f + 0.3f * side), new(0, 0.4f), 2.6f, s_night.At(0.85));
            brush.Stamp(Motifs.Flag, 1.1f * side, 2.6f, 5.6f * open, side * (22 + (side < 0 ? 44 : 30) * sunk), ash,
                wide: side * (1 + 0.03f * Swing(2 * time)));
        }
        brush.Sign('敗', 0, 0, Part(time, 0, 0.12f), 4, pale, Rgb(0x4d5a70));
        for (int i = 0; i < 16; i++)
        {
            float own = (2.5f * time + Chance(i, 1)) % 1;
            var drop = new Vector2(7 * Either(i, 2) - 1.5f * own, 7 * own - 4.2f);
            brush.Streak(Motifs.Ray, drop + new Vector2(0.28f, -1.3f), drop, 0.12f * Swell(own) * sunk, pale.At(0.5));
        }
    }

    /// <summary>The stroke that carries the name of an active skill; it comes in from the right.</summary>
    public static void Band(ShowBrush brush, float time)
    {
        float head = 12 - 16.8f * Out(Part(time, 0, 0.14f));
        brush.Dry = Part(time, 0.78f, 1);
        brush.Streak(Motifs.Stroke, new(13, -0.1f), new(head - 0.2f, 0.3f), 2.3f, Palette.Night);
        brush.Streak(Motifs.Stroke, new(12.5f, -0.3f), new(head, 0.05f), 2.1f, Palette.Vermilion);
    }

    /// <summary>A blot where he is struck; when he lies, dust, and ink that rises from him.</summary>
    public static void Death(ShowBrush brush, float time)
    {
        brush.Impact(0, -1.2f, 3.2f * time, 2.1f, SKColors.White, s_ink);
        brush.Scatter(Motifs.Drop, 0, -1.2f, Part(time, 0, 0.45f), 9, 2.4f, 0.4f, s_ink);
        brush.Billow(-0.7f, 0, Part(time, 0.35f, 0.85f), 1.4f, 1.3f, s_dust);
        for (int i = 0; i < 5; i++)
        {
            float own = Part(time, 0.45f + 0.04f * i, 0.84f + 0.04f * i);
            brush.Dry = Part(own, 0.35f, 1);
            float x = -1.7f + 0.45f * (i * 2 % 5), top = -(1.6f + 1.4f * Chance(i, 1)) * Out(own);
            brush.Streak(Motifs.Stroke, new(x + 0.2f * own, top - 0.4f), new(x, -0.4f - 1.2f * own * own), 0.6f * Out(own), s_ink.At(0.5));
        }
    }

    /// <summary>Darkens the field for an active skill. The caster and his effects are drawn over it by a second camera.</summary>
    public static void Veil(ShowBrush brush, float time)
    {
        brush.Canvas.DrawColor(s_night.At(0.66 * brush.Opacity), SKBlendMode.SrcOver);
        for (int i = 0; i < 4; i++)
        {
            float side = i % 2 * 2 - 1, y = side * (i < 2 ? 6.6f : 5.5f);
            brush.Streak(Motifs.Stroke, new(side * (i < 2 ? -9 : 1), y + 0.4f * side), new(side * 19, y - 0.5f * side),
                i < 2 ? 2.6f : 1.1f, s_night);
        }
    }

    /// <summary>Lies on the veil where the caster stands, and so behind him.</summary>
    public static void Limelight(ShowBrush brush, float time)
    {
        var light = Rgb(0xffe2a8);
        brush.Wash(0, -1.6f, 0, 6, light.At(0.5), light.At(0));
        brush.Wash(0, 0, 0, 4.2f, light.At(0.75), light.At(0), ShowBrush.Ground);
        for (int i = 0; i < 20; i++)
        {
            float own = (time + Chance(i, 1)) % 1;
            Vector2 middle = new(0, -1.4f), way = ShowBrush.Way(18 * i + 7 * Either(i, 2)) * new Vector2(1, 0.75f);
            brush.Streak(Motifs.Ray, middle + way * (3.4f + 4 * own), middle + way * (6.5f + 6 * own), 0.14f * Swell(own), light.At(0.3));
        }
    }

    /// <summary>Puffs behind somebody's heels.</summary>
    public static void Dust(ShowBrush brush, float time)
    {
        for (int i = 0; i < 3; i++)
        {
            float own = (time + i / 3f) % 1;
            brush.Dry = Part(own, 0.35f, 1);
            brush.Stamp(Motifs.Cloud, -0.4f - own, 0.08f * i - 0.15f - 0.2f * own, 0.25f + 0.65f * Out(own), 0, s_dust.At(0.7), -1);
        }
    }

    /// <summary>Where weapon meets armour.</summary>
    public static void Clash(ShowBrush brush, float time)
    {
        brush.Impact(0, -1.1f, time, 1.7f, s_gold, s_red);
        brush.Rays(0, -1.1f, time, 8, 0.4f, 1.6f, s_gold);
    }
}
