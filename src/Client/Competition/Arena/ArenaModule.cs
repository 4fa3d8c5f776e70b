using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>The messages of both arenas: opponents, challenges, results, and the records of past fights.</summary>
public sealed class ArenaModule : ModuleBase<ArenaModule>
{
    const int CrossClosed = 2281, SendsMap = 2117;

    /// <summary>In the head of a list of opponents.</summary>
    const int Beaten = 1;

    /// <summary>Whose replay was asked for last; the record itself names nobody.</summary>
    LoggedFight? _asked;

    public LadderSide Classic { get; } = new(MsgId.CCMD_ARENA, RoleCD.Arena, EventConst.ONARENAUPDATE);
    public LadderSide Cross { get; } = new(MsgId.CCMD_CROSS_ARENA, RoleCD.CrossArena, EventConst.ONPEAKARENAUPDATE);

    /// <summary>The server takes challenges between servers now.</summary>
    public bool isCrossChallenge { get; private set; }

    /// <summary>0 until the server has told it.</summary>
    public int MyRank => Classic.MyRank;
    public int MyCrossRank => Cross.MyRank;

    /// <summary>Who was challenged last, 0 for nobody.</summary>
    public uint ChanllengeRole => Classic.Challenged?.roleid ?? 0;
    public uint CrossChallengeRole => Cross.Challenged?.roleid ?? 0;
    public int CrossServerId => Cross.Challenged?.serverId ?? 0;

