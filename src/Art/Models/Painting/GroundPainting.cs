/*
 * Paints the two floors back to front: a wash of earth or grass, soft blotches through Softly,
 * then strokes and details. FadeFarEdge must come last, because it takes away opacity from what is
 * already on the canvas. Battle counts in pixels, City in units of the world until it restores the
 * canvas for the fade. Both draw chance from a generator with a fixed seed, so the picture
 * repeats; one draw more or less changes what is painted after it.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>What the floors of the scenes look like from above. The far edge fades out, so that it meets the scroll softly.</summary>
static class GroundPainting
{
    /// <summary>A worn track between two strips of grass; 48 × 25 units.</summary>
    public static SKImage Battle(int width, int height) => Painting.InStrips(width, height, canvas =>
    {
        // Made inside the callback, so that each call of it starts the same sequence and paints
        // the same picture.
        var random = new Random(5);
        double Any() => random.NextDouble();
        using (var earth = Wash.Run(default, new(0, height),
                   (0, Rgb(0xb9b384)), (0.20, Rgb(0xbdb182)), (0.38, Rgb(0xd3c092)), (0.55, Rgb(0xdcc79c)),
                   (0.72, Rgb(0xcdba8a)), (0.86, Rgb(0xaea574)), (1, Rgb(0x9a9566))))
            canvas.DrawPaint(earth);
        Softly(canvas, width, height, soft =>
        {
            for (int i = 0; i < 170; i++) // patches
            {
                double x = Any() * width, y = Any() * height, size = height * (0.05 + 0.13 * Any());
                // The track is the band from 0.35 to 0.75 of the height; patches centred outside
                // it take the greens and straw of the grass.
                bool track = Math.Abs(y / height - 0.55) < 0.20, light = random.Next(2) == 0;
                var colour = track
                    ? light ? Rgb(0xecdcb4).At(0.26) : Rgb(0xa98a5e).At(0.15)
                    : light ? Rgb(0x7f8c5a).At(0.26) : Rgb(0xd2c594).At(0.20);
                // Flat ovals, as the ground is seen at a slant: at a height of 1000 they reach 140
                // to 504 pixels across but 25 to 90 down.
                soft.Cloud(x, y, 2.8 * size, 0.5 * size, (0, colour), (1, colour.At(0)));
            }
        });
        for (int i = 0; i < 70; i++) // ruts
        {
            // Ruts start between 0.40 and 0.72 of the height, which keeps them on the track.
            double x = Any() * width, y = height * (0.40 + 0.32 * Any()), length = width * (0.02 + 0.07 * Any());
            canvas.Stroke(Rgb(random.Next(2) == 0 ? 0xa5875au : 0xefe0bau).At(0.30), (1, 2 + 5 * Any(), 1), (x, y),
                (x + length / 2, y + 4 - 8 * Any()), (x + length, y));
        }
        for (int i = 0; i < 420; i++)
        {
            double x = Any() * width, y = Any() * height, size = height * (0.010 + 0.012 * Any());
            // 420 counts the tries: tufts between 0.36 and 0.76 of the height are dropped, which
            // leaves the track bare.
            if (Math.Abs(y / height - 0.56) > 0.20) Tuft(canvas, x, y, size, Rgb(random.Next(3) == 0 ? 0xd6ca98u : 0x5f6e44u).At(0.42));
        }
        for (int i = 0; i < 60; i++)
            canvas.Oval(Any() * width, height * (0.34 + 0.44 * Any()), 4 + random.Next(7), 2 + random.Next(3), Rgb(0x8a6f4c).At(0.35));
        FadeFarEdge(canvas, width, height, 0, 0.17);
    });

    /// <summary>Three short strokes that grow from one root.</summary>
    static void Tuft(SKCanvas canvas, double x, double y, double size, SKColor colour)
    {
        // The outer blades lean away from the middle one, which stands straight and tallest: at
        // size 10 the tips lie at −3.4, 0 and 3.4 across and 9, 12.5 and 9 up.
        foreach (int blade in (int[])[-1, 0, 1])
            canvas.Stroke(colour, (0.06 * size, 0.13 * size, 0.02 * size),
                (x + 0.14 * size * blade, y), (x + 0.17 * size * blade, y - 0.6 * size),
                (x + 0.34 * size * blade, y - size * (blade == 0 ? 1.25 : 0.9)));
    }

    /// <summary>Lawns, streets, yards and the river; 110 × 110 units, the origin 55 from the left and 60 from the top.</summary>
    public static SKImage City(int width, int height) => Painting.Of(width, height, canvas =>
    {
        var random = new Random(9);
        double Any() => random.NextDouble();
        canvas.Save();
        canvas.Scale(width / 110f, height / 110f);
        // Comes after the scaling and so counts in units: at 2200 pixels a unit takes 20, and the
        // origin lies at pixel 1100, 1200.
        canvas.Translate(55, 60);
        using (var grass = Wash.Run(new(0, -60), new(0, 50), (0, Rgb(0xb9bd96)), (0.33, Rgb(0xb5b588)), (0.67, Rgb(0xaead7c)),
            (1, Rgb(0xa3a472))))
            canvas.DrawPaint(grass);
        Softly(canvas, 110, 110, soft =>
        {
            // The small canvas starts at its own corner and knows nothing of the shift above, so
            // it is repeated here; the −55 and −60 at the end put the result back in place.
            soft.Translate(55, 60);
            for (int i = 0; i < 260; i++)
            {
                double x = 110 * Any() - 55, y = 110 * Any() - 60, patch = 1.5 + 4 * Any();
                var colour = random.Next(2) == 0 ? Rgb(0x8d9a68).At(0.28) : Rgb(0xcfc89a).At(0.26);
                soft.Cloud(x, y, patch, patch, (0, colour), (1, colour.At(0)));
            }
        }, -55, -60);
        Street(canvas, 4.4, "M-4.5,-14 V9 L-9,13 L-13.2,16 V34");
        Street(canvas, 3.0, "M-24,-3 H-4.5 L14,-3.2 L20,-6");
        Street(canvas, 2.6, "M-4.5,8 L4,10 L6,10.6");
        Street(canvas, 2.4, "M26,-12 L26.5,-17 M20,-6 L31,-9 L26,-12");
        // Yards follow the streets, so that they cover the ends of the streets that run into them.
        Yard(canvas, -4.5, -14.5, 19, 8, Rgb(0xe0d3b4)); // palace court
        Yard(canvas, -25, -8, 16, 13, Rgb(0xdbc08c)); // training ground
        Yard(canvas, 2, 9, 11, 7, Rgb(0xdccdaa)); // market
        var joint = Rgb(0x9a8c66).At(0.55);
        // The joints stay 0.1 within the court, which spans −14 to 5 across and −18.5 to −10.5
        // down.
        for (double x = -13.5; x < 5; x += 1.2) canvas.Line(x, -18.4, x, -10.6, joint, 0.05);
        for (double y = -18; y < -10.6; y += 1.2) canvas.Line(-13.9, y, 4.9, y, joint, 0.05);
        // Slabs for the main street: its surface runs from −6.7 to −2.3, and the joints stop 0.1
        // short of both sides.
        for (double y = -10; y < 6; y += 1.1) canvas.Line(-6.6, y, -2.4, y, joint, 0.05);
        River(canvas, random);
        for (int i = 0; i < 900; i++)
        {
            double x = 70 * Any() - 50, y = 80 * Any() - 50;
            // Skipped tries are not repeated, so fewer than 900 tufts may grow. Built also rules
            // out all that lies right of 5 and nearer than −30, where the river runs.
            if (!Built(x, y)) Tuft(canvas, x, y, 0.42, Rgb(random.Next(2) == 0 ? 0x6f7f4eu : 0xd6d0a2u).At(0.45));
        }
        canvas.Restore();
        // In pixels again, hence after Restore. In units the fade runs from about −44 to −34.
        FadeFarEdge(canvas, width, height, 0.145, 0.235);
    });

    /// <summary>
    /// One path drawn three times, widest first, so that the wider strokes remain as rims: a width
    /// of 4.4 is drawn 5.1, 4.65 and 4.4 wide.
    /// </summary>
    static void Street(SKCanvas canvas, double width, string path)
    {
        canvas.Path(path, Rgb(0x94875f).At(0.55), width + 0.7);
        canvas.Path(path, Rgb(0xbfae86), width + 0.25);
        canvas.Path(path, Rgb(0xdccdaa), width);
    }

    /// <summary>
    /// Here x and y are the centre: the market at 2, 9 with 11 × 7 covers −3.5 to 7.5 and 5.5 to
    /// 12.5, plus a border of 0.3.
    /// </summary>
    static void Yard(SKCanvas canvas, double x, double y, double width, double height, SKColor colour)
    {
        canvas.Bar(x - width / 2 - 0.3, y - height / 2 - 0.3, width + 0.6, height + 0.6, Rgb(0xa3966f), 0.8);
        canvas.Bar(x - width / 2, y - height / 2, width, height, colour, 0.6);
    }

    /// <summary>From the far right down to the lower right corner.</summary>
    static void River(SKCanvas canvas, Random random)
    {
        // The outline closes at x = 60, beyond the picture's edge at 55, so that the strokes along
        // that side stay out of sight.
        const string banks =
            "M60,-34 C40,-30 18,-26 20,-15 C21,-6 24,-2 19,6 C14,15 10,20 6,50 H60 V6 C44,4 33,0 31,-7 C29,-15 40,-20 60,-22 Z";
        // The water is filled in afterwards and hides the inner half of both strokes; 0.75 of sand
        // and 0.25 of dark edge remain outside.
        canvas.Path(banks, Rgb(0xd9cda0), 1.5);
        canvas.Path(banks, Rgb(0x7d7a54), 0.5);
        using var river = SKPath.ParseSvgPathData(banks);
        using (var water = Wash.Run(new(20, -30), new(50, 46), (0, Rgb(0xc4d0c2)), (0.33, Rgb(0xa3bbb6)), (0.67, Rgb(0x8fb0b0)),
            (1, Rgb(0x9dbab4))))
            canvas.DrawPath(river, water);
        canvas.Save();
        canvas.ClipPath(river, antialias: true);
        // The clip keeps the inner half of each stroke, and the layers add up towards the bank:
        // all five lie over its first 0.5 units, two are left at a distance of 2, none beyond 3.1.
        foreach (double shallow in (double[])[1, 2, 3.2, 4.6, 6.2]) canvas.Path(banks, Rgb(0xe9eedb).At(0.12), shallow);
        for (int i = 0; i < 230; i++)
        {
            // Ripples are scattered over the whole box around the river; the clip drops what falls
            // on land.
            double x = 5 + 54 * random.NextDouble(), y = 84 * random.NextDouble() - 34, length = 0.6 + 2.6 * random.NextDouble();
            canvas.Stroke(Rgb(random.Next(3) == 0 ? 0x5f8488u : 0xf1f4e4u).At(0.34),
                (0.02, 0.06 + 0.07 * random.NextDouble(), 0.02), (x, y),
                (x + length / 2, y - 0.12), (x + length, y));
        }
        canvas.Restore();
    }

    /// <summary>Where no grass may grow.</summary>
    static bool Built(double x, double y) =>
        Math.Abs(x + 4.5) < 3.4 && y > -20 || Math.Abs(y + 3) < 2.4 || x is > -34 and < -16 && y is > -15 and < -1
        || x is > -15 and < 6 && y is > -19 and < -10 || x is > -4 and < 8.5 && y is > 5 and < 13 || x > 5 && y > -30;

    static void FadeFarEdge(SKCanvas canvas, double width, double height, double from, double to)
    {
        using var fade = Wash.Run(Wash.Spot(0, height * from), Wash.Spot(0, height * to), (0, SKColors.Transparent), (1, SKColors.Black));
        // DstIn keeps the colours of the canvas and multiplies them by the opacity of the
        // gradient, so black means "keep" and transparent "erase".
        fade.BlendMode = SKBlendMode.DstIn;
        canvas.DrawRect(0, 0, (float)width, (float)height, fade);
    }

    /// <summary>Paints what has no edges on a quarter of the pixels across and down, which takes a sixteenth of the time.</summary>
    static void Softly(SKCanvas canvas, double width, double height, Action<SKCanvas> paint, double left = 0, double top = 0)
    {
        // The current matrix tells how many pixels the area really covers. It must be at least 4
        // each way, or the size of the small picture becomes 0.
        var whole = canvas.TotalMatrix.MapRect(SKRect.Create((float)left, (float)top, (float)width, (float)height));
        using var picture = Painting.Of((int)whole.Width / 4, (int)whole.Height / 4, small =>
        {
            // Lets the callback count in the caller's units: 110 units on 2200 pixels give a
            // picture of 550 and a scale of 5.
            small.Scale((float)(whole.Width / 4 / width), (float)(whole.Height / 4 / height));
            paint(small);
        });
        canvas.DrawImage(picture, SKRect.Create((float)left, (float)top, (float)width, (float)height),
            new SKSamplingOptions(SKFilterMode.Linear));
    }
}
