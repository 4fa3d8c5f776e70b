using Qingshi.Engine.Drawing;
using Qingshi.Pack.Bundles;
using Qingshi.Pack.Icons;

namespace Qingshi.Pack.Pictures;

/// <summary>
/// Draws the pictures that tables and layouts ask for by a kind of drawing and its words, such as "icon 元寶·青白" or
/// "head 11310". For an unknown kind the words themselves are drawn as an icon.
/// </summary>
static class PicturePainter
{
    static readonly Dictionary<string, Func<string, SKImage>> Kinds =
        new[] { People.Table, Frames.Table, Letters.Table, Badges.Table, Places.Table, Realms.Table, Faces.Table }
            .SelectMany(table => table).Append(new("icon", Icon)).Append(new("item", Icon)).ToDictionary();

    static readonly string Recipes = Stamp.Of(
        Stamp.OfSource(typeof(PicturePainter).Assembly, "tools/Pack/Icons", "tools/Pack/Pictures"),
        Stamp.OfSource(typeof(Engine.Styles).Assembly, "src/Engine/Drawing", "src/Engine/Styles", "src/Engine/Backdrops"));

    static readonly string FigureRecipes = Stamp.OfSource(typeof(Engine.Styles).Assembly, "src/Engine/Figures", "src/Engine/Models", "src/Engine/Rendering");

    public static BundleFile File(string name, string drawing)
    {
        var (kind, words) = Split(drawing);
        string stamp = People.LineOf(kind, words) is { } figure ? Stamp.Of(drawing, figure, FigureRecipes) : Stamp.Of(drawing, Recipes);
        return new(name + ".png", stamp, () => Draw(drawing).ToPng(), IsKnown(kind, words) ? null : drawing);
    }

    /// <summary>Whether somebody has drawn it. Otherwise a stand-in shows its name.</summary>
    public static bool Knows(string drawing)
    {
        var (kind, words) = Split(drawing);
        return IsKnown(kind, words);
    }

    static bool IsKnown(string kind, string words) => kind is "icon" or "item" ? IconPainter.Knows(words) : Kinds.ContainsKey(kind) && People.LineOf(kind, words) != "";

    /// <summary>The picture may be kept and shared: nobody disposes of it.</summary>
    public static SKImage Draw(string drawing)
    {
        var (kind, words) = Split(drawing);
        return Kinds.TryGetValue(kind, out var draw) ? draw(words) : Icon(drawing);
    }

    static (string Kind, string Words) Split(string drawing) =>
        drawing.IndexOf(' ') is > 0 and var blank ? (drawing[..blank], drawing[(blank + 1)..].Trim()) : (drawing, "");

    static SKImage Icon(string name) => IconPainter.Draw(name, 128);
}
