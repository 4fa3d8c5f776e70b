using System.Collections.Concurrent;
using System.Text;

namespace Qingshi.Engine.Drawing;

/// <summary>A face at one size. It knows each character's glyph and width after the first question.</summary>
public sealed class TextFont
{
    readonly SKFont _font;
    readonly ConcurrentDictionary<int, Glyph> _glyphs = new();

    internal readonly record struct Glyph(ushort Id, float Width, SKFont Font);

    internal TextFont(Face face, float size)
    {
        _font = Cut(Typefaces.Of(face), size);
        _font.Embolden = face != Face.Text && !_font.Typeface!.IsBold;
        // Font metrics differ wildly between Chinese fonts; the box of a full character doesn't.
        _font.MeasureText("國", out var box);
        Baseline = -box.MidY;
    }

    /// <summary>How far below the middle of a line its letters stand.</summary>
    public float Baseline { get; }

    public float Width(ReadOnlySpan<char> text, float tracking = 0)
    {
        float width = 0;
        foreach (var character in text.EnumerateRunes()) width += this[character].Width + tracking;
        return text.IsEmpty ? 0 : width - tracking;
    }

    internal Glyph this[Rune character] =>
        _glyphs.TryGetValue(character.Value, out var glyph) ? glyph : _glyphs[character.Value] = Find(character);

    Glyph Find(Rune character)
    {
        var owner = _font;
        ushort id = _font.GetGlyph(character.Value);
        if (id == 0 && Typefaces.With(character) is { } other)
        {
            owner = Cut(other, _font.Size);
            id = owner.GetGlyph(character.Value);
        }
        Span<float> width = stackalloc float[1];
        owner.GetGlyphWidths([id], width, default);
        return new(id, width[0], owner);
    }

    static SKFont Cut(SKTypeface typeface, float size) =>
        new(typeface, size) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None };
}
