using Qingshi.Protocol;
using Qingshi.Server.Shops;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Shops;

public class ShelfTests
{
    [Fact]
    public async Task Each_place_of_every_shop_has_other_goods_whenever_it_is_filled()
    {
        const int times = 20;
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mizhu");
        var same = await test.Look(player, me =>
        {
            SortedSet<string> found = [];
            for (me.Role.Level = 5; me.Role.Level <= 100; me.Role.Level += 5)
            foreach (var shop in Enum.GetValues<ShopType>()[1..])
            for (int i = 0; i < times; i++)
            {
                var places = Shelves.Fill(me, shop).Zip(Shelves.Fill(me, shop));
                found.UnionWith(places.Where(place => place.First.Item == place.Second.Item).Select(place => $"{shop}, {place}"));
            }
            return found;
        });
        Faults.None(same);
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
