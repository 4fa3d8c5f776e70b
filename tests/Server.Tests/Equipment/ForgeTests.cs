using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Equipment;

/// <summary>Strengthening, advancing and refining gear, and gems in it.</summary>
public class ForgeTests
{
    const int Gongsun = 11340, PlainSword = 31411, FineSword = 31413, Ruby = 50101, Ruby2 = 50102, Ruby3 = 50103, Sapphire = 50121;

    [Fact]
    public async Task Gear_is_strengthened_as_far_as_level_and_copper_go_and_then_advances()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("puyuan");
        var sword = await player.NewGear(PlainSword);
        var (body, row) = (new Msg.EquipCommon { Ul = sword.Ul }, test.Tables.GetEquipByID(PlainSword)!);
        player.GmLevel(5);
        player.Send(MsgId.CCMD_STRENGTHEN_EQUIP, body);
        Assert.Equal(ErrorConst.儲備銅錢不足, await player.Refused());

        int copper = Enumerable.Range(0, 3).Sum(level => test.Tables.GetStrengthenSpendByID(level)!.spend) + 1;
        player.Gm((int)ItemID.Cash, copper);
        await player.Receive(ItemID.Cash);
        player.Send(MsgId.CCMD_STRENGTHEN_EQUIP, body, subId: 1);
        Assert.Equal(1, await player.Receive(ItemID.Cash));
        Assert.Equal(3, (await player.Receive<Msg.EquipMsg>(MsgId.SCMD_STRENGTHEN_EQUIP)).StrengthenLv);

