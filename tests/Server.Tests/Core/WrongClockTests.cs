using System.Text;
using Qingshi.Protocol;
using Qingshi.Server.Activities;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Server.Legions;
using Qingshi.Server.Shops;
using Qingshi.Server.Tower;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>
/// A player leads a legion through some weeks and takes whatever has its time. His machine's clock is wrong, for one evening or for many,
/// and right again. He has to have what a twin has whose clock was always right.
/// </summary>
public class WrongClockTests
{
    const int Days = 18, MostEvenings = 9, Lives = 8;

    /// <summary>What is gone comes back within so many days, and a wrong evening brings the gifts of a week at most.</summary>
    const int Patience = 2, TooOften = 7;

    const int Level = 40, Vip = 4, Mine = 10001, Feast = 1, HighDraw = 3, Kingdom = 1;

    static readonly TimeSpan s_noon = TimeSpan.FromHours(13), s_evening = TimeSpan.FromHours(19), s_visit = TimeSpan.FromMinutes(8);

    /// <summary>While the server runs, between two starts, or from each start until the network puts the clock right.</summary>
    enum Moment { Running, Stopped, Starting }

    /// <param name="From">The first day on which it happens.</param>
    /// <param name="By">How far the clock is ahead each time.</param>
    sealed record Wrong(Moment Moment, int From, TimeSpan[] By, TimeSpan Lasts)
    {
        public override string ToString() =>
            $"{string.Join(", ", By.Take(3).Select(by => $"{by.TotalDays:+0.#;-0.#}"))}{(By.Length > 3 ? " …" : "")} days wrong "
            + $"for {Lasts.TotalMinutes} minutes {(By.Length > 1 ? $"each day from day {From} on" : $"on day {From}")} ({Moment})";

        public TimeSpan? On(int day, bool atStart) =>
            atStart == (Moment == Moment.Starting) && day - From is >= 0 and var time && time < By.Length ? By[time] : null;
    }

    /// <summary>By an hour up to ten years, ahead and behind by turns, the last half of them again and again.</summary>
    static Wrong Draw(Random random, int life)
    {
        const int most = 10 * 365 * 24;
        bool isAhead = life % 2 == 0, isOften = life >= Lives / 2;
        var moment = life / 2 % 2 == 0 ? Moment.Running : isOften && !isAhead ? Moment.Starting : Moment.Stopped;
        var by = Enumerable.Range(0, isOften ? MostEvenings : 1)
            .Select(_ => (isAhead ? 1 : -1) * TimeSpan.FromHours(Math.Pow(most, random.NextDouble())));
        return new(moment, isOften ? 3 : random.Next(2, Days - 7), [.. by], TimeSpan.FromMinutes(life % 3 == 0 ? 10 : 180));
    }

    [Fact]
    public async Task A_clock_that_was_wrong_takes_nothing_for_good_and_gives_nothing_without_end()
    {
        var random = new Random(1);
        Wrong[] clocks = [.. Enumerable.Range(0, Lives).Select(life => Draw(random, life))];
        var lives = await Task.WhenAll(clocks.Prepend(null).Select(Live));
        var right = lives[0];
        Assert.All(right[^1], had => Assert.True(had.Value > 0, $"even with a right clock nobody had {had.Key}"));
        var faults = clocks.Zip(lives.Skip(1)).SelectMany(life => Compare(life.First, life.Second, right)).GroupBy(fault => fault.Matter);
        Faults.None(faults.Select(all => $"{all.Key}: {all.First().Fault} (so with {all.Count()} of {Lives} wrong clocks)"));
    }

    /// <summary>What there is too little or too much of, once the clock has been right for a while.</summary>
    static IEnumerable<(string Matter, string Fault)> Compare(
        Wrong wrong, List<Dictionary<string, long>> days, List<Dictionary<string, long>> right)
    {
        foreach (string matter in days.Concat(right).SelectMany(day => day.Keys).Distinct())
        {
            long[] usual = [.. right.Select(day => day.GetValueOrDefault(matter))];
            long aDay = usual.Skip(1).Zip(usual, (today, before) => today - before).Max();
            for (int day = wrong.From + wrong.By.Length + Patience; day < Days; day++)
            {
                long has = days[day].GetValueOrDefault(matter);
                var near = usual[(day - 1)..Math.Min(day + 2, Days)];
                long least = near.Min() > aDay ? near.Min() - aDay : near.Min(), most = near.Max() + TooOften * wrong.By.Length * aDay;
                if (has >= least && has <= most) continue;
                yield return (matter, $"{has} instead of {usual[day]} by day {day}, as the clock was {wrong}");
                break;
            }
        }
    }

