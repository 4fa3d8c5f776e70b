/*
 * Plants trees on the map from a small stock of pictures. Put picks one of six variants and looks
 * it up by kind; on a miss Paint draws it on a square sheet, and _painted keeps it for later
 * calls. After that a tree costs one scaled copy. The painters work with the foot at the origin
 * and y growing downwards. Snow shows on pine, fir and bamboo; the other kinds ignore it.
 */
using Qingshi.Engine.Drawing;
using Qingshi.Sheets;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>A few trees of each kind are painted once and then planted by the thousand.</summary>
sealed class Trees(bool snowy)
{
    const int Variants = 6, Side = 140;

    static readonly SKColor Bark = Rgb(0x45301f), Snow = Rgb(0xfbfaf4);

    /// <summary>
    /// The key leaves out snowy because it is fixed for the object; a map with other weather needs
    /// its own Trees.
    /// </summary>
    readonly Dictionary<(string, int), SKImage> _painted = [];

    public void Put(SKCanvas canvas, string kind, SKPoint foot, float height, Random chance)
    {
        // Drawn before the lookup, so the caller's random sequence does not depend on what is
        // already painted.
        int variant = chance.Next(Variants);
        if (!_painted.TryGetValue((kind, variant), out var tree))
            _painted[(kind, variant)] = tree =
                Painting.Of(Side, Side, sheet => sheet.Placed(new(Side / 2, 124), 1, () => Paint(sheet, kind, new(variant * 77 + 5))));
        // Sheet units become map units: at height 50 the picture is 70 wide and starts 35 left of
        // and 62 above the foot. The 124 must match the one used when the sheet is painted.
        float scale = height / 100;
        canvas.Picture(tree, Area.At(foot.X - Side / 2 * scale, foot.Y - 124 * scale, Side * scale, Side * scale));
    }

    /// <summary>About 100 high, with its foot at the origin.</summary>
    void Paint(SKCanvas canvas, string kind, Random chance)
    {
        canvas.Haze(6, 0, 84, 20, Rgb(0x2c4030).At(0.3f));
        switch (kind)
        {
            case "pine": Pine(canvas, chance); break;
            case "fir": Fir(canvas, chance); break;
            case "willow": Willow(canvas, chance); break;
            case "bamboo": Bamboo(canvas, chance); break;
            case "bare": Bough(canvas, default, -MathF.PI / 2, 34, 6, null, chance); break;
            case "plum": Bough(canvas, default, -MathF.PI / 2, 32, 6.5f, Rgb(0xcf3040), chance); break;
            case "leafy": Leafy(canvas, Rgb(0x25503f), Rgb(0x7fb070).Mix(Rgb(0x4f9c88), chance.NextSingle()), chance); break;
            case "peach": Leafy(canvas, Rgb(0xc4707a), Rgb(0xfde4dc), chance); break;
            case "maple": Leafy(canvas, Rgb(0x8a3422), Rgb(0xd8603a).Mix(Rgb(0xe8984c), chance.NextSingle()), chance); break;
            case "gold": Leafy(canvas, Rgb(0x94621e), Rgb(0xf0c856), chance); break;
            default: throw new ContentException("maps", kind, "there is no such tree");
        }
    }

    static void Leafy(SKCanvas canvas, SKColor dark, SKColor light, Random chance)
    {
        var fork = new SKPoint(chance.Spread(7), -26);
        canvas.Trace([default, fork], Bark, 6);
        SKPoint[] clumps = [.. new (float X, float Y)[] { (0, -80), (-20, -66), (20, -64), (-28, -46),
            (28, -44), (2, -54) }.Select(c => new SKPoint(c.X + chance.Spread(8), c.Y + chance.Spread(6)))];
        foreach (var clump in clumps) canvas.Trace([fork, clump], Bark, 3.2f);
        foreach (var clump in clumps)
        {
            for (int i = 0; i < 46; i++)
            {
                // The square root spreads the dabs evenly over the clump instead of crowding its
                // middle. As lit rises they draw in, move up and left, and lighten, slowly at
                // first: at lit 0.5 the mix is 0.25.
                float lit = i / 46f, reach = MathF.Sqrt(chance.NextSingle()) * (1 - 0.3f * lit);
                var (sin, cos) = MathF.SinCos(chance.Between(0, MathF.Tau));
                canvas.Dab(clump.X + 19 * cos * reach - 3 * lit, clump.Y + 12 * sin * reach - 7 * lit + 3,
                    9, 7, dark.Mix(light, lit * lit).At(0.9f));
            }
        }
    }

