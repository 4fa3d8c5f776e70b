using System.Collections.Concurrent;
using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

/// <summary>
/// Letters by words: first what the text is ("body", "label", "title"), then in any order what is special about it: the
/// ground ("lacquer"), a colour by its role, a size, where it stands. "label lacquer gain right" is enough for any text.
/// </summary>
static class TextStyles
{
    static readonly Dictionary<string, (TextStyle Style, string Colour)> Kinds = new()
    {
        ["body"] = (TextStyle.Body, "main"),
        ["value"] = (TextStyle.Value, "main"),
        ["name"] = (TextStyle.LacquerName, "main"),
        ["label"] = (TextStyle.Label, "soft"),
        ["note"] = (TextStyle.Note, "soft"),
        ["link"] = (TextStyle.Link, "link"),
        ["section"] = (TextStyle.Section, "main"),
        ["heading"] = (TextStyle.Heading, "main"),
        ["title"] = (TextStyle.Gold(42, tracking: 4), ""),
        ["caption"] = (TextStyle.Gold(38, tracking: 4) with { Align = SKTextAlign.Center }, ""),
        ["sum"] = (TextStyle.Gold(40), ""),
        ["clock"] = (TextStyle.Gold(50, tracking: 2) with { Align = SKTextAlign.Center }, ""),
        ["over"] = (TextStyle.OverPicture, ""),
        ["over-sky"] = (TextStyle.OverPicture with { Colour = Palette.Ink, Outline = 2.4f, OutlineColour = Palette.PaperLight.At(0.7f) }, ""),
    };

    static readonly Dictionary<string, (SKColor OnPaper, SKColor OnLacquer)> Colours = new()
    {
        ["main"] = (Palette.Ink, Palette.Silk),
        ["soft"] = (Palette.InkSoft, Palette.SilkSoft),
        ["faint"] = (Palette.InkFaint, Palette.SilkFaint),
        ["link"] = (Palette.Link, Palette.GoldLight),
        ["amount"] = (Palette.Amount, Palette.Highlight),
        ["gain"] = (Palette.Gain, Palette.GainOnLacquer),
        ["unaffordable"] = (Palette.Unaffordable, Palette.UnaffordableOnLacquer),
        ["chosen"] = (Palette.Vermilion, Palette.Selected),
        ["cream"] = (Palette.Cream, Palette.Cream),
    };

    static readonly Dictionary<string, Func<TextStyle, TextStyle>> Turns = new()
    {
        ["bold"] = style => style with { Face = Face.Strong },
        ["plain"] = style => style with { Face = Face.Text },
        ["serif"] = style => style with { Face = Face.Title },
        ["gold"] = style => style.Golden(),
        ["outlined"] = style => style with { Outline = TextStyle.OverPicture.Outline },
        ["shadowed"] = style => style with { Shadow = 3 },
        ["upright"] = style => style with { Upright = MathF.Round(style.Size * 1.12f) },
        ["left"] = style => style with { Align = SKTextAlign.Left },
        ["centred"] = style => style with { Align = SKTextAlign.Center },
        ["right"] = style => style with { Align = SKTextAlign.Right },
        ["top"] = style => style with { Vertical = VerticalAlign.Top },
        ["middle"] = style => style with { Vertical = VerticalAlign.Middle },
        ["bottom"] = style => style with { Vertical = VerticalAlign.Bottom },
    };

    static readonly ConcurrentDictionary<string, TextStyle> Asked = new();

    public static IEnumerable<string> Names => Kinds.Keys;

    public static TextStyle Find(string words) => Asked.TryGetValue(words, out var style) ? style : Asked[words] = Read(words);

    static TextStyle Read(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        bool named = words.Length > 0 && Kinds.ContainsKey(words[0]);
        var (style, role) = Kinds[named ? words[0] : "body"];
        bool onLacquer = false;
        foreach (string word in named ? words[1..] : words)
        {
            if (word == "lacquer") onLacquer = true;
            else if (Colours.ContainsKey(word)) role = word;
            else if (Turns.TryGetValue(word, out var turn)) style = turn(style);
            else if (float.TryParse(word, out float size) && size is >= 8 and <= 400) style = style.Sized(size);
            else throw new ArgumentException($"Text can't be \"{word}\" (in \"{text}\"). Near it: {Styles.Near(word, [.. Kinds.Keys, "lacquer", .. Colours.Keys, .. Turns.Keys])}.");
        }
        if (role == "") return style;
        var (onPaper, lacquered) = Colours[role];
        return style.In(onLacquer ? lacquered : onPaper) with { Gilded = style.Gilded && role == "main" };
    }
}
