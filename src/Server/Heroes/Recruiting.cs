using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Recruiting by lot: heroes of the player's own kingdom and of none, their pieces, or a consolation.</summary>
sealed class Recruiting : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_LOTTERY, Recruit);

    static void Recruit(Call call)
    {
        var (player, draw) = (call.Player, RecruitDraw.Of(call.SubId) ?? throw new Refusal("沒有這種招賢。"));
        Pay(call, draw);
        var results = Enumerable.Range(1, draw.Count).Select(place => Draw(player, PoolOf(player, draw, place))).ToList();
        if (draw.IsHigh && !player.Part<Visits>().Came && player.Heroes().Find(HeroRules.SecondGuest) == null)
            results[0] = (HeroRules.SecondGuest + HeroRules.AsItem, 1);
        player.Part<Visits>().Came |= draw.IsHigh;
        call.Send(MsgId.SCMD_RESP_LOTTERY, Deliver(player, draw, results));
    }

    /// <summary>Gives the results of a draw with its gift, and lists them as the client shows them.</summary>
    public static ItemCollect Deliver(Player player, RecruitDraw draw, List<(int Item, long Count)> results)
    {
        player.Give(draw.Gift, draw.Count);
        foreach (var goods in results.Where(result => !IsHero(player, result.Item)).GroupBy(result => result.Item))
            player.Give(goods.Key, goods.Sum(result => result.Count));
        Barracks.Add(player, results.Where(result => IsHero(player, result.Item)));
        player.Did(DeedKind.Recruited, amount: draw.Count);
        var shown = results.Prepend((Item: draw.Gift, draw.Count))
            .Select(gain => new Item { ItemID = gain.Item, ItemNum = (int)gain.Count });
        return new() { Items = { shown } };
    }

    /// <summary>The day's free draw if it is due, else tokens if there are enough, else money.</summary>
    static void Pay(Call call, RecruitDraw draw)
    {
        var (player, role, now) = (call.Player, call.Player.Role, call.World.Time);
        var token = draw.IsHigh ? ItemID.GoldRecruitItem : ItemID.RecruitItem;
        if (draw.MayBeFree && now - role.LotteryFree >= RecruitDraw.FreeEvery)
        {
            role.LotteryFree = now;
            call.Send(MsgId.SCMD_SERVER_TIME, call.World.Clock, subId: 1);
        }
        else if (call.Param1 == RecruitDraw.OnlyFree) throw new Refusal(RecruitDraw.NotFree);
        else if (player.Count(token) >= draw.Count) player.Take(token, draw.Count);
        else player.Take(draw.IsHigh ? ItemID.Gold : ItemID.Cash, (long)call.World.Tables.Number(draw.Price));
    }

    /// <summary>The last of ten high draws is sure, whether they are made at once or one by one.</summary>
    static RecruitPool PoolOf(Player player, RecruitDraw draw, int place)
    {
        if (!draw.IsHigh) return RecruitPool.Ordinary;
        if (draw.Count == 1) place = player.Role.LotNum = (player.Role.LotNum + 1) % RecruitDraw.SureEvery;
        return place % RecruitDraw.SureEvery == 0 ? RecruitPool.Sure : RecruitPool.High;
    }

    public static (int Item, long Count) Draw(Player player, RecruitPool pool)
    {
        var (random, rows) = (player.World.Random, player.World.Tables.GetRecruitOdds(pool));
        float luck = random.NextSingle() * rows.Sum(row => row.chance);
        var odds = rows.FirstOrDefault(row => (luck -= row.chance) < 0) ?? rows[^1];
        int item = (RecruitGain)odds.gives switch
        {
            RecruitGain.Hero => Pick(player, odds.grades) + HeroRules.AsItem,
            RecruitGain.Pieces => Pick(player, odds.grades),
            _ => odds.goods[random.Next(odds.goods.Length)],
        };
        return (item, odds.count);
    }

    /// <summary>A hero whom the player can win, by the odds of his grade.</summary>
    static int Pick(Player player, int[] odds)
    {
        var heroes = player.World.Tables.GetHeroArray(false).Where(hero => hero.MayServe(player.Camp))
            .GroupBy(HeroRules.Grade).Where(grade => odds[grade.Key - 1] > 0).ToArray();
        int luck = player.World.Random.Next(heroes.Sum(grade => odds[grade.Key - 1]));
        var chosen = heroes.First(grade => (luck -= odds[grade.Key - 1]) < 0).ToArray();
        return chosen[player.World.Random.Next(chosen.Length)].ID;
    }

    public static bool IsHero(Player player, int item) =>
        player.World.Tables.GetItemConfigByID(item)?.type is (int)FuncType.HERO or (int)FuncType.PIECES;

    [Kept("recruiting")]
    sealed class Visits
    {
        /// <summary>Somebody has answered a high call.</summary>
        public bool Came { get; set; }
    }
}
