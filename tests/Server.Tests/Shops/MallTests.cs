using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Shops;

public class MallTests
{
    [Fact]
    public async Task The_mall_serves_nobody_below_its_VIP_level()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mizhu", level: 50);
        player.Gm((int)ItemID.Gold, 10_000);
        int from = test.Tables.MallFromVip();
        foreach (int level in new[] { from - 1, from })
        {
            await test.Look(player, me => me.Role.Viplevel = level);
            foreach (var (request, answer) in new[]
            {
                (MsgId.CCMD_OPEN_MALL, MsgId.SCMD_OPEN_MALL), (MsgId.CCMD_REFRESH_MALL, MsgId.SCMD_OPEN_MALL),
                (MsgId.CCMD_BUY_MALL, MsgId.SCMD_BUY_MALL),
            })
            {
                player.Send(request, param1: 1, param2: 1);
                if (level == from) await player.Receive(answer);
                else Assert.Contains($"VIP {from}", await player.Told());
            }
        }
    }

    [Fact]
    public async Task Nobody_buys_goods_that_have_come_since_he_looked()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mizhu", level: 50);
        await test.Look(player, me => me.Role.Viplevel = test.Tables.MallFromVip());
        player.Gm((int)ItemID.Gold, 10_000);
        player.Send(MsgId.CCMD_OPEN_MALL);
        await player.Receive(MsgId.SCMD_OPEN_MALL);
        test.Pass(TimeSpan.FromDays(1));
        player.Send(MsgId.CCMD_BUY_MALL, param1: 1, param2: 1);
        Assert.Contains("貨架已經換過了", await player.Told());
        Assert.Equal(10_000, await test.Look(player, me => me.Count(ItemID.Gold)));
    }
}
