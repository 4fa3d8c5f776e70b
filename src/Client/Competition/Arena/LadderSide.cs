using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>What the player knows of one of the two arenas.</summary>
public sealed class LadderSide(MsgId command, RoleCD rest, string changed)
{
    const int AskToClear = 10;

    Dictionary<uint, ArenaStubData> _arenaStub = [];

    public bool isCrossArena => command == MsgId.CCMD_CROSS_ARENA;

    /// <summary>Of the red dot at the log of this arena.</summary>
    public string LogPath => isCrossArena ? "WarSituation/PeakArena/fightlog_btn" : "Challenge/Arena/fightlog_btn";

    /// <summary>0 until the server has told it.</summary>
    public int MyRank { get; private set; }

    /// <summary>The best first.</summary>
    public IReadOnlyList<ArenaEnemy> Enemies { get; private set; } = [];

    /// <summary>Somebody took the player's rank, and he hasn't looked at his log since.</summary>
    public bool WasBeaten { get; set; }

    /// <summary>Who was challenged last.</summary>
    public ArenaEnemy? Challenged { get; set; }

    /// <summary>Server time from which the next challenge is allowed.</summary>
    public long nextChanllengeTime => Role.Instance.GetRoleCd(rest);

    public bool IsResting => nextChanllengeTime > TimeMgr.GetUtcServerTime();

    public void Ask(ArenaRequest request, int param2 = 0) =>
        Client.GetSiongleton().Send(command, subId: (int)request, param2: param2, openWait: true);

    /// <summary>For gold the next challenge is allowed at once.</summary>
    public void OfferToGoOn() => TipCtrl.AskWhile(() => IsResting, AskToClear,
        () => Ask(ArenaRequest.ClearCoolDown), JsonMgr.GetSingleton().Number(ArenaRules.ClearingPrice));

    public ArenaStubData? GetArenaEnemyStub(uint roleId) => _arenaStub.GetValueOrDefault(roleId);

    public void Show(uint rank, long restsUntil, IEnumerable<(Msg.ArenaObj Card, uint Rank, uint ServerId, string Server)> opponents)
    {
        var places = opponents.DistinctBy(place => place.Card.Uid).OrderBy(place => place.Rank).ToArray();
        MyRank = (int)rank;
        Enemies = [.. places.Select(place => new ArenaEnemy(place.Card, place.Rank, place.ServerId, place.Server))];
        _arenaStub = places.Select(place => place.Card).Where(IsWhole).ToDictionary(card => card.Uid, card => new ArenaStubData(card));
        Rest(restsUntil);
    }

    /// <summary>A card without a hero for each of its seats stays in the list, but can't be challenged.</summary>
    bool IsWhole(Msg.ArenaObj card)
    {
        if (card.Heros.TakeWhile(hero => hero.HeroObj.Count > 0).Count() >= card.Pvpdefend.Count) return true;
        Log.Error($"{(isCrossArena ? "跨服竞技场" : "竞技场")}敌人列表数据出错， 错误的 UID {card.Uid}, 请联系服务器");
        return false;
    }

    public void Rest(long until)
    {
        Role.Instance.SetRoleCd(rest, until);
        ZEventSystem.Dispatch(changed);
    }

    public void Clear()
    {
        (MyRank, Enemies, _arenaStub, Challenged, WasBeaten) = (0, [], [], null, false);
        Role.Instance.SetRoleCd(rest, 0);
    }
}
