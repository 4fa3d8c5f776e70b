using Qingshi.Client.Pve;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>An opponent as the list shows him, with his defence. The server id is 0 in the server's own arena.</summary>
public sealed record ArenaEnemy(Msg.ArenaObj Card, int Rank, int ServerId, IReadOnlyDictionary<int, HeroData> Defence)
{
    public uint RoleId => Card.Uid;

    public static ArenaEnemy Read(Msg.ArenaObj card, uint rank, uint serverId = 0) =>
        new(card, (int)rank, (int)serverId, LineUps.Read(card.Pvpdefend, card.Heros).DistinctBy(place => place.Slot).ToDictionary());

    public Matchup Preview(Action? challenge) => new(StubType.PVE, RoleId, Defence, (int)Card.FaceId, (int)Card.FrameId, (int)Card.Lv,
        Card.Nickname, Defence.Values.Sum(hero => hero.FightPower), Card.GidName) { Challenge = challenge };
}

/// <summary>What the player knows of one of the two arenas.</summary>
public sealed class LadderSide(MsgId command, RoleCD rest, string changed)
{
    /// <summary>The event that tells of a new list or cool-down.</summary>
    public string Changed => changed;

    public bool IsCross => command == MsgId.CCMD_CROSS_ARENA;

    /// <summary>0 until the server has told it.</summary>
    public int MyRank { get; private set; }

    /// <summary>The best first.</summary>
    public IReadOnlyList<ArenaEnemy> Enemies { get; private set; } = [];

    /// <summary>Who was challenged last.</summary>
    public ArenaEnemy? Challenged { get; set; }

    /// <summary>Server time from which the next challenge is allowed.</summary>
    public long RestsUntil => Role.Instance.GetRoleCd(rest);

    public bool IsResting => RestsUntil > TimeMgr.GetUtcServerTime();

    public void Ask(ArenaRequest request, int param2 = 0) =>
        Client.GetSiongleton().Send(command, subId: (int)request, param2: param2, openWait: true);

    public void Show(uint rank, long restsUntil, IEnumerable<ArenaEnemy> enemies)
    {
        (MyRank, Enemies) = ((int)rank, [.. enemies.OrderBy(enemy => enemy.Rank)]);
        Rest(restsUntil);
    }

    public void Rest(long until)
    {
        Role.Instance.SetRoleCd(rest, until);
        ZEventSystem.Dispatch(changed);
    }

    public void Clear()
    {
        (MyRank, Enemies, Challenged) = (0, [], null);
        Role.Instance.SetRoleCd(rest, 0);
    }
}
