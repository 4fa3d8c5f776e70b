using System.Text;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.War;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.War;

public class CountryWarTests
{
    const int Wei = 1, Shu = 2, LuoYang = 1, ChengDu = 3, PingYuan = 11, JianGe = 20, Invaders = 300;

    static readonly TimeSpan s_untilTruce = TimeSpan.FromMinutes(14);

    [Fact]
    public async Task Orders_against_the_rules_are_refused()
    {
        await using var test = await TestServer.Start();
        using var client = await General(test, "曹仁", Wei);
        Ask(client, WarRequest.March, LuoYang);
        Assert.Equal((ErrorConst)WarRules.NoRoad, await client.Refused());
        await test.Look(world => world.Part<Theatre>().Find(client.Role.Uid)!.City = JianGe);
        Ask(client, WarRequest.March, ChengDu);
        Assert.Equal((ErrorConst)WarRules.ForeignHome, await client.Refused());
        foreach (var (request, words) in new[]
        {
            (WarRequest.SpeedUp, "沒有在行軍"), (WarRequest.Revive, "不需要重整"), (WarRequest.Retreat, "沒有在交戰"),
            (WarRequest.Award, "戰事未歇"), (WarRequest.City, "沒有這座城"),
        })
        {
            Ask(client, request);
            Assert.Contains(words, await client.Told());
        }

        await test.Look(client, player =>
        {
            player.World.Part<Theatre>().Find(player.Id)!.RevivesAt = player.World.Time + 30;
            player.Take(ItemID.Gold, player.Count(ItemID.Gold));
        });
        Ask(client, WarRequest.March, PingYuan);
        Assert.Contains("正在重整", await client.Told());
        Ask(client, WarRequest.Revive);
        await client.Refused();
        Assert.True(await test.Look(world => world.Part<Theatre>().Find(client.Role.Uid)!.IsDown));
    }

    [Fact]
    public async Task A_restart_keeps_the_owners_and_pays_no_award_twice()
    {
        await using var test = await TestServer.Start();
        test.Pass(TimeSpan.FromMinutes(7));
        (await General(test, "曹仁", Wei)).Dispose();
        int[] owners = await test.Look(Owners);
        Assert.True(owners.Count(owner => owner != Theatre.Nobody) > 6);
        await test.Restart();
        test.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(owners, await test.Look(Owners));

        test.Pass(TimeSpan.FromMinutes(7));
        using (var client = await General(test, "曹仁", Wei))
        {
            Ask(client, WarRequest.Award);
            var paid = await client.Receive<ItemCollect>(MsgId.SCMD_BATTLE_TAKE_AWARD);
            var due = test.Tables.WarAward(Enumerable.Range(1, owners.Length).Where(city => owners[city - 1] == Wei));
            Assert.Equal(due.Select(thing => (thing.item, thing.num)), paid.Items.Select(item => (item.ItemID, item.ItemNum)));
            Ask(client, WarRequest.Ranking);
            var scores = (await client.Receive<war_rank>(MsgId.SCMD_WAR_HURT_LIST)).RankList.Select(row => row.Num).ToArray();
            Assert.True(scores[0] > scores[^1]);
        }
        await test.Restart();
        test.Pass(TimeSpan.FromMinutes(20));
        using var again = await General(test, "曹仁", Wei);
        Ask(again, WarRequest.Award);
        Assert.Contains("已經領過", await again.Told());

        static int[] Owners(World world) => [.. world.Part<Theatre>().Cities.Select(city => city.Owner)];
    }

    [Fact]
    public async Task Killed_in_the_middle_of_a_round_the_server_goes_on_with_its_cities_and_marches_and_pays_once()
    {
        string folder = Directory.CreateTempSubdirectory("qingshi").FullName;
        TestServer.WriteRules(folder);
        var midway = TimeSpan.FromMinutes(7);
        var before = await UntilKilled(midway, async client =>
        {
            client.GmLevel(30);
            client.Send(MsgId.CCMD_CHANGE_CAMP, subId: Wei);
            await Map(client);
            Ask(client, WarRequest.March, PingYuan);
            return await Map(client);
        });
        Assert.Contains(before.Player, team => team.ArriveCity == PingYuan && team.Camp == Wei);
        Assert.Contains(true, before.Fight);
        Assert.Equal(before, await UntilKilled(midway, client => Map(client)));

        await UntilKilled(s_untilTruce, client =>
        {
            Ask(client, WarRequest.Award);
            return client.Receive(MsgId.SCMD_BATTLE_TAKE_AWARD);
        });
        Assert.Contains("已經領過", await UntilKilled(s_untilTruce, client =>
        {
            Ask(client, WarRequest.Award);
            return client.Told();
        }));
        Directory.Delete(folder, true);

        async Task<T> UntilKilled<T>(TimeSpan time, Func<TestClient, Task<T>> play)
        {
            await using var server = await ServerProcess.Start(folder, time);
            return await play(await TestClient.Enter(server.Game, "曹仁"));
        }

        // News of single marches may come first; the whole map is the last state before the entry is confirmed.
        static async Task<Msg.WarState> Map(TestClient client)
        {
            Ask(client, WarRequest.Enter);
            byte[]? last = null;
            while (await client.Next() is { Head.cmd_id: not MsgId.SCMD_WAR_OPEN } frame)
                if (frame.Head.cmd_id == MsgId.SCMD_WAR_STATE) last = frame.Body;
            return Msg.WarState.Parser.ParseFrom(last);
        }
    }

