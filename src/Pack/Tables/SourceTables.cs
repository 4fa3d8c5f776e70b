using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>
/// Where each item is earned. A line of sources.tsv is a place and says from which tables its goods are read, so that the ways
/// follow every change of a drop, a shop or a reward. What lies in a box that can be had is found through that box.
/// </summary>
static class SourceTables
{
    const int Bag = 1005, PeakCoin = 2016;

    static readonly int[] s_peakCoins = [PeakCoin, PlayerRules.PeakArenaTicket];

    sealed record Source(GetWayParameter Way, int Forward, HashSet<int> Gives);

    public static void Add(SheetSet sheets, TableSet tables)
    {
        var query = new TableQuery(tables);
        List<Source> sources = [.. sheets.Sheet("sources").Select(line => Place(tables, query, line))];
        AddBoxes(sheets, query, sources);
        var names = sheets.Items.Concat(sheets.Equipment).Concat(sheets.Gems).Concat(sheets.Totems).Concat(sheets.Heroes);
        tables.Add("ItemGuide", names.Select(line =>
        {
            var ways = sources.FindAll(source => source.Gives.Contains(line.Id));
            return new ItemGuide
            {
                ID = line.Id, name = line["name"], icon = line.Id,
                getway = [.. ways.Select(source => source.Way)], forward = [.. ways.Select(source => source.Forward)]
            };
        }));
    }

    /// <summary>The ids that the queries in a cell find.</summary>
    public static HashSet<int> Ids(this TableQuery query, Line line, string column)
    {
        try { return [.. line.Words(column).SelectMany(query.Ids)]; }
        catch (FormatException mistake) { throw line.Error(mistake.Message); }
    }

    static Source Place(TableSet tables, TableQuery query, Line line)
    {
        var gives = query.Ids(line, "gives");
        // Who wins a hero again gets his pieces, and the coin of the peak arena has two ids.
        gives.UnionWith([.. gives.Select(item => item - HeroRules.AsItem).Intersect(query.Ids("Hero.ID"))]);
        if (gives.Overlaps(s_peakCoins)) gives.UnionWith(s_peakCoins);
        var way = new GetWayParameter
        {
            jump = line.Int("screen"), par = line.Int("parameter"), desc = line["label"], icon = tables.Icon(line["picture"])
        };
        return new(way, line.Int("forward", way.jump), gives);
    }

    // Boxes lie in boxes: round by round, until no further one can be had.
    static void AddBoxes(SheetSet sheets, TableQuery query, List<Source> sources)
    {
        var closed = sheets.Items.ToList();
        while (closed.FindAll(box => sources.Exists(source => source.Gives.Contains(box.Id))) is { Count: > 0 } found)
        {
            closed.RemoveAll(found.Contains);
            foreach (var box in found)
            {
                string verb = (FuncType)box.Int("type") is FuncType.BOX or FuncType.PAYBOX ? "打開" : "使用";
                var way = new GetWayParameter { jump = Bag, par = box.Id, desc = verb + box["name"], icon = box.Id };
                string[] contents = [$"SelectBox[ID={box.Id}].item_id.item", $"DropGroup[ID={box.Id}].drops.item"];
                sources.Add(new(way, Bag, [.. contents.SelectMany(query.Ids)]));
            }
        }
    }
}
