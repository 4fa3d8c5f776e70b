/*
 * Turns the lines of the sheets into charts that a painter can use. The sheets are read once, when
 * the class is first used, and kept in static arrays that the methods search. Of finds a map's
 * line, gathers its features, stops and roads in pixels, and takes the colours from SeasonOf,
 * which in turn asks RockOf for the mountains.
 */
using Qingshi.Engine.Drawing;
using Qingshi.Sheets;

namespace Qingshi.Art.Maps;

/// <summary>Reads the sheets of content/maps, and the cities, roads and stages that the maps must agree with.</summary>
public static class Charts
{
    public const string Land = "land";

    public static readonly Line[] Cities = Read("tables/cities");

    static readonly Line[] Maps = Read("maps/maps"), Features = Read("maps/features"), Seasons = Read("maps/seasons"),
        Rocks = Read("maps/rocks");
    static readonly Line[] Roads = Read("tables/roads"), Stages = Read("tables/stages");

    /// <summary>All that is read here, for telling whether a map must be painted anew.</summary>
    public static IEnumerable<string> Sources =>
        Directory.GetFiles(Path.Combine(ContentFolder.Path, "maps"), "*.tsv").Order(StringComparer.Ordinal).Select(File.ReadAllText)
            .Concat(Cities.Select(city => $"{city["name"]} {city["rank"]} {city["kingdom"]} {city["x"]} {city["y"]}"))
            .Concat(Stages.Select(stage => $"{stage["chapter"]} {stage["kind"]} {stage["x"]} {stage["y"]}"))
            .Concat(Roads.Select(road => road["points"]));

    /// <summary>Whether a line of the stages has a place on its chapter's map.</summary>
    public static bool IsOnRoad(Line stage) => stage["kind"] is "small" or "large";

    internal static Chart Of(string id)
    {
        var map = Find(Maps, id);
        // A map that names another under "like" borrows that map's features and, further down, its
        // seed, so chance falls alike on both. Size, scale, season, hour, stages and roads remain
        // its own.
        string place = map["like"] is { Length: > 0 } other ? other : id;
        var size = new SKSizeI(map.Int("width"), map.Int("height"));
        Feature[] features = [.. Features.Where(line => line["map"] == place)
            .Select(line => new Feature(line["kind"], line["word"], line.Number("size"), Points(line)))];

        // A chapter's stages keep the order of their sheet, and that order becomes the course of
        // its road.
        Line[] stations = id == Land ? Cities : [.. Stages.Where(stage => stage["chapter"] == id && IsOnRoad(stage))];
        SKPoint[] stops = [.. stations.Select(stop => Pixel(stop.Number("x"), stop.Number("y"))),
            .. features.Where(feature => feature.Kind == "stops").SelectMany(feature => feature.Points)];
        // Taking just the lines whose "from" is below "to" paints a road once even if it is listed
        // in both directions. A chapter with fewer than two stops gets no road.
        SKPoint[][] roads = id == Land ? [.. Roads.Where(road => road.Int("from") < road.Int("to")).Select(Points)]
            : stops.Length > 1 ? [stops] : [];
        // The seed is the sum of the squared letter codes, 43173 for "land". It is the same in
        // every run, which string.GetHashCode would not be.
        return new(place.Sum(letter => letter * letter), size, map.Number("scale"), map.Number("horizon"), SeasonOf(map["season"]),
            Enum.Parse<Hour>(map["hour"], ignoreCase: true), features, roads, stops);

        // The tables count from the middle, and upwards.
        SKPoint Pixel(float x, float y) => new(size.Width / 2f + x, size.Height / 2f - y);

        // Points are written as x,y pairs: on a picture of 1000 by 600, "100,50" becomes pixel
        // 600, 250.
        SKPoint[] Points(Line line) =>
            [.. line.Words("points").Select(point => point.Split(',')).Select(xy => Pixel(line.ToNumber(xy[0]), line.ToNumber(xy[1])))];
    }

    internal static Rock RockOf(string name)
    {
        var line = Find(Rocks, name);
        return new(line.Number("breadth"), line.Number("blunt"), line.Number("rough"), line.Number("wooded"), line.Number("inked"),
            Colour(line["summit"]), Colour(line["slope"]), Colour(line["foot"]));
    }

    static Season SeasonOf(string name)
    {
        var line = Find(Seasons, name);
        return new(Colour(line["earth"]), Colour(line["grass"]), Colour(line["shallows"]), Colour(line["deeps"]), Colour(line["mist"]),
            [.. line.Words("crops").Select(Colour)], line.Words("trees"), RockOf(line["rock"]), line["weather"]);
    }

    /// <summary>
    /// Bare hexadecimal digits are expected; a leading # makes the conversion throw.
    /// </summary>
    public static SKColor Colour(string hex) => Colours.Rgb(Convert.ToUInt32(hex, 16));

    /// <summary>
    /// The first line with the id wins, so a later duplicate has no effect.
    /// </summary>
    static Line Find(Line[] lines, string id) =>
        Array.Find(lines, line => line["id"] == id) ?? throw new ContentException("maps", id, "no line has this id");

    static Line[] Read(string sheet) => new Sheet(ContentFolder.Path, sheet).Lines;
}
