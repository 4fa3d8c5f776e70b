/*
 * Joins the key of each emblem and the name of each of its stages into one flat table when the
 * class is first used, from which shows are then looked up.
 */
namespace Qingshi.Art.Shows;

/// <summary>The effects of skills: each <see cref="Emblem"/> in each of its stages, named like "fire_hit".</summary>
static class EmblemShows
{
    public static readonly OrderedDictionary<string, Emblem> Emblems = new()
    {
        ["fire"] = new FireEmblem(),
        ["flood"] = new FloodEmblem(),
        ["thunder"] = new ThunderEmblem(),
        ["ice"] = new IceEmblem(),
        ["wind"] = new WindEmblem(),
        ["rock"] = new RockEmblem(),
        ["poison"] = new PoisonEmblem(),
        ["heal"] = new HealEmblem(),
        ["slash"] = new SlashEmblem(),
        ["arrow"] = new ArrowEmblem(),
        ["charge"] = new ChargeEmblem(),
        ["roar"] = new RoarEmblem(),
        ["wall"] = new WallEmblem(),
        ["scheme"] = new SchemeEmblem(),
        ["inspire"] = new InspireEmblem(),
        ["city"] = new CityEmblem(),
    };

    /// <summary>
    /// Has to stay below Emblems, as static fields are set in the order of the text. Two stages
    /// with the same full name would make ToDictionary throw.
    /// </summary>
    static readonly Dictionary<string, Show> s_shows = (
        from emblem in Emblems
        from stage in emblem.Value.Stages()
        select (Name: $"{emblem.Key}_{stage.Name}", stage.Show)).ToDictionary();

    public static IEnumerable<string> Names => s_shows.Keys;

    public static Show? Find(string name) => s_shows.GetValueOrDefault(name);
}
