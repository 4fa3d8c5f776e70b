using Qingshi.Pack.Tables;

namespace Qingshi.Pack.Check;

/// <summary>Whatever is asked as a price can be earned somewhere.</summary>
static class PriceCheck
{
    public static IEnumerable<Finding> Run(TableSet tables, string folder)
    {
        var query = new TableQuery(tables);
        return
            from line in new Sheet(Path.Combine(folder, "tables"), "prices").Lines
            from item in query.Ids(line, "takes")
            where !query.Ids($"ItemGuide[ID={item}].getway.icon").Any()
            let fault = line.Error($"{line["what"]} costs item {item}, which no line of sources.tsv gives")
            select new Finding(fault.File, fault.Row, fault.Problem);
    }
}
