using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Rivals;
using Qingshi.Tables;

namespace Qingshi.Server.Competition;

/// <summary>The ladder on which this server's players meet the strongest rivals of the neighbouring servers.</summary>
sealed class CrossArena() : Tournament(TicketKind.CrossArena, GameFunction.CrossArena, "跨服競技場", awardHour: 22)
{
    const int Champions = 3, Neighbours = 4, Guests = 200, PageSize = 20;

    static readonly string[] s_servers = ["本服", "冀州", "兗州", "青州", "徐州", "揚州", "荊州", "豫州", "益州", "雍州"];

    protected internal override void Register(Requests requests) => requests.Large.OnBytes(MsgId.CCMD_CROSS_ARENA, Answer);

    protected internal override void Complete(Player player, Msg.RoleMsg record) =>
        record.OpenPeakArena = player.HasOpen(GameFunction.CrossArena);

    void Answer(Call call, byte[]? body)
    {
        var player = call.Player;
        switch ((ArenaRequest)call.SubId)
        {
            case ArenaRequest.Challenge: call.Send(MsgId.SCMD_CROSS_ARENA_STAET, Challenge(player, call.Param1)); break;
            case ArenaRequest.Report: Report(call, Requests.Read<Msg.caRecordData>(body)); break;
            case ArenaRequest.Records when body is { Length: > 0 }: Replay(call, Requests.Read<Msg.caRecordId>(body).UniqueId); break;
            case ArenaRequest.Records: SendLog(player); break;
            case ArenaRequest.Ranking: SendPage(player, call.Param2); break;
            default: AnswerAlike(call); break;
        }
    }

    protected override void SendList(Player player) => player.Send(MsgId.SCMD_OPEN_ARENA, Info(player), subId: NewsOf(player));

    protected override void SendOthers(Player player) => player.Send(MsgId.SCMD_CROSS_ARENA_REFRESH, Info(player), subId: NewsOf(player));

    Msg.caInfo Info(Player player)
    {
        var ladder = Enter(player);
        var shown = Offer(player, [.. ladder.Holders.Take(Champions), .. Draw(player, Neighbours, Champions + 1)]).ConvertAll(card =>
            new Msg.crossArenaObj
            {
                Uid = card.Uid, Rank = (uint)ladder.RankOf(card.Uid), Obj = { card },
                ServerId = (uint)ServerOf(card.Uid) + 1, ServerName = s_servers[ServerOf(card.Uid)],
            });
        return new()
        {
            Rank = (uint)ladder.RankOf(player.Id), CdTime = RestOf(player), Challenge = true,
            Top = { shown[..Champions] }, Extra = { shown[Champions..] },
        };
    }

    protected override MsgId RestCleared => MsgId.SCMD_CROSS_ARENA_RESET_CD;

    void Report(Call call, Msg.caRecordData fight) => Settle(call, MsgId.SCMD_CROSS_ARENA_END, fight.Victory == 1, fight.Record);

    void SendLog(Player player)
    {
        var rows = OpenLog(player).Select(fight => new Msg.crossRecordInfo
        {
            Id = fight.Id == 0 ? "" : $"{fight.Id}", Time = fight.Time, Win = fight.Win, Rank = fight.Rank,
            Name = fight.Name, FaceId = fight.FaceId, FrameId = fight.FrameId, Power = fight.Power,
        });
        player.Send(MsgId.SCMD_CROSS_ARENA_RECORD_INFO, new Msg.crossRecordInfoList { RecordList = { rows } });
    }

    static void Replay(Call call, string id) => call.Send(MsgId.SCMD_CROSS_ARENA_RECORD_DATA,
        new Msg.caRecordData { UniqueId = id, Record = FightRecords.Find(call.World, long.TryParse(id, out long number) ? number : 0) });

    /// <summary>A page past the end is empty.</summary>
    void SendPage(Player player, int page)
    {
        var rows = Enter(player).Holders.Index().Chunk(PageSize).ElementAtOrDefault(page) ?? [];
        player.Send(MsgId.SCMD_CROSS_ARENA_RANK_LIST,
            new caRankList { Items = { rows.Select(row => Row(player.World.Known(row.Item), row.Index + 1)) } });
    }

    static caRankItem Row(IContender who, int rank) => new()
    {
        RankId = (uint)rank, Uid = who.Id, Name = who.Name, Lv = (uint)who.Level, Country = (uint)who.Camp, FaceId = (uint)who.HeadId,
        FrameId = (uint)who.FrameId, Power = (uint)who.Power(LineUpKind.Defence), Gname = s_servers[ServerOf(who.Id)],
    };

    static int ServerOf(uint id) => Population.PlaceOf(id)?.Server ?? 0;

    protected override IEnumerable<(int Item, long Count)> DailyAward(JsonMgr tables, int rank) =>
        (tables.GetPeakArenaByRank(rank)?.award ?? []).Select(award => (award.item, (long)award.num));

    /// <summary>The servers take turns, each rank a little weaker than the one before.</summary>
    protected override IEnumerable<IContender> Founders(World world) =>
        Enumerable.Range(0, Guests).Select(place => world.RivalsOf(1 + place % (Population.Servers - 1))[^(place + 1)]);

    protected internal override Ladder Kept(World world) => world.Part<Ranks>().Ladder;

    protected override Standing StandingOf(Player player) => player.Part<State>().Standing;

    [Kept("cross-arena.ladder")]
    sealed class Ranks
    {
        public Ladder Ladder { get; } = new();
    }

    [Kept("cross-arena")]
    sealed class State
    {
        public Standing Standing { get; } = new();
    }
}
