/*
 * Measures what the node toolkit costs over drawing by hand, and what it allocates while nothing
 * changes. Run has Fill build the buttons as nodes and return where they should lie, then times a
 * frame of that tree against a loop that draws the same style and text runs at those places, both
 * onto one hidden Skia surface. The comparison holds only while Fill's arithmetic agrees with the
 * layout of its Grid. Run ends by resetting the static node tree.
 */
using System.Numerics;
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Graphics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Bench;

/// <summary>A crowded screen: 300 buttons, 200 of them with a name, beside the same grounds and letters drawn in a bare loop.</summary>
static class ScreenBench
{
    const int Buttons = 300, Names = 200;
    static readonly Vector2 s_cell = new(90, 48), s_gap = new(4, 4);

    public static void Run()
    {
        var driver = new ScreenDriver(1280, 720);
        using var device = GraphicsDevice.Hidden();
        using var turn = device.Enter();
        using var surface = SKSurface.Create(device.Skia, true, new SKImageInfo(1280, 720));
        var canvas = surface.Canvas;
        var style = Styles.Get("button dark");
        var letters = Styles.Text("label lacquer");
        var places = Fill(driver.Root, style, letters);
        driver.Frames(3);

        TextRun[] names = [.. Enumerable.Range(0, Names).Select(i => Lettering.Run(NameOf(i), letters))];
        float baseline = Lettering.Font(letters).Baseline;
        // The times come back in the order of the two actions, toolkit first. Both actions end in
        // a synchronous flush, so the GPU's work is counted and not just the recording of
        // commands.
        double[] times = Report.Shortest(
            () =>
            {
                canvas.Clear();
                driver.Frames();
                Display.Draw(canvas);
                surface.Flush(submit: true, synchronous: true);
            },
            () =>
            {
                canvas.Clear();
                canvas.Save();
                // The places are in layout units, so the bare loop has to scale them to pixels
                // itself.
                canvas.Scale(Display.Scale);
                for (int i = 0; i < places.Length; i++)
                {
                    style.Draw(canvas, places[i]);
                    if (i < Names) names[i].Draw(canvas, places[i].Left, places[i].MidY + baseline);
                }
                canvas.Restore();
                surface.Flush(submit: true, synchronous: true);
            });
        var (toolkit, bare) = (times[0], times[1]);
        Report.Line("a frame of a crowded screen", $"{toolkit:F2} ms", $"bare loop {bare:F2} ms, ×{toolkit / bare:F2}, goal ×1.2",
            toolkit <= bare * 1.2);

        // Only this thread's allocations count, and the whole-number division drops a remainder:
        // 99 bytes over the 100 frames read as 0.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            driver.Frames();
            Display.Draw(canvas);
        }
        long allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / 100;
        Report.Line("memory that a frame at rest allocates", $"{allocated} bytes", "goal 0", allocated == 0);
        NodeTree.Reset();
    }

    static string NameOf(int index) => $"{index}將";

    static SKRect[] Fill(Node root, Style style, TextStyle letters)
    {
        var list = new Node("list", root);
        list.Box.Fill(8, 8, 8, 8);
        list.Add(new Grid { CellSize = s_cell, Gap = s_gap });
        // No gap follows the last column, so one is added before dividing by the pitch: 1280 units
        // give (1280 - 16 + 4) / 94 = 13.49, cut to 13 columns.
        int columns = (int)((Display.Units.X - 16 + s_gap.X) / (s_cell.X + s_gap.X));
        var places = new SKRect[Buttons];
        for (int i = 0; i < Buttons; i++)
        {
            var cell = new Node($"{i}", list);
            cell.Add(new Surface { Style = style });
            cell.Add<Button>();
            if (i < Names)
            {
                var name = new Node("name", cell);
                name.Box.Fill();
                name.Add(new Label { Text = NameOf(i), Style = letters });
            }
            // Has to repeat what the Grid does with the same cell, gap and margin of 8. With 13
            // columns, button 13 falls in column 0 of row 1, at left 8 and top 60.
            places[i] = SKRect.Create(8 + i % columns * (s_cell.X + s_gap.X), 8 + i / columns * (s_cell.Y + s_gap.Y), s_cell.X, s_cell.Y);
        }
        return places;
    }
}