    [Fact]
    public async Task Who_went_away_with_his_army_in_the_field_hears_once_that_it_came_home()
    {
        await using var test = await TestServer.Start();
        using (var client = await General(test, "曹仁", Wei))
        {
            Ask(client, WarRequest.March, PingYuan);
            await client.Receive(MsgId.SCMD_WAR_STATE);
        }
        test.Pass(TimeSpan.FromDays(1));
        using var again = await test.Enter("曹仁");
        for (int second = 0; second < 3; second++) await test.Tick();
        var letter = await test.Look(again, me => me.Mails().Single(mail => mail.Title == Post.Encoded("國戰軍報")));
        Assert.StartsWith("休戰了，部隊收兵回到鄴城。", Encoding.UTF8.GetString(Convert.FromBase64String(letter.Content)));
    }

    [Fact]
    public async Task An_invader_is_fought_by_one_at_a_time_and_his_health_only_falls()
    {
        await using var test = await TestServer.Start();
        test.Pass(s_untilTruce);
        using TestClient one = await General(test, "曹仁", Wei), other = await General(test, "馬岱", Shu);
        one.Send(MsgId.CCMD_INVADE_JOIN);
        var foe = (await one.Receive<invade_list>(MsgId.SCMD_INVADE_SYNC)).Items.First(item => item.Type == Invaders);
        one.Send(MsgId.CCMD_INVADE_COMBAT_END, foe, param2: 1);
        Assert.Contains("已經結算", await one.Told());

        one.Send(MsgId.CCMD_INVADE_COMBAT_BEGIN, foe);
        await one.Receive(MsgId.SCMD_INVADE_COMBAT_BEGIN);
        other.Send(MsgId.CCMD_INVADE_COMBAT_BEGIN, foe);
        Assert.Contains("已經有人", await other.Told());
        Assert.Equal([0, 500], (await Fight(0, 500)).Hps.Take(2));
        var wounded = await Fight(9000, 9000);
        Assert.Equal([0, 500], wounded.Hps.Take(2));
        Assert.False(wounded.Finish);

        long copper = await test.Look(one, player => player.Count(ItemID.Cash));
        Assert.True((await Fight(new int[wounded.Hps.Count])).Finish);
        Assert.True(await test.Look(one, player => player.Count(ItemID.Cash)) > copper);
        one.Send(MsgId.CCMD_INVADE_COMBAT_BEGIN, foe);
        Assert.Contains("已經散去", await one.Told());

        async Task<invade_item> Fight(params int[] left)
        {
            one.Send(MsgId.CCMD_INVADE_COMBAT_BEGIN, foe);
            one.Send(MsgId.CCMD_INVADE_COMBAT_END, new invade_item { Hps = { left } }, param2: 1);
            await one.Receive(MsgId.SCMD_INVADE_COMBAT_END);
            return await one.Receive<invade_item>(MsgId.SCMD_INVADE_SYNC);
        }
    }

    [Fact]
    public async Task Who_has_beaten_as_many_robbers_as_a_day_pays_for_may_go_on_the_next_day()
    {
        await using var test = await TestServer.Start();
        test.Pass(s_untilTruce);
        using var general = await General(test, "馬岱", Shu);
        await test.Look(general, me => me.Part<Invasions.Wins>().Today = test.Tables.GetWarPlan().raids);
        await Challenge();
        Assert.Contains("領滿", await general.Told());
        test.Pass(TimeSpan.FromDays(1));
        await test.Tick();
        await Challenge();
        await general.Receive(MsgId.SCMD_INVADE_COMBAT_BEGIN);

        async Task Challenge()
        {
            general.Send(MsgId.CCMD_INVADE_JOIN);
            general.Send(MsgId.CCMD_INVADE_COMBAT_BEGIN, (await general.Receive<invade_list>(MsgId.SCMD_INVADE_SYNC)).Items[0]);
        }
    }

    static void Ask(TestClient client, WarRequest request, int city = 0) =>
        client.Send(MsgId.CCMD_WAR_REQUEST, null, (int)request, (uint)city);

    static async Task<TestClient> General(TestServer test, string name, int camp)
    {
        var client = await test.Enter(name, level: 30);
        client.Send(MsgId.CCMD_CHANGE_CAMP, subId: camp);
        Ask(client, WarRequest.Enter);
        await client.Receive(MsgId.SCMD_WAR_OPEN);
        return client;
    }
}
