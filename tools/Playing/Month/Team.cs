using Qingshi.Protocol;
using Qingshi.Server.Rivals;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Who joins him, who fights, on which places, and with which lieutenants.</summary>
sealed class Team(Lord lord)
{
    public const int OneHighDraw = 3;
    const int OneDraw = 1;

    /// <summary>Gold that he keeps for cheaper things before he draws with it.</summary>
    const int GoldKept = 500;

    /// <summary>The places of the five classes come first; each further one is bought for what it adds to everybody.</summary>
    static readonly int[] s_places = [.. new[] { 13, 23, 43, 33 }.Concat(FormationRules.Places).Distinct()];

    LieutenantMsg _lieutenants = new();

    JsonMgr Tables => lord.Tables;

    /// <summary>Those who don't fight, strongest first.</summary>
    public static Msg.HeroMsg[] Reserves(Lord lord) =>
        [.. lord.Knows.Owned.Except(lord.Five).OrderByDescending(hero => (hero.Star, hero.Fighting))];

    /// <summary>As in the lessons, the first victory's spoils become the first guest before a draw brings the second.</summary>
    public void Recruit() => lord.Visit(GameFunction.Recruiting, () =>
    {
        if (!lord.Knows.Campaign.Objs[0].Objs[0].Completed) return;
        Summon();
        if (lord.Time - lord.Role.LotteryFree >= RecruitDraw.FreeEvery && lord.FirstToday("free draw")) Draw(OneHighDraw);
        while (lord.Knows.Count(ItemID.GoldRecruitItem) > 0) Draw(OneHighDraw);
        while (lord.Knows.Count(ItemID.RecruitItem) > 0) Draw(OneDraw);
        while (lord.Gold >= GoldKept + Tables.Number(RecruitDraw.Of(OneHighDraw)!.Price)) Draw(OneHighDraw);
        Summon();

        void Draw(int kind) => lord.Do(MsgId.CCMD_LOTTERY, subId: kind);
    });

    /// <summary>Those whose pieces are complete join him.</summary>
    public void Summon()
    {
        foreach (var hero in lord.Knows.Heroes.Values.Where(hero => hero.Lock == 0).ToArray())
            if (hero.Piece >= Tables.GetHeroStarByID(hero.Id)!.matnum[Tables.GetHeroByID(hero.Id)!.initstar - 1])
                lord.Do(MsgId.CCMD_UNLOCK_HERO, subId: hero.Id);
    }

    /// <summary>The most promising hero of each class; where a class is missing, the best of the others.</summary>
    public void Choose() => lord.Visit(GameFunction.Formation, () =>
    {
        var open = lord.Knows.LineUps.Poss;
        while (Tables.GetStubDataById(open.Count + 1) is { } next && next.cost <= 3 * lord.Level && lord.Gold >= 2 * next.cost)
            lord.Do(MsgId.CCMD_BUY_FORMAT_POS, subId: s_places.Except(open).First());

        var ranked = lord.Knows.Owned.OrderByDescending(Promise).ToArray();
        var five = ranked.DistinctBy(hero => Tables.GetHeroByID(hero.Id)!.type).Union(ranked).Take(FormationRules.MostHeroes).ToArray();
        var (seats, wish) = (Seat(five), new Msg.StubMsg());
        foreach (var lineUp in new[] { wish.Pve, wish.War, wish.Pvpdefend, wish.March, wish.Rc }) lineUp.Add(seats);
        if (five.All(hero => hero.Level >= Tables.SevenStarLevel())) wish.SevenStar.Add(seats);
        if (!wish.Pve.Equals(lord.Knows.LineUps.Pve) || !wish.SevenStar.Equals(lord.Knows.LineUps.SevenStar))
            lord.Do(MsgId.CCMD_SAVE_FORMATION, wish);
    });

    /// <summary>Puts these heroes on the road west.</summary>
    public void March(IEnumerable<Msg.HeroMsg> heroes)
    {
        var wish = lord.Knows.LineUps.Clone();
        wish.Poss.Clear();
        wish.March.Clear();
        wish.March.Add(Seat(heroes));
        if (!wish.March.Equals(lord.Knows.LineUps.March)) lord.Ask(MsgId.CCMD_SAVE_FORMATION, wish);
    }

    /// <summary>The strongest of the five get the best reserves.</summary>
    public void Support()
    {
        var (five, reserves) = (lord.Five, new Queue<Msg.HeroMsg>(Reserves(lord)));
        var seats = Array.ConvertAll(five, hero => new LieutenantData
        {
            HeroId = hero.Id, DeputyId = Next(hero, GameFunction.Lieutenants), Deputy1Id = Next(hero, GameFunction.SecondLieutenant),
        });
        var wish = new LieutenantMsg();
        foreach (var kind in new[] { wish.Pve, wish.War, wish.Pvpdefend, wish.March, wish.SevenStar, wish.CorspRob }) kind.Add(seats);
        if (wish.Equals(_lieutenants) || seats.All(seat => seat.DeputyId == 0)) return;
        _lieutenants = wish;
        var function = seats.Any(seat => seat.Deputy1Id != 0) ? GameFunction.SecondLieutenant : GameFunction.Lieutenants;
        lord.Visit(function, () => lord.Do(MsgId.CCMD_STUB_EXT_CHANGE, wish));

        int Next(Msg.HeroMsg head, GameFunction seat) =>
            Tables.HasOpen(seat, head.Level) && reserves.TryDequeue(out var hero) ? hero.Id : 0;
    }

    /// <summary>Ranks count, for medals don't come back; so a hero keeps his place against one who is only a little better.</summary>
    int Promise(Msg.HeroMsg hero) =>
        3 * hero.Star + HeroRules.Grade(Tables.GetHeroByID(hero.Id)!) + hero.Rare
        + (lord.Knows.LineUps.Pve.Any(seat => seat.Heroid == hero.Id) ? 1 : 0);

    /// <summary>Each as near to the place of his class as the open places allow.</summary>
    List<Msg.StubNode> Seat(IEnumerable<Msg.HeroMsg> heroes)
    {
        var free = lord.Knows.LineUps.Poss.ToList();
        var seats = Seating.Strongest(Tables, heroes).OrderByDescending(seat => seat.Pos).ToList();
        foreach (var seat in seats)
        {
            seat.Pos = free.MinBy(place => 2 * Math.Abs(FormationRules.Column(place) - FormationRules.Column(seat.Pos))
                + Math.Abs(FormationRules.Row(place) - FormationRules.Row(seat.Pos)));
            free.Remove(seat.Pos);
        }
        return seats;
    }
}