        player.Send(MsgId.CCMD_TAKE_EQIUP, body, Gongsun);
        Assert.Null(await player.Refused()); // a bow is his weapon
        player.Gm((int)ItemID.Cash, 1_000_000);
        player.Send(MsgId.CCMD_ADVANCED_EQUIP, body, row.Advanced[0]);
        Assert.Null(await player.Refused());
        player.Send(MsgId.CCMD_STRENGTHEN_EQUIP, body, subId: 1);
        await player.Receive(MsgId.SCMD_STRENGTHEN_EQUIP);
        player.Send(MsgId.CCMD_STRENGTHEN_EQUIP, body);
        Assert.Equal(ErrorConst.裝備强化等級不得高於主公等級, await player.Refused());
        player.Send(MsgId.CCMD_ADVANCED_EQUIP, body, row.Advanced[0]);
        Assert.Null(await player.Refused());
        foreach (var need in test.Tables.GetAdvancedSpendByID(row.Advanced[0])!.material.Skip(1)) player.Gm(need.material, need.num);
        player.Send(MsgId.CCMD_ADVANCED_EQUIP, body, row.Advanced[0]);
        var better = await player.Receive<Msg.EquipMsg>(MsgId.SCMD_ADVANCED_EQUIP);
        Assert.Equal((sword.Ul, row.Advanced[0], 5), (better.Ul, better.EquipID, better.StrengthenLv));
    }

    [Fact]
    public async Task Refining_offers_new_lines_but_keeps_locked_ones()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("zhugeliang", level: 5);
        var sword = await player.NewGear(FineSword);
        var body = new Msg.EquipCommon { Ul = sword.Ul };
        Assert.Equal(4, sword.RandomWish.Count);
        player.Gm((int)ItemID.WashItem, 100);
        for (int line = 0; line < 3; line++) player.Send(MsgId.CCMD_LOCKWISH, body, line);
        player.Send(MsgId.CCMD_LOCKWISH, body, 3);
        Assert.Equal(ErrorConst.最多只能鎖定兩條内容, await player.Refused());
        player.Send(MsgId.CCMD_REPLACERANDOMWISH, body);
        Assert.Null(await player.Refused());
        player.Send(MsgId.CCMD_RANDOMWISH, body, subId: 1, param2: (int)ItemID.WashItem);
        Assert.Equal(100 - 5 * (2 + 3 * 2), await player.Receive(ItemID.WashItem));
        var offered = (await player.Gear()).Single();
        Assert.Equal(offered.RandomWish.Take(3), offered.TempWish.Take(3));
        player.Send(MsgId.CCMD_REPLACERANDOMWISH, body);
        var taken = (await player.Gear()).Single();
        Assert.Equal(offered.TempWish, taken.RandomWish);
        Assert.Empty(taken.TempWish);

        // Locked only after the refining.
        player.Send(MsgId.CCMD_LOCKWISH, body, 0);
        player.Send(MsgId.CCMD_RANDOMWISH, body, param2: (int)ItemID.WashItem);
        player.Send(MsgId.CCMD_LOCKWISH, body, 0);
        player.Send(MsgId.CCMD_REPLACERANDOMWISH, body);
        for (int i = 0; i < 2; i++) await player.Receive(MsgId.SCMD_LOAD_EQUIP_DATA);
        var before = (await player.Gear()).Single();
        var after = (await player.Gear()).Single();
        Assert.Equal([.. taken.RandomWish.Take(3), before.TempWish[3]], after.RandomWish);
    }

    [Fact]
    public async Task Gems_are_never_lost()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("lvbu", level: 5);
        var sword = await player.NewGear(FineSword);
        player.Send(MsgId.CCMD_OPENING_DIAMOND, new Item { Ul = sword.Ul });
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());
        player.Gm((int)ItemID.Gold, 150);
        for (int i = 0; i < 2; i++)
        {
            player.Send(MsgId.CCMD_OPENING_DIAMOND, new Item { Ul = sword.Ul });
            await player.Receive(MsgId.SCMD_OPENING_DIAMOND);
        }
        player.Gm(Ruby, 9);
        player.Gm(Sapphire, 1);
        Assert.Equal([Ruby, 0], await Ask(MsgId.CCMD_TAKE_DIAMOND, MsgId.SCMD_TAKE_DIAMOND, Ruby));
        player.Send(MsgId.CCMD_TAKE_DIAMOND, new Item { ItemID = Ruby, Ul = sword.Ul });
        Assert.Null(await player.Refused());
        Assert.Equal([Ruby, Sapphire], await Ask(MsgId.CCMD_TAKE_DIAMOND, MsgId.SCMD_TAKE_DIAMOND, Sapphire));
        Assert.Equal([Ruby2, Sapphire], await Ask(MsgId.CCMD_COMPOSE_ONE_DIAMOND, MsgId.SCMD_COMPOSE_ONE_DIAMOND, Ruby));

        // Six rubies are left, and one of the second level in the socket.
        player.Send(MsgId.CCMD_COMPOSETARGET, new Item { ItemID = Ruby3 });
        Assert.Equal(ErrorConst.合成失敗, await player.Refused());
        Assert.Equal([0, Sapphire], await Ask(MsgId.CCMD_TAKEOFF_DIAMOND, MsgId.SCMD_TAKEOFF_DIAMOND, Ruby2));
        player.Send(MsgId.CCMD_COMPOSETARGET, new Item { ItemID = Ruby3 });
        await player.Receive(MsgId.SCMD_COMPOSETARGET);
        Assert.Equal([Ruby3, Sapphire], await Ask(MsgId.CCMD_TAKE_DIAMOND, MsgId.SCMD_TAKE_DIAMOND, Ruby3));
        player.Send(MsgId.CCMD_SALE_EQUIP, new Item { Ul = sword.Ul });
        Assert.Equal((uint)Ruby3, (await player.Receive(MsgId.SCMD_ITEM_CHANGE)).Head.sub_id);
        Assert.Equal((uint)Sapphire, (await player.Receive(MsgId.SCMD_ITEM_CHANGE)).Head.sub_id);

        async Task<IEnumerable<int>> Ask(MsgId request, MsgId answer, int gem)
        {
            player.Send(request, new Item { ItemID = gem, Ul = sword.Ul });
            return (await player.Receive<Msg.EquipMsg>(answer)).Diamond.Select(id => (int)id);
        }
    }
}
