using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>The player's mines: held points with their garrisons, and the point he is busy with.</summary>
public sealed class VeinMgr : Singleton<VeinMgr>
{
    const int BlockSize = 10_000, FirstBlock = 1;

    /// <summary>The points on show.</summary>
    public readonly List<mineralVeinObj> mineralVeins = [];

    /// <summary>All points that the player holds.</summary>
    public readonly List<mineralVeinObj> mineralStub = [];

    public List<string> MineralVeinLog = [];

    /// <summary>The point that was last tapped.</summary>
    public int MineID;

    /// <summary>The point in question is the player's already.</summary>
    public bool isAlteration;

    /// <summary>The garrison that is being edited.</summary>
    public List<(int Slot, int Hero)> _MineStub = [];

    /// <summary>The card of the player who holds a point came.</summary>
    public event Action<Msg.ArenaObj>? Seen;

    /// <summary>A garrison that waits to be sent to its point.</summary>
    public mineralVeinObj? NowMineralVeinObj
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            _MineStub.Clear();
            _MineStub.AddRange(value.Stub.Select(seat => (seat.Pos, seat.Heroid)));
        }
    }

    public void SetMineralData(mineralVeinList msg)
    {
        foreach (var list in (ReadOnlySpan<List<mineralVeinObj>>)[mineralVeins, mineralStub])
        {
            list.Clear();
            list.AddRange(msg.Obj);
        }
        Refresh(msg.Obj is [var first, ..] ? JsonMgr.GetMinePage((int)first.MineralId) : 1);
    }

    public void SetSingleMine(mineralVeinObj point)
    {
        foreach (var list in (ReadOnlySpan<List<mineralVeinObj>>)[mineralVeins, mineralStub])
        {
            int place = list.FindIndex(held => held.MineralId == point.MineralId);
            if (place < 0) list.Add(point);
            else list[place] = point;
        }
    }

    /// <summary>The garrison of the point in question has left.</summary>
    public void SetVeinStub()
    {
        mineralVeins.RemoveAll(held => held.MineralId == MineID);
        mineralStub.RemoveAll(held => held.MineralId == MineID);
        UIFace.GetSingleton().Close(UIID.JourneyMonsterStub);
        Refresh(JsonMgr.GetMinePage(MineID));
    }

    /// <summary>The points of a page are others now.</summary>
    public static void Refresh(int page)
    {
        ZEventSystem.Dispatch(EventConst.SETVEINUI, page);
        ZEventSystem.Dispatch(EventConst.SETGEMVIEW);
    }

    public void ShowHolder(Msg.ArenaObj card) => Seen?.Invoke(card);

    /// <summary>0 stands for the point in question.</summary>
    public mineralVeinObj? GetMineralVeinObjData(int id) => mineralVeins.Find(point => point.MineralId == (id == 0 ? MineID : id));

    /// <summary>Only the first kind of mine has points to show.</summary>
    public List<mineralVeinObj> GetMineralPage(int type, int page)
    {
        mineralVeins.Clear();
        if (type == FirstBlock) mineralVeins.AddRange(mineralStub.FindAll(point => point.MineralId / BlockSize == FirstBlock));
        return mineralVeins;
    }

    public bool isMining(int heroId) => mineralStub.Exists(point => point.Stub.Any(seat => seat.Heroid == heroId));

    /// <summary>Whether a held point has gems to fetch or, with <paramref name="subscript1"/>, a point could be taken.</summary>
    public bool isRedDot(int subscript, int subscript1)
    {
        if (!Role.Instance.HasOpen(GameFunction.Mines)) return false;
        if (subscript1 != 0) return mineralStub.Count < subscript;
        return mineralStub.ElementAtOrDefault(subscript) is { } point && OutputOf(point) > 0;
    }

    /// <summary>The units that wait in a held point.</summary>
    public static int OutputOf(mineralVeinObj point) => JsonMgr.GetSingleton().GetMineDataByID((int)point.MineralId) is { } row
        ? JsonMgr.GetSingleton().MineOutput(row, TimeMgr.GetUtcServerTime() - (long)point.TimeReceive)
        : 0;

    /// <summary>Who guards a mine comes first among the owned heroes.</summary>
    public static int MineStubDelegate(HeroData a, HeroData b)
    {
        if (!a.UnLock || !b.UnLock) return HeroMgr.HeroSortDelegate(a, b);
        return (b.isMining, b.Level, b.Star, a.HeroId).CompareTo((a.isMining, a.Level, a.Star, b.HeroId));
    }

    public void Clear()
    {
        mineralVeins.Clear();
        mineralStub.Clear();
        MineralVeinLog.Clear();
        (MineID, NowMineralVeinObj, isAlteration, _MineStub) = (0, null, false, []);
    }
}
