using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Shops, recharge and VIP levels.</summary>
static class ShopTables
{
    const int FirstRecharge = 11000, Gold = 2001;

    public static void Add(World world, TableSet tables)
    {
        tables.Add("Charge", world.Sheet("charges").Select(line => new Charge
        {
            id = line.Id, name = line["name"], type = line.Int("type"), cost = 100 * line.Int("price"),
            golds = 10 * line.Int("price"), exp = 10 * line.Int("price"), shopid = $"qingshi.offer{line.Id:00}",
            days = line.Int("days"), icon = tables.Icon(line["picture"]),
            award = line.Int("daily_gold") is var daily and > 0 ? [new RewardPoint { item = 2002, num = daily }] : []
        }));
        tables.Add("First",
        [
            new First
            {
                id = FirstRecharge, name = "首次儲值",
                award = [Award(51350, 1), Award(2000, 100000), Award(71012, 10), Award(2013, 2)]
            }
        ]);
        int[] reached = [0, 60, 300, 1000, 2000, 5000, 10000, 20000, 40000, 70000, 120000, 200000, 300000];
        tables.Add("Vip", reached.Select((exp, level) => Level(tables, level, exp)));
        tables.Add("ShopRefresh", world.Sheet("shops").Where(line => line["refresh_gold"] != "").Select(Refreshes));
        tables.Add("ShopHours", FieldSheet.Read<ShopHours>(world, "shops"));
        tables.Add("Goods", FieldSheet.Read<ShopGoods>(world, "goods"));
    }

    /// <summary>Each refresh of a day has its price; the last one holds for the rest of it.</summary>
    static ShopRefresh Refreshes(Line line)
    {
        int[] prices = line.Ints("refresh_gold");
        return new()
        {
            id = line.Int("ID"), currency = Gold, cost = prices,
            min_num = [.. Enumerable.Range(0, prices.Length - 1)], max_num = [.. Enumerable.Range(1, prices.Length - 1)]
        };
    }

    static FirstAward Award(int item, int count) => new() { item = item, num = count };

    static Vip Level(TableSet tables, int level, int exp)
    {
        static int[] Prices(int times, Func<int, int> price) => [.. Enumerable.Range(1, times).Select(price)];
        var vip = new Vip
        {
            ID = level, level = level, exp = exp,
            powertimes = 2 + level, powercost = Prices(2 + level, n => 20 * ((n + 1) / 2)), powermax = 120 + 10 * level,
            energytimes = 1 + (level + 1) / 2, energycost = Prices(1 + (level + 1) / 2, n => 20 * n), energymax = 60 + 5 * level,
            // The pot also shows the price after the last use.
            moneytimes = 5 + 2 * level, moneycost = Prices(6 + 2 * level, n => 10 * ((n + 2) / 3)),
            battlecount = level, battlecost = Prices(level, n => 20 * n),
            journey_count = level >= 6 ? 2 : 1, journey_cost = [0, 50], mall_times = 5 + level,
            reward = [new Reward { item = 2002, num = 20 * level }, new Reward { item = 70012, num = level }]
        };
        vip.privilege =
        [
            $"每日可購買體力 {vip.powertimes} 次", $"每日可購買精力 {vip.energytimes} 次", $"聚寶盆每日可用 {vip.moneytimes} 次",
            $"體力上限 {vip.powermax}，精力上限 {vip.energymax}", $"商城每日可補貨 {vip.mall_times} 次",
            .. level >= 1 ? [$"每關可加購挑戰 {level} 次", "開啟連續掃蕩"] : Array.Empty<string>(),
            .. level >= 2 ? ["可購買成長基金"] : Array.Empty<string>(),
            .. level >= 6 ? ["每日可遠征 2 次"] : Array.Empty<string>()
        ];
        string[] icons = ["軍糧", "葫蘆", "銅錢", "人參", "商城", "戰役", "軍旗", "元寶", "戰馬"];
        vip.resid = [.. vip.privilege.Select((_, i) => tables.Icon(icons[i]))];
        return vip;
    }
}