    /// <returns>What he has had by the noon of each day.</returns>
    static async Task<List<Dictionary<string, long>>> Live(Wrong? wrong)
    {
        await using var test = await TestServer.Start(options => options with { TestPayments = true });
        var (had, days) = (new Dictionary<string, long>(), new List<Dictionary<string, long>>());
        var player = await Begin(test);
        var time = TimeSpan.FromHours(9);
        for (int day = 0; day < Days; day++)
        {
            if (wrong?.On(day, atStart: true) is { } first)
            {
                await Turn(first, isStopped: true);
                await Turn(-first);
            }
            await Visit(s_noon);
            days.Add(new(had));
            await Visit(s_evening);
            if (wrong?.On(day, atStart: false) is { } by)
            {
                await Turn(by, wrong.Moment == Moment.Stopped);
                await Visit(s_evening + wrong.Lasts);
                await Turn(-by, wrong.Moment == Moment.Stopped);
            }
            time -= TimeSpan.FromDays(1);
        }
        player.Dispose();
        return days;

        async Task Visit(TimeSpan when)
        {
            test.Pass(when - time);
            await Play(test, player, had);
            time = when + s_visit;
        }

        async Task Turn(TimeSpan by, bool isStopped = false)
        {
            if (isStopped) await test.Stop();
            test.Pass(by);
            if (isStopped)
            {
                player.Dispose();
                await test.Restart();
                player = await test.Enter("liushan");
            }
            await test.Tick();
        }
    }

    static async Task<TestClient> Begin(TestServer test)
    {
        var player = await test.Enter("liushan");
        await test.Look(player, me =>
        {
            (me.Role.Level, me.Role.Viplevel, me.Role.Camp) = (Level, Vip, Kingdom);
            me.Did(DeedKind.LevelReached, Level);
            me.Part<BeaconTower.State>().Cleared = 3;
            var legion = me.World.Legions()[0]; // which holds the city
            me.World.Admit(legion, me);
            me.World.HandOver(legion, legion.Find(me.Id)!);
            me.World.Legions().RemoveAll(other => other != legion); // who wins the city from him would be a matter of luck
        });
        foreach (var card in new[] { ChargeType.monthcard, ChargeType.yearcard, ChargeType.lifelongcard })
        {
            var receipt = new TestReceipt(new((int)card, 0, 0, new byte[8]), player.Role.Uid, test.Tables.GetChargeByID((int)card)!.shopid);
            player.Send(MsgId.CCMD_IOS_VERIFY_RECEIPT, new Msg.iosReceipt { ReceiptData = $"{receipt}" });
        }
        var guard = new Msg.StubNode { Heroid = await FirstHero(test, player), Pos = 53 };
        player.Send(MsgId.CCMD_MINING_POINTS_OCCUPY, new mineralVeinObj { Stub = { guard } }, param1: Mine);
        await player.Receive(MsgId.SCMD_MINING_POINTS_OCCUPY);
        return player;
    }

    static Task<int> FirstHero(TestServer test, TestClient player) => test.Look(player, me => me.Heroes().Owned.First().Id);

    /// <summary>He uses up what the day has for his legion.</summary>
    static void Lead(Player me, Dictionary<string, long> had)
    {
        var (world, legion) = (me.World, me.Legion()!);
        Count("visits as a leader", legion.Leader.Id == me.Id ? 1 : 0);
        Count("attacks of the legion", world.AttacksLeft(legion));
        Count("resets of bosses", world.Limits(legion).reset - legion.ResetsToday);
        Count("fights with bosses", world.Tables.BossFightsADay() - me.Service().BossFights);
        (legion.ResetsToday, me.Service().BossFights) = (world.Limits(legion).reset, world.Tables.BossFightsADay());
        legion.AttacksToday += world.AttacksLeft(legion);
        legion.Tribute++;

        void Count(string matter, long more) => had[matter] = had.GetValueOrDefault(matter) + more;
    }

