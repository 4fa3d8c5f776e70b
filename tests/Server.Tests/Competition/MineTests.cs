using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Competition;

public sealed class MineTests
{
    const uint First = 10001;

    [Fact]
    public async Task Own_heroes_guard_one_of_five_points_each_and_output_is_paid_once_up_to_the_cap()
    {
        await using var test = await TestServer.Start();
        using var client = await test.Enter("甲", level: 40);
        int[] heroes = [.. test.Tables.GetHeroArray(false).Select(row => row.ID).Take(6)];
        await test.Look(client, player =>
        {
            foreach (int hero in heroes) player.Give(hero + HeroRules.AsItem, 1);
        });
        void Occupy(uint point, int hero) => client.Send(MsgId.CCMD_MINING_POINTS_OCCUPY,
            new mineralVeinObj { Uid = 99, TimeReceive = 1, Stub = { new Msg.StubNode { Heroid = hero, Pos = 53 } } }, param1: point);

        Occupy(First, heroes[0]);
        Assert.Equal(client.Role.Uid, (await client.Receive<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_OCCUPY)).Uid);
        Occupy(First + 1, heroes[0]);
        Assert.Contains("只能駐守一處", await client.Told());
        for (uint more = 1; more <= 5; more++) Occupy(First + more, heroes[more]);
        Assert.Equal(ErrorConst.佔領礦脈已達上限, await client.Refused());

        var row = test.Tables.GetMineDataByID((int)First)!;
        foreach (var (periods, gems) in new[] { (1.5, 1), (.5, 2), (100, 32) })
        {
            test.Pass(TimeSpan.FromSeconds(periods * row.per));
            client.Send(MsgId.CCMD_MINING_POINTS_RECEIVE, param1: First);
            client.Send(MsgId.CCMD_MINING_POINTS_RECEIVE, param1: First);
            Assert.Equal(ErrorConst.礦石還在開採, await client.Refused());
            Assert.Equal(gems, await test.Look(client, player => player.Count(row.gemstone)));
        }
    }
}
