using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Players;

public class PlayerTests
{
    [Fact]
    public async Task Prices_are_paid_from_bound_gold_first_and_a_refused_request_changes_nothing()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("caocao");
        player.Gm((int)ItemID.LockedGold, 15);
        player.Gm((int)ItemID.Gold, 24);
        player.Gm((int)ItemID.Power, -1000);
        Assert.Equal(0, await player.Receive(ItemID.Power));

        player.Send(MsgId.CCMD_BUY_POWER);
        Assert.Equal(19, await player.Receive(ItemID.Gold));
        Assert.Equal(0, await player.Receive(ItemID.LockedGold));
        Assert.Equal(60, await player.Receive(ItemID.Power));
        Assert.Equal(1u, (await player.Receive(MsgId.SCMD_BUY_POWER)).Head.sub_id);

        player.Send(MsgId.CCMD_BUY_POWER);
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());
        player.Dispose();
        using var back = await test.Enter("caocao");
        Assert.Equal((19, 0, 60, 1), (back.Role.Gold, back.Role.BindGold, back.Role.Power, back.Role.PowerNum));
    }

    [Fact]
    public async Task Stamina_comes_back_with_time_up_to_the_limit_and_purchases_count_by_the_day()
    {
        await using var test = await TestServer.Start();
        using (var player = await test.Enter("sunquan"))
        {
            player.Gm((int)ItemID.Gold, 100);
            player.Send(MsgId.CCMD_BUY_POWER);
            await player.Receive(MsgId.SCMD_BUY_POWER);
            player.Gm((int)ItemID.Power, -170);
            Assert.Equal(10, await player.Receive(ItemID.Power));
        }
        test.Pass(TimeSpan.FromSeconds((10 * 360) + 100));
        using (var player = await test.Enter("sunquan"))
        {
            Assert.Equal((20, 1), (player.Role.Power, player.Role.PowerNum));
            Assert.Equal(100, player.Role.ServerTm - player.Role.PowerCountdown);
        }
        test.Pass(TimeSpan.FromDays(1));
        using (var player = await test.Enter("sunquan"))
            Assert.Equal((120, 0), (player.Role.Power, player.Role.PowerNum));
    }

    [Fact]
    public async Task Spending_stamina_or_vigour_brings_the_days_sum_and_the_start_of_the_recovery()
    {
        await using var test = await TestServer.Start();
        using (var player = await test.Enter("zhangliao"))
        {
            test.Pass(TimeSpan.FromSeconds(100));
            var role = player.Role;
            foreach (var item in new[] { ItemID.Power, ItemID.Power, ItemID.Vigour })
            {
                player.Gm((int)item, -6);
                role = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_ROLE_UPDATE);
            }
            Assert.Equal((12, 6, role.ServerTm), (role.ConsumePower, role.ConsumeVigour, role.PowerCountdown));

            test.Pass(TimeSpan.FromSeconds(PlayerRules.PowerPeriod + 10));
            await test.Tick();
            role = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_ROLE_UPDATE);
            Assert.Equal(10, role.ServerTm - role.PowerCountdown);
        }
        test.Pass(TimeSpan.FromDays(1));
        using (var player = await test.Enter("zhangliao"))
            Assert.Equal((0, 0), (player.Role.ConsumePower, player.Role.ConsumeVigour));
    }

    [Fact]
    public async Task A_developers_command_is_answered_with_the_fighters_and_an_echo_with_nothing()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("xunyu");
        player.Send(MsgId.CCMD_SERVER_PASSBACK, subId: (int)MsgId.SCMD_SERVER_RECEPTION);
        player.GmLevel(5);
        var fighters = (await player.Receive<Msg.ArenaFightList>(MsgId.SCMD_GM_OPERATION)).OwnFighters;
        Assert.True(Assert.Single(fighters).MaxHp > 0);
    }

    [Fact]
    public async Task Each_meal_is_served_once_whether_or_not_the_player_was_there_in_between()
    {
        await using var test = await TestServer.Start();
        foreach (var (hours, served) in new[] { (0, false), (3, true), (1, false), (23, true), (6, true), (0, false) })
        {
            test.Pass(TimeSpan.FromHours(hours));
            using var player = await test.Enter("xuchu");
            player.Send(MsgId.CCMD_RECOVER_POWER);
            if (served) Assert.Equal(player.Role.Power + 60, await player.Receive(ItemID.Power));
            else Assert.Contains("開飯", await player.Told());
            player.Send(MsgId.CCMD_LOGOFF);
            await player.Receive(MsgId.ECMD_LOGOUT_MSG);
        }
    }

    [Fact]
    public async Task Experience_raises_the_level_as_often_as_it_suffices()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("zhouyu");
        player.Gm((int)ItemID.Exp, test.Tables.GetExpByID(1)!.NeedRole + test.Tables.GetExpByID(2)!.NeedRole + 7);
        var role = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_ROLE_UPDATE);
        Assert.Equal((3, 7, 160), (role.Level, role.Exp, role.Power));
        player.Gm((int)ItemID.Exp, int.MaxValue);
        Assert.Equal(100, (await player.Receive<Msg.RoleMsg>(MsgId.SCMD_ROLE_UPDATE)).Level);
    }

    [Fact]
    public async Task A_request_that_no_feature_knows_or_that_cannot_be_read_closes_the_waiting_signs()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("lusu");
        test.Expect("no handler for SCMD_WAR_OVER");
        test.Expect("unreadable body");
        player.Send(MsgId.SCMD_WAR_OVER);
        Assert.Equal(1u, (await player.Receive(MsgId.SCMD_ERROR_RESP)).Head.sub_id);

        var broken = Frame.Build(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = "abc" });
        broken[^4] = 100;
        player.SendBytes(broken);
        Assert.Equal(1u, (await player.Receive(MsgId.SCMD_ERROR_RESP)).Head.sub_id);
        Assert.Single(test.Errors, line => line.Contains("CCMD_ROLE_NAME"));
    }
}
