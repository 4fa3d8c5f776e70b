using Qingshi.Protocol;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Items;

public class SaleAndUseTests
{
    const int Wine = 70002, Steel = 60123, CraftsBox = 70091, Cap = 31111, FirstHero = 11340;

    [Fact]
    public async Task A_wrong_count_choice_or_piece_is_refused_and_nothing_is_lost()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("ganning");
        int[] goods = [Wine, Steel, CraftsBox, Cap, (int)ItemID.Cash];
        foreach (int item in goods) player.Gm(item, 2);
        long worn = (await player.Gear())[0].Ul;
        player.Send(MsgId.CCMD_TAKE_EQIUP, new Msg.EquipCommon { Ul = worn }, FirstHero);
        await player.Receive(MsgId.SCMD_TAKE_EQIUP);
        long[] before = await Owned();

        foreach (var request in (MsgId[])[MsgId.CCMD_USE_ITEM, MsgId.CCMD_SALE_ITEM])
        {
            foreach (int count in (int[])[0, -1, 3, int.MaxValue, int.MinValue])
            {
                player.Send(request, subId: Wine, param2: count);
                await player.Refused();
            }
        }
        foreach (var (request, item, value) in new[]
        {
            (MsgId.CCMD_USE_ITEM, CraftsBox, Wine), (MsgId.CCMD_USE_ITEM, Steel, 1), (MsgId.CCMD_USE_ITEM, 1, 1),
            (MsgId.CCMD_SALE_ITEM, Cap, 1), (MsgId.CCMD_SALE_ITEM, (int)ItemID.Cash, 1),
        })
        {
            player.Send(request, subId: item, param2: value);
            await player.Refused();
        }
        foreach (long piece in (long[])[worn, worn + 1000])
        {
            player.Send(MsgId.CCMD_SALE_EQUIP, new Item { ItemID = Cap, Ul = piece });
            await player.Refused();
        }
        Assert.Equal(before, await Owned());

        Task<long[]> Owned() => test.Look(world => world.Find(player.Role.Uid) is { } owner
            ? (long[])[.. goods.Select(item => owner.Count(item)), owner.Gear().Pieces.Count] : []);
    }

    [Fact]
    public void Whatever_offers_to_be_used_gives_something()
    {
        const int use = 21243, trumpet = 70073;
        var tables = new JsonMgr(Pack.Tables.GameTables.Make().Read);
        Assert.All(tables.GetItemConfigArray().Where(row => row.iconid.Contains(use) && row.ID != trumpet),
            row => Assert.True(tables.GetDropGroup(row.ID) != null || tables.GetSelectBoxById(row.ID) != null, row.name));
    }
}
