/*
 * Paints one square tile for each Pattern. Book gets Paint as its way from a number to a picture;
 * Paint opens a canvas through Tile and passes it to the method for that pattern, and meshes name
 * the pattern by the same number. To repeat without a seam, a painter either uses steps that
 * divide Size or draws again, shifted by Size, what runs over an edge. The fixed coordinates, such
 * as the mask's centre at 256 or eight rows of 64 bricks, count on a Size of 512.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>What is painted over the plain colour of a part.</summary>
enum Pattern : byte
{
    /// <summary>
    /// As 0 this is also the default, so a Paint that names no pattern gets none.
    /// </summary>
    None,
    /// <summary>The model's own picture: a hero's face, the sign on a banner.</summary>
    Own,
    Lamellae, Scales, Roundels, Clouds, Flowers, Waves, Lozenges, Hair, Fur, Tiger, Folds, Bars, BeastMask,
    Tiles, Bricks, Lattice, Planks, Crags,
}

/// <summary>Paints the patterns: tiles that repeat without a seam, transparent where the part's colour shows.</summary>
static class Patterns
{
    public const int Size = PatternBook.Size;

    /// <summary>
    /// Needs values that run from 0 without gaps, since their count is the number of tiles and each
    /// number is cast back. Static fields are set in the order of the text, so the function must
    /// not be called before Dark, Light and Thread below have their colours.
    /// </summary>
    public static readonly PatternBook Book = new(Enum.GetValues<Pattern>().Length, number => Paint((Pattern)number));

    static readonly SKColor Dark = Palette.Ink, Light = SKColors.White, Thread = Rgb(0xdeb860);

    public static SKImage Paint(Pattern pattern) => Tile(canvas =>
    {
        // The seed is the pattern's number: a value put into the middle of the enum changes the
        // strokes of the random patterns behind it.
        var random = new Random((int)pattern);
        // None and Own have no case and leave the canvas as it is; a new pattern without a case
        // would do the same.
        switch (pattern)
        {
            case Pattern.Lamellae: Lamellae(canvas); break;
            case Pattern.Scales: Scales(canvas); break;
            case Pattern.Roundels: Roundels(canvas); break;
            case Pattern.Clouds: Clouds(canvas); break;
            case Pattern.Flowers: Flowers(canvas); break;
            case Pattern.Waves: Waves(canvas); break;
            case Pattern.Lozenges: Lozenges(canvas); break;
            case Pattern.Hair: Hair(canvas, random); break;
            case Pattern.Fur: Fur(canvas, random); break;
            case Pattern.Tiger: Tiger(canvas, random); break;
            case Pattern.Folds: Folds(canvas, random); break;
            case Pattern.Bars: Bars(canvas); break;
            case Pattern.BeastMask: BeastMask(canvas); break;
            case Pattern.Tiles: RoofTiles(canvas); break;
            case Pattern.Bricks: Bricks(canvas, random); break;
            case Pattern.Lattice: Lattice(canvas); break;
            case Pattern.Planks: Planks(canvas); break;
            case Pattern.Crags: Crags(canvas, random); break;
        }
    });

    public static SKImage Tile(Action<SKCanvas> paint) => Painting.Of(Size, Size, paint);

    /// <summary>Small plates laced with red cord.</summary>
    static void Lamellae(SKCanvas canvas)
    {
        for (int x = 0; x < Size; x += 128)
            for (int y = 0; y < Size; y += 128)
            {
                canvas.Bar(x + 10, y + 14, 44, 94, Light.At(0.20), 14);
                // The inner loop runs downwards, so this shadow falls over the lower edge of the
                // plate above.
                canvas.Bar(x, y, 128, 16, Dark.At(0.26));
                canvas.Frame(x + 4, y + 6, 120, 124, Dark.At(0.62), 7, 18);
                canvas.Line(x + 64, y + 84, x + 64, y + 108, Rgb(0x962c22).At(0.9), 10);
            }
    }

    static void Scales(SKCanvas canvas)
    {
        // One row and column extra on each side fill the edges. Four rows make a tile, so row −1
        // must look like row 3 and row 4 like row 0; row & 1 gives 1 for −1 too and so shifts it
        // correctly.
        for (int row = -1; row <= 4; row++)
            for (int column = -1; column <= 4; column++)
            {
                int x = column * 128 + (row & 1) * 64, y = row * 128;
                // A scale is 128 wide and 153 deep, 25 more than the distance between rows, so
                // each tip reaches into the next row.
                string scale = $"c0,115 32,143 64,153 c32,-10 64,-38 64,-153";
                canvas.Path($"M{x},{y} {scale}", Dark.At(0.62), 8);
                // The same curve 12 higher in white reads as a lit rim beside the dark one.
                canvas.Path($"M{x},{y - 12} {scale}", Light.At(0.20), 8);
            }
    }

    /// <summary>Golden rings with four leaves, woven into silk.</summary>
    static void Roundels(SKCanvas canvas) => Twice(canvas, () =>
    {
        // The corner radius is half the side, which turns the frame into a ring.
        canvas.Frame(-66, -66, 132, 132, Thread.At(0.8), 10, 66);
        for (int i = 0; i < 4; i++)
        {
            canvas.Path("M0,-8 C34,-14 38,-46 6,-48 C22,-34 10,-22 0,-8 Z", Thread.At(0.8));
            canvas.RotateDegrees(90);
        }
        canvas.Oval(0, 0, 9, 9, Thread.At(0.8));
    });

    static void Clouds(SKCanvas canvas) => Twice(canvas, () => canvas.Path(
        "M-80,30 H60 C106,26 96,-26 56,-16 C50,-66 -20,-60 -22,-18 C-70,-34 -84,14 -42,10 " +
        "M56,-16 C34,-14 34,8 52,6 M-22,-18 C-14,-34 8,-30 4,-12", Light.At(0.26), 11));

    static void Flowers(SKCanvas canvas) => Twice(canvas, () =>
    {
        for (int i = 0; i < 5; i++)
        {
            // Five petals at 72 degrees make the full circle, so the canvas is back at its first
            // angle for the leaf below.
            canvas.Path("M0,-6 C30,-22 26,-62 0,-52 C-26,-62 -30,-22 0,-6 Z", Light.At(0.62));
            canvas.RotateDegrees(72);
        }
        canvas.Oval(0, 0, 11, 11, Thread);
        // The leaf ends 104 from the centre, and Twice leaves 128 to the edge of the tile, so it
        // is not cut.
        canvas.Path("M40,44 C70,40 96,60 104,92 C72,92 50,76 40,44 Z", Light.At(0.30));
    });

    static void Waves(SKCanvas canvas)
    {
        // Rings of 62, 44 and 26 share one centre; each path is the upper half of a circle. The
        // largest is 124 wide and leaves 4 to its neighbour.
        for (int row = 4; row >= -1; row--)
            for (int column = -1; column <= 4; column++)
                for (int ring = 62; ring > 10; ring -= 18)
                    canvas.Path($"M{column * 128 + (row & 1) * 64 + 64 - ring},{row * 128 + 90} a{ring},{ring} 0 0 1 {2 * ring},0",
                        Light.At(0.24), 7);
    }

    static void Lozenges(SKCanvas canvas)
    {
        // Runs up to and including Size, because the lozenges are centred on the grid points:
        // those on an edge are cut in half, and the half at the opposite edge completes them.
        for (int x = 0; x <= Size; x += 128)
            for (int y = 0; y <= Size; y += 128)
            {
                canvas.Path($"M{x},{y - 64} l64,64 l-64,64 l-64,-64 Z", Thread.At(0.55), 7);
                canvas.Path($"M{x},{y - 18} l18,18 l-18,18 l-18,-18 Z", Thread.At(0.7));
            }
    }

    static void Hair(SKCanvas canvas, Random random)
    {
        for (int i = 0; i < 26; i++)
        {
            int x = random.Next(Size), width = 5 + random.Next(10);
            var colour = i % 3 == 0 ? Light.At(0.16) : Dark.At(0.35);
            // Copies to the left and right carry over what a strand's bend or width pushes past a
            // side. Both ends have the same x, so strands nearly meet where tiles join from top to
            // bottom.
            foreach (int copy in (int[])[-Size, 0, Size])
                canvas.Path($"M{x + copy},-20 C{x + copy + 20},160 {x + copy - 24},330 {x + copy},532", colour, width);
        }
    }

    static void Fur(SKCanvas canvas, Random random)
    {
        for (int i = 0; i < 130; i++)
        {
            int x = random.Next(Size), y = random.Next(Size), length = 40 + random.Next(40);
            var colour = i % 2 == 0 ? Light.At(0.22) : Dark.At(0.30);
            // Strokes run downwards, so what passes the lower edge has to return at the top: one
            // from 480 to 540 is drawn again from −32 to 28.
            foreach (int copy in (int[])[0, -Size])
                canvas.Stroke(colour, (10, 9, 1), (x, y + copy), (x + 6, y + copy + length / 2), (x - 4, y + copy + length));
        }
    }

    static void Tiger(SKCanvas canvas, Random random)
    {
        for (int i = 0; i < 16; i++)
        {
            // One stripe for each band of 32 pixels, moved by 9 at most, so that chance leaves no
            // bare patch.
            int x = random.Next(Size), y = i * 32 + random.Next(10);
            // Stripes run 170 to the right: one that starts at 450 ends at 620, and its copy
            // covers −62 to 108.
            foreach (int copy in (int[])[0, -Size])
                canvas.Path($"M{x + copy},{y} c60,-26 110,20 170,4 c-60,40 -120,6 -170,-4 Z", Dark.At(0.85));
        }
    }

    static void Folds(SKCanvas canvas, Random random)
    {
        // Folds rise from the lower edge and end between 110 and 199 from the top, so the cloth is
        // smooth above.
        for (int x = 20; x < Size; x += 64)
            canvas.Path($"M{x},{Size} C{x + 8},330 {x - 6},240 {x + 2},{110 + random.Next(90)}", Dark.At(0.22), 9);
    }

    /// <summary>The bands of a pheasant's tail.</summary>
    static void Bars(SKCanvas canvas)
    {
        // Each band begins and ends at the same height and so joins its neighbour sideways. It
        // takes 14 to 58 of its 64 pixels, which keeps the bands apart.
        for (int y = 0; y < Size; y += 64)
            canvas.Path($"M0,{y + 14} l256,20 l256,-20 v22 l-256,22 l-256,-22 Z", Dark.At(0.8));
    }

    /// <summary>A lion's mask in bronze: brows, eyes, muzzle and teeth, seen from the front.</summary>
    static void BeastMask(SKCanvas canvas)
    {
        canvas.Translate(256, 256);
        foreach (int side in (int[])[-1, 1])
        {
            canvas.Save();
            // A factor of −1 mirrors the drawing, so the paths below describe just the right half.
            // Save and Restore keep the mirroring from reaching the second pass and the parts on
            // the middle line.
            canvas.Scale(side, 1);
            canvas.Path("M14,-64 C50,-92 116,-96 150,-40 C112,-62 66,-56 20,-32 Z", Dark.At(0.72));
            canvas.Path("M36,-22 C60,-44 100,-40 118,-14 C92,4 56,6 36,-22 Z", Palette.Silk);
            canvas.Oval(76, -18, 15, 15, Rgb(0x8a1f18));
            canvas.Path("M36,-22 C60,-44 100,-40 118,-14", Dark, 9);
            canvas.Path("M0,44 C40,30 96,40 128,74 C150,60 152,28 134,10", Dark.At(0.8), 11);
            canvas.Path("M30,56 l16,44 l18,-38 Z M84,62 l12,34 l16,-24 Z", Palette.Silk);
            canvas.Path("M60,-104 C96,-130 150,-112 168,-72 M90,-132 C130,-150 176,-128 190,-96", Dark.At(0.5), 9);
            canvas.Restore();
        }
        // Muzzle and forehead lie across the middle and come last, over the inner ends of both
        // halves.
        canvas.Path("M-34,18 C-30,-6 30,-6 34,18 C24,38 -24,38 -34,18 Z", Dark.At(0.85));
        canvas.Path("M-12,-96 L0,-124 L12,-96 L0,-60 Z", Rgb(0x8a1f18));
    }

    static void RoofTiles(SKCanvas canvas)
    {
        for (int x = 0; x < Size; x += 128)
        {
            // A column is a dark ridge of 44 and a trough of 84, which the arcs below span
            // exactly; together they make the 128 of the step.
            canvas.Bar(x, 0, 44, Size, Dark.At(0.42));
            canvas.Bar(x + 66, 0, 26, Size, Light.At(0.16));
            for (int y = 0; y < Size; y += 128)
            {
                canvas.Path($"M{x + 44},{y + 2} a42,22 0 0 0 84,0", Dark.At(0.34), 7);
                canvas.Line(x, y + 64, x + 44, y + 64, Dark.At(0.30), 6);
            }
        }
    }

    static void Bricks(SKCanvas canvas, Random random)
    {
        for (int row = 0; row < 8; row++)
        {
            canvas.Line(0, row * 64, Size, row * 64, Dark.At(0.34), 6);
            for (int column = 0; column < 4; column++)
            {
                // Odd rows move by half a brick, so that joints do not stand above each other.
                int x = column * 128 + row % 2 * 64;
                canvas.Line(x, row * 64, x, row * 64 + 64, Dark.At(0.34), 6);
                // About one brick in three is tinted, lighter or darker with equal chance. The
                // second number is drawn just for those.
                if (random.Next(3) == 0) canvas.Bar(x + 4, row * 64 + 4, 120, 56, (random.Next(2) == 0 ? Light : Dark).At(0.12));
            }
        }
    }

    /// <summary>A window with paper behind the bars.</summary>
    static void Lattice(SKCanvas canvas)
    {
        var wood = Rgb(0x542218);
        canvas.Bar(40, 40, 432, 432, Rgb(0xf8d68c).At(0.9));
        // Six panes of 72 fill the 432 of the paper. Crossbars come at every second step, so
        // openings are twice as high as wide.
        for (int i = 0; i <= 6; i++)
        {
            canvas.Line(40 + i * 72, 40, 40 + i * 72, 472, wood, 20);
            if (i % 2 == 0) canvas.Line(40, 40 + i * 72, 472, 40 + i * 72, wood, 20);
        }
        // Drawn last: the stroke of 56 reaches from the tile's edge to 42 and covers the ends of
        // the bars.
        canvas.Frame(14, 14, 484, 484, wood, 56);
    }

    static void Planks(SKCanvas canvas)
    {
        for (int x = 0; x < Size; x += 128)
        {
            canvas.Line(x, 0, x, Size, Dark.At(0.5), 10);
            // Three lines of grain per plank, at 30, 62 and 94, each leaning 4 pixels to the left
            // on its way down.
            for (int grain = 30; grain < 110; grain += 32) canvas.Line(x + grain, 0, x + grain - 4, Size, Dark.At(0.16), 5);
        }
    }

    /// <summary>Rock as it is painted: clefts, and short strokes like the cuts of an axe.</summary>
    static void Crags(SKCanvas canvas, Random random)
    {
        for (int i = 0; i < 70; i++)
        {
            // The first nine strokes are the clefts, 200 to 359 long; the others are cuts of 50 to
            // 139 and lie over them.
            bool cleft = i < 9;
            double x = random.Next(Size), y = random.Next(Size), length = cleft ? 200 + random.Next(160) : 50 + random.Next(90),
                kink = random.Next(-16, 16);
            var colour = cleft ? Dark.At(0.7) : i % 4 == 0 ? Light.At(0.16) : Dark.At(0.22);
            // A stroke drifts left by 0.14 of its length and its kink goes either way, so it is
            // repeated on both sides; it runs downwards, so one copy above is enough.
            foreach (int across in (int[])[-Size, 0, Size])
                foreach (int down in (int[])[-Size, 0])
                    canvas.Stroke(colour, cleft ? (1, 8, 0) : (20, 12, 0), (x + across, y + down),
                        (x + across + kink, y + down + 0.4 * length),
                        (x + across - 8, y + down + 0.6 * length), (x + across - 0.14 * length, y + down + length));
        }
    }

    /// <summary>Two motifs per tile, offset like the points on a die.</summary>
    static void Twice(SKCanvas canvas, Action motif)
    {
        // A quarter and three quarters of the tile: once tiled, the motifs stand in staggered
        // rows, each with 128 pixels to the nearest edge.
        foreach (int place in (int[])[128, 384])
        {
            // Undoes the shift and also the turns that a motif makes, so the second one starts
            // from the same canvas as the first.
            canvas.Save();
            canvas.Translate(place, place);
            motif();
            canvas.Restore();
        }
    }
}
