/*
 * Signs a player in on a day whose gift carries a VIP level and checks that he gets it once when
 * one level short and twice at that level.
 */
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Activities;

public class SignInTests
{
    [Theory, InlineData(-1, 1), InlineData(0, 2)]
    public async Task A_marked_gift_comes_twice_from_its_VIP_level_on(int above, int times)
    {
        const int May = 5;
        await using var test = await TestServer.Start();
        using var player = await test.Enter("sunqian");
        int place = Enumerable.Range(1, 28).First(place => test.Tables.SignInGift(May, place)!.vipLevel > 0);
        var gift = test.Tables.SignInGift(May, place)!;
        // With place - 1 days signed, the next one is the day wanted; above puts him one level
        // short or just on it.
        await test.Look(player, me => (me.Role.Signs, me.Role.Viplevel) = (place - 1, gift.vipLevel + above));
        long before = await Held();
        player.Send(MsgId.CCMD_ROLE_SINGNIN);
        await player.Receive(MsgId.SCMD_ROLE_SINGNIN);
        // Compared with what he held before, as he may own some already.
        Assert.Equal(before + times * gift.ItemNum, await Held());

        Task<long> Held() => test.Look(player, me => me.Count(gift.ItemId));
    }
}
