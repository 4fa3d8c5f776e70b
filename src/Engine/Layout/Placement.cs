using System.Globalization;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine;

/// <summary>
/// A width or height: a share of the parent's and so many units more. "300", "fill", "fill-64", "50%+8"; "fit" leaves it to the content.
/// </summary>
readonly record struct Length(float Share, float Units)
{
    public static readonly Length Fill = new(1, 0);

    /// <summary>Null for "fit".</summary>
    public static Length? Parse(string text)
    {
        if (text == "fit") return null;
        int sign = text.LastIndexOfAny(['+', '-']);
        string share = sign > 0 ? text[..sign] : text;
        if (share == "fill") return new(1, sign > 0 ? Number(text[sign..]) : 0);
        if (share.EndsWith('%')) return new(Number(share[..^1]) / 100, sign > 0 ? Number(text[sign..]) : 0);
        return new(0, Number(text));
    }

    public static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
        ? number : throw new FormatException($"\"{text}\" is no number");
}

/// <summary>
/// Where a node stands in its parent: "bottom right 24 32" is so far from these edges, "centre 0 40" to the right of and below
/// the middle, "fill 24 88 24 24" leaves so much free at the left, top, right and bottom.
/// </summary>
sealed class Placement
{
    readonly bool _fills;
    readonly float _across = .5f, _up = .5f;
    readonly float[] _numbers;

    public Placement(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int count = 0;
        for (; count < words.Length && char.IsLetter(words[count][0]); count++)
        {
            switch (words[count])
            {
                case "fill": _fills = true; break;
                case "centre": break;
                case "left": _across = 0; break;
                case "right": _across = 1; break;
                case "top": _up = 1; break;
                case "bottom": _up = 0; break;
                default: throw new FormatException($"\"{words[count]}\" is no place: write left, right, top, bottom, centre or fill");
            }
        }
        _numbers = [.. words[count..].Select(Length.Number)];
        if (count == 0 || !(_fills ? _numbers.Length is 0 or 1 or 2 or 4 : _numbers.Length is 0 or 2))
            throw new FormatException($"\"{text}\" is no place: write edges and two distances, or \"fill\" and 1, 2 or 4 margins");
    }

    public void Apply(Box box, Length width, Length height)
    {
        if (_fills)
        {
            var (left, top) = (At(0, 0), _numbers.Length > 1 ? _numbers[1] : At(0, 0));
            box.Fill(left, top, _numbers.Length == 4 ? _numbers[2] : left, _numbers.Length == 4 ? _numbers[3] : top);
            return;
        }
        var share = new Vector2(width.Share, height.Share);
        var edge = new Vector2(_across, _up);
        box.AnchorMin = edge * (Vector2.One - share);
        box.AnchorMax = box.AnchorMin + share;
        box.Pivot = edge; // content that grows, grows away from the edge
        box.Extra = new(width.Units, height.Units);
        box.Position = new(_across == 1 ? -At(0, 0) : At(0, 0), _up == 0 ? At(1, 0) : -At(1, 0));
    }

    float At(int index, float otherwise) => index < _numbers.Length ? _numbers[index] : otherwise;
}
