using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The messages of the country war.</summary>
public sealed class WarModule : ModuleBase<WarModule>
{
    const int OneRound = 0, DuelsWithJoiners = 1, TruceTip = 55;

    bool _wasAtMap;

    static WarMgr War => WarMgr.Instance;
    static UIFace Face => UIFace.GetSingleton();

    /// <summary>Not while he has left the map for another fight.</summary>
    internal static bool IsAtMap => Face.OpenList.Contains(UIID.War);

    public static void Ask(WarRequest request, int city = 0) => Send(MsgId.CCMD_WAR_REQUEST, (int)request,
        param1: request == WarRequest.March ? (uint)city : 0, param2: request == WarRequest.March ? 0 : city,
        openWait: request is not (WarRequest.Leave or WarRequest.March or WarRequest.Ranking));

    /// <summary>Opens a city's window as soon as the server has said how many stand there.</summary>
    public static void Visit(int city)
    {
        War.VisitedCity = city;
        Ask(WarRequest.City, city);
    }

    /// <summary>How many stand there by now; nobody waits for it.</summary>
    public static void Recount(int city)
    {
        if (Client.GetSiongleton().IsLogin) Send(MsgId.CCMD_WAR_REQUEST, (int)WarRequest.City, param2: city);
    }

    protected override void Register()
    {
        On<Msg.WarState>(MsgId.SCMD_WAR_STATE, onWarState);
        On<Msg.WarPlayerState>(MsgId.SCMD_WAR_PLAYER_HP, onWarInfo);
        RegistEvent(MsgId.SCMD_WAR_WATCH, onWarWatch);
        RegistEvent(MsgId.SCMD_WAR_SPEED_UP, onSpeedUp);
        RegistEvent(MsgId.SCMD_WAR_RESUSCITATE, onRevive);
        OnEvenEmpty<Msg.CityQueue>(MsgId.SCMD_WAR_INTO_LIST, onUpdateQueue);
        RegistEvent(MsgId.SCMD_WAR_OUT_LIST, onRunAway);
        RegistEvent(MsgId.SCMD_WAR_BATTLE, onWarBattle);
        RegistEvent(MsgId.SCMD_WAR_BATTLE_RESULT, onBattleOver);
        RegistEvent(MsgId.SCMD_WAR_REMOVE_TEAM, onRmoveTeam);
        RegistEvent(MsgId.SCMD_WAR_COMBOL_OVER, onCombolOver);
        RegistEvent(MsgId.SCMD_WAR_OVER, onOver);
        RegistEvent(MsgId.SCMD_WAR_CITY_A_D_NUM, onCityInfo);
        RegistEvent(MsgId.SCMD_WAR_AWARD, onWarAward);
        RegistEvent(MsgId.SCMD_WAR_OPEN, OnWarOpen);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.WarAward, HasAward);
        ItemWays.Supply(UIID.War, new(way => War.WarAward && !RobbersHave(way.Item) ? Way.TakenToday : ""));
        ChatModule.GetSiongleton().WarHeard += HearOfWar;
    }

    static void HearOfWar(bool isOpen)
    {
        War.Open = isOpen;
        War.WarAward &= isOpen;
    }

    protected override void AddDots(NotifyMgr tree) => tree.Add("War/Tools/Award", NotifyCheckType.WarAward, 0);

    protected override void SignedOut()
    {
        _wasAtMap = false;
        War.Clear();
    }

    /// <summary>He leaves the map by its own button, for his city or for another fight. From then on his army writes to him.</summary>
    protected override void Frame()
    {
        if (_wasAtMap && !IsAtMap) Ask(WarRequest.Leave);
        _wasAtMap = IsAtMap;
    }

    // The server tells of the war only to those who may join it.
    static bool HasAward() => War is { ChangesAt: > 0, WarAward: false, Open: false };

    static bool RobbersHave(int item) =>
        JsonMgr.GetSingleton().GetGradeNPCArray().Any(robber => robber.award.Any(thing => thing.item == item));

    static void onWarState(Msg.WarState state) => War.UpdateWar(state);

    static void onWarInfo(Msg.WarPlayerState team)
    {
        War.CurCity = (int)team.CurCity;
        War.LastCity = (int)team.LastCity;
        War.UpdateInfo((int)team.Score, (int)team.Hp, (int)team.MaxHp);
        SetRevival(team.Revivecd);
    }

    static void onSpeedUp() => Role.Instance.SetRoleCd(RoleCD.WarPath, 0);

    static void onRevive() => SetRevival(0);

    static void onWarWatch(ServerMsgObj msg)
    {
        if (msg.param1 == 0) Tell(EventConst.WARWATCHQUIT);
    }

    static void onUpdateQueue(ServerMsgObj msg, Msg.CityQueue queues)
    {
        if (msg.param1 != 0) War.InitCityQueue(queues);
        else War.UpdateCityQueue(queues, onlyDelete: false);
    }

    static void onRunAway(ServerMsgObj msg)
    {
        if (msg.param1 > 0) War.CurCity = (int)msg.param1;
        Ask(WarRequest.Watch, (int)msg.param1);
    }

    static void onWarBattle(ServerMsgObj msg)
    {
        if (msg.body == null) return;
        if (msg.SubId == OneRound)
        {
            Tell(EventConst.WARUPDATEFIGHT, Msg.WarRound.Parser.ParseFrom(msg.body));
            return;
        }
        var fight = Msg.WarFight.Parser.ParseFrom(msg.body);
        Tell(EventConst.WARCREATEFIGHT, fight);
        if (fight.Queue.Count > 0) War.UpdateCityQueue(fight.Queue[0], onlyDelete: msg.SubId != DuelsWithJoiners);
    }

    static void onBattleOver(ServerMsgObj msg)
    {
        if (msg.SubId != 0) ShowResult(msg, true, () => WarSuccessCtrl.Open(War.CurCity));
        else ShowResult(msg, false, () => Face.Open(UIID.WarFailed));
    }

    static void onCombolOver(ServerMsgObj msg) => ShowResult(msg, true, () => WarCombolCtrl.Open(isAttack: msg.SubId != 0));

    static void onRmoveTeam(ServerMsgObj msg) => Tell(EventConst.ONWARSPEEDOVER, msg.SubId);

    static void onOver() => Tell(EventConst.WARWATCHQUIT);

    static void onCityInfo(ServerMsgObj msg) => Tell(EventConst.ONWATCHCITYINFO, (int)msg.SubId, (int)msg.param1, (int)msg.param2);

    static void onWarAward(ServerMsgObj msg)
    {
        bool wasOpen = War.Open;
        War.ChangesAt = msg.param2 == 0 ? WarMgr.Someday : TimeMgr.GetUtcServerTime() + msg.param2;
        (War.WarAward, War.Open) = (msg.SubId != 0, msg.param1 == 1);
        if (wasOpen && !War.Open && IsAtMap) TellTruce();
    }

    /// <summary>Whoever storms a city finds himself at home from one second to the next. He reads it there: the siege is over.</summary>
    static void TellTruce()
    {
        Tell(EventConst.WARWATCHQUIT);
        TipCtrl.AskWhile(() => !War.Open, TruceTip, () => Face.Open(UIID.WarAward),
            War.GetCityCapture((int)WarOwner.Wei), War.GetCityCapture((int)WarOwner.Shu), War.GetCityCapture((int)WarOwner.Wu),
            War.WarAward ? "今日的封賞已經領過了。" : "今日的封賞可以領了。");
    }

    static void OnWarOpen() => Tell(EventConst.ONWARENTER);

    static void SetRevival(long time)
    {
        Role.Instance.SetRoleCd(RoleCD.WarRevive, time);
        Tell(EventConst.ONWARREVIVECD);
    }

    /// <summary>A team fights on when its player has gone home from the map; he isn't disturbed by it there.</summary>
    static void ShowResult(ServerMsgObj msg, bool success, Action show)
    {
        if (!IsAtMap) return;
        foreach (var older in (UIID[])[UIID.WarSuccess, UIID.WarFailed, UIID.WarFightCombol]) Face.Close(older);
        show();
        WarFightResultCtrl.Open(success, (int)msg.param1, (int)msg.param2);
    }
}
