using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Recruiting by lot: heroes of the player's own kingdom and of none, their pieces, or a consolation.</summary>
sealed class Recruiting : Feature
{
    const int Unbound = 3, Day = 24 * 60 * 60;
    const int OrdinaryGift = 70002, HighGift = 70056;

    /// <summary>Who comes first when somebody recruits at the high grade for the first time.</summary>
    const int FirstGuest = 11320;

    /// <summary>Every so many high draws bring a hero of three stars.</summary>
    const int SureDraw = 10;

    /// <summary>How often heroes of each grade from 1 on answer the high call.</summary>
    static readonly int[] s_highOdds = [0, 10, 4, 1], s_ordinaryOdds = [2, 1, 0, 0];

    static readonly int[] s_consolations = [70021, 70011, 60151, 60152, 60153, 60154];

    /// <param name="Count">Draws at once.</param>
    /// <param name="Price">The global number of the price in money.</param>
    readonly record struct Draw(int Count, int Price, bool IsHigh);

    static readonly Dictionary<int, Draw> s_draws = new()
    {
        [1] = new(1, 1029, false), [2] = new(10, 1030, false), [6] = new(100, 1031, false), [3] = new(1, 1032, true), [4] = new(10, 1033, true),
    };

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_LOTTERY, Recruit);

    static void Recruit(Call call)
    {
        var player = call.Player;
        Refusal.Unless(s_draws.TryGetValue(call.SubId, out var draw), "沒有這種招募。");
        Pay(call, draw);
        var results = Enumerable.Range(1, draw.Count).Select(i => draw.IsHigh ? High(player, IsSure(player, draw, i)) : Ordinary(player)).ToList();
        if (draw.IsHigh && !player.Part<Visits>().Came && player.Heroes().Find(FirstGuest) == null) results[0] = (FirstGuest + HeroRules.AsItem, 1);
        player.Part<Visits>().Came |= draw.IsHigh;

        int gift = draw.IsHigh ? HighGift : OrdinaryGift;
        player.Give(gift, draw.Count);
        foreach (var goods in results.Where(result => !IsHero(player, result.Item)).GroupBy(result => result.Item))
            player.Give(goods.Key, goods.Sum(result => result.Count));
        Barracks.Add(player, results.Where(result => IsHero(player, result.Item)));
        player.Did(DeedKind.Recruited, amount: draw.Count);
        call.Send(MsgId.SCMD_RESP_LOTTERY, new ItemCollect
        {
            Items = { new Item { ItemID = gift, ItemNum = draw.Count }, results.Select(result => new Item { ItemID = result.Item, ItemNum = (int)result.Count }) },
        });
    }

    /// <summary>Tokens if the player says so, else money. One high draw a day is free.</summary>
    static void Pay(Call call, Draw draw)
    {
        var (player, role, now) = (call.Player, call.Player.Role, call.World.Time);
        var token = draw.IsHigh ? ItemID.GoldRecruitItem : ItemID.RecruitItem;
        if (call.Param2 == (int)token) player.Take(token, draw.Count);
        else if (draw is { IsHigh: true, Count: 1 } && now - role.LotteryFree >= Day)
        {
            role.LotteryFree = now;
            call.Send(MsgId.SCMD_SERVER_TIME, new Msg.ServerTime { Servertime = now }, subId: 1);
        }
        else player.Take(draw.IsHigh ? ItemID.Gold : ItemID.Cash, (long)call.World.Tables.Number(draw.Price));
    }

    /// <summary>The last of ten, drawn at once or one by one.</summary>
    static bool IsSure(Player player, Draw draw, int place)
    {
        if (draw.Count > 1) return place == SureDraw;
        player.Role.LotNum = (player.Role.LotNum + 1) % SureDraw;
        return player.Role.LotNum == 0;
    }

    static (int Item, long Count) High(Player player, bool sure)
    {
        int luck = player.World.Random.Next(100);
        return sure ? (Pick(player, [0, 0, 4, 1]) + HeroRules.AsItem, 1)
            : luck < 15 ? (Pick(player, s_highOdds) + HeroRules.AsItem, 1)
            : luck < 85 ? (Pick(player, s_highOdds), 3)
            : (HeroRules.StarItem, 2);
    }

    static (int Item, long Count) Ordinary(Player player)
    {
        int luck = player.World.Random.Next(100);
        return luck < 3 ? (Pick(player, s_ordinaryOdds) + HeroRules.AsItem, 1)
            : luck < 25 ? (Pick(player, s_ordinaryOdds), 2)
            : (player.World.Random.GetItems(s_consolations, 1)[0], 1);
    }

    /// <summary>A hero whom the player can win, by the odds of his grade.</summary>
    static int Pick(Player player, int[] odds)
    {
        var heroes = player.World.Tables.GetHeroArray(false).Where(hero => hero.camp == Unbound || hero.camp == player.Role.Camp - 1)
            .GroupBy(Grade).Where(grade => odds[grade.Key - 1] > 0).ToArray();
        int luck = player.World.Random.Next(heroes.Sum(grade => odds[grade.Key - 1]));
        var chosen = heroes.First(grade => (luck -= odds[grade.Key - 1]) < 0).ToArray();
        return chosen[player.World.Random.Next(chosen.Length)].ID;
    }

    static int Grade(Hero hero) => hero.godlike == 1 ? 4 : hero.initstar;

    static bool IsHero(Player player, int item) => player.World.Tables.GetItemConfigByID(item)?.type is (int)FuncType.HERO or (int)FuncType.PIECES;

    [Kept("recruiting")]
    sealed class Visits
    {
        /// <summary>Somebody has answered a high call.</summary>
        public bool Came { get; set; }
    }
}
