/*
 * Plays the arena on a test server and checks which results count, what a player is told when
 * refused, whom he finds as opponents and what the evenings pay. A client opens the arena for a
 * list of foes, challenges one so that the fight is granted, and reports the result with a record
 * that the server compares with it. The helpers send these requests and play fights through
 * FightLogic, so that a test can hand in an honest record or a spoilt one. Other tests work on the
 * ladder inside Look, or on a Ladder of their own, without any messages.
 */
using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Protocol;
using Qingshi.Server.Competition;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Competition;

public sealed class ArenaTests
{
    static async Task<Msg.ArenaList> Open(TestClient client)
    {
        client.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
        return await client.Receive<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP);
    }

    /// <summary>
    /// Waits for the fight to be granted, so tests that expect a refusal send the request
    /// themselves.
    /// </summary>
    static Task Challenge(TestClient client, uint foe)
    {
        client.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Challenge, param2: (int)foe);
        return client.Receive(MsgId.SCMD_RESP_ARENA_STAET);
    }

    /// <summary>
    /// Doesn't wait, as the answer may be an end of the fight, a message or a refusal.
    /// </summary>
    static void Report(TestClient client, bool win, string record = "") => client.Send(MsgId.CCMD_ARENA,
        new Msg.RecordData { Record = ByteString.CopyFromUtf8(record) }, (int)ArenaRequest.Report, 0, win ? 1 : 0);

    /// <summary>
    /// Copied inside Look, so that a later comparison is with the ladder as it was then.
    /// </summary>
    static Task<uint[]> Holders(TestServer test) => test.Look(world => world.Feature<Arena>().LadderOf(world).Holders.ToArray());

    static FightLogic Fight(World world, IContender own, IContender foe, bool recorded = false) => Fight(world, Units(own), foe, recorded);

    static FightLogic Fight(World world, IEnumerable<FightUnitData> own, IContender foe, bool recorded = false)
    {
        var fight = new FightLogic(new(world.Tables, Assert.Fail), new Random(1));
        // The fixed seed gives the same fight for the same teams, so a test can rely on who wins.
        fight.SetFightUnit(own, [Units(foe)], EFightType.Arena, 0, recorded);
        fight.IsAutoFight = true;
        FightRunner.Run(fight);
        // Without a recording there is no RecordDatas and the assignment is skipped. With one, the
        // arena's map must be entered, as a record from another map is refused.
        fight.RecordDatas?.MapId = world.Tables.Number(ArenaRules.Map);
        return fight;
    }

    /// <summary>
    /// Fighters and seats are paired by their order, so both lists must follow the same one.
    /// </summary>
    static List<FightUnitData> Units(IContender who) =>
        [.. who.Fighters(LineUpKind.Pve).Zip(who.LineUp(LineUpKind.Pve), (unit, seat) => UnitStart.FromMessage(unit, seat.Pos))];

    [Fact]
    public async Task A_result_counts_once_for_a_granted_fight_and_only_with_a_record_that_agrees()
    {
        await using var test = await TestServer.Start();
        using var client = await test.Enter("甲", level: 20);
        uint foe = (await Open(client)).Objs[0].Uid;
        var before = await Holders(test);
        var lost = await test.Look(client, player => Fight(player.World, player, player.World.Contender(foe)!, true).RecordDatas!);
        Assert.False(lost.Win);

        // No fight has been granted yet, so there is nothing to settle.
        Report(client, win: true);
        Assert.Contains("已經結算", await client.Told());
        // The holder of the first place isn't on this player's list and can't be challenged.
        client.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Challenge, param2: (int)before[0]);
        Assert.Contains("不在對手之列", await client.Told());

        await Challenge(client, foe);
        string honest = RecordText.Write(lost), elsewhere = honest.Replace($"\"MapId\":{lost.MapId}", "\"MapId\":7");
        // Four spoilt reports: text that isn't JSON, an object without content, a lost fight
        // claimed as won, and the right result on the wrong map. None of them uses up the granted
        // fight, since the honest report is still taken afterwards.
        foreach (var (win, record) in new[] { (true, "{"), (true, "{}"), (true, honest), (false, elsewhere) })
        {
            Report(client, win, record);
            Assert.Contains("記錄有誤", await client.Told());
        }
        Report(client, win: false, honest);
        await client.Receive(MsgId.SCMD_RESP_ARENA_END);
        // The fight is settled now, so a victory sent after it changes nothing.
        Report(client, win: true);
        Assert.Contains("已經結算", await client.Told());
        client.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Challenge, param2: (int)foe);
        Assert.Equal(ErrorConst.剛打完一場, await client.Refused());
        // A lost challenge moves nobody.
        Assert.Equal(before, await Holders(test));
    }

    [Fact]
    public async Task A_challenge_whose_answer_was_lost_costs_nothing_and_a_fight_that_was_left_a_rest()
    {
        await using var test = await TestServer.Start();
        using var client = await test.Enter("甲", level: 20);
        // Opening the arena again after 5 seconds counts as a lost answer and costs nothing; after
        // 60 the fight counts as left and brings a rest. The free case must come first, since a
        // rest would block the next challenge.
        foreach (var (seconds, rests) in new[] { (5, false), (60, true) })
        {
            await Challenge(client, (await Open(client)).Objs[0].Uid);
            test.Pass(TimeSpan.FromSeconds(seconds));
            Assert.Equal(rests, (await Open(client)).CdTime > 0);
        }
        // The fight that was left is over, so its late victory isn't taken.
        Report(client, win: true);
        Assert.Contains("已經結算", await client.Told());

        // An hour outlasts the rest, so the next challenge is granted.
        test.Pass(TimeSpan.FromHours(1));
        await Challenge(client, (await Open(client)).Objs[0].Uid);
        client.Dispose();
        test.Pass(TimeSpan.FromHours(1));
        using var back = await test.Enter("甲");
        Assert.Equal(1u, (await back.Receive(MsgId.SCMD_OPEN_ARENA_RESP)).Head.sub_id); // it marks his log
    }

    [Fact]
    public async Task Who_challenges_an_opponent_that_has_just_lost_his_place_hears_where_he_stands_now()
    {
        await using var test = await TestServer.Start();
        using var client = await test.Enter("甲", level: 20);
        using var other = await test.Enter("乙", level: 20);
        int own = (int)(await Open(client)).Rank, last = (int)(await Open(other)).Rank;
        // Two cases: the foe falls to the place just above the player, where beating him still
        // gains a rank, or to that of the player who joined later, where it gains none.
        foreach (int place in new[] { own - 1, last })
        {
            uint foe = (await Open(client)).Objs[0].Uid;
            await test.Look(world =>
            {
                var ladder = world.Feature<Arena>().LadderOf(world);
                // Beat takes the winner first, and the two change places: the holder of the given
                // place moves up, and the foe lands there.
                return ladder.Beat(ladder.Holders[place - 1], foe);
            });
            client.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Challenge, param2: (int)foe);
            string told = await client.Told();
            Assert.Contains($"第 {place} 名", told);
            Assert.Equal(place > own, told.Contains("升不了名次"));
        }
    }

    [Fact]
    public async Task An_oversized_record_is_refused_and_wins_nothing()
    {
        await using var test = await TestServer.Start();
        using var client = await test.Enter("甲", level: 20);
        await Challenge(client, (await Open(client)).Objs[0].Uid);
        var before = await Holders(test);
        // The record alone is as long as the largest body, so the message around it goes over the
        // limit.
        var report = new Msg.RecordData { Record = ByteString.CopyFrom(new byte[Requests.LargestBody]) };
        client.Send(MsgId.CCMD_ARENA, report, (int)ArenaRequest.Report, param2: 1);
        await client.Refused();
        Assert.Equal(before, await Holders(test));
    }

    [Fact]
    public async Task The_defender_finds_the_fight_in_his_log_and_gets_its_record_after_a_restart()
    {
        await using var test = await TestServer.Start();
        using var first = await test.Enter("甲", level: 20);
        using var second = await test.Enter("乙", level: 20);
        var (upper, lower) = (await Open(first), await Open(second));
        // Opponents are drawn by chance, so the second player asks for new lists until the first
        // is among them, at most 100 times.
        for (int draws = 0; !lower.Objs.Any(card => card.Uid == first.Role.Uid) && draws < 100; draws++)
        {
            second.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.ChangeOpponents);
            lower = await second.Receive<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP);
        }
        await Challenge(second, first.Role.Uid);
        var record = await test.Look(second, player => Fight(player.World, player, player.World.Find(first.Role.Uid)!, true).RecordDatas!);
        // Makes the record agree with the victory reported below, however the fight itself went.
        record.Win = true;
        Report(second, win: true, RecordText.Write(record));
        await second.Receive(MsgId.SCMD_RESP_ARENA_END);

        // After the restart, the log and the record can only come from what was stored.
        await test.Restart();
        using var again = await test.Enter("甲");
        // The second player stood right below the first, so changing places costs the first one
        // rank.
        Assert.Equal(upper.Rank + 1, (await Open(again)).Rank);
        again.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Records);
        var row = Assert.Single((await again.Receive<Msg.RecordInfoList>(MsgId.SCMD_RESP_ARENA_RECORD)).RecordList);
        // The row is written from the defender's side: the other's name, a defeat, one rank lost.
        Assert.Equal(("乙", false, -1), (row.Name, row.Win, row.Rank));
        // The same request with an id in its body asks for one record instead of the list.
        again.Send(MsgId.CCMD_ARENA, new Msg.RecordData { Id = row.Id }, (int)ArenaRequest.Records);
        Assert.Equal(RecordText.Write(record), (await again.Receive<Msg.RecordData>(MsgId.SCMD_RESP_ARENA_REPLAY)).Record.ToStringUtf8());
    }

    [Fact]
    public async Task Two_victories_over_one_place_leave_every_rank_held_once_and_each_evening_pays_once()
    {
        await using var test = await TestServer.Start();
        await test.Tick();
        TestClient[] clients = [await test.Enter("甲", level: 50), await test.Enter("乙", level: 50)];
        foreach (var client in clients)
        {
            client.Send(MsgId.CCMD_CROSS_ARENA, subId: (int)ArenaRequest.Open);
            uint champion = (await client.Receive<Msg.caInfo>(MsgId.SCMD_OPEN_ARENA)).Top[0].Uid;
            client.Send(MsgId.CCMD_CROSS_ARENA, subId: (int)ArenaRequest.Challenge, param1: champion);
            await client.Receive(MsgId.SCMD_CROSS_ARENA_STAET);
        }
        // Reports start only after both fights are granted, so the second victory is over a
        // champion who has already lost the first place.
        foreach (var client in clients)
        {
            client.Send(MsgId.CCMD_CROSS_ARENA, new Msg.caRecordData { Victory = 1 }, (int)ArenaRequest.Report);
            await client.Receive(MsgId.SCMD_CROSS_ARENA_END);
        }
        var holders = await test.Look(world => world.Feature<CrossArena>().LadderOf(world).Holders.ToArray());
        // A holder standing twice would lower the count of different ones. The first victor keeps
        // the top, as the second only gains the place to which the champion fell.
        Assert.Equal((202, clients[0].Role.Uid), (holders.Distinct().Count(), holders[0]));

        int mails = await Awards();
        // The numbers paid are totals since the start: nothing after 12 hours, one award after 13,
        // still one after 14 and a second after 37. The repeated (1, 1) catches an award paid
        // again at the next tick.
        foreach (var (hours, paid) in new[] { (12, 0), (1, 1), (1, 1), (23, 2) })
        {
            test.Pass(TimeSpan.FromHours(hours));
            await test.Tick();
            Assert.Equal(mails + paid, await Awards());
        }
        foreach (var client in clients) client.Dispose();

        Task<int> Awards() => test.Look(clients[0], player => player.Mails().Count(mail => mail.Sender == Post.Encoded("教頭")));
    }

    [Fact]
    public async Task Each_place_is_paid_its_own_award()
    {
        await using var test = await TestServer.Start();
        TestClient[] clients = [await test.Enter("甲", level: 50), await test.Enter("乙", level: 50)];
        await test.Tick();
        // One player takes the top and the other stays where he joined, so the two awards belong
        // to different ranks.
        await test.Look(world =>
        {
            var ladder = world.Feature<Arena>().LadderOf(world);
            foreach (var client in clients) ladder.Join(client.Role.Uid);
            ladder.Beat(clients[0].Role.Uid, ladder.Holders[0]);
        });
        test.Pass(TimeSpan.FromHours(12));
        await test.Tick();
        foreach (var client in clients)
        {
            int rank = await test.Look(world => world.Feature<Arena>().LadderOf(world).RankOf(client.Role.Uid));
            // Single also fails if an award came twice.
            var award = await test.Look(client, player => player.Mails().Single(mail => mail.Sender == Post.Encoded("教頭")).Items.ToArray());
            Assert.Equal(test.Tables.GetArenaAwrardByRank(rank)!.gold, award.Single(gift => gift.Id == (int)ItemID.LockedGold).Number);
            client.Dispose();
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(40)]
    [InlineData(300)]
    public void Who_asks_for_others_meets_others_wherever_he_stands(uint rank)
    {
        // Ids join in order, so here an id is also its rank, and the comparisons below rely on
        // that.
        var ladder = new Ladder();
        for (uint id = 1; id <= 300; id++) ladder.Join(id);
        var lists = Enumerable.Range(0, 10).Select(seed => ladder.Around(rank, Arena.Opponents, new(seed)).ToArray()).ToArray();
        // Without the asker and without repeats, the list must still have its full number.
        Assert.All(lists, list => Assert.Equal(Arena.Opponents, list.Except([rank]).Distinct().Count()));
        // At least five of the ten seeds must give different lists, so asking again is worth
        // while.
        Assert.InRange(lists.DistinctBy(list => string.Join(' ', list)).Count(), 5, 10);
        // All opponents but one must stand above the asker, as far as there are that many: rank 1
        // needs none, and rank 9 at most 8.
        int above = Math.Min((int)rank - 1, Arena.Opponents - 1);
        Assert.All(lists, list => Assert.InRange(list.Count(other => other < rank), above, Arena.Opponents));
    }

    [Fact]
    public async Task Whoever_comes_to_the_arena_when_it_opens_finds_two_whom_he_beats()
    {
        const int opensAt = 12, newcomer = 7;
        const double shareOfReference = .85; // at that level, as economy.md says
        await using var test = await TestServer.Start();
        await test.Look(world =>
        {
            var ladder = world.Feature<Arena>().LadderOf(world);
            ladder.Join(newcomer);
            double power = shareOfReference * new TypicalLineUps(world.Tables).Draw(new(1), opensAt).Sum(TypicalLineUps.Power);
            // At least two must be weaker than the newcomer and at least one must not be,
            // whichever of the 20 lists he gets.
            Assert.All(Enumerable.Range(0, 20), seed => Assert.InRange(
                ladder.Around(newcomer, Arena.Opponents, new(seed)).Count(id => world.Contender(id)!.Power(LineUpKind.Defence) < power),
                2, Arena.Opponents - 1));
        });
    }

    /// <summary>The rivals of another server are reference teams; each level's climbs as far as a few lists take it.</summary>
    [Fact]
    public async Task The_reference_team_always_finds_somebody_to_beat_and_is_not_first_before_level_70()
    {
        await using var test = await TestServer.Start();
        await test.Look(world =>
        {
            const uint climber = 7;
            var (ladder, random) = (world.Feature<Arena>().LadderOf(world), new Random(1));
            ladder.Join(climber);
            // Levels go 12, 15 and so on to 69, then 79, 89 and 99. The ladder is kept throughout,
            // so each level starts at the rank reached by the one before.
            for (int level = 12; level <= 100; level += level < 69 ? 3 : 10)
            {
                var team = new TypicalLineUps(world.Tables).Draw(new(1), level);
                int wins = 0;
                for (int list = 0; list < 4; list++)
                {
                    // FirstOrDefault gives 0 when the team beats nobody on the list; 0 isn't an id
                    // on the ladder, so that list is passed over.
                    if (ladder.Around(climber, Arena.Opponents, random).FirstOrDefault(Beats) is not (> 0 and var beaten)) continue;
                    ladder.Beat(climber, beaten);
                    wins++;
                }
                // One victory in four lists is enough, so a single list without a weaker foe is no
                // failure.
                Assert.True(wins > 0, $"level {level} beats nobody around rank {ladder.RankOf(climber)}");
                Assert.True(level >= 70 || ladder.RankOf(climber) > 1, $"first at level {level}");

                bool Beats(uint id) => Fight(world, team, world.Contender(id)!).HasWin;
            }
        });
    }
}
