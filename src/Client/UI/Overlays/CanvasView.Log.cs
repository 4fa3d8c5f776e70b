using SkiaSharp;

namespace Qingshi.Client.UI;

/// <summary>The log window of debug mode, switched by F12: the last hundred lines, the newest at the bottom.</summary>
partial class CanvasView
{
    const int LogsMax = 100;
    const float LineHeight = 25;

    readonly record struct LogPair(LogKind Type, string LogLine);

    readonly List<LogPair> _logs = [];
    LogWindow? _window;

    /// <summary>Adds lines in debug mode; any thread may.</summary>
    public void AddLog(string text, LogKind type)
    {
        if (!EDebug.EnableDebug) return;
        lock (_logs)
        {
            foreach (string line in text.Split('\n'))
            {
                if (_logs.Count == LogsMax) _logs.RemoveAt(0);
                _logs.Add(new(type, line));
            }
        }
    }

    public IReadOnlyList<string> LogLines
    {
        get
        {
            lock (_logs) return [.. _logs.Select(line => line.LogLine)];
        }
    }

    void ToggleLog(KeyPressed key)
    {
        if (key.Key != Key.F12 || !EDebug.EnableDebug) return;
        if (_window == null)
        {
            var node = new Node("Log", overlays);
            node.Box.Fill();
            _window = node.Add(new LogWindow(_logs));
        }
        else _window.Node.Active = !_window.Node.Active;
    }

    sealed class LogWindow(List<LogPair> lines) : Visual
    {
        static readonly SKFont s_font = new(SKFontManager.Default.MatchCharacter('國') ?? SKTypeface.Default, LineHeight - 4);
        static readonly SKPaint s_paint = new() { IsAntialias = true };

        public override bool TakesHits { get; set; }

        protected override void Paint(Painter painter, SKRect area)
        {
            var canvas = painter.Canvas;
            canvas.Save();
            canvas.ClipRect(area);
            s_paint.Color = new(13, 7, 6, 215);
            canvas.DrawRect(area, s_paint);
            s_paint.Color = new(120, 160, 255);
            canvas.DrawText("日誌視窗", area.Left + 16, area.Top + 2 * LineHeight - 12, SKTextAlign.Left, s_font, s_paint);
            lock (lines)
            {
                float room = area.Height - 2 * LineHeight, y = area.Top + 3 * LineHeight + Math.Min(0, room - lines.Count * LineHeight);
                foreach (var line in lines)
                {
                    s_paint.Color = line.Type switch { LogKind.Info => SKColors.White, LogKind.Warning => SKColors.Yellow, _ => SKColors.OrangeRed };
                    if (y > area.Top + 2 * LineHeight) canvas.DrawText(line.LogLine, area.Left + 16, y - 6, SKTextAlign.Left, s_font, s_paint);
                    y += LineHeight;
                }
            }
            canvas.Restore();
        }
    }
}
