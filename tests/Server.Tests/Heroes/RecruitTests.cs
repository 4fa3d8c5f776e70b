using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Heroes;

/// <summary>Recruiting by lot.</summary>
public class RecruitTests
{
    const int HeroItems = 40_000, HuaXiong = 11490;

    [Fact]
    public async Task Draws_bring_what_was_paid_for_and_the_tenth_a_hero_of_three_stars()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("simayi");
        player.Send(MsgId.CCMD_CHANGE_CAMP, subId: 2);
        var first = await Recruit(3);
        Assert.Equal([70056, HuaXiong + HeroItems], first.Select(item => item.ItemID));

        player.Send(MsgId.CCMD_LOTTERY, subId: 3);
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());
        player.Gm((int)ItemID.GoldRecruitItem, 9);
        for (int i = 2; i < 10; i++) await Recruit(3, ItemID.GoldRecruitItem);
        var tenth = test.Tables.GetHeroByID((await Recruit(3, ItemID.GoldRecruitItem))[1].ItemID - HeroItems);
        Assert.True(tenth is { initstar: 3, camp: 1 or 3 });
        player.Send(MsgId.CCMD_LOTTERY, subId: 3, param2: (int)ItemID.GoldRecruitItem);
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());

        player.Gm((int)ItemID.Cash, 400_000);
        var hundred = await Recruit(6);
        Assert.Equal(101, hundred.Count);
        Assert.Equal(100, hundred[0].ItemNum);
        test.Pass(TimeSpan.FromDays(1));
        Assert.Equal(2, (await Recruit(3)).Count);

        // On a line that broke he hasn't heard yet that the free draws are gone.
        player.Gm((int)ItemID.Gold, 10_000);
        player.Send(MsgId.CCMD_LIMITHERO_BUY, subId: 3, param1: RecruitDraw.OnlyFree);
        await player.Receive(MsgId.SCMD_LIMITHERO_BUY);
        long gold = await test.Look(player, me => me.Count(ItemID.Gold));
        foreach (var draw in new[] { MsgId.CCMD_LOTTERY, MsgId.CCMD_LIMITHERO_BUY })
        {
            player.Send(draw, subId: 3, param1: RecruitDraw.OnlyFree);
            await player.Refused();
        }
        Assert.Equal(gold, await test.Look(player, me => me.Count(ItemID.Gold)));

        async Task<IList<Item>> Recruit(int kind, ItemID token = 0)
        {
            player.Send(MsgId.CCMD_LOTTERY, subId: kind, param2: (int)token);
            return (await player.Receive<ItemCollect>(MsgId.SCMD_RESP_LOTTERY)).Items;
        }
    }
}
