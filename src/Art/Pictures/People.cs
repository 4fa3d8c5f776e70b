using Qingshi.Art.Figures;

namespace Qingshi.Art.Pictures;

/// <summary>Pictures of the game's own figures.</summary>
public static class People
{
    /// <summary>Who stands behind the counters, by shop.</summary>
    static readonly Dictionary<string, int> Keepers = new()
    {
        ["巔峰"] = 10206, ["競技"] = 10205, ["軍團"] = 10207, ["普通"] = 10202, ["過關"] = 10204, ["西域"] = 10201,
        ["VIP"] = 10203, ["限時"] = 10301,
    };

    static readonly Dictionary<string, Func<FigureSpec, SKImage>> Poses = new()
    {
        ["head"] = spec => Portraits.Head(spec, 160),
        ["half"] = spec => Portraits.Bust(spec, 480, 480),
        ["keeper"] = spec => Portraits.Bust(spec, 480, 560),
        // At the banquet, behind the table.
        ["guest"] = spec => Portraits.Bust(spec, 240, 240),
        // By the hero's grade, with dark stars that the screens light.
        ["card1"] = spec => Card(spec, Rarity.Blue),
        ["card2"] = spec => Card(spec, Rarity.Violet),
        ["card3"] = spec => Card(spec, Rarity.Orange),
        ["card4"] = spec => Card(spec, Rarity.Red),
    };

    public static readonly Dictionary<string, Func<string, SKImage>> Table =
        Poses.ToDictionary(pose => pose.Key, pose => (Func<string, SKImage>)(words => pose.Value(Cast.Find(Id(pose.Key, words)))));

    static readonly Lazy<Dictionary<string, string>> Lines = new(() => Cast.TableNames.SelectMany(table => Cast.Source(table).Split('\n'))
        .DistinctBy(Key).ToDictionary(Key));

    static SKImage Card(FigureSpec spec, Rarity rarity) => Portraits.Card(spec, rarity, stars: 0, height: 520);

    static string Key(string line) => line.Split('\t')[0];

    static int Id(string kind, string words) =>
        kind == "keeper" ? Keepers.GetValueOrDefault(words, 10201) : int.TryParse(words, out int id) ? id : 0;

    /// <summary>The line that describes who is drawn; null when the drawing shows nobody.</summary>
    public static string? LineOf(string kind, string words) =>
        Poses.ContainsKey(kind) ? Lines.Value.GetValueOrDefault($"{Id(kind, words)}", "") : null;
}
