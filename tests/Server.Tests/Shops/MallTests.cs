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
}
