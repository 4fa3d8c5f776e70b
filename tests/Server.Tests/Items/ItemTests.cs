using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Items;

/// <summary>Using what lies in the bag.</summary>
public class ItemTests
{
    const int Wine = 70002, LockedBox = 70081, CraftsBox = 70091, Iron = 60123;

    [Fact]
    public async Task Things_are_used_up_for_what_they_promise_or_stay()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("ganning");
        player.Gm(Wine, 3);
        player.Send(MsgId.CCMD_USE_ITEM, subId: Wine, param2: 4);
        Assert.Equal(ErrorConst.當前物品不存在, await player.Refused());
        player.Send(MsgId.CCMD_USE_ITEM, subId: Wine, param2: 2);
        Assert.Equal(2000, await player.Receive(ItemID.ExpPool));
        Assert.Equal(new Item { ItemID = Wine, ItemNum = 1 }, await Changed(player));

        player.Gm(CraftsBox, 1);
        player.Send(MsgId.CCMD_USE_ITEM, subId: CraftsBox, param2: Wine);
        Assert.Null(await player.Refused());
        player.Send(MsgId.CCMD_USE_ITEM, subId: CraftsBox, param2: Iron);
        Assert.Equal(new Item { ItemID = CraftsBox }, await Changed(player));
        Assert.Equal(0u, (await player.Receive(MsgId.SCMD_ITEM_CHANGE)).Head.param2);
        Assert.Equal(15u, (await player.Receive(MsgId.SCMD_ITEM_CHANGE)).Head.param2);

        player.Gm(LockedBox, 1);
        player.Send(MsgId.CCMD_USE_ITEM, subId: LockedBox, param2: 1);
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());
        player.Gm((int)ItemID.Gold, 60);
        await player.Receive(ItemID.Gold);
        player.Send(MsgId.CCMD_USE_ITEM, subId: LockedBox, param2: 1);
        Assert.Equal(10, await player.Receive(ItemID.Gold));
    }

    static async Task<Item> Changed(TestClient player)
    {
        while (true)
            if (await player.Receive(MsgId.SCMD_ITEM_CHANGE) is { Head.sub_id: 0, Body: { } body })
                return ItemCollect.Parser.ParseFrom(body).Items.Single();
    }
}
