using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>Everything built that a chart can ask for by its kind.</summary>
static class Landmarks
{
    /// <summary>The width of each on the ground, and how it is drawn in a colour.</summary>
    static readonly Dictionary<string, (float Width, Action<Draft, SKColor> Draw)> Kinds = new()
    {
        ["imperium"] = (260, Strongholds.Imperium),
        ["capital"] = (220, Strongholds.Capital),
        ["city"] = (170, Strongholds.City),
        ["town"] = (130, Strongholds.Town),
        ["pass"] = (130, Strongholds.Pass),
        ["ford"] = (120, Strongholds.Ford),
        ["camp"] = (135, Camps.Camp),
        ["granary"] = (130, Camps.Granary),
        ["lookout"] = (30, Camps.Lookout),
        ["catapult"] = (50, Camps.Catapult),
        ["host"] = (76, Camps.Host),
        ["altar"] = (110, Dwellings.Altar),
        ["tower"] = (70, Dwellings.Tower),
        ["cottage"] = (110, (draft, _) => Dwellings.Cottage(draft)),
        ["cairns"] = (130, (draft, _) => Dwellings.Cairns(draft)),
        ["lamps"] = (100, (draft, _) => Dwellings.Lamps(draft)),
        ["hamlet"] = (100, (draft, _) => Dwellings.Hamlet(draft, new(4))),
        ["warship"] = (90, Ships.Warship),
        ["junk"] = (56, (draft, _) => Ships.Junk(draft, Draft.Plaster)),
        ["skiff"] = (34, (draft, _) => Ships.Skiff(draft)),
        ["lotus"] = (80, (draft, _) => Ships.Lotus(draft, new(2))),
    };

    /// <summary>Elite chapters put their stages elsewhere in the same place: what would stand on one is left out.</summary>
    public static IEnumerable<Landmark> Of(Chart chart) =>
        from feature in chart.Features
        where Kinds.ContainsKey(feature.Kind)
        from point in feature.Points
        let landmark = new Landmark(point, feature.Size, Kinds[feature.Kind].Width, ColourOf(feature.Word), Kinds[feature.Kind].Draw)
        where !chart.Stops.Any(landmark.Plot.Inset(-16).Contains)
        select landmark;

    public static void Draw(string kind, SKCanvas canvas, SKColor colour) => Kinds[kind].Draw(new(canvas), colour);

    /// <summary>A kingdom's sign, or a colour in six hexadecimal digits.</summary>
    public static SKColor ColourOf(string word) =>
        word.Length switch { 0 => Draft.Slate, 1 => Palette.Of(KingdomOf(word)), _ => Charts.Colour(word) };

    public static Kingdom KingdomOf(string sign) => Enum.GetValues<Kingdom>().Last(kingdom => kingdom.Sign() == sign);
}

sealed record Landmark(SKPoint Place, float Scale, float Width, SKColor Colour, Action<Draft, SKColor> Draw)
{
    public SKRect Plot => Area.Around(Place.X, Place.Y, Width * Scale, Width * Scale * 0.46f);

    public Upright Stand(Season season) => new(Place, canvas => canvas.Placed(Place, Scale, () => Draw(new(canvas, season.Snowy), Colour)));
}
