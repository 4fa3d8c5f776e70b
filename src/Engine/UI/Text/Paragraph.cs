using System.Text;
using Qingshi.Engine.Drawing;

namespace Qingshi.Engine.UI;

/// <summary>A text set in lines, measured and ready to be drawn again and again.</summary>
public sealed class Paragraph
{
    const string ClosingMarks = "，。、；：？！）」』》〉】〕…—～·,.;:?!)]}%";
    const string OpeningMarks = "（「『《〈【〔([{";

    /// <summary>In letters: a last line up to the first looks lost, and gets at least the second.</summary>
    const float LostLine = 2.6f, SeemlyLine = 3.9f;

    readonly record struct Piece(float X, string Text, TextRun? Run, string? Picture, SKColor? Colour);

    readonly record struct Line(int Start, int End, float Width, Piece[] Pieces);

    static int s_count;

    readonly int _serial = Interlocked.Increment(ref s_count);
    readonly MarkedText _text;
    readonly TextStyle _style;
    readonly TextFont _font;
    readonly List<Line> _lines = [];

    /// <param name="width">Longer lines are broken; infinite where nothing is broken.</param>
    /// <param name="mostLines">What goes beyond is cut with "…".</param>
    public Paragraph(string text, TextStyle style, float width = float.PositiveInfinity, Markup markup = Markup.Full,
        int mostLines = int.MaxValue)
    {
        (_text, _style, _font) = (new(text, markup), style, Lettering.Font(style));
        if (style.Upright > 0) SetUpright();
        else SetLines(Math.Max(0, width) + .01f, mostLines);
        foreach (var line in _lines) Width = Math.Max(Width, line.Width);
        Height = style.Upright > 0 ? _lines[0].Pieces.Sum(static piece => piece.Run!.Height) : _lines.Count * style.Line;
    }

    /// <summary>Gives the pictures that stand in texts by their names.</summary>
    public static Func<string, Sprite?> PictureOf { get; set; } = static _ => null;

    /// <summary>The side of a picture in a line.</summary>
    public const float PictureSize = 30;

    public float Width { get; }
    public float Height { get; }
    public int LineCount => _lines.Count;

    /// <summary>Whether something was left out for want of room.</summary>
    public bool IsCut { get; private set; }

    /// <summary>Differs from that of any other paragraph, and changes when one of its pictures moves on.</summary>
    internal int Look
    {
        get
        {
            int look = _serial;
            foreach (var line in _lines)
                foreach (var piece in line.Pieces)
                    if (piece.Picture != null) look = HashCode.Combine(look, PictureOf(piece.Picture));
            return look;
        }
    }

    internal string LineText(int line) => string.Concat(_lines[line].Pieces.Select(static piece => piece.Text));

    public void Paint(Painter painter, SKRect area, SKColor? colour = null, SKTextAlign? align = null)
    {
        float y = Top(area) + _style.Line / 2;
        foreach (var line in _lines)
        {
            float left = Left(line, area, align ?? _style.Align);
            foreach (var piece in line.Pieces)
            {
                if (piece.Run != null)
                {
                    float middle = _style.Upright > 0 ? Top(area) + _style.Upright / 2 : y;
                    piece.Run.Draw(painter.Canvas, left + piece.X, middle + _font.Baseline, piece.Colour ?? colour, painter.Alpha);
                }
                else if (piece.Picture != null && PictureOf(piece.Picture) is { } sprite)
                    painter.Sprite(sprite, SKRect.Create(left + piece.X, y - PictureSize / 2, PictureSize, PictureSize), SKColors.White);
            }
            y += _style.Line;
        }
    }

    /// <summary>The rectangle around the letters, for a text set in this area.</summary>
    internal SKRect Ink(SKRect area)
    {
        float left = _lines.Min(line => Left(line, area, _style.Align)), around = Math.Max(0, _style.Line - _style.Size) / 2;
        return new(left, Top(area) + around, left + Width, Top(area) + Height - around);
    }

    /// <summary>Where the caret stands before a character of the source text: the middle of a line at x.</summary>
    internal SKPoint Caret(int index, SKRect area)
    {
        int at = _text.PlainOf(index), row = 0;
        while (row < _lines.Count - 1 && at >= _lines[row + 1].Start) row++;
        var line = _lines[row];
        return new(Left(line, area, _style.Align) + WidthOf(line.Start, Math.Min(at, line.End)), Top(area) + (row + .5f) * _style.Line);
    }

    /// <summary>The place in the source text that is nearest to a point.</summary>
    internal int IndexAt(SKPoint point, SKRect area)
    {
        var line = _lines[Math.Clamp((int)MathF.Floor((point.Y - Top(area)) / _style.Line), 0, _lines.Count - 1)];
        float x = Left(line, area, _style.Align);
        int at = line.Start;
        while (at < line.End)
        {
            int length = RuneAt(at).Utf16SequenceLength;
            float width = WidthAt(at);
            if (point.X < x + width / 2) break;
            (x, at) = (x + width, at + length);
        }
        return _text.SourceOf(at);
    }

    float Top(SKRect area) => _style.Vertical switch
    {
        VerticalAlign.Top => area.Top,
        VerticalAlign.Bottom => area.Bottom - Height,
        _ => area.MidY - Height / 2,
    };

    static float Left(Line line, SKRect area, SKTextAlign align) => align switch
    {
        SKTextAlign.Center => area.MidX - line.Width / 2,
        SKTextAlign.Right => area.Right - line.Width,
        _ => area.Left,
    };

