using Qingshi.Art.Figures;
using Qingshi.Art.Icons;

namespace Qingshi.Art.Pictures;

/// <summary>
/// Draws the pictures that tables and layouts ask for by a kind of drawing and its words, such as "icon 元寶·青白" or
/// "head 11310". For an unknown kind the words themselves are drawn as an icon.
/// </summary>
public static class PicturePainter
{
    static readonly Dictionary<string, Func<string, SKImage>> Kinds =
        new[] { People.Table, Frames.Table, Letters.Table, Badges.Table, Places.Table, Atlas.Table, Realms.Table, Faces.Table,
                Summons.Table, Festivals.Table }
            .SelectMany(table => table).Append(new("rider", Rider))
            .Append(new("icon", Icon)).Append(new("item", Icon)).ToDictionary();

    static PicturePainter() => LacquerAndPaper.Use();

    /// <summary>Whether somebody has drawn it. Otherwise a stand-in shows its name.</summary>
    public static bool Knows(string drawing)
    {
        var (kind, words) = Split(drawing);
        return IsKnown(kind, words);
    }

    static bool IsKnown(string kind, string words) =>
        kind is "icon" or "item" ? IconPainter.Knows(words) : Kinds.ContainsKey(kind) && People.LineOf(kind, words) != "";

    /// <summary>The picture may be kept and shared: nobody disposes of it.</summary>
    public static SKImage Draw(string drawing)
    {
        var (kind, words) = Split(drawing);
        return Kinds.TryGetValue(kind, out var draw) ? draw(words) : Icon(drawing);
    }

    public static (string Kind, string Words) Split(string drawing) =>
        drawing.IndexOf(' ') is > 0 and var blank ? (drawing[..blank], drawing[(blank + 1)..].Trim()) : (drawing, "");

    /// <summary>A hero on his own horse, and the way he faces: "11380 3".</summary>
    static SKImage Rider(string words)
    {
        const int HorseOfRider = 5;
        int[] numbers = [.. words.Split(' ').Select(int.Parse)];
        return Gallop.Strip(Cast.Find(numbers[0]).On(Cast.Find(numbers[0] + HorseOfRider)), numbers[1]);
    }

    static SKImage Icon(string name) => IconPainter.Draw(name, 128);
}
