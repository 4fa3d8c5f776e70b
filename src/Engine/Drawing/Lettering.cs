using System.Collections.Concurrent;

namespace Qingshi.Engine.Drawing;

/// <summary>Measures and writes text. Lines that are written often are kept.</summary>
public static class Lettering
{
    const int MostRuns = 4096;

    static readonly ConcurrentDictionary<(Face, float), TextFont> Fonts = new();
    static readonly ConcurrentDictionary<(string, TextStyle), TextRun> Runs = new();

    public static TextFont Font(TextStyle style) =>
        Fonts.TryGetValue((style.Face, style.Size), out var font)
            ? font
            : Fonts.GetOrAdd((style.Face, style.Size), key => new(key.Item1, key.Item2));

    public static float Width(ReadOnlySpan<char> text, TextStyle style) => Font(style).Width(text, style.Tracking);

    /// <summary>Prepares a line. Whoever shows a text for long keeps the run and asks only when the text changes.</summary>
    public static TextRun Run(string text, TextStyle style)
    {
        if (Runs.TryGetValue((text, style), out var run)) return run;
        if (Runs.Count >= MostRuns) Runs.Clear();
        return Runs[(text, style)] = new(text, style);
    }

    /// <summary>
    /// Writes one line and returns its width. x is the side or middle that the alignment names; without one the style's
    /// own holds. Upright text has its first letter at the given middle.
    /// </summary>
    public static float Write(this SKCanvas canvas, string text, float x, float middle, TextStyle style, SKTextAlign? align = null)
    {
        var run = Run(text, style);
        float left = (align ?? style.Align) switch { SKTextAlign.Center => x - run.Width / 2, SKTextAlign.Right => x - run.Width, _ => x };
        run.Draw(canvas, left, middle + Font(style).Baseline);
        return run.Width;
    }

    public static void WriteCentred(this SKCanvas canvas, string text, float x, float middle, TextStyle style) =>
        canvas.Write(text, x, middle, style, SKTextAlign.Center);

    public static void WriteRight(this SKCanvas canvas, string text, float right, float middle, TextStyle style) =>
        canvas.Write(text, right, middle, style, SKTextAlign.Right);

    internal static void Forget()
    {
        Fonts.Clear();
        Runs.Clear();
    }
}
