using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Server.Journey;
using Qingshi.Server.Tower;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>Whatever gold buys costs what the rules say, each turn of it; what ends for today is there again tomorrow.</summary>
public class TurnsTests
{
    const int Level = 80, Vip = 4, StarResets = 9120, EliteStage = 20101, FirstConsort = 1, Protection = 9128, TenHeroes = 4;

    sealed record Chance(
        MsgId Request, Func<JsonMgr, IEnumerable<long>> Prices, int SubId = 0, int Param2 = 0, IMessage? Body = null, uint Param1 = 0)
    {
        public bool IsDaily { get; init; } = true;

        /// <summary>It never ends, so one turn is enough.</summary>
        public bool IsEndless { get; init; }

        /// <summary>Before each turn.</summary>
        public Action<Player> Prepare { get; init; } = _ => { };
    }

    static readonly Dictionary<string, Chance> s_chances = new()
    {
        ["stamina"] = new(MsgId.CCMD_BUY_POWER, tables => Rising(tables.GetVipById(Vip)!.powercost, tables.GetVipById(Vip)!.powertimes)),
        ["vigour"] = new(MsgId.CCMD_BUY_VIGOUR, tables => Rising(tables.GetVipById(Vip)!.energycost, tables.GetVipById(Vip)!.energytimes)),
        ["copper"] = new(MsgId.CCMD_BUY_COINS, tables => Rising(tables.GetVipById(Vip)!.moneycost, tables.GetVipById(Vip)!.moneytimes)),
        ["goods of the mall"] = new(MsgId.CCMD_REFRESH_MALL, tables => Free(tables.GetVipById(Vip)!.mall_times)),
        ["sign-in"] = new(MsgId.CCMD_ROLE_SINGNIN, _ => Free(1)),
        ["sweep of the tower"] = new(MsgId.CCMD_TOWER_SWEEP, _ => Free(1)) { Prepare = me => me.Part<BeaconTower.State>().Cleared = 3 },
        ["puzzle"] = new(MsgId.CCMD_KLOTSKI_RESET, tables => Free(tables.Number(KlotskiRules.ResetsADay))),
        ["stars"] = new(MsgId.CCMD_SVEVENSTAR_RESET, tables => Free(tables.Number(StarResets))) { Prepare = me => me.Role.SevenStar = 1 },
        ["weaker shadows"] = new(MsgId.CCMD_SVEVENSTAR_WEAKEN,
            tables => Enumerable.Range(0, tables.MostWeakenings()).Select(SevenStarRules.WeakeningPrice).Select(price => (long)price))
        {
            IsDaily = false,
        },
        ["elite stage"] = new(MsgId.CCMD_BUY_BATTLETIME,
            tables => Rising(tables.GetVipById(Vip)!.battlecost, tables.GetVipById(Vip)!.battlecount), EliteStage)
        {
            Prepare = me => me.Campaign().Fought[EliteStage] = 100,
        },
        ["journey"] = new(MsgId.CCMD_JOURNEY, tables => Free(tables.JourneysADay(Vip)),
            (int)JourneyStep.Restart, JourneyRules.Normal, new Msg.ResidueList()),
        ["encouragement"] = new(MsgId.CCMD_JOURNEY,
            tables => Enumerable.Range(0, JourneyRules.MostEncouragements).Select(tables.EncouragementPrice),
            (int)JourneyStep.Encourage, Body: new Msg.ResidueList()) { IsDaily = false },
        ["revival"] = new(MsgId.CCMD_JOURNEY, Number(JourneyRules.RevivalPrice),
            (int)JourneyStep.Revive, HeroRules.FirstHero, new Msg.ResidueList())
        {
            Prepare = me => me.Part<JourneyRun>().Own.Remains[HeroRules.FirstHero] = new() { MaxHp = 9, IsDied = JourneyRules.Fallen },
            IsEndless = true,
        },
        ["consort"] = new(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, Number(ConsortRules.CultivatePrice), Param2: FirstConsort)
        {
            IsEndless = true,
        },
        ["protection"] = new(MsgId.CCMD_ROB_PROTECT, Number(Protection)) { Prepare = me => me.Role.ProtectTm = 0, IsEndless = true },
        ["reading"] = Nurture(MsgId.CCMD_BUY_BOOKITEMTWO, EquipPart.Book),
        ["feed"] = Nurture(MsgId.CCMD_BUY_FOODITEMTWO, EquipPart.Mount),
        ["totems"] = new(MsgId.CCMD_BUY_TOTEM, Number(DivinationRules.GoldPrice), SubId: 1, Param2: 10) { IsEndless = true },
        ["trumpets"] = new(MsgId.CCMD_BUY_TRUMPET, tables => [3 * tables.TrumpetPrice()], Param1: 3) { IsEndless = true },
        ["ten heroes"] = new(MsgId.CCMD_LOTTERY, Number(RecruitDraw.Of(TenHeroes)!.Price), TenHeroes) { IsEndless = true },
        ["ten of the week"] = new(MsgId.CCMD_LIMITHERO_BUY, Number(ActivityRules.LimitTenPrice), TenHeroes) { IsEndless = true },
    };

    public static TheoryData<string> Names => [.. s_chances.Keys];

    static IEnumerable<long> Rising(int[] prices, int times) =>
        Enumerable.Range(0, times).Select(bought => (long)prices[Math.Min(bought, prices.Length - 1)]);

    static Chance Nurture(MsgId request, EquipPart part) => new(request, tables => [Nurturing.Of(tables, part).Price])
    {
        Prepare = me => me.Give(me.World.Tables.GetEquipArray().First(piece => piece.EquipPrat == (int)part).ID, 1), IsEndless = true,
    };

    static Func<JsonMgr, IEnumerable<long>> Number(int id) => tables => [(long)tables.Number(id)];

    static IEnumerable<long> Free(float times) => Enumerable.Repeat(0L, (int)times);

    [Theory, MemberData(nameof(Names))]
    public async Task Every_turn_has_its_price_and_the_next_day_begins_anew(string name)
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("fazheng");
        await test.Look(player, me =>
        {
            (me.Role.Level, me.Role.Viplevel) = (Level, Vip);
            me.Give(ItemID.Gold, 1_000_000);
            me.Did(DeedKind.LevelReached, Level);
        });
        var chance = s_chances[name];
        long[] prices = [.. chance.Prices(test.Tables)];
        Assert.Equal(prices, await Paid());
        test.Pass(TimeSpan.FromDays(1));
        Assert.Equal(chance.IsDaily ? prices : [], await Paid());

        async Task<List<long>> Paid()
        {
            var paid = new List<long>();
            for (long left = await Gold(); !(chance.IsEndless && paid.Count > 0) && await IsDone(); left = await Gold())
                paid.Add(left - await Gold());
            return paid;
        }

        Task<long> Gold() => test.Look(player, me => me.Count(ItemID.Gold));

        async Task<bool> IsDone()
        {
            await test.Look(player, chance.Prepare);
            player.Send(chance.Request, chance.Body, chance.SubId, chance.Param1, chance.Param2);
            player.Send(MsgId.CCMD_KEEP_ALIVE);
            for (bool done = true; ;)
            {
                var heard = (await player.Next(name))!.Value.Head.cmd_id;
                if (heard == MsgId.CCMD_KEEP_ALIVE) return done;
                done &= heard is not (MsgId.SCMD_ERROR_RESP or MsgId.ECMD_GM_OPERATION);
            }
        }
    }
}
