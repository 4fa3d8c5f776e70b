using System.Text;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Legions;

public class LegionTests
{
    const int Boss = 50501;

    static Msg.CorpsCreate Wish(string name, int flag = LegionRules.FlagStartId) => new() { Name = name, Flag = flag, IsAuto = true };

    static async Task<TestClient> Enter(TestServer test, string name)
    {
        var client = await test.Enter(name, level: 30);
        await test.Look(client, me => me.Role.Camp = 1);
        // The rivals take their turn now, and then rest for as long as the clock stands.
        await test.Tick();
        return client;
    }

    static async Task<(TestClient Leader, long Id)> Found(TestServer test, string name)
    {
        var leader = await Enter(test, name);
        await test.Look(leader, me => me.Give(ItemID.Gold, 1000));
        leader.Send(MsgId.CCMD_CORPS_CREATE, Wish(name));
        return (leader, (await leader.Receive<Msg.MineCorps>(MsgId.SCMD_CORPS_INFO)).Info[0].Id);
    }

    static async Task<TestClient> Join(TestServer test, string name, long legion)
    {
        var member = await Enter(test, name);
        member.Send(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = legion });
        await member.Receive(MsgId.SCMD_CORPS_INFO);
        return member;
    }

    static async Task SignUp(TestServer test, TestClient member)
    {
        var lineUps = await test.Look(member, me => me.LineUps().Clone());
        lineUps.Rc.Add(lineUps.Pve);
        member.Send(MsgId.CCMD_CORPS_ROB_SIGNUP, new Msg.OnCorpsRobSignUp { StubInfo = lineUps });
        await member.Receive(MsgId.SCMD_CORPS_ROB_SIGNUP);
    }

    [Fact]
    public async Task What_nobody_may_ask_is_refused_and_changes_nothing()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        var (stranger, _) = await Found(test, "caocao");
        using var member = await Join(test, "weiyan", id);
        using var loner = await Enter(test, "lubu");
        await test.Look(loner, me => me.Give(ItemID.Gold, 1000));
        var (him, her) = ((int)leader.Role.Uid, (int)member.Role.Uid);
        var overlong = new Msg.CorpsNotice { Tittle = Convert.ToBase64String(Encoding.UTF8.GetBytes(new string('令', 121))) };
        (TestClient Who, MsgId Id, IMessage? Body, int Sub, uint Param1, int Param2)[] requests =
        [
            (member, MsgId.CCMD_CORPS_DEL, null, him, 0, 0), (member, MsgId.CCMD_CORPS_UP_OFFICER, null, her, 0, 0),
            (member, MsgId.CCMD_CORPS_LEADER_TRANSFER, null, her, 0, 0), (member, MsgId.CCMD_CORPS_NOTICE, null, 0, 0, 0),
            (member, MsgId.CCMD_CORPS_ROB_ATTACK, null, 0, 0, 0), (member, MsgId.CCMD_CORPS_WORSHIP, null, 3, 0, 0),
            (member, MsgId.CCMD_CORPS_RC_AWARD, null, 0, 0, 0), (member, MsgId.CCMD_CORPS_COPYFIGHT_REQ, null, Boss + 1, 0, 0),
            (member, MsgId.CCMD_CORPS_DONATE, null, (int)Attr.Atk, 2000, -1),
            (member, MsgId.CCMD_CORPS_DONATE, null, (int)Attr.Atk, 2003, 1),
            (member, MsgId.CCMD_CORPS_DONATE, null, (int)Attr.Atk, 2001, 100),
            (member, MsgId.CCMD_CORPS_DONATE, null, (int)Attr.Def, 2000, 1),
            (stranger, MsgId.CCMD_CORPS_DEL, null, her, 0, 0), (stranger, MsgId.CCMD_HANDLER_EQUEST, null, 1, loner.Role.Uid, 0),
            (leader, MsgId.CCMD_CORPS_DEL, null, him, 0, 0), (leader, MsgId.CCMD_CORPS_NOTICE, overlong, 0, 0, 0),
            (leader, MsgId.CCMD_CORPS_COPY_REFRESH, null, Boss, 0, 0), (leader, MsgId.CCMD_CORPS_CREATE, Wish("second"), 0, 0, 0),
            (loner, MsgId.CCMD_CORPS_CREATE, Wish("LiuBei"), 0, 0, 0), (loner, MsgId.CCMD_CORPS_CREATE, Wish("<b>"), 0, 0, 0),
            (loner, MsgId.CCMD_CORPS_CREATE, Wish("lubu", flag: 7), 0, 0, 0), (loner, MsgId.CCMD_CORPS_COPY_REQ, null, 0, 0, 0),
            (loner, MsgId.CCMD_CORPS_CREATE, Wish("管理員"), 0, 0, 0),
        ];
        foreach (var (who, request, body, sub, param1, param2) in requests)
        {
            who.Send(request, body, sub, param1, param2);
            await who.Refused();
        }
        var legion = await test.Look(world => world.Legion(id)!);
        Assert.Equal((leader.Role.Uid, Office.Soldier), (legion.Leader.Id, legion.Find(member.Role.Uid)!.Office));
        Assert.Equal(("", 0), (legion.Notice, legion.Donations.Count));
        Assert.Null(await test.Look(loner, me => me.Legion()));
    }

    [Fact]
    public async Task Donated_gold_lies_in_the_legions_treasury_and_its_merit_counts_for_both()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        await test.Look(leader, me => me.Give(ItemID.Gold, 10_000));
        var (gold, merit, funds) = await Owned();
        leader.Send(MsgId.CCMD_CORPS_DONATE, subId: (int)Attr.Atk, param1: (uint)Means.Gold, param2: 5);
        while ((await leader.Receive<Msg.PropertyList>(MsgId.SCMD_CORPS_DONATE)).List.Count == 0) { }
        var after = await Owned();
        Assert.True(after.Gold < gold && after.Merit > merit && after.Funds > funds);
        Assert.Equal(gold - after.Gold, await test.Look(world => world.Legion(id)!.Gold));

        Task<(long Gold, long Merit, long Funds)> Owned() =>
            test.Look(leader, me => (me.Count(ItemID.Gold), me.Count(ItemID.Contribution), me.Legion()!.Funds));
    }

    [Fact]
    public async Task A_leaders_letter_reaches_all_but_who_has_blocked_him()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        using var friend = await Join(test, "guanyu", id);
        using var foe = await Join(test, "weiyan", id);
        foe.Send(MsgId.CCMD_ROLE_BLACKLIST, subId: (int)leader.Role.Uid);
        await foe.Receive(MsgId.SCMD_ROLE_BLACKLIST);
        leader.Send(MsgId.CCMD_CORPS_MAIL, new Msg.CorpsNotice { Tittle = Post.Encoded("軍令"), Content = Post.Encoded("今夜出兵") });
        while ((await leader.Receive<mail_list>(MsgId.SCMD_MAIL_SYNC)).Items.All(mail => mail.Title != Post.Encoded("軍令"))) { }
        Assert.Equal((1, 0), (await Letters(friend), await Letters(foe)));

        Task<int> Letters(TestClient who) => test.Look(who, me => me.Mails().Count(mail => mail.Title == Post.Encoded("軍令")));
    }

    [Theory]
    [InlineData(WorshipKind.Copper)]
    [InlineData(WorshipKind.Gold)]
    public async Task Worship_costs_its_price_once(WorshipKind kind)
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        using TestClient first = leader, member = await Join(test, "weiyan", id);
        var (pay, price) = test.Tables.WorshipPrice(kind);
        await test.Look(member, me => me.Give((int)pay, 3 * price));
        long had = await Purse();
        member.Send(MsgId.CCMD_CORPS_WORSHIP, subId: (int)kind);
        await member.Receive(MsgId.SCMD_CORPS_MEMBER_INFO);
        Assert.Equal(had - price, await Purse());

        Task<long> Purse() => test.Look(member, me => me.Count((int)pay));
    }

    [Fact]
    public async Task The_last_place_goes_to_one_and_the_other_stays_an_applicant()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        using var first = await Enter(test, "guanyu");
        using var second = await Enter(test, "zhangfei");
        await test.Look(world =>
        {
            var legion = world.Legion(id)!;
            var free = world.Rivals.Where(rival => rival.Legion() == null);
            while (legion.Members.Count < world.Limits(legion).maxMember - 1) world.Admit(legion, free.First());
            world.Apply(legion, world.Find(second.Role.Uid)!);
        });
        first.Send(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = id });
        await first.Receive(MsgId.SCMD_CORPS_INFO);
        second.Send(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = id });
        Assert.Contains("滿員", await second.Told());

        await leader.Receive(MsgId.SCMD_REQUESTJOIN);
        leader.Send(MsgId.CCMD_HANDLER_EQUEST, subId: 1, param1: second.Role.Uid);
        Assert.Equal(second.Role.Uid, (await leader.Receive<Msg.RequestJoin>(MsgId.SCMD_REQUESTJOIN)).JoinList[0].ID);
        Assert.Contains("滿員", await leader.Told());
    }

    [Fact]
    public async Task A_boss_has_one_challenger_while_he_is_there_and_never_heals()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        using var member = await Join(test, "weiyan", id);
        Assert.All(test.Tables.BossStages(), stage => Assert.InRange(test.Tables.BossHealth(stage), 1, uint.MaxValue));
        leader.Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: Boss);
        Assert.NotEqual(0ul, (await State()).State);
        member.Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: Boss);
        Assert.Equal(ErrorConst.正在挑戰, await member.Refused());
        leader.Dispose();
        Assert.Equal(0ul, (await State()).State);

        member.Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: Boss);
        uint[] had = [.. (await State()).MonsterHp];
        var report = new Msg.corpsChapterMonsterHp { ChapterId = Boss, MonsterHp = { long.MaxValue, -7, had[2] - 10, had[3], had[4] } };
        member.Send(MsgId.CCMD_CORPS_FIGHT_END_REQ, report);
        var after = await State();
        Assert.Equal([had[0], 0, had[2] - 10, had[3], had[4]], after.MonsterHp);
        Assert.Equal(had[1] + 10, after.HurtList.Single(hit => hit.Uid == member.Role.Uid).Hurt);
        member.Send(MsgId.CCMD_CORPS_FIGHT_END_REQ, report);
        Assert.Contains("已經結算", await member.Told());

        Task<Msg.corpsChapterState> State() => member.Receive<Msg.corpsChapterState>(MsgId.SCMD_CORPS_CHAPTER_STATE);
    }

    [Fact]
    public async Task A_member_fights_bosses_so_often_a_day_and_no_more()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        for (int day = 0; day < 2; day++)
        {
            for (int fight = 0; fight < test.Tables.BossFightsADay(); fight++)
            {
                leader.Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: Boss);
                await leader.Receive(MsgId.SCMD_CORPS_COPYFIGHT_RES);
                long[] health = await test.Look(world => LegionBosses.BossOf(world, world.Legion(id)!, Boss).Health);
                leader.Send(MsgId.CCMD_CORPS_FIGHT_END_REQ, new Msg.corpsChapterMonsterHp { ChapterId = Boss, MonsterHp = { health } });
                await leader.Receive(MsgId.SCMD_CORPS_FIGHT_END_RES);
            }
            leader.Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: Boss);
            Assert.Equal(ErrorConst.挑戰次數不足, await leader.Refused());
            test.Pass(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public async Task A_legion_outlives_the_founder_who_has_handed_it_over()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        uint heir = await test.Look(world =>
        {
            var rival = world.Rivals.First(rival => rival.Legion() == null);
            world.Admit(world.Legion(id)!, rival);
            return rival.Id;
        });
        leader.Send(MsgId.CCMD_CORPS_LEADER_TRANSFER, subId: (int)heir);
        leader.Send(MsgId.CCMD_CORPS_EXIT);
        await leader.Receive(MsgId.SCMD_CORPS_EXIT);
        Assert.Equal((null, heir), await test.Look(leader, me => (me.Legion(), me.World.Legion(id)!.Leader.Id)));
    }

    [Fact]
    public async Task The_city_has_peace_after_damage_has_taken_the_legion_that_attacked_it()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        leader.Send(MsgId.CCMD_CORPS_ROB_ATTACK);
        while ((await leader.Receive<Msg.CorpsRob>(MsgId.SCMD_CORPS_RES_BATTLE)).AttackId != id) { }
        await test.Look(world => { world.Legions().RemoveAll(legion => legion.Id == id); });

        await test.Restart();
        using var member = await Join(test, "weiyan", await test.Look(world => world.Legions()[0].Id));
        member.Send(MsgId.CCMD_CORPS_RES_BATTLE);
        var city = await member.Receive<Msg.CorpsRob>(MsgId.SCMD_CORPS_RES_BATTLE);
        Assert.Equal(((uint)ContestPhase.Peace, 0), (city.State, city.AttackId));
    }

    [Fact]
    public async Task Who_has_not_signed_up_is_called_each_minute_while_he_may()
    {
        await using var test = await TestServer.Start();
        using var guard = await Join(test, "hanxuan", await test.Look(world => world.Legions()[0].Id));
        var (leader, _) = await Found(test, "liubei");
        leader.Send(MsgId.CCMD_CORPS_ROB_ATTACK);
        await leader.CatchUp();
        await SignUp(test, guard);
        for (int second = 0; second < 240; second += 20)
        {
            test.Pass(TimeSpan.FromSeconds(20));
            await test.Tick();
        }
        Assert.Equal((2, 0), (await Calls(leader), await Calls(guard)));

        static async Task<int> Calls(TestClient member)
        {
            member.Send(MsgId.CCMD_KEEP_ALIVE);
            for (int calls = 0; ;)
            {
                var head = (await member.Next())!.Value.Head;
                if (head.cmd_id == MsgId.CCMD_KEEP_ALIVE) return calls;
                if (head.cmd_id == MsgId.SCMD_ROLE_CHAT && head.sub_id == (uint)ChatType.Notice) calls++;
            }
        }
    }

    [Fact]
    public async Task Strong_attackers_take_the_city_and_the_losers_get_their_share_by_mail()
    {
        await using var test = await TestServer.Start();
        using var guard = await Join(test, "hanxuan", await test.Look(world => world.Legions()[0].Id));
        var (leader, id) = await Found(test, "liubei");
        await test.Look(world =>
        {
            var legion = world.Legion(id)!;
            legion.Members.RemoveAll(member => member.IsRival);
            foreach (var rival in world.Rivals.Where(rival => rival.Legion() == null).TakeLast(5)) world.Admit(legion, rival);
        });
        leader.Send(MsgId.CCMD_CORPS_ROB_ATTACK);
        while ((await leader.Receive<Msg.CorpsRob>(MsgId.SCMD_CORPS_RES_BATTLE)).AttackId != id) { }
        await SignUp(test, leader);
        await test.Restart();
        test.Pass(TimeSpan.FromHours(1));
        await test.Tick();

        using var again = await test.Enter("liubei");
        again.Send(MsgId.CCMD_CORPS_ROB_RECORD);
        var record = await again.Receive<Msg.CorpsRobRecord>(MsgId.SCMD_CORPS_ROB_RECORD);
        Assert.Equal((id, 5), (record.VictoryId, record.VictoryCount1));
        Assert.Equal("liubei", record.PbInfo[0].Name1); // a player fights first, before others have won it all
        var share = await test.Look(guard, me => me.Mails().Single());
        Assert.Contains("城池失守", Encoding.UTF8.GetString(Convert.FromBase64String(share.Content)));
        Assert.Equal(12, share.Items[0].Number);
    }

    [Theory]
    [InlineData(499, Office.Soldier)]
    [InlineData(500, Office.Captain)]
    [InlineData(1_000_000, Office.Deputy)]
    public async Task A_rival_leader_promotes_by_contribution_but_keeps_his_own_seat(int contribution, Office office)
    {
        await using var test = await TestServer.Start();
        using var player = await Join(test, "xushu", await test.Look(world => world.Legions()[0].Id));
        await test.Look(player, me => me.Legion()!.Find(me.Id)!.Contribution = contribution);
        for (int i = 0; i < 4; i++)
        {
            test.Pass(TimeSpan.FromSeconds(15));
            await test.Tick();
        }
        Assert.Equal(office, await test.Look(player, me => me.Legion()!.Find(me.Id)!.Office));
        Assert.Equal(office == Office.Soldier ? 0 : 1, await test.Look(player, me => me.Mails().Count)); // about the last office alone
    }

    [Fact]
    public async Task A_rival_leader_takes_an_applicant_in_and_his_people_keep_the_log_alive()
    {
        await using var test = await TestServer.Start();
        using var player = await Enter(test, "xushu");
        int id = await test.Look(player, me => me.World.Legions().First(legion => legion.Camp == me.Camp && !legion.IsOpen).Id);
        player.Send(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = id });
        await player.Receive(MsgId.SCMD_MINEJOIN);
        for (int i = 0; i < 45; i++)
        {
            test.Pass(TimeSpan.FromSeconds(15));
            await test.Tick();
        }
        var kinds = await test.Look(player, me => me.Legion()!.Log.Select(line => (LegionLogKind)line.LogType).ToHashSet());
        Assert.Superset(new HashSet<LegionLogKind> { LegionLogKind.Worship, LegionLogKind.CopperGiven, LegionLogKind.Boss }, kinds);
    }

    [Fact]
    public async Task Two_who_fought_one_boss_are_both_paid_for_what_they_did()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        using var member = await Join(test, "weiyan", id);
        foreach (var client in new[] { member, leader })
        {
            client.Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: Boss);
            await client.Receive(MsgId.SCMD_CORPS_COPYFIGHT_RES);
            test.Pass(TimeSpan.FromMinutes(4));
        }
        int monsters = await test.Look(world => LegionBosses.BossOf(world, world.Legion(id)!, Boss).Health.Length);
        var (first, second) = (await End(leader), await End(member));
        Assert.Equal(first, second);
        foreach (var client in new[] { leader, member })
            Assert.Single(await test.Look(client, me => me.Mails().Where(mail => mail.Title == Post.Encoded("擊敗黑山飛燕")).ToArray()));
        Assert.False(await test.Look(world => LegionBosses.BossOf(world, world.Legion(id)!, Boss).IsAlive));

        async Task<uint> End(TestClient who)
        {
            var report = new Msg.corpsChapterMonsterHp { ChapterId = Boss, MonsterHp = { new long[monsters] } };
            who.Send(MsgId.CCMD_CORPS_FIGHT_END_REQ, report);
            return (await who.Receive(MsgId.SCMD_CORPS_FIGHT_END_RES)).Head.sub_id;
        }
    }

    [Fact]
    public async Task Who_hands_his_legion_over_or_disbands_it_keeps_what_its_members_have_brought_him()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        using var member = await Join(test, "weiyan", id);
        foreach (var client in new[] { leader, member })
        {
            int tribute = await test.Look(world =>
            {
                var legion = world.Legion(id)!;
                Worship.Honour(world, legion, legion.Members.First(other => other != legion.Leader), WorshipKind.Free);
                return legion.Tribute;
            });
            if (client == leader) leader.Send(MsgId.CCMD_CORPS_LEADER_TRANSFER, subId: (int)member.Role.Uid);
            else member.Send(MsgId.CCMD_CORPS_EXIT);
            client.Send(MsgId.CCMD_KEEP_ALIVE);
            await client.Receive(MsgId.CCMD_KEEP_ALIVE);
            var letter = await test.Look(client, me => me.Mails().Single(mail => mail.Title == Post.Encoded("膜拜贈禮")));
            Assert.Equal(new award_item { Id = (int)ItemID.Contribution, Number = tribute }, Assert.Single(letter.Items));
        }
    }

    [Fact]
    public async Task A_legion_goes_on_after_a_week_without_its_leader()
    {
        await using var test = await TestServer.Start();
        var (leader, id) = await Found(test, "liubei");
        await test.Look(world =>
        {
            var legion = world.Legion(id)!;
            (legion.IsOpen, legion.Funds) = (false, 1_000_000);
            LegionBosses.BossOf(world, legion, Boss).Health = [0, 0, 0, 0, 0];
        });
        leader.Dispose();
        using var applicant = await Enter(test, "zhaoyun");
        applicant.Send(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = id });
        await applicant.Receive(MsgId.SCMD_MINEJOIN);
        Assert.Equal((false, false), await After(days: 6));
        Assert.Equal((true, true), await After(days: 2));

        async Task<(bool, bool)> After(int days)
        {
            await test.Live(days);
            return await test.Look(world => (world.Legion(id)!.Find(applicant.Role.Uid) != null,
                LegionBosses.BossOf(world, world.Legion(id)!, Boss).IsAlive));
        }
    }
}
