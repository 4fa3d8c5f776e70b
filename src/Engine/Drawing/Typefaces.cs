using System.Collections.Concurrent;
using System.Text;

namespace Qingshi.Engine.Drawing;

/// <summary>
/// The fonts of the three faces: those that the game brings along, or else the system's by preference, or else whatever
/// font of the system has Chinese characters.
/// </summary>
public static class Typefaces
{
    static readonly string[] Chinese = ["zh-Hant"];

    static readonly Dictionary<Face, string[]> Wanted = new()
    {
        [Face.Text] = ["LXGW WenKai", "LXGW WenKai TC", "Noto Serif CJK TC", "Noto Sans CJK TC"],
        [Face.Strong] = ["LXGW WenKai", "LXGW WenKai TC", "Noto Serif CJK TC", "Noto Sans CJK TC"],
        [Face.Title] = ["Noto Serif CJK TC", "Noto Serif TC", "LXGW WenKai", "Noto Sans CJK TC"],
    };

    static readonly ConcurrentDictionary<Face, SKTypeface> Found = new();
    static readonly ConcurrentDictionary<int, SKTypeface?> StandIns = new();

    public static SKTypeface Of(Face face) => Found.GetOrAdd(face, Find);

    /// <summary>Takes a font that the game brings along. Call it before the first text is drawn.</summary>
    public static void Use(Face face, SKTypeface typeface)
    {
        Found[face] = typeface;
        Lettering.Forget();
    }

    /// <summary>Whether the system has one of the fonts that this face is meant to have.</summary>
    public static bool IsInstalled(Face face) => Installed(face) != null;

    /// <summary>A font of the system for a character that the game's fonts lack.</summary>
    internal static SKTypeface? With(Rune character) =>
        StandIns.GetOrAdd(character.Value, code => SKFontManager.Default.MatchCharacter(null, SKFontStyle.Normal, Chinese, code));

    static SKTypeface Find(Face face) =>
        Installed(face) ?? SKFontManager.Default.MatchCharacter(null, StyleOf(face), Chinese, '國') ?? SKTypeface.Default;

    static SKTypeface? Installed(Face face) =>
        Wanted[face].Select(family => Match(family, StyleOf(face))).FirstOrDefault(typeface => typeface != null);

    static SKFontStyle StyleOf(Face face) => face == Face.Text ? SKFontStyle.Normal : SKFontStyle.Bold;

    /// <summary>Font managers may answer with another family than the wanted one.</summary>
    static SKTypeface? Match(string family, SKFontStyle style)
    {
        if (SKFontManager.Default.MatchFamily(family, style) is not { } typeface) return null;
        using var font = new SKFont(typeface);
        return font.ContainsGlyphs("國") ? typeface : null;
    }
}
