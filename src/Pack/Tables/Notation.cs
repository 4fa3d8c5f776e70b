using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

readonly record struct Thing(int Item, int Count, float Chance, int Kingdom);

/// <summary>How the sheets write things that are more than a number or a word.</summary>
static class Notation
{
    /// <summary>Attributes: "Atk 12 | Def %0.5", flat amounts and percentages.</summary>
    public static Pro[] Attributes(this Line line, string column) =>
        [.. line[column].Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(term => Attribute(line, term))];

    static Pro Attribute(Line line, string term)
    {
        var (name, amount) = term.Split(' ') is [var a, var b] ? (a, b) : throw line.Error($"\"{term}\" is no attribute");
        if (!Enum.TryParse<Attr>(name, out var attr)) throw line.Error($"there is no attribute {name}");
        if (amount[0] != '%') return new Pro { attr = (int)attr, num = line.ToNumber(amount) };
        // The three basic qualities take a fraction where all others take a percentage.
        float scale = attr <= Attr.Strategy ? 0.01f : 1;
        return new Pro { attr = (int)attr, per = line.ToNumber(amount[1..]) * scale };
    }

    /// <summary>
    /// Things with a count, for drops with a chance in per cent, and with a kingdom when they are for one alone:
    /// "2002*5 31131@15 2:60143*3".
    /// </summary>
    public static IEnumerable<Thing> Items(this Line line, string column) => line.Things(line[column]);

    public static IEnumerable<Thing> Things(this Line line, string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(line.Thing);

    static Thing Thing(this Line line, string word)
    {
        var (rest, chance) = word.Split('@') is [var before, var c] ? (before, line.ToNumber(c)) : (word, 100);
        var (thing, kingdom) = rest.Split(':') is [var k, var after] ? (after, (int)line.ToNumber(k)) : (rest, 0);
        return thing.Split('*') is [var id, var count]
            ? new Thing((int)line.ToNumber(id), (int)line.ToNumber(count), chance, kingdom)
            : new Thing((int)line.ToNumber(thing), 1, chance, kingdom);
    }

    /// <summary>Named numbers: "crit=0.05 asp=0.9".</summary>
    public static Dictionary<string, float> Rates(this Line line, string column) =>
        line.Words(column).Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => line.ToNumber(pair[1]));
}
