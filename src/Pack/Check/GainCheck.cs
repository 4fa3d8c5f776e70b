using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Pack.Check;

/// <summary>Nothing can be bought or composed and then turned into more than it took.</summary>
static class GainCheck
{
    const int Copper = 2000, GemsForOne = 3;

    /// <summary>Boxes are followed only so far, for one might hold itself.</summary>
    const int DeepestBox = 4;

    public static IEnumerable<Finding> Run(TableSet built, string content)
    {
        var tables = new JsonMgr(built.Read);
        long Sale(int item) => item == Copper ? 1 : tables.GetItemConfigByID(item)?.price ?? 0;
        IEnumerable<(int Item, int Count)> Contents(int item) =>
            tables.GetDropGroup(item)?.drops.Select(drop => (drop.item, drop.num))
            ?? tables.GetSelectBoxById(item)?.item_id.Select(choice => (choice.item, choice.num)) ?? [];
        long Yield(int item, int currency, int depth = 0) => item == currency ? 1 : Contents(item).Where(_ => depth < DeepestBox)
            .Select(inner => inner.Count * Yield(inner.Item, currency, depth + 1)).Append(currency == Copper ? Sale(item) : 0).Max();

        foreach (var goods in tables.GetGoodsArray())
        {
            foreach (var thing in goods.item.Where(thing => thing.item != ShopGoods.OwnHero))
            {
                if (tables.GetItemConfigByID(thing.item) == null)
                    yield return new("goods.tsv", $"{goods.ID}", $"there is no item {thing.item}");
                if (thing.num * Yield(thing.item, goods.currency) > goods.price)
                    yield return new("goods.tsv", $"{goods.ID}", $"{thing.item} brings more than it costs");
            }
        }
        foreach (var gem in tables.GetDiamonds().Where(gem => Sale(gem.target) > GemsForOne * Sale(gem.ID)))
            yield return new("gems.tsv", $"{gem.target}", "it sells for more than the gems that make it");
        foreach (var made in tables.GetAdvancedSpendArray())
            if (Sale(made.ID) > made.material.Sum(part => part.num * Sale(part.material)))
                yield return new("equipment.tsv", $"{made.ID}", "it sells for more than its parts");
    }
}
