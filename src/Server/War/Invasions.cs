using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>
/// Robbers, guarded chests and invaders on the roads of the war map. Each is there once for all players, who meet him at their own
/// levels; so an invader's wounds are kept as shares of his units' health.
/// </summary>
sealed class Invasions(JsonMgr tables) : Feature
{
    const int Won = 1, FoesInland = 5, PlacesPerRound = 100;

    [Kept("invasion")]
    sealed class State
    {
        /// <summary>The round whose foes are on the map; -1 for none.</summary>
        public long Round { get; set; } = -1;
        public List<Foe> Foes { get; } = [];
    }

    sealed record Foe(int Pos, int Npc, int X, int Y)
    {
        public bool IsBeaten { get; set; }

        /// <summary>Empty while he is unhurt.</summary>
        public double[] Health { get; set; } = [];
    }

    [Kept("invasion.wins")]
    internal sealed class Wins
    {
        public int Today { get; set; }
    }

    protected internal override void Register(Requests requests)
    {
        var war = requests.From(GameFunction.War);
        war.On(MsgId.CCMD_INVADE_JOIN, Join);
        war.On(MsgId.CCMD_INVADE_LEAVE, Leave);
        war.On<invade_item>(MsgId.CCMD_INVADE_COMBAT_BEGIN, BeginFight);
        war.On<invade_item>(MsgId.CCMD_INVADE_COMBAT_END, EndFight);
    }

    /// <summary>Who hears of every change among the foes. It ends with his line, so it isn't kept.</summary>
    readonly HashSet<uint> _joined = [];

    /// <summary>By the foe's place, the challenger of whom they have heard.</summary>
    readonly Dictionary<int, uint> _told = [];

    /// <summary>Also that nobody is about: the last ones may have gone while the player's line was down.</summary>
    protected internal override void AfterRecord(Player player)
    {
        var round = player.World.Round(RoundKind.Invasion);
        if (CountryWar.MayJoin(player)) Tell(player, begins: round.IsOpen && player.World.Part<State>().Round == round.Number);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day) => player.Part<Wins>().Today = 0;

    protected internal override void SignedOut(Player player) => _joined.Remove(player.Id);

    /// <summary>A challenger may lose his hold without a word: by his line, or by the time that he takes.</summary>
    protected internal override void Tick(World world)
    {
        var state = Present(world);
        if (_joined.Count == 0) return;
        foreach (var foe in state.Foes)
            if (_told.GetValueOrDefault(foe.Pos) != IdOfOpponent(world, state, foe)) Sync(world, state, foe);
    }

    State Present(World world)
    {
        var (state, round) = (world.Part<State>(), world.Round(RoundKind.Invasion));
        long wanted = round.IsOpen ? round.Number : -1;
        if (state.Round == wanted) return state;
        Player[] players = [.. world.Online.Where(CountryWar.MayJoin)];
        if (state.Round >= 0) Array.ForEach(players, player => Tell(player, begins: false));
        state.Round = wanted;
        state.Foes.Clear();
        if (!round.IsOpen) return state;
        state.Foes.AddRange(Scatter(world.RandomFor("invasion", round.Number)));
        Array.ForEach(players, player => Tell(player, begins: true));
        return state;
    }

    /// <summary>Halfway along every road from a capital, so that nobody has far to look, and along some others.</summary>
    IEnumerable<Foe> Scatter(Random random)
    {
        var (cities, kinds) = (tables.GetAllWarCity(), tables.GetGradeNPCArray().Shuffled(random));
        var inland = cities.Where(city => city.camp < 1).SelectMany(city => city.city.Zip(city.paths)
            .Where(road => road.First > city.ID && tables.GetWarCityByID(road.First)!.camp < 1).Select(road => road.Second));
        return cities.Where(city => city.camp > 0).SelectMany(city => city.paths).Concat(inland.Shuffled(random).Take(FoesInland))
            .Select(road => tables.GetWarPath(road)!).Select(points => (points[points.Length / 2] + points[(points.Length - 1) / 2]) / 2)
            .Select((place, i) => new Foe(i + 1, kinds[i % kinds.Length].npc_id, (int)place.X, (int)place.Y));
    }

    static void Tell(Player player, bool begins)
    {
        foreach (var kind in Enum.GetValues<RobberKind>())
        {
            if (begins) player.Send(MsgId.SCMD_INVADE_BEGIN, subId: kind.RawType());
            else player.Send(MsgId.SCMD_INVADE_END, param2: kind.RawType());
        }
    }

    void Join(Call call)
    {
        var state = Present(call.World);
        call.Send(MsgId.SCMD_INVADE_SYNC, new invade_list { Items = { state.Foes.Select(foe => Show(call.Player, state, foe)) } });
        _joined.Add(call.Player.Id);
    }

