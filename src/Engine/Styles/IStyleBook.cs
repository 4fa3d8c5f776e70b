using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

/// <summary>
/// The looks that a game gives its interface. The widgets themselves ask for "field", "caret", "marked", "slider", "scroll" and
/// "bar loading", and for letters that are "faint".
/// </summary>
public interface IStyleBook
{
    /// <summary>Surfaces and controls by their names.</summary>
    IEnumerable<KeyValuePair<string, Style>> Surfaces { get; }

    /// <summary>The words with which a text's style may begin.</summary>
    IEnumerable<string> TextKinds { get; }

    /// <summary>Letters of which nothing is said.</summary>
    TextStyle PlainText { get; }

    TextStyle Text(string words);

    /// <summary>How a colour that code or a mark asks for is shown among these letters.</summary>
    SKColor Tone(SKColor asked, TextStyle letters);

    /// <summary>The name of the surface that stands beside a text of these words, if any.</summary>
    string? Ornament(string words);
}
