/*
 * Shows the styles that Styles knows as a grid of labelled cells. The sheet's callback divides the
 * screen by the number of names, and Show draws one style into the room that its cell leaves above
 * the name. A new style appears by itself and makes the cells lower once a row is full.
 */
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Look.Pictures;

/// <summary>Every style with the name that layouts call it by.</summary>
static class StyleList
{
    const int Columns = 11;

    public static void Draw(SKCanvas canvas, int width, int height) => Sample.Sheet(canvas, width, height, Draw);

    static void Draw(Sample sample, SKRect screen)
    {
        var canvas = sample.Canvas;
        canvas.Fill(screen, Tint.Down(screen, Colours.Rgb(0x6d6f68), Colours.Rgb(0x54564f)));
        var names = Styles.Names.ToArray();
        // The cast keeps the division from dropping the last, partly filled row: 100 names make 10
        // rows, not 9. Across, i % Columns picks the column; with i = 25 that is column 3 of row
        // 2.
        float across = screen.Width / Columns, down = screen.Height / MathF.Ceiling(names.Length / (float)Columns);
        foreach (var (i, name) in names.Index())
        {
            var cell = Area.At(i % Columns * across, i / Columns * down, across, down);
            canvas.Save();
            // The clip keeps shadows and overhanging parts out of the neighbouring cells.
            canvas.ClipRect(cell);
            Show(canvas, Styles.Get(name), new SKRect(cell.Left + 16, cell.Top + 14, cell.Right - 16, cell.Bottom - 36));
            canvas.WriteCentred(name, cell.MidX, cell.Bottom - 16, TextStyle.OverPicture.Sized(17));
            canvas.Restore();
        }
    }

    static void Show(SKCanvas canvas, Style style, SKRect room)
    {
        // What is larger than its cell is shown smaller, and what fits any area fills it.
        float width = style.Size.Width == 0 ? room.Width : style.Size.Width, height = style.Size.Height == 0 ? room.Height : style.Size.Height;
        // The smaller ratio wins and is capped at 1, so nothing is enlarged. A style of 640 by 370
        // in a room of 142 by 58 is drawn at 58 / 370, about 0.16.
        float fit = MathF.Min(1, MathF.Min(room.Width / width, room.Height / height));
        // The area lies around the origin, which is moved to the middle of the room, so scaling
        // keeps the style centred.
        var area = Area.Around(0, 0, width, height);
        // Sample values, so that styles which depend on traits have something to show.
        var traits = new Traits { Rarity = Rarity.Orange, Kingdom = Kingdom.Wei, Count = 3, Share = 0.6f, Before = 0.75f, Visible = 0.4f, Written = 56 };
        canvas.Save();
        canvas.Translate(room.MidX, room.MidY);
        canvas.Scale(fit);
        style.Draw(canvas, area, traits: traits);
        style.DrawOver(canvas, area, traits: traits);
        if (style.Name.StartsWith("text ")) canvas.WriteCentred("青史", 0, 0, style.Letters(height, default));
        canvas.Restore();
    }
}
