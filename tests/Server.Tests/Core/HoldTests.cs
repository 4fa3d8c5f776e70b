using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Competition;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>What one player holds, others don't wait for without end, and nobody loses what he was granted.</summary>
public class HoldTests
{
    const int Boss = 50501;

    static async Task<TestClient> Enter(TestServer test, string name, int camp = 1)
    {
        var client = await test.Enter(name, level: 60);
        await test.Look(client, me => me.Role.Camp = camp);
        await test.Tick();
        return client;
    }

    static async Task<(TestClient Leader, TestClient Member)> Legion(TestServer test)
    {
        var leader = await Enter(test, "liubei");
        await test.Look(leader, me => me.Give(ItemID.Gold, 1000));
        leader.Send(MsgId.CCMD_CORPS_CREATE, new Msg.CorpsCreate { Name = "漢", Flag = LegionRules.FlagStartId, IsAuto = true });
        long id = (await leader.Receive<Msg.MineCorps>(MsgId.SCMD_CORPS_INFO)).Info[0].Id;
        var member = await Enter(test, "weiyan");
        await test.Look(world => world.Admit(world.Legion(id)!, world.Find(member.Role.Uid)!));
        await member.Receive(MsgId.SCMD_CORPS_INFO);
        return (leader, member);
    }

    /// <summary>Null when the fight was granted.</summary>
    static async Task<string?> Ask(
        TestClient who, MsgId request, MsgId grant, IMessage? body = null, int subId = 0, int param2 = 0)
    {
        who.Send(request, body, subId, param2: param2);
        while (true)
        {
            var frame = await who.Next($"{grant}");
            if (frame!.Value.Head.cmd_id == grant) return null;
            if (frame.Value.Head.cmd_id == MsgId.SCMD_ERROR_RESP) return $"{(ErrorConst)frame.Value.Head.sub_id}";
            if (frame.Value.Head.cmd_id == MsgId.ECMD_GM_OPERATION) return tipsString.Parser.ParseFrom(frame.Value.Body ?? []).Tips;
        }
    }

    static Task<string?> Fight(TestClient who) =>
        Ask(who, MsgId.CCMD_CORPS_COPYFIGHT_REQ, MsgId.SCMD_CORPS_COPYFIGHT_RES, subId: Boss);

    static async Task<List<invade_item>> Foes(TestClient who)
    {
        who.Send(MsgId.CCMD_INVADE_JOIN);
        return [.. (await who.Receive<invade_list>(MsgId.SCMD_INVADE_SYNC)).Items];
    }

    static Task<string?> Fight(TestClient who, invade_item foe) =>
        Ask(who, MsgId.CCMD_INVADE_COMBAT_BEGIN, MsgId.SCMD_INVADE_COMBAT_BEGIN, foe);

    static async Task<TestServer> StartAmongRobbers()
    {
        var test = await TestServer.Start();
        while (!await test.Look(world => world.Round(RoundKind.Invasion).IsOpen)) test.Pass(TimeSpan.FromSeconds(30));
        return test;
    }

    [Fact]
    public async Task A_boss_is_free_when_his_challenger_was_killed_and_has_signed_in_again()
    {
        await using var test = await TestServer.Start();
        var (leader, member) = await Legion(test);
        Assert.Null(await Fight(member));
        member.Dispose();
        using var back = await test.Enter("weiyan");
        test.Pass(TimeSpan.FromMinutes(1));
        await test.Tick();
        Assert.Null(await Fight(leader));
    }

    [Fact]
    public async Task Nobody_keeps_a_boss_for_an_hour_without_spending_an_attempt()
    {
        await using var test = await TestServer.Start();
        var (leader, member) = await Legion(test);
        int refused = 0;
        for (int minute = 0; minute < 60; minute++)
        {
            if (minute % 9 == 0) Assert.Null(await Fight(member)); // begins, never reports
            if (await Fight(leader) != null) refused++;
            test.Pass(TimeSpan.FromMinutes(1));
            await test.Tick();
        }
        Assert.Equal(0, await test.Look(member, me => me.Service().BossFights));
        Assert.True(refused <= 30, $"refused {refused} times in 60 minutes");
    }

