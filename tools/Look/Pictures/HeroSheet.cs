/*
 * Draws two rows of figures with shadow, seal and name on a sheet of 1920 by 1080 units. Draw
 * prepares the bodies, scales the canvas and shares out each row's width by what its figures need,
 * then has Figure render them one by one. Portraits are rendered at the resolution of the finished
 * picture and placed in sheet units. Silk is an extension method, so that other sheets can have
 * the same ground.
 */
using Qingshi.Art;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Rendering;
using SkiaSharp;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Look.Pictures;

/// <summary>Some figures side by side on silk, with their names.</summary>
static class HeroSheet
{
    const int Width = 1920, Height = 1080, Margin = 70;
    const double Scale = 127; // pixels per unit

    static readonly (float Ground, string[] Names)[] s_rows =
    [
        (452, ["劉備", "關羽", "張飛", "諸葛亮", "趙雲", "曹操"]),
        (988, ["夏侯惇", "孫權", "周瑜", "呂布", "魏軍大盾", "郡國弓兵", "吳軍水卒"]),
    ];

    public static void Draw(SKCanvas canvas, int width, int height)
    {
        // Uses the same detail that Figure asks for below; the two have to stay alike for the
        // preparation to serve it.
        FigureBodies.Prepare(s_rows.SelectMany(row => row.Names).Select(Cast.Find), Detail.Portrait);
        canvas.Scale(width / (float)Width, height / (float)Height);
        canvas.Silk(SKRect.Create(Width, Height));
        canvas.Frame(13, 13, Width - 26, Height - 26, Palette.GoldShade.At(0.55), 2);
        canvas.Frame(19.5, 19.5, Width - 39, Height - 39, Palette.GoldShade.At(0.55), 1);
        foreach (var (ground, names) in s_rows)
        {
            // The width between the margins for one unit of room. Six names with one rider need
            // 6.9 units, so a unit is 1780 / 6.9 = 258: the rider gets about 413 and the others
            // 273 each.
            float room = (Width - 2 * Margin) / names.Sum(name => Room(Cast.Find(name))), x = Margin;
            foreach (string name in names)
            {
                float own = room * Room(Cast.Find(name));
                Figure(canvas, Cast.Find(name), x + own / 2, ground, height / (double)Height);
                x += own;
            }
        }
    }

    /// <summary>The ground of all sheets.</summary>
    public static void Silk(this SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area,
            Tint.Round(area.MidX, 0.42f * area.Height, 0.72f * area.Width, [Rgb(0xf1e6cc), Rgb(0xf1e6cc), Rgb(0xdfcda4)], [0, 0.42f, 1]));
        canvas.Texture(area, Textures.Fibre, 0.7f);
    }

    /// <summary>How much more room a rider needs.</summary>
    static float Room(FigureSpec spec) => spec.Mounted ? 1.6f : 1.06f;

    /// <param name="sharpness">Pixels of the finished picture for each of the sheet's own.</param>
    static void Figure(SKCanvas canvas, FigureSpec spec, float x, float ground, double sharpness)
    {
        var brown = Rgb(0x3a2418);
        canvas.Cloud(x, ground + 2, spec.Mounted ? 165 : 82, spec.Mounted ? 26 : 17, (0, brown.At(0.40)),
            (0.5, brown.At(0.29)), (1, brown.At(0)));

        // The picture covers 620 sheet units whatever its pixels: at a sharpness of 2 it is 1240
        // pixels wide, and the view's scale doubles with it.
        int size = (int)(620 * sharpness);
        var view = Cameras.Figure(size, size, Scale * sharpness, outline: 1.6 * sharpness);
        var figure = new Figure(spec, Detail.Portrait).Take(Stances.Rest(spec), yaw: spec.Mounted ? -58 : -22);
        // Without a studio only the figure is missing; shadow, seal and name are still drawn.
        if (Studio.Main is { } studio)
        {
            using var picture = studio.Portrait(figure, view);
            // Where the figure's origin lands in the picture, in sheet units. Subtracting it below
            // puts the feet on the ground line instead of the picture's corner.
            var foot = view.Pixel(default) / (float)sharpness;
            canvas.Picture(picture, SKRect.Create(x + (spec.Mounted ? 18 : 0) - foot.X, ground - foot.Y, 620, 620));
        }

        var style = new TextStyle(Face.Title, 30, Palette.Ink);
        // The 34 extra units hold the seal of 26 and a gap of 8, so seal and name are centred
        // together. A name 60 wide runs from x - 13 to x + 47, with the seal's middle at x - 34.
        float name = Lettering.Width(spec.Name, style) + 34;
        HeroCard.Seal(canvas, spec.Kingdom, x - name / 2 + 13, ground + 35, 26);
        canvas.WriteCentred(spec.Name, x + 17, ground + 35, style);
    }
}
