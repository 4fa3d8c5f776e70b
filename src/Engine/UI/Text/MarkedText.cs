using System.Globalization;

namespace Qingshi.Engine.UI;

/// <summary>What is read as markup. Texts that other players wrote get no more than a feature allows.</summary>
public enum Markup
{
    /// <summary>Colours and pictures.</summary>
    Full,
    Pictures,
    None,
}

/// <summary>
/// A text with its marks taken out: colours, as &lt;color=#RRGGBB&gt;, &lt;color=#RRGGBBAA&gt;, &lt;color=RRGGBB&gt; or
/// &lt;color=red&gt; up to &lt;/color&gt;, and pictures in the line, as &lt;quad name=20011 /&gt;. What is no mark stays as it is.
/// </summary>
sealed class MarkedText
{
    /// <summary>Stands in the plain text where a picture is.</summary>
    public const char Picture = '\uFFFC';

    static readonly Dictionary<string, SKColor> s_names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = SKColors.White, ["black"] = SKColors.Black, ["grey"] = SKColors.Gray, ["gray"] = SKColors.Gray,
        ["red"] = new(0xffff0000), ["green"] = new(0xff008000), ["blue"] = new(0xff0000ff), ["lightblue"] = new(0xffadd8e6),
        ["yellow"] = new(0xffffeb04), ["orange"] = new(0xffffa500), ["purple"] = new(0xff800080), ["brown"] = new(0xffa52a2a),
        ["cyan"] = new(0xff00ffff), ["magenta"] = new(0xffff00ff), ["lime"] = new(0xff00ff00),
    };

    readonly List<(int Start, SKColor? Colour)> _colours = [(0, null)];
    readonly List<string> _pictures = [];
    readonly int[]? _source;

    public MarkedText(string text, Markup markup)
    {
        text = text.Replace(Picture, '\uFFFD'); // only marks make pictures
        if (markup == Markup.None || !text.Contains('<'))
        {
            Plain = text;
            return;
        }
        var plain = new List<char>(text.Length);
        var source = new List<int>(text.Length + 1);
        var open = new Stack<SKColor?>([null]);
        for (int i = 0; i < text.Length;)
        {
            int mark = text[i] == '<' ? Read(text.AsSpan(i), markup, open, plain.Count) : 0;
            if (mark != 0 && text[i + 1] != 'q')
            {
                i += mark;
                continue;
            }
            plain.Add(mark == 0 ? text[i] : Picture);
            source.Add(i);
            i += Math.Max(1, mark);
        }
        source.Add(text.Length);
        (Plain, _source) = (new([.. plain]), [.. source]);
    }

    public string Plain { get; }

    /// <summary>Where a character of the plain text begins in the marked one.</summary>
    public int SourceOf(int plain) => _source == null ? plain : _source[plain];

    public int PlainOf(int source)
    {
        if (_source == null) return source;
        int at = Array.BinarySearch(_source, source);
        return at >= 0 ? at : Math.Min(~at, Plain.Length);
    }

    public IReadOnlyList<(int Start, SKColor? Colour)> Colours => _colours;

    /// <summary>The names of the pictures in order.</summary>
    public IReadOnlyList<string> Pictures => _pictures;

    // The length of the mark that begins here, or 0.
    int Read(ReadOnlySpan<char> text, Markup markup, Stack<SKColor?> open, int at)
    {
        if (text.StartsWith("<quad name="))
        {
            int end = text.IndexOf(" />");
            if (end <= 11 || markup == Markup.Pictures && text[11..end].ContainsAnyExceptInRange('0', '9')) return 0;
            _pictures.Add(text[11..end].ToString());
            return end + 3;
        }
        if (markup != Markup.Full) return 0;
        if (text.StartsWith("</color>", StringComparison.OrdinalIgnoreCase))
        {
            if (open.Count == 1) return 0;
            open.Pop();
            _colours.Add((at, open.Peek()));
            return 8;
        }
        if (!text.StartsWith("<color=", StringComparison.OrdinalIgnoreCase)) return 0;
        int close = text.IndexOf('>');
        if (close < 0 || ColourOf(text[7..close].Trim("\" ")) is not { } colour) return 0;
        open.Push(colour);
        _colours.Add((at, colour));
        return close + 1;
    }

    static SKColor? ColourOf(ReadOnlySpan<char> text)
    {
        if (s_names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var known)) return known;
        text = text.TrimStart('#');
        if (text.Length is not (6 or 8)
            || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return null;
        return new(text.Length == 6 ? 0xff000000 | value : value << 24 | value >> 8);
    }
}
