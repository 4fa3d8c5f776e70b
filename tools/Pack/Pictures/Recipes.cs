using Qingshi.Pack.Bundles;
using Qingshi.Pack.Maps;

namespace Qingshi.Pack.Pictures;

/// <summary>
/// The sources from which each family of pictures is painted. A change in one of them paints that family anew, and no other.
/// </summary>
static class Recipes
{
    const string Drawing = "src/Engine/Drawing", Backdrops = "src/Engine/Backdrops", Models = "src/Engine/Models";
    const string Rendering = "src/Engine/Rendering";

    public static readonly string Places = From("src/Engine/Places", Drawing, Backdrops, Models, $"!{Models}/Things", $"!{Models}/Scenery/Sites");

    /// <summary>Of the renderer, what shows things in a running scene has no part in a portrait.</summary>
    static readonly string Portraits = From(
    [
        "tools/Pack/Pictures/People", Drawing, "src/Engine/Figures", Models, $"!{Models}/Things", $"!{Models}/Scenery", Rendering,
        .. "Shows Billboard BookModel CreatureModel EffectModel Effects FigureModel Gallop SceneCamera SceneView SceneryModel Solid Stage"
            .Split(' ').Select(name => $"!{Rendering}/{name}"),
    ]);

    static readonly string Maps = Stamp.Of(
        [From("tools/Pack/Maps", "tools/Pack/Pictures/Atlas", "tools/Pack/Pictures/Realms", Drawing, Backdrops), .. Charts.Sources]);

    static readonly string Icons = From("tools/Pack/Icons", Drawing);

    static readonly string Others = From("tools/Pack/Pictures", "tools/Pack/Icons", Drawing, Backdrops, "src/Engine/Styles");

    /// <summary>The stamp of whatever paints drawings of this kind.</summary>
    public static string Of(string kind) =>
        People.Table.ContainsKey(kind) ? Portraits
        : Atlas.Table.ContainsKey(kind) || Realms.Table.ContainsKey(kind) ? Maps
        : kind is "rider" ? Stamp.Of(Portraits, From($"{Rendering}/Gallop"))
        : kind is "tower" ? Places
        : kind is "icon" or "item" ? Icons
        : Others;

    static string From(params string[] places) =>
        Stamp.Of(Stamp.OfSource(typeof(Recipes).Assembly, places), Stamp.OfSource(typeof(Engine.Styles).Assembly, places));
}
