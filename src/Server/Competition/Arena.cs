using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Social;
using Qingshi.Tables;

namespace Qingshi.Server.Competition;

/// <summary>The ladder of this server's players and rivals.</summary>
sealed class Arena() : Tournament(TicketKind.Arena, GameFunction.Arena, "競技場", awardHour: 21), IRanking
{
    public const int Opponents = 5;

    // No level at the gate: a fight that was shared in the chat is for everybody to watch.
    protected internal override void Register(Requests requests) => requests.Large.OnBytes(MsgId.CCMD_ARENA, Answer);

    protected internal override void Complete(IContender who, Msg.ArenaObj card) => card.Rank = (uint)LadderOf(who.World).RankOf(who.Id);

    public IEnumerable<rank_item>? Rows(World world, RankingType type) => (type switch
    {
        RankingType.RANK_ARENA_EVERYDAY when world.Part<Ranks>().AtLastAward is { Count: > 0 } holders => holders,
        RankingType.RANK_ARENA_EVERYDAY or RankingType.RANK_ARENA_IMMEDIATE => LadderOf(world).Holders,
        _ => null,
    })?.Select(id => Ranked.Row(world.Known(id)));

    void Answer(Call call, byte[]? body)
    {
        var player = call.Player;
        switch ((ArenaRequest)call.SubId)
        {
            case ArenaRequest.Challenge: call.Send(MsgId.SCMD_RESP_ARENA_STAET, Challenge(player, (uint)call.Param2)); break;
            case ArenaRequest.Report when call.Param1 == ArenaRules.Watched: call.Send(MsgId.SCMD_RESP_ARENA_END); break;
            case ArenaRequest.Report: Report(call, Requests.Read<Msg.RecordData>(body)); break;
            case ArenaRequest.Records when body is { Length: > 0 }: Replay(call, Requests.Read<Msg.RecordData>(body).Id); break;
            case ArenaRequest.Records: SendLog(player); break;
            default: AnswerAlike(call); break;
        }
    }

    protected override void SendList(Player player)
    {
        var (ladder, cards) = (Enter(player), Offer(player, Draw(player, Opponents)));
        var list = new Msg.ArenaList { Rank = (uint)ladder.RankOf(player.Id), CdTime = RestOf(player), Objs = { cards } };
        player.Send(MsgId.SCMD_OPEN_ARENA_RESP, list, subId: NewsOf(player));
    }

    protected override MsgId RestCleared => MsgId.SCMD_REFRESH_CD_RESP;

    void Report(Call call, Msg.RecordData fight)
    {
        Settle(call, MsgId.SCMD_RESP_ARENA_END, call.Param2 == 1, fight.Record);
        call.Send(MsgId.SCMD_REFRESH_CD, param1: (uint)RestOf(call.Player));
    }

    void SendLog(Player player) =>
        player.Send(MsgId.SCMD_RESP_ARENA_RECORD, new Msg.RecordInfoList { RecordList = { OpenLog(player) } });

    static void Replay(Call call, long id) =>
        call.Send(MsgId.SCMD_RESP_ARENA_REPLAY, new Msg.RecordData { Id = id, Record = FightRecords.Find(call.World, id) });

    /// <summary>The rank that a player begins with is his first best, so that his first climb is already worth gold.</summary>
    protected override Ladder Enter(Player player)
    {
        var ladder = base.Enter(player);
        if (player.Role.MaxArenaRank == 0) SetBest(player, ladder.RankOf(player.Id));
        return ladder;
    }

    protected override void Climbed(Player player)
    {
        int rank = LadderOf(player.World).RankOf(player.Id), best = player.Role.MaxArenaRank;
        if (rank < best)
        {
            player.Give(ItemID.LockedGold, ArenaRules.BestRankAward(best, rank));
            SetBest(player, rank);
        }
        player.Did(DeedKind.ArenaRankReached, rank);
    }

    static void SetBest(Player player, int rank)
    {
        player.Role.MaxArenaRank = rank;
        player.SendRecord();
    }

    protected override void PayAwards(World world)
    {
        base.PayAwards(world);
        world.Part<Ranks>().AtLastAward = [.. Kept(world).Holders];
    }

    protected override IEnumerable<(int Item, long Count)> DailyAward(JsonMgr tables, int rank) =>
        tables.GetArenaAwrardByRank(rank) is { } row
            ? [((int)ItemID.LockedGold, row.gold), ((int)ItemID.Honor, row.honor), ((int)ItemID.Cash, row.cash)]
            : [];

    protected override IEnumerable<IContender> Founders(World world) => world.Rivals.Reverse();

    protected internal override Ladder Kept(World world) => world.Part<Ranks>().Ladder;

    protected override Standing StandingOf(Player player) => player.Part<State>().Standing;

    [Kept("arena.ladder")]
    sealed class Ranks
    {
        public Ladder Ladder { get; } = new();
        public List<uint> AtLastAward { get; set; } = [];
    }

    [Kept("arena")]
    sealed class State
    {
        public Standing Standing { get; } = new();
    }
}