    void Leave(Call call) => _joined.Remove(call.Player.Id);

    void BeginFight(Call call, invade_item wish)
    {
        var (player, state) = (call.Player, Present(call.World));
        var foe = state.Foes.Find(foe => foe.Pos == wish.Pos && !foe.IsBeaten) ?? throw new Refusal("這股敵人已經散去了。");
        uint opponent = IdOfOpponent(call.World, state, foe);
        Refusal.Unless(opponent == 0 || opponent == player.Id, WarRules.Taken);
        Refusal.Unless(player.Part<Wins>().Today < tables.GetWarPlan().raids, "今日剿賊的賞賜已經領滿，明天再來吧。");
        player.GrantFight(TicketKind.Robber, Subject(state, foe), foe.Npc);
        Sync(call.World, state, foe);
        call.Send(MsgId.SCMD_INVADE_COMBAT_BEGIN);
    }

    void EndFight(Call call, invade_item report)
    {
        var (player, state) = (call.Player, Present(call.World));
        bool isLeft = call.SubId == WarRules.GivenUp;
        if (isLeft && player.Ticket()?.Kind != TicketKind.Robber) return;
        var ticket = isLeft ? player.Ticket()! : player.RedeemFight(TicketKind.Robber);
        if (isLeft) player.CancelFight(); // who leaves and begins again holds the foe no longer for it
        var foe = state.Foes.Find(foe => Subject(state, foe) == ticket.Subject);
        if (!isLeft) Settle(call, foe ?? new(Pos: 0, (int)ticket.Detail, X: 0, Y: 0), report); // he has left the map meanwhile
        if (foe != null) Sync(call.World, state, foe);
    }

    void Settle(Call call, Foe foe, invade_item report)
    {
        var (player, row) = (call.Player, Row(foe));
        bool hasWon = ((RobberKind)row.type != RobberKind.Invader || Wound(foe, FullHealth(player, foe), report.Hps)) && call.Param2 == Won;
        foe.IsBeaten |= hasWon;
        var spoils = new Msg.PVEFightResponse();
        if (hasWon)
        {
            player.Part<Wins>().Today++;
            spoils.Items.Add(row.award.Select(thing => new Item { ItemID = thing.item, ItemNum = thing.num }));
            Spoils.Pay(player, spoils);
        }
        call.Send(MsgId.SCMD_INVADE_COMBAT_END, spoils, subId: hasWon ? Won : 0);
    }

    /// <summary>Health only falls, and a unit of which nothing is said keeps what it had. True when none is left standing.</summary>
    static bool Wound(Foe foe, long[] full, IList<int> left)
    {
        foe.Health = [.. full.Select((most, i) =>
            Math.Clamp(i < left.Count ? left[i] / (double)most : 1, 0, i < foe.Health.Length ? foe.Health[i] : 1))];
        return foe.Health.All(share => share == 0);
    }

    void Sync(World world, State state, Foe foe)
    {
        _told[foe.Pos] = IdOfOpponent(world, state, foe);
        foreach (var player in _joined.Select(world.Find).OfType<Player>())
            player.Send(MsgId.SCMD_INVADE_SYNC, Show(player, state, foe), subId: WarRules.OneFoe);
    }

    invade_item Show(Player player, State state, Foe foe) => new()
    {
        Id = foe.Npc, Pos = (uint)foe.Pos, X = foe.X, Y = foe.Y, Type = ((RobberKind)Row(foe).type).RawType(), Finish = foe.IsBeaten,
        Uid = IdOfOpponent(player.World, state, foe),
        Hps = { foe.Health.Zip(FullHealth(player, foe), (share, most) => share > 0 ? (int)Math.Max(1, Math.Round(share * most)) : 0) },
    };

    long[] FullHealth(Player player, Foe foe) => tables.GetGradeDataByLevel(Row(foe).grade, player.Level) is { } grade
        ? [.. tables.GetMonstersByID(grade.monsters[0])!.monster.Select(id => tables.GetMonsterByID(id)!.maxhp)]
        : [];

    static uint IdOfOpponent(World world, State state, Foe foe) => world.Fighting(TicketKind.Robber, Subject(state, foe))?.Id ?? 0;

    static long Subject(State state, Foe foe) => state.Round * PlacesPerRound + foe.Pos;

    GradeNPCData Row(Foe foe) => tables.GetGradeNPCyId(foe.Npc)!;
}

file static class Shuffling
{
    public static T[] Shuffled<T>(this IEnumerable<T> things, Random random)
    {
        T[] all = [.. things];
        random.Shuffle(all);
        return all;
    }
}
