namespace Qingshi.Art.Places;

/// <summary>The places that pages stand in. A layout names one in its style: "backdrop tavern".</summary>
public static class PlaceBook
{
    static readonly OrderedDictionary<string, Func<Set>> s_sets = new()
    {
        ["tavern"] = Tavern.Build,
        ["garden"] = PlumGarden.Build,
        ["smithy"] = Smithy.Build,
        ["arena"] = Arena.Build,
        ["tent"] = GreatTent.Build,
        ["terrace"] = SparrowTerrace.Build,
        ["grove"] = Grove.Build,
        ["market"] = Market.Build,
        ["mine"] = Mine.Build,
        ["study"] = Study.Build,
        ["stable"] = Stable.Build,
        ["beacon"] = Beacon.Build,
        ["altar"] = StarAltar.Build,
        ["raid"] = NightCamp.Build,
        ["palace"] = Palace.Build,
    };

    public static IReadOnlyList<string> Names => s_sets.Keys;

    /// <summary>Always 1920×1080. It takes about a second, so the game brings the pictures along.</summary>
    public static SKImage Paint(string name) => Photograph.Of(s_sets[name]());
}
