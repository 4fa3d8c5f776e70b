using Qingshi.Protocol;
using Qingshi.Server.Formations;
using Qingshi.Server.Shops;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Shops;

public class ShelfTests
{
    /// <summary>From the level on which somebody can enter it.</summary>
    [Theory]
    [InlineData(ShopType.ordinaryshop, 5), InlineData(ShopType.westernshop, 15), InlineData(ShopType.competitiveshop, 12)]
    [InlineData(ShopType.passbarriershop, 5), InlineData(ShopType.guildshop, 16), InlineData(ShopType.peakarenashop, 50)]
    [InlineData(ShopType.limitshop, 10), InlineData(ShopType.mall, 1)]
    public async Task A_shop_has_a_choice_at_each_level_nothing_twice_and_other_goods_whenever_it_is_filled(ShopType shop, int from)
    {
        const int times = 20, fewest = 4, heroItems = 40_000;
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mizhu");
        foreach (int hero in new[] { 11300, 11320, 11350 }) player.Gm(hero + heroItems, 1);
        await player.CatchUp();
        var faults = await test.Look(player, me =>
        {
            SortedSet<string> found = [];
            me.LineUps().Pve.Clear(); // all his heroes stand in
            for (me.Role.Level = from; me.Role.Level <= 100; me.Role.Level++)
            for (int i = 0; i < times; i++)
            {
                var places = Shelves.Fill(me, shop).Zip(Shelves.Fill(me, shop)).ToArray();
                if (places.Length < fewest) found.Add($"level {me.Level}: only {places.Length} goods");
                found.UnionWith(places.Where(place => place.First.Item == place.Second.Item).Select(place => $"level {me.Level}: {place}"));
                found.UnionWith(places.CountBy(place => place.Second.Item).Where(item => item.Value > 1)
                    .Select(item => $"level {me.Level}: {item.Key} lies there {item.Value} times"));
            }
            return found;
        });
        Faults.None(faults);
    }

    [Fact]
    public async Task What_is_sold_for_some_days_only_is_of_use_after_an_hour_of_play()
    {
        const int by = 15;
        await using var test = await TestServer.Start();
        var tables = test.Tables;
        var bargains = tables.GoalsOf(SevenActivityType.qitianchaozhi).SelectMany(day => day.award).Select(thing => thing.item);
        var packs = tables.GetActivityGoals().Where(goal => ActivityRules.TypeOf(goal.subject) == ActivityType.ChaoZhiGouMai)
            .SelectMany(pack => pack.reward).Select(thing => thing.item);
        Assert.All([.. bargains, .. packs], item => Assert.True(tables.UsableFrom(item) <= by, $"{item}"));
    }

    [Fact]
    public async Task Nobody_pays_for_other_goods_when_they_have_come_since_he_looked()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mizhu", level: 50);
        player.Gm((int)ItemID.Gold, 100);
        player.Send(MsgId.CCMD_OPEN_SHOP, subId: (int)ShopType.ordinaryshop);
        await player.Receive(MsgId.SCMD_RESP_OPEN_SHOP);
        test.Pass(TimeSpan.FromDays(1));
        player.Send(MsgId.CCMD_REFRESH_SHOP, subId: (int)ShopType.ordinaryshop);
        Assert.Contains("貨架已經換過了", await player.Told());
        Assert.Equal(100, await test.Look(player, me => me.Count(ItemID.Gold)));
    }
}