    protected override void Register()
    {
        On<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP, OnOpenArena);
        RegistEvent(MsgId.SCMD_REFRESH_CD_RESP, OnRefreshCd);
        On<Msg.ArenaFightList>(MsgId.SCMD_RESP_ARENA_STAET, OnArenaStart);
        RegistEvent(MsgId.SCMD_RESP_ARENA_END, OnArenaEnd);
        OnEvenEmpty<Msg.RecordInfoList>(MsgId.SCMD_RESP_ARENA_RECORD, OnArenaRecord);
        On<Msg.RecordData>(MsgId.SCMD_RESP_ARENA_REPLAY, OnArenaReplay);
        RegistEvent(MsgId.SCMD_REFRESH_CD, OnRefreshAbnormalCd);
        On<Msg.caInfo>(MsgId.SCMD_OPEN_ARENA, OnOpenCrossArena);
        On<Msg.caInfo>(MsgId.SCMD_CROSS_ARENA_REFRESH, OnOpenCrossArena);
        On<Msg.ArenaFightList>(MsgId.SCMD_CROSS_ARENA_STAET, OnCrossArenaStart);
        RegistEvent(MsgId.SCMD_CROSS_ARENA_END, OnArenaEnd);
        RegistEvent(MsgId.SCMD_CROSS_ARENA_RESET_CD, OnCrossRefreshCd);
        OnEvenEmpty<Msg.crossRecordInfoList>(MsgId.SCMD_CROSS_ARENA_RECORD_INFO, OnCrossArenaRecord);
        On<Msg.caRecordData>(MsgId.SCMD_CROSS_ARENA_RECORD_DATA, OnCrossArenaReplay);
        OnEvenEmpty<caRankList>(MsgId.SCMD_CROSS_ARENA_RANK_LIST, OnCrossArenaRank);
        On<Msg.caRecordData>(MsgId.SCMD_SERVER_ARENA_RECORD, OnServerArenaRecord);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.ArenaLog, ladder => (ladder[0] == 0 ? Classic : Cross).WasBeaten);
        ChatModule.GetSiongleton().ReplayWanted += (fight, crossId, sender) => AskReplay(new(fight, crossId), sender);
        ContactsModule.GetSiongleton().SparringBegins += StartExercise;
    }

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add(Classic.LogPath, NotifyCheckType.ArenaLog, 0);
        tree.Add(Cross.LogPath, NotifyCheckType.ArenaLog, 1);
    }

    protected override void SignedOut()
    {
        Classic.Clear();
        Cross.Clear();
        (isCrossChallenge, _asked) = (false, null);
    }

    /// <summary>The best first; null past the last.</summary>
    public ArenaEnemy? GetArenaEnemy(int index) => Classic.Enemies.ElementAtOrDefault(index);

    public ArenaEnemy? GetCrossArenaEnemy(int index) => Cross.Enemies.ElementAtOrDefault(index);

    public ArenaStubData? GetArenaEnemyStub(uint roleId) => Classic.GetArenaEnemyStub(roleId);

    public ArenaStubData? GetCrossArenaEnemyStub(uint roleId) => Cross.GetArenaEnemyStub(roleId);

    public void Challenge(LadderSide ladder, ArenaEnemy enemy)
    {
        const int request = (int)ArenaRequest.Challenge;
        ladder.Challenged = enemy;
        if (ladder.isCrossArena && !isCrossChallenge) CanvasView.Instance.AddNotice(CrossClosed);
        else if (ladder.IsResting)
        {
            CanvasView.Instance.AddNotice(ErrorConst.剛打完一場);
            ladder.OfferToGoOn();
        }
        else if (ladder.isCrossArena) Send(MsgId.CCMD_CROSS_ARENA, request, enemy.roleid, enemy.serverId);
        else if (JsonMgr.GetSingleton().Number(SendsMap) == 0) Send(MsgId.CCMD_ARENA, request, 0, (int)enemy.roleid);
        else Send(MsgId.CCMD_ARENA, MapOf(Battlefield.Duel), request, 1, (int)enemy.roleid);
    }

    static Msg.recordMapParam MapOf(Battlefield field) => new() { MapId = field.Maps[0], Fog = { field.Fog }, SoundId = field.Music };

    /// <param name="sharer">Who has shown it in the chat, out of his own log; nobody for a fight of the player's.</param>
    public void AskReplay(ArenaRecord fight, string? sharer = null)
    {
        const int request = (int)ArenaRequest.Records;
        ChatSystemMgr.Instance.isPlayback = sharer != null;
        string me = Role.Instance.RoleName;
        _asked = new(sharer ?? me, fight.Info.Name, fight.Info.Win);
        // The player sees his own fights from his side, whoever has shown them, and those of others with the winner.
        if (_asked.Other == me || _asked.Owner != me && !_asked.Won) _asked = _asked.FromOtherSide;
        if (fight.CrossId == "") Send(MsgId.CCMD_ARENA, new Msg.RecordData { Id = fight.Info.Id }, request, openWait: true);
        else Send(MsgId.CCMD_CROSS_ARENA, new Msg.caRecordId { UniqueId = fight.CrossId }, request, openWait: true);
    }

    /// <summary>Asks for the next page of the ranking between servers.</summary>
    public void AskRankPage() => Cross.Ask(ArenaRequest.Ranking, RankingsMgr.Instance.sideNum++);

    void OnOpenArena(ServerMsgObj msg, Msg.ArenaList list)
    {
        if (list.Objs.Count == 0) Log.Error("OnOpenArena Response, objs is enmpt");
        else Classic.Show(list.Rank, list.CdTime, list.Objs.Select(card => (card, card.Rank, 0u, "")));
        Classic.WasBeaten = msg.SubId == Beaten;
    }

    void OnOpenCrossArena(ServerMsgObj msg, Msg.caInfo info)
    {
        if (info.Top.Count == 0 || info.Extra.Count == 0)
        {
            Log.Error($"OnOpenCrossArena Response, {(info.Top.Count == 0 ? "Top" : "Extra")} is enmpt");
            return;
        }
        isCrossChallenge = info.Challenge;
        var places = info.Top.Concat(info.Extra);
        // Between servers an opponent goes by the id of his entry, whatever his card says.
        foreach (var place in places)
            foreach (var card in place.Obj) card.Uid = place.Uid;
        Cross.Show(info.Rank, info.CdTime,
            places.SelectMany(place => place.Obj, (place, card) => (card, place.Rank, place.ServerId, place.ServerName)));
        Cross.WasBeaten = msg.SubId == Beaten;
    }

    void OnRefreshCd(ServerMsgObj msg)
    {
        if (msg.SubId != 0) Classic.Rest(0);
    }

    void OnCrossRefreshCd(ServerMsgObj msg)
    {
        if (msg.SubId != 0) Cross.Rest(0);
    }

    void OnRefreshAbnormalCd(ServerMsgObj msg) => Classic.Rest(msg.param1);

    void OnArenaStart(Msg.ArenaFightList sides) => Start(EFightType.Arena, ChanllengeRole, GetArenaEnemyStub, sides);

    void OnCrossArenaStart(Msg.ArenaFightList sides) =>
        Start(EFightType.CrossArena, CrossChallengeRole, GetCrossArenaEnemyStub, sides);

    static void Start(EFightType type, uint foe, Func<uint, ArenaStubData?> defenceOf, Msg.ArenaFightList sides)
    {
        if (defenceOf(foe) is not { } defence)
        {
            Log.Error($"Start {type} Fight, get stub data failed, invalid uid {foe}");
            return;
        }
        var own = LineUps.Placed(sides.OwnFighters, Role.Instance.GetStubData(StubType.PVE));
        var defenders = LineUps.Placed(sides.Fighters, defence.stubData.Select(place => (place.Key, place.Value.HeroId)));
        Fights.Instance.Start(new(type, own, [defenders], Battlefield.Duel) { IsRecorded = true, Title = defence.rolename });
    }

    /// <summary>A fight between friends, for nothing.</summary>
    public static void StartExercise(Msg.ExerciseFightList sides, string? partner)
    {
        var own = LineUps.Placed(sides.OwnFighters, Role.Instance.GetStubData(StubType.PVE));
        var defenders = LineUps.Placed(sides.Fighters, sides.EnemyStub.Select(seat => (seat.Pos, seat.Heroid)));
        Fights.Instance.Start(new(EFightType.Exercise, own, [defenders], Battlefield.Duel) { IsRecorded = true, Title = partner });
    }

    static void OnArenaEnd(ServerMsgObj msg)
    {
        var (won, honour, cash) = (Fights.Instance.HasWin, (int)msg.param1, (int)msg.param2);
        Tell(EventConst.ONPVPFIGHTENDRESPONSE, won, honour, cash);
        Fights.Instance.Settle(won, new() { Type = SettlementType.PVP, Honor = honour, Cash = cash });
    }

    void OnArenaRecord(ServerMsgObj msg, Msg.RecordInfoList log) =>
        OpenLog(Classic, log.RecordList.Select(fight => new ArenaRecord(fight, HasFilm: fight.Id != 0)));

    void OnCrossArenaRecord(ServerMsgObj msg, Msg.crossRecordInfoList log) =>
        OpenLog(Cross, log.RecordList.Select((fight, place) => new ArenaRecord(new()
        {
            Id = place, Time = fight.Time, Win = fight.Win, Rank = fight.Rank,
            Name = fight.Name, FaceId = fight.FaceId, FrameId = fight.FrameId, Power = fight.Power,
        }, fight.Id, HasFilm: fight.Id != "")));

    static void OpenLog(LadderSide ladder, IEnumerable<ArenaRecord> fights)
    {
        ladder.WasBeaten = false;
        RecordCtrl.Open(fights.OrderByDescending(fight => fight.Info.Time));
    }

    void OnArenaReplay(Msg.RecordData fight) => Replay(fight.Record, EFightType.Arena);

    void OnCrossArenaReplay(Msg.caRecordData fight) => Replay(fight.Record, EFightType.CrossArena);

    static void OnServerArenaRecord(Msg.caRecordData fight) => Fights.Instance.Replay(fight.Record.Span, EFightType.Arena);

    void Replay(ByteString record, EFightType type)
    {
        var chat = ChatSystemMgr.Instance;
        (bool isShared, chat.isPlayback) = (chat.isPlayback, false);
        bool began = Fights.Instance.Replay(record.Span, isShared ? EFightType.Pve : type, _asked);
        // A fight out of the log was settled long ago, whatever its record says.
        if (began && type == EFightType.Arena) Fights.Instance.Logic.RecordDatas!.TypeId = 0;
    }

    static void OnCrossArenaRank(ServerMsgObj msg, caRankList page)
    {
        RankingsMgr.Instance.CountCrossPage(page.Items.Count);
        if (page.Items.Count == 0) EDebug.Log("跨服竞技场排行数据为空");
        if (page.Items.Count == 0 || !UIFace.GetSingleton().OpenList.Contains(UIID.PeakArenaRank)) return;
        var ranking = RankingsMgr.Instance.crossList;
        ranking.RemoveAll(row => page.Items.Any(anew => anew.RankId == row.RankId));
        ranking.AddRange(page.Items);
        ranking.Sort((a, b) => a.RankId.CompareTo(b.RankId));
        Tell(EventConst.PLAYERSINFO, ranking);
    }
}