    void Pine(SKCanvas canvas, Random chance)
    {
        var trunk = Curve.Through([default, new(chance.Spread(9), -34), new(chance.Spread(12), -66), new(chance.Spread(8), -98)], 5);
        using var wood = trunk.Ribbon(t => 7.5f - 5 * t);
        canvas.Fill(wood, Rgb(0x5a3422));
        for (int tier = 0; tier < 6; tier++)
        {
            // The last tier asks for 0.995 of the way, so the truncated index stays inside the
            // trunk.
            var joint = trunk[(int)((0.42f + 0.115f * tier) * (trunk.Length - 1))];
            float reach = 27 - 2.4f * tier;
            // Tufts go left and right in turn, 15 to 25 out at the lowest tier and 0 at the top,
            // where the last one crowns the trunk.
            var tuft = joint + new SKPoint((tier % 2 * 2 - 1) * (5 - tier) * chance.Between(3, 5), -2);
            canvas.Trace([joint + new SKPoint(0, 5), tuft], Bark, 2.4f);
            for (int i = 0; i < 22; i++)
            {
                float side = chance.Spread(1), lit = i / 22f;
                var colour = snowy && lit > 0.6f ? Snow : Rgb(0x14332e).Mix(Rgb(0x3f8468), lit * lit);
                canvas.Dab(tuft.X + side * reach * (1 - 0.4f * lit), tuft.Y - lit * 9 * (1 - side * side), 14, 5.5f, colour.At(0.9f));
            }
        }
    }

    void Fir(SKCanvas canvas, Random chance)
    {
        canvas.Line(0, 0, 0, -100, Bark, 4.5f);
        // Eight layers from the bottom up, each painted over the one below; 112 + y shrinks from
        // 88 to 18 and gives the cone.
        for (float y = -24; y > -104; y -= 10)
        {
            float width = (112 + y) * chance.Between(0.42f, 0.62f), x = chance.Spread(3);
            canvas.Dab(x, y, width, 10, Rgb(0x173a33).Mix(Rgb(0x2f6a54), chance.NextSingle()).At(0.92f));
            if (snowy) canvas.Dab(x, y - 3, width * 0.7f, 4, Snow);
        }
    }

    static void Willow(SKCanvas canvas, Random chance)
    {
        var head = new SKPoint(chance.Spread(12), -66);
        canvas.Trace(Curve.Through([default, new(-head.X * 0.5f, -30), head], 6), Bark, 6.5f);
        for (int i = 0; i < 54; i++)
        {
            float side = chance.Spread(44), top = chance.Between(-30, -8) + MathF.Abs(side) * 0.25f;
            // Out and over, then down: tips end 22 to 54 below the head at -66, so the longest
            // stops 12 above the ground.
            SKPoint[] twig = [head, head + new SKPoint(side * 0.5f, top), head + new SKPoint(side * 0.92f, top + 16),
                head + new SKPoint(side + 3, chance.Between(22, 54))];
            canvas.Stroke(Curve.Through(twig, 6), Rgb(0x3a7048).Mix(Rgb(0xa9c96e), i / 54f).At(0.8f), 2.8f);
        }
    }

    void Bamboo(SKCanvas canvas, Random chance)
    {
        for (int stalk = 0; stalk < 6; stalk++)
        {
            SKPoint foot = new(chance.Spread(18), 0), tip = new(foot.X * 1.9f + 8, chance.Between(-108, -70));
            canvas.Trace([foot, tip], Rgb(0x3c6b3f), 2.4f);
            for (int leaf = 0; leaf < 16; leaf++)
            {
                SKPoint from = foot.Towards(tip, chance.Between(0.4f, 1)),
                    to = from + new SKPoint(chance.Spread(19), chance.Between(2, 12));
                canvas.Stroke([from, from.Towards(to, 0.4f), to],
                    snowy && leaf > 11 ? Snow : Rgb(0x1f5238).Mix(Rgb(0x6fae62), chance.NextSingle()), 4.4f);
            }
        }
    }

    static void Bough(SKCanvas canvas, SKPoint from, float angle, float length, float width, SKColor? blossom, Random chance)
    {
        var to = from + new SKPoint(MathF.Cos(angle), MathF.Sin(angle)).Times(length);
        canvas.Trace([from, to], Bark.Darker(0.3f), width);
        // Width shrinks by 0.68 a step and ends the recursion: 6, 4.08, 2.77, 1.89, 1.28 makes
        // five levels and 31 boughs. A thicker start can add a level, which roughly doubles the
        // work.
        if (width > 1.8f)
        {
            foreach (int side in new[] { -1, 1 })
                Bough(canvas, to, angle + side * chance.Between(0.2f, 0.75f), length * chance.Between(0.6f, 0.85f),
                    width * 0.68f, blossom, chance);
        }
        // For the plum this holds on the three thinnest levels. Drawn after the children, the
        // blossom lies over their wood.
        if (width < 3.4f && blossom is { } colour)
            canvas.Disc(to.X + chance.Spread(3), to.Y + chance.Spread(3), 3.6f, colour.Lighter(chance.Between(0, 0.4f)));
    }
}
