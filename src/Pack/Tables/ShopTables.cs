/*
 * Turns the sheets for recharge, VIP levels and shops into tables of the set. Add is the way in:
 * most rows are read field by field, while charges and refresh prices are worked out here and VIP
 * rows pass through Completed. Icons get their ids from the table set as the rows are made.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Shops, recharge and VIP levels.</summary>
static class ShopTables
{
    const int Gold = 2001, BoundGold = 2002, FenPerYuan = 100;

    public static void Add(SheetSet sheets, TableSet tables)
    {
        // One rate serves both gold and experience: at a rate of 10, a price of 6 gives 60 of each
        // and a cost of 600.
        int goldPerYuan = (int)sheets.Number("gold_per_yuan");
        tables.Add("Charge", sheets.Sheet("charges").Select(line => new Charge
        {
            id = line.Id, name = line["name"], type = line.Int("type"), cost = FenPerYuan * line.Int("price"),
            golds = goldPerYuan * line.Int("price"), exp = goldPerYuan * line.Int("price"), shopid = $"qingshi.offer{line.Id:00}",
            days = line.Int("days"), icon = tables.Icon(line["picture"]),
            award = line.Int("daily_gold") is var daily and > 0 ? [new RewardPoint { item = BoundGold, num = daily }] : []
        }));
        tables.Add("First", FieldSheet.Read<First>(sheets, "first_recharge"));
        tables.Add("Vip", FieldSheet.Read<Vip>(sheets, "vip").Select(vip => Completed(sheets, tables, vip)));
        // A shop without refresh prices gets no row; Refreshes needs at least one price, as its
        // ranges are one shorter than the list.
        tables.Add("ShopRefresh", sheets.Sheet("shops").Where(line => line["refresh_gold"] != "").Select(Refreshes));
        tables.Add("ShopHours", FieldSheet.Read<ShopHours>(sheets, "shops"));
        tables.Add("Goods", FieldSheet.Read<ShopGoods>(sheets, "goods"));
    }

    /// <summary>Each refresh of a day has its price; the last one holds for the rest of it.</summary>
    static ShopRefresh Refreshes(Line line)
    {
        // Three prices give min_num 0, 1 and max_num 1, 2: the third price has no bounds. A single
        // price leaves both lists empty.
        int[] prices = line.Ints("refresh_gold");
        return new()
        {
            id = line.Int("ID"), currency = Gold, cost = prices,
            min_num = [.. Enumerable.Range(0, prices.Length - 1)], max_num = [.. Enumerable.Range(1, prices.Length - 1)]
        };
    }

    /// <summary>Adds what follows from the sheet's numbers: the purchases of a day, and the privileges in words.</summary>
    static Vip Completed(SheetSet sheets, TableSet tables, Vip vip)
    {
        (vip.level, vip.battlecount) = (vip.ID, vip.battlecost.Length);
        (vip.powertimes, vip.energytimes, vip.moneytimes) = (vip.powercost.Length, vip.energycost.Length, vip.moneycost.Length - 1);
        int fundLevel = sheets.Texts.First(line => line["kind"] == "number" && line.Id == ActivityRules.FundVip).Int("value");
        vip.privilege =
        [
            $"每日可購買體力 {vip.powertimes} 次", $"每日可購買精力 {vip.energytimes} 次", $"聚寶盆每日可用 {vip.moneytimes} 次",
            $"體力上限 {vip.powermax}，精力上限 {vip.energymax}", $"商城每日可刷新 {vip.mall_times} 次",
            .. vip.battlecount > 0 ? [$"每關可加購挑戰 {vip.battlecount} 次", "開啟連續掃蕩"] : Array.Empty<string>(),
            .. vip.level >= fundLevel ? ["可購買成長基金"] : Array.Empty<string>(),
            .. vip.journey_count > 1 ? [$"每日可遠征 {vip.journey_count} 次"] : Array.Empty<string>()
        ];
        // Paired with the privileges by position, so a privilege that is left out moves the later
        // ones to other icons. Five fixed and four optional privileges make nine at most; a tenth
        // would need another name here.
        string[] icons = ["軍糧", "葫蘆", "銅錢", "人參", "商城", "戰役", "軍旗", "元寶", "戰馬"];
        vip.resid = [.. vip.privilege.Select((_, i) => tables.Icon(icons[i]))];
        return vip;
    }
}
