using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Client.UI;

/// <summary>The log window of debug mode, switched by F12: the last hundred lines, the newest at the bottom.</summary>
partial class CanvasView
{
    const int LogsMax = 100;

    readonly Queue<(LogKind Kind, string Line)> _logs = [];
    LogWindow? _window;

    /// <summary>Adds lines in debug mode.</summary>
    public void AddLog(string text, LogKind type)
    {
        if (!EDebug.EnableDebug) return;
        foreach (string line in text.Split('\n'))
        {
            if (_logs.Count == LogsMax) _logs.Dequeue();
            _logs.Enqueue((type, line));
        }
    }

    /// <summary>Of mere information only the first line is taken: a long report would push the errors out.</summary>
    void AddLog(LogLine line)
    {
        if (line.Kind == LogKind.Info) AddLog(line.Text.Split('\n', 2)[0], line.Kind);
        else AddLog(line.Trace == "" ? line.Text : $"{line.Text}\n{line.Trace}", line.Kind);
    }

    internal IEnumerable<(LogKind Kind, string Line)> Logs => _logs;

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

    sealed class LogWindow(Queue<(LogKind Kind, string Line)> lines) : Visual
    {
        const float LineHeight = 25, Margin = 16;

        static readonly TextStyle s_letters = TextStyles.LacquerNote.Sized(21);

        public override bool TakesHits { get; set; }

        protected override void Paint(Painter painter, SKRect area)
        {
            var canvas = painter.Canvas;
            canvas.ClipRect(area);
            canvas.Fill(area, Palette.Night.At(.85));
            canvas.Write("日志窗口", area.Left + Margin, area.Top + LineHeight, s_letters.In(Palette.GoldLight));
            float top = area.Top + 2 * LineHeight, y = Math.Min(top + lines.Count * LineHeight, area.Bottom) - LineHeight / 2;
            foreach (var (kind, line) in lines.Reverse())
            {
                if (y < top) break;
                var colour = kind switch { LogKind.Info => SKColors.White, LogKind.Warning => SKColors.Yellow, _ => SKColors.OrangeRed };
                canvas.Write(line, area.Left + Margin, y, s_letters.In(colour));
                y -= LineHeight;
            }
        }
    }
}