    /// <summary>He takes all that there is to take now.</summary>
    static async Task Play(TestServer test, TestClient player, Dictionary<string, long> had)
    {
        await test.Look(player, me => Lead(me, had));
        await test.Tick();
        await Try("sign-ins", MsgId.CCMD_ROLE_SINGNIN);
        await Try("free draws", MsgId.CCMD_LOTTERY, HighDraw);
        await Try("free draws of the week's hero", MsgId.CCMD_LIMITHERO_BUY, HighDraw);
        await Try("meals", MsgId.CCMD_RECOVER_POWER);
        await Try("quizzes", MsgId.CCMD_QUESTION_AWARD, param2: QuizRules.Questions);
        await Try("worship", MsgId.CCMD_CORPS_WORSHIP, (int)WorshipKind.Collect);
        await Try("income of the city", MsgId.CCMD_CORPS_RC_AWARD);
        await Try("sweeps of the tower", MsgId.CCMD_TOWER_SWEEP);
        await Try("output of a mine", MsgId.CCMD_MINING_POINTS_RECEIVE, param1: Mine);
        await Try("protections of tallies", MsgId.CCMD_ROB_PROTECT, price: ItemID.Gold);
        await Try("feasts", MsgId.CCMD_BANQUET_TAKE_AWARD);
        await Try("", MsgId.CCMD_BANQUET_CHANGE, Feast, param1: (uint)await FirstHero(test, player), price: ItemID.Cash);
        await Try("goods of the market", MsgId.CCMD_BUY_ITEM, (int)ShopType.ordinaryshop, 1, price: ItemID.Gold,
            param1: await test.Look(player, me => (uint)Shelves.Of(me, ShopType.ordinaryshop)[0].Item));
        await Try("bargains of the first week", MsgId.CCMD_SEVENDAYS_AWARD, param1: (uint)SevenActivityType.qitianchaozhi,
            param2: await test.Look(player, me => me.DayIndex()), price: ItemID.Gold);
        await Try("welcome gifts", MsgId.CCMD_ROLE_SEVENDAYS, (int)had.GetValueOrDefault("welcome gifts"));

        player.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
        var foes = await player.Receive<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP);
        await Try("arena fights", MsgId.CCMD_ARENA, (int)ArenaRequest.Challenge, (int)foes.Objs[0].Uid);
        test.Pass(s_visit);
        player.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open); // he has left that fight, and rests
        await player.Receive(MsgId.SCMD_OPEN_ARENA_RESP);

        await test.Look(player, me =>
        {
            had["sign-ins of the month"] = me.Role.Signs;
            had["stamina"] = had.GetValueOrDefault("stamina") + me.Count(ItemID.Power);
            me.Take(ItemID.Power, me.Count(ItemID.Power));
            foreach (var mails in me.Mails().Where(mail => mail.Items.Count > 0).GroupBy(mail => mail.Title))
            {
                string title = Encoding.UTF8.GetString(Convert.FromBase64String(mails.Key));
                had[$"mails 「{title}」"] = mails.Count();
                int gold = mails.SelectMany(mail => mail.Items).Where(gift => gift.Id == (int)ItemID.LockedGold).Sum(gift => gift.Number);
                if (gold > 0) had[$"gold by mail 「{title}」"] = gold;
            }
        });

        // With a purse for this only, so that nothing that should be free is bought.
        async Task Try(string matter, MsgId request, int subId = 0, int param2 = 0, uint param1 = 0, ItemID? price = null)
        {
            const int enough = 100_000;
            await test.Look(player, me =>
            {
                me.Role.Gold = me.Role.BindGold = 0;
                me.Take(ItemID.GoldRecruitItem, me.Count(ItemID.GoldRecruitItem));
                if (price != null) me.Give(price.Value, enough);
            });
            player.Send(request, null, subId, param1, param2);
            player.Send(MsgId.CCMD_KEEP_ALIVE);
            for (bool done = true; ;)
            {
                var heard = (await player.Next(matter))!.Value.Head.cmd_id;
                done &= heard is not (MsgId.SCMD_ERROR_RESP or MsgId.ECMD_GM_OPERATION);
                if (heard != MsgId.CCMD_KEEP_ALIVE) continue;
                if (done && matter != "") had[matter] = had.GetValueOrDefault(matter) + 1;
                return;
            }
        }
    }
}