    [Fact]
    public async Task A_robber_is_free_when_his_challenger_was_killed_and_has_signed_in_again()
    {
        await using var test = await StartAmongRobbers();
        TestClient one = await Enter(test, "曹仁"), other = await Enter(test, "馬岱", 2);
        var foe = (await Foes(one))[0];
        Assert.Null(await Fight(one, foe));
        one.Dispose();
        using var back = await test.Enter("曹仁");
        test.Pass(TimeSpan.FromMinutes(4));
        await test.Tick();
        Assert.Null(await Fight(other, foe));
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task A_robber_is_kept_neither_by_a_pause_nor_by_leaving_and_beginning_again(bool beginsAgain)
    {
        await using var test = await StartAmongRobbers();
        using TestClient one = await Enter(test, "曹仁"), other = await Enter(test, "馬岱", 2);
        var foe = (await Foes(one))[0];
        Assert.Null(await Fight(one, foe));
        for (int i = 0; i < 2; i++)
        {
            test.Pass(TimeSpan.FromMinutes(2));
            await test.Tick();
            if (!beginsAgain) continue;
            one.Send(MsgId.CCMD_INVADE_COMBAT_END, new invade_item(), subId: 1);
            Assert.Null(await Fight(one, foe));
        }
        Assert.Null(await Fight(other, foe));
    }

    [Fact]
    public async Task Two_who_met_one_robber_over_a_broken_line_are_both_paid()
    {
        await using var test = await StartAmongRobbers();
        TestClient one = await Enter(test, "曹仁"), other = await Enter(test, "馬岱", 2);
        var foe = (await Foes(one)).First(item => item.Type is >= 100 and < 200);
        Assert.Null(await Fight(one, foe));
        one.Dispose();
        Assert.Null(await Fight(other, foe)); // the line is down for a second
        using var back = await test.Enter("曹仁"); // the fight goes on there
        foreach (var victor in new[] { back, other })
            Assert.Null(await Ask(victor, MsgId.CCMD_INVADE_COMBAT_END, MsgId.SCMD_INVADE_COMBAT_END, foe, param2: 1));
    }

    [Fact]
    public async Task A_fight_that_holds_up_nobody_may_be_paused_over_dinner()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("guanyu", level: 60);
        player.Send(MsgId.CCMD_TOWER_CHALLENGE);
        uint check;
        do check = (await player.Receive(MsgId.SCMD_TOWER_ECTYPE)).Head.param2;
        while (check == 0);
        test.Pass(TimeSpan.FromHours(3));
        await test.Tick();
        Assert.Null(await Ask(player, MsgId.CCMD_TOWER_CHALLENGE_END, MsgId.SCMD_TOWER_CHALLENGE,
            new TierList { Level = 1 }, subId: 1, param2: (int)check));
    }

    [Theory, InlineData("陣容"), InlineData("名次")]
    public async Task An_opponent_who_has_changed_is_shown_anew_once(string changed)
    {
        await using var test = await TestServer.Start();
        using TestClient first = await test.Enter("lubu", level: 60), other = await test.Enter("guanyu", level: 60);
        foreach (var client in new[] { first, other })
        {
            client.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
            await client.Receive(MsgId.SCMD_OPEN_ARENA_RESP);
        }
        Msg.ArenaList list;
        do
        {
            other.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.ChangeOpponents);
            list = await other.Receive<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP);
        } while (!list.Objs.Any(card => card.Uid == first.Role.Uid));
        if (changed == "陣容") await Move(seat: 1);
        else await test.Look(world => Rise(world.Feature<Arena>().LadderOf(world)));
        Assert.Contains(changed, await Challenge());
        if (changed == "名次") return; // his list shows who stands there now
        await Move(seat: 2);
        Assert.Null(await Challenge());

        bool Rise(Ladder ladder) => ladder.Beat(first.Role.Uid, ladder.Holders[0]) > 0;

        Task Move(int seat) => test.Look(first, me =>
        {
            var all = me.LineUps().Clone();
            all.Pvpdefend.Clear();
            all.Pvpdefend.Add(new Msg.StubNode { Heroid = all.Pve[0].Heroid, Pos = FormationRules.FirstPlaces[seat] });
            Formation.Save(me, all);
        });

        Task<string?> Challenge() => Ask(other, MsgId.CCMD_ARENA, MsgId.SCMD_RESP_ARENA_STAET,
            subId: (int)ArenaRequest.Challenge, param2: (int)first.Role.Uid);
    }

    [Fact]
    public async Task An_arena_fight_whose_grant_was_lost_with_the_line_is_no_defeat()
    {
        await using var test = await TestServer.Start();
        var player = await test.Enter("guanyu", level: 60);
        player.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
        var foe = (await player.Receive<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP)).Objs[0];
        player.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Challenge, param2: (int)foe.Uid);
        await player.Receive(MsgId.SCMD_RESP_ARENA_STAET);
        player.Dispose(); // that answer never came
        using var back = await test.Enter("guanyu");
        test.Pass(TimeSpan.FromSeconds(5));
        back.Send(MsgId.CCMD_TOWER_CHALLENGE);
        await back.Receive(MsgId.SCMD_TOWER_ECTYPE);
        test.Pass(TimeSpan.FromSeconds(1));
        await test.Tick();
        back.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Records);
        Assert.Empty((await back.Receive<Msg.RecordInfoList>(MsgId.SCMD_RESP_ARENA_RECORD)).RecordList);
    }

    [Fact]
    public async Task A_clock_that_was_put_right_locks_no_boss_for_hours()
    {
        await using var test = await TestServer.Start();
        var (leader, member) = await Legion(test);
        test.Pass(TimeSpan.FromHours(8)); // the host takes local time for that of the world
        Assert.Null(await Fight(member));
        test.Pass(TimeSpan.FromHours(-8));
        await test.Tick();
        test.Pass(TimeSpan.FromMinutes(60));
        await test.Tick();
        Assert.Null(await Fight(leader));
    }

    [Fact]
    public async Task Others_see_at_the_map_that_a_foe_is_free_again()
    {
        await using var test = await StartAmongRobbers();
        TestClient one = await Enter(test, "曹仁"), other = await Enter(test, "馬岱", 2);
        var foe = (await Foes(one))[0];
        await Foes(other);
        Assert.Null(await Fight(one, foe));
        Assert.Equal(one.Role.Uid, (await other.Receive<invade_item>(MsgId.SCMD_INVADE_SYNC)).Uid);
        one.Dispose();
        await test.Tick();
        other.Send(MsgId.CCMD_KEEP_ALIVE);
        while ((await other.Next("the end"))!.Value is var frame && frame.Head.cmd_id != MsgId.CCMD_KEEP_ALIVE)
            if (frame.Head.cmd_id == MsgId.SCMD_INVADE_SYNC) return;
        Assert.Fail("nobody told");
    }
}
