/*
 * Draws a table of figures in motion: one row for each entry of s_rows, with its label, its length
 * in seconds and twelve moments from left to right. Draw scales the canvas to a layout of 1920 by
 * 1080 and calls DrawRow with the height of the ground line. DrawRow poses a single figure again
 * for each moment, has the studio render it and sets the picture down by its foot point.
 */
using Qingshi.Art;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Look.Pictures;

/// <summary>Every movement in twelve moments, seen from the side as in battle.</summary>
static class MotionSheet
{
    /// <summary>
    /// The widths fill the sheet exactly: 18 + 108 + 12 * 148 + 18 = 1920. Eight rows of 134 put
    /// the last ground line at 1060, so a ninth row would fall below the sheet.
    /// </summary>
    const int Frames = 12, Cell = 148, Tall = 134, Label = 108, Margin = 18;

    static readonly (string Label, string Figure, string Movement)[] s_rows =
    [
        ("行走", "凌統", "Move"), ("劈砍", "關羽", "Attack"), ("突刺", "張飛", "Attack"), ("射箭", "黃忠", "Attack"), ("施法", "諸葛亮", "Skill2"),
        ("鞠躬", "主簿", "CanBai"), ("端坐", "曹操", "Sit"), ("歡呼", "孫策", "Win"),
    ];

    public static void Draw(SKCanvas canvas, int width, int height)
    {
        canvas.Scale(width / 1920f, height / 1080f);
        canvas.Silk(SKRect.Create(1920, 1080));
        for (int row = 0; row < s_rows.Length; row++)
            DrawRow(canvas, s_rows[row].Label, Cast.Find(s_rows[row].Figure), s_rows[row].Movement, Margin + (row + 1) * Tall - 30);
    }

    static void DrawRow(SKCanvas canvas, string label, FigureSpec spec, string movement, float ground)
    {
        // Without a studio nothing can be rendered, and the row stays empty, label included.
        if (Studio.Main is not { } studio) return;
        var motion = Movements.Of(spec, movement);
        // The picture is two cells wide and two rows high, so that wide swings and long weapons
        // have room; neighbouring pictures overlap.
        var view = Cameras.Figure(2 * Cell, 2 * Tall, spec.Mounted ? 34 : 38, 0.72, 20, outline: 1);
        var foot = view.Pixel(default);
        canvas.WriteCentred(label, Margin + Label / 2, ground - 50, new(Face.Title, 30, Palette.Ink));
        canvas.WriteCentred($"{motion.Seconds:0.00} 秒", Margin + Label / 2, ground - 18, TextStyles.Note);
        var figure = new Figure(spec, Detail.Scene);
        for (int frame = 0; frame < Frames; frame++)
        {
            // A loop ends where it begins, so it is divided by 12 and its last moment is 11/12 of
            // the way. Other movements are divided by 11 so that the last moment shows their end.
            double second = motion.Seconds * frame / (motion.Loops ? Frames : Frames - 1);
            float x = Margin + Label + (frame + 0.5f) * Cell;
            using var picture = studio.Portrait(figure.Take(motion.At(second), yaw: 68), view);
            canvas.DrawImage(picture, x - foot.X, ground - foot.Y, SKSamplingOptions.Default);
            // Marks a moment that lies less than half a step from the strike. With 1.1 seconds the
            // steps are 0.1, so a strike at 0.37 marks the moment at 0.4. A Strike of zero or less
            // marks none.
            bool strikes = motion.Strike > 0 && Math.Abs(second - motion.Strike) < motion.Seconds / (Frames - 1) / 2;
            if (strikes) canvas.Disc(x, ground + 12, 5, Palette.Vermilion);
        }
    }
}