    Rune RuneAt(int index) => Rune.TryGetRuneAt(_text.Plain, index, out var rune) ? rune : Rune.ReplacementChar;

    float WidthAt(int index) => _text.Plain[index] switch
    {
        MarkedText.Picture => PictureSize + _style.Tracking,
        '\r' or '\n' => 0,
        _ => _font[RuneAt(index)].Width + _style.Tracking,
    };

    float WidthOf(int start, int end)
    {
        float width = 0;
        for (int i = start; i < end; i += RuneAt(i).Utf16SequenceLength) width += WidthAt(i);
        return width;
    }

    void SetUpright()
    {
        var run = Lettering.Run(_text.Plain, _style);
        _lines.Add(new(0, _text.Plain.Length, run.Width, [new(0, _text.Plain, run, null, null)]));
    }

    void SetLines(float width, int mostLines)
    {
        string text = _text.Plain;
        int start = 0, lastBreak = 0;
        float x = 0;
        for (int i = 0; i < text.Length;)
        {
            if (text[i] == '\n')
            {
                AddLast(start, i);
                start = lastBreak = ++i;
                x = 0;
                continue;
            }
            if (i > start && MayBreak(text[i - 1], text[i])) lastBreak = i;
            float next = WidthAt(i);
            if (x + next - _style.Tracking > width && i > start && text[i] != ' ')
            {
                if (lastBreak <= start) lastBreak = i;
                Add(start, lastBreak);
                i = start = lastBreak;
                x = 0;
                continue;
            }
            x += next;
            i += RuneAt(i).Utf16SequenceLength;
        }
        AddLast(start, text.Length);
        if (_lines.Count > mostLines) Shorten(Math.Max(1, mostLines), width);
    }

    /// <summary>The last line of a passage; one that would look lost takes some letters from the line before.</summary>
    void AddLast(int start, int end)
    {
        if (start < end && _lines is [.., var before] && before.End == start && WidthOf(start, end) < LostLine * _style.Size
            && EarlierBreak(before, end) is { } earlier)
        {
            _lines.RemoveAt(_lines.Count - 1);
            Add(before.Start, earlier);
            start = earlier;
        }
        Add(start, end);
    }

    /// <summary>In the second half of a line, if there is one: after a mark, or as late as the next line wants.</summary>
    int? EarlierBreak(Line line, int end)
    {
        int? latest = null;
        for (int i = line.End - 1; 2 * i >= line.Start + line.End; i--)
        {
            if (!MayBreak(_text.Plain[i - 1], _text.Plain[i]) || WidthOf(i, end) < SeemlyLine * _style.Size) continue;
            if (ClosingMarks.Contains(_text.Plain[i - 1])) return i;
            latest ??= i;
        }
        return latest;
    }

    // Chinese breaks anywhere but before closing marks and after opening ones; other words stay whole, as do rare characters, which
    // take two units of the string.
    static bool MayBreak(char before, char next)
    {
        if (next == ' ' || char.IsLowSurrogate(next) || ClosingMarks.Contains(next) || OpeningMarks.Contains(before)) return false;
        return before is ' ' or '-' || IsWide(before) || IsWide(next);
    }

    static bool IsWide(char letter) => letter >= '\u2E80';

    void Shorten(int lines, float width)
    {
        IsCut = true;
        _lines.RemoveRange(lines, _lines.Count - lines);
        int start = _lines[^1].Start, end = start;
        float x = _font[new('…')].Width + _style.Tracking;
        while (end < _text.Plain.Length && _text.Plain[end] != '\n' && x + WidthAt(end) <= width)
        {
            x += WidthAt(end);
            end += RuneAt(end).Utf16SequenceLength;
        }
        _lines.RemoveAt(lines - 1);
        Add(start, end, "…");
    }

    void Add(int start, int end, string more = "")
    {
        int shown = end;
        while (shown > start && _text.Plain[shown - 1] is ' ' or '\r') shown--;
        var pieces = new List<Piece>();
        float x = 0;
        int at = start, colour = ColourAt(start);
        while (at < shown || more != "")
        {
            while (colour + 1 < _text.Colours.Count && _text.Colours[colour + 1].Start <= at) colour++;
            int until = colour + 1 < _text.Colours.Count ? Math.Min(shown, _text.Colours[colour + 1].Start) : shown;
            if (at < shown && _text.Plain[at] == MarkedText.Picture)
            {
                pieces.Add(new(x, "", null, PictureAt(at), null));
                x += PictureSize + _style.Tracking;
                at++;
                continue;
            }
            int picture = _text.Pictures.Count == 0 ? -1 : _text.Plain.IndexOf(MarkedText.Picture, at, until - at);
            if (picture >= 0) until = picture;
            string words = _text.Plain[at..until];
            if (until == shown) (words, more) = (words + more, "");
            var run = Lettering.Run(words, _style);
            pieces.Add(new(x, words, run, null, Styles.Tone(_text.Colours[colour].Colour, _style)));
            x += run.Width + _style.Tracking;
            at = until;
        }
        _lines.Add(new(start, end, Math.Max(0, x - _style.Tracking), [.. pieces]));
    }

    int ColourAt(int index)
    {
        int at = 0;
        while (at + 1 < _text.Colours.Count && _text.Colours[at + 1].Start <= index) at++;
        return at;
    }

    string PictureAt(int index) => _text.Pictures[_text.Plain.AsSpan(0, index).Count(MarkedText.Picture)];
}
