/*
 * Paints one kingdom's land as a picture for the drawing kind "realm". Table reads the words,
 * picks the land from Lands and hands it to Draw, which rounds the border with Coast, sizes the
 * picture from it and paints in layers from the glow up to the capital's name. Borders, signs,
 * capitals and mountains share the coordinates of one map, and Draw shifts them to the picture's
 * own corner.
 */
using Qingshi.Engine.Backdrops;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Pack.Pictures;

/// <summary>The three kingdoms as parts of one map, 1060 wide. Each picture is as large as its land with a margin around it.</summary>
static class Realms
{
    /// <summary>
    /// Room for what reaches past the border: the line, up to 5 wide, and the glow of a chosen
    /// land. Wider strokes need a larger margin, or the picture's edge cuts them.
    /// </summary>
    const float Margin = 14;

    /// <param name="Capital">Where the court sits, and its name.</param>
    /// <param name="Ranges">Mountains.</param>
    sealed record Realm(Kingdom Kingdom, SKPoint Sign, (float X, float Y, string Name) Capital, SKPoint[] Border, params SKPoint[] Ranges);

    /// <summary>
    /// Neighbours repeat the corners of their common border, so move such a corner in each land
    /// that has it: (520, 430) stands in all three.
    /// </summary>
    static readonly Dictionary<string, Realm> Lands = new()
    {
        ["魏"] = new(Kingdom.Wei, new(590, 210), (560, 330, "洛陽"),
        [
            new(70, 230), new(90, 150), new(250, 90), new(420, 120), new(560, 60), new(760, 50), new(900, 30), new(1000, 90), new(930, 170), new(880, 205),
            new(960, 260), new(900, 330), new(925, 400), new(840, 420), new(700, 408), new(600, 440), new(520, 430), new(430, 370), new(330, 360), new(230, 330), new(140, 300),
        ], new(180, 180), new(230, 200), new(390, 190), new(440, 210), new(700, 130), new(820, 110)),
        ["蜀"] = new(Kingdom.Shu, new(310, 490), (330, 590, "成都"),
        [
            new(520, 430), new(430, 370), new(330, 360), new(230, 330), new(150, 380), new(110, 480), new(150, 580), new(230, 660), new(330, 680), new(400, 620), new(450, 560), new(490, 500),
        ], new(190, 430), new(180, 520), new(400, 440), new(240, 610)),
        ["吳"] = new(Kingdom.Wu, new(700, 570), (870, 500, "建業"),
        [
            new(520, 430), new(600, 440), new(700, 408), new(840, 420), new(925, 400), new(970, 470), new(980, 560), new(920, 640), new(830, 700), new(700, 740), new(560, 745), new(450, 735),
            new(385, 690), new(400, 620), new(450, 560), new(490, 500),
        ], new(560, 560), new(540, 660), new(830, 600), new(790, 650)),
    };

    /// <summary>
    /// The first character picks the land and the ending "chosen" the bright look, as in "魏
    /// chosen". Empty words or another first character throw.
    /// </summary>
    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["realm"] = words => Draw(Lands[words[..1]], words.EndsWith("chosen", StringComparison.Ordinal)),
    };

    static SKImage Draw(Realm realm, bool chosen)
    {
        // Disposed when Draw returns, so the painting has to be finished by then.
        using var land = Coast(realm.Border);
        // Wei's corners span 70 to 1000 and 30 to 440, which makes a picture of 958 by 438.
        var box = land.Bounds.Inset(-Margin);
        var colour = Palette.Of(realm.Kingdom);
        return Painting.Of(box.Width, box.Height, canvas =>
        {
            // From map to picture: for Wei by (-56, -16), so its corner (70, 230) comes to (14,
            // 214).
            canvas.Translate(-box.Left, -box.Top);
            // Painted before the land, which covers the inner part of the glow.
            if (chosen) canvas.Glow(land, Palette.BrightGold, 9);
            canvas.Fill(land, Tint.Down(box, colour.Lighter(chosen ? 0.25f : 0.52f), colour.Lighter(chosen ? 0.02f : 0.34f)));
            canvas.Texture(land, Textures.Fibre);
            canvas.Line(land, chosen ? Palette.GoldLight : Palette.Ink.At(0.75f), chosen ? 5 : 3);
            foreach (var place in realm.Ranges) Mountains(canvas, place, Palette.Ink.At(0.55f));
            using var sign = Calligraphy.Write(realm.Kingdom switch { Kingdom.Wei => "魏", Kingdom.Shu => "蜀", _ => "吳" }, 150, chosen ? Palette.Cream : Palette.Ink);
            canvas.Picture(sign, Area.Around(realm.Sign.X, realm.Sign.Y, sign.Width, sign.Height));
            var (x, y, name) = realm.Capital;
            canvas.Disc(x, y, 8, Palette.Vermilion);
            canvas.Ring(x, y, 8, Palette.Cream, 2);
            canvas.Write(name, x + 16, y, TextStyle.Label.In(chosen ? Palette.Cream : Palette.Ink) with { Face = Face.Strong });
        });
    }

    /// <summary>A soft line through the corners.</summary>
    static SKPath Coast(SKPoint[] corners)
    {
        using var path = new SKPathBuilder();
        // The corners are control points that pull the curve, which itself runs through the
        // middles between them. Wei starts at (105, 265) and bends by (70, 230) to (80, 190).
        path.MoveTo(Middle(corners[^1], corners[0]));
        for (int i = 0; i < corners.Length; i++) path.QuadTo(corners[i], Middle(corners[i], corners[(i + 1) % corners.Length]));
        path.Close();
        return path.Detach();

        static SKPoint Middle(SKPoint one, SKPoint other) => new((one.X + other.X) / 2, (one.Y + other.Y) / 2);
    }

    static void Mountains(SKCanvas canvas, SKPoint place, SKColor ink)
    {
        // Three open peaks on one foot line. At (180, 180) the middle one runs from (167, 180)
        // over (180, 150) to (192, 180).
        foreach (var (right, height) in new[] { (-16f, 20f), (0f, 30f), (17f, 18f) })
            canvas.Line($"M{place.X + right - 13} {place.Y} L{place.X + right} {place.Y - height} L{place.X + right + 12} {place.Y}", ink, 2.4f);
    }
}
