/*
 * Turns a string of words into a TextStyle. Find answers from Asked and calls Read for words it
 * hasn't met. Read takes a style and a colour role from Kinds, lets Turns and sizes change the
 * style, and looks up the role in Colours last, when the ground is known too. Static fields are
 * set in the order in which they stand, so the named styles must stay above Kinds, which takes
 * their values.
 */
using System.Collections.Concurrent;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art;

/// <summary>
/// Letters by words: first what the text is ("body", "label", "title"), then in any order what is special about it: the
/// ground ("lacquer"), a colour by its role, a size, where it stands. "label lacquer gain right" is enough for any text.
/// </summary>
public static class TextStyles
{
    // On paper.
    public static readonly TextStyle Body = new(Face.Text, 26, Palette.Ink) { Line = 40 };
    public static readonly TextStyle Value = new(Face.Strong, 26, Palette.Ink) { Line = 40 };
    public static readonly TextStyle Label = new(Face.Text, 24, Palette.InkSoft);
    public static readonly TextStyle Note = new(Face.Text, 22, Palette.InkSoft) { Line = 30 };
    public static readonly TextStyle Link = new(Face.Strong, 24, Palette.Link);
    public static readonly TextStyle Section = new(Face.Title, 28, Palette.Ink);
    public static readonly TextStyle Heading = new(Face.Title, 36, Palette.Ink);

    // On lacquer.
    public static readonly TextStyle LacquerBody = Body.In(Palette.Silk);
    public static readonly TextStyle LacquerName = new(Face.Strong, 24, Palette.Silk);
    public static readonly TextStyle LacquerNote = Note.In(Palette.SilkSoft);

    /// <summary>Readable over any picture and over the 3D world.</summary>
    public static readonly TextStyle OverPicture = new(Face.Strong, 24, Palette.Cream) { Outline = 3.4f };

    /// <summary>Gold letters for titles, clocks and great sums.</summary>
    public static TextStyle Gold(float size, float tracking = 0) =>
        new TextStyle(Face.Title, size, Palette.GoldLight) { Tracking = tracking }.Golden();

    /// <summary>
    /// Outline and shadow follow the size the style has at this moment: 40 gives an outline of 2.8
    /// and a shadow of 4.8. Colour, tracking and alignment stay.
    /// </summary>
    public static TextStyle Golden(this TextStyle style) =>
        style with { Face = Face.Title, Gilding = Palette.LetterGold, Outline = style.Size * 0.07f, Shadow = style.Size * 0.12f };

    /// <summary>
    /// The second value is a key of Colours, or "" for a kind that keeps its own colour. With a
    /// role, Read replaces the colour of the style: "name" alone comes out in Ink, although
    /// LacquerName is Silk.
    /// </summary>
    static readonly Dictionary<string, (TextStyle Style, string Colour)> Kinds = new()
    {
        ["body"] = (Body, "main"),
        ["value"] = (Value, "main"),
        ["name"] = (LacquerName, "main"),
        ["label"] = (Label, "soft"),
        ["note"] = (Note, "soft"),
        ["link"] = (Link, "link"),
        ["section"] = (Section, "main"),
        ["heading"] = (Heading, "main"),
        ["title"] = (Gold(42, tracking: 4), ""),
        ["caption"] = (Gold(38, tracking: 4) with { Align = SKTextAlign.Center }, ""),
        ["sum"] = (Gold(40), ""),
        ["clock"] = (Gold(50, tracking: 2) with { Align = SKTextAlign.Center }, ""),
        ["over"] = (OverPicture, ""),
        ["over-sky"] = (OverPicture with { Colour = Palette.Ink, Outline = 2.4f, OutlineColour = Palette.PaperLight.At(0.7f) }, ""),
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

    /// <summary>
    /// Read looks into Colours first, so a key that stood in both tables would never reach its
    /// turn.
    /// </summary>
    static readonly Dictionary<string, Func<TextStyle, TextStyle>> Turns = new()
    {
        ["bold"] = style => style with { Face = Face.Strong },
        ["plain"] = style => style with { Face = Face.Text },
        ["serif"] = style => style with { Face = Face.Title },
        ["gold"] = style => style.Golden(),
        ["outlined"] = style => style with { Outline = OverPicture.Outline },
        ["shadowed"] = style => style with { Shadow = 3 },
        ["upright"] = style => style with { Upright = MathF.Round(style.Size * 1.12f) },
        ["left"] = style => style with { Align = SKTextAlign.Left },
        ["centred"] = style => style with { Align = SKTextAlign.Center },
        ["right"] = style => style with { Align = SKTextAlign.Right },
        ["top"] = style => style with { Vertical = VerticalAlign.Top },
        ["middle"] = style => style with { Vertical = VerticalAlign.Middle },
        ["bottom"] = style => style with { Vertical = VerticalAlign.Bottom },
    };

    /// <summary>
    /// The key is the text as given, so the same words with other spacing or in another order get
    /// an entry of their own.
    /// </summary>
    static readonly ConcurrentDictionary<string, TextStyle> Asked = new();

    public static IEnumerable<string> Names => Kinds.Keys;

    /// <summary>
    /// When Read throws, nothing is stored, and the same words throw again the next time.
    /// </summary>
    public static TextStyle Find(string words) => Asked.TryGetValue(words, out var style) ? style : Asked[words] = Read(words);

    /// <summary>
    /// "label lacquer gain right" starts as Label with the role "soft"; "lacquer" sets the ground,
    /// "gain" replaces the role, "right" turns the style, and the colour becomes
    /// Palette.GainOnLacquer.
    /// </summary>
    static TextStyle Read(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A kind counts only as the first word. Without one the text is "body" and its first word
        // is read like the rest; an empty text gives plain Body.
        bool named = words.Length > 0 && Kinds.ContainsKey(words[0]);
        var (style, role) = Kinds[named ? words[0] : "body"];
        // Only noted here, so that "lacquer" may stand before or after the colour.
        bool onLacquer = false;
        foreach (string word in named ? words[1..] : words)
        {
            // Of two colours or two sizes the later wins. A number outside 8 to 400 falls through
            // to the exception, and so does a kind that isn't the first word.
            if (word == "lacquer") onLacquer = true;
            else if (Colours.ContainsKey(word)) role = word;
            else if (Turns.TryGetValue(word, out var turn)) style = turn(style);
            else if (float.TryParse(word, out float size) && size is >= 8 and <= 400) style = style.Sized(size);
            else
                throw new ArgumentException(
                    $"Text can't be \"{word}\" (in \"{text}\"). Near it: " +
                    $"{Styles.Near(word, [.. Kinds.Keys, "lacquer", .. Colours.Keys, .. Turns.Keys])}.");
        }
        // Without a role the ground makes no difference: "title lacquer" equals "title". A colour
        // word gives such a kind a role, and it goes on below.
        if (role == "") return style;
        var (onPaper, lacquered) = Colours[role];
        // Gilding outlasts only the role "main": "body gold" keeps it, while "title gain" drops it
        // so that the colour asked for shows.
        return style.In(onLacquer ? lacquered : onPaper) with { Gilding = role == "main" ? style.Gilding : null };
    }
}
