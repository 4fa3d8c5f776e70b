using JsonData;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>Today's chain of gifts for staying online.</summary>
public sealed class OnLineMgr : Singleton<OnLineMgr>
{
    /// <summary>The gift that is counted down; after the last one it stays, to name the chain.</summary>
    public OnLine? onLine { get; private set; }

    /// <summary>The second at which it can be claimed.</summary>
    public long getTime { get; private set; }

    /// <summary>The second at which a gift of the chain can be claimed: all count the same stay.</summary>
    public long DueAt(OnLine gift) => getTime + gift.time - (onLine?.time ?? 0);

    public bool IsDue => Role.Instance.OnLine && getTime <= TimeMgr.GetUtcServerTime();

    /// <summary>The gifts of the chain, those that were claimed last.</summary>
    public IEnumerable<OnLine> onLineList => GetAwardByLv(onLine?.min_lvl ?? Role.Instance.Level).OrderBy(IsTaken);

    static IEnumerable<OnLine> GetAwardByLv(int level) =>
        JsonMgr.GetSingleton().GetOnLineArray().Where(gift => gift.min_lvl <= level && level <= gift.max_lvl);

    public bool IsTaken(OnLine gift) => !Role.Instance.OnLine || gift.id < onLine?.id;

    /// <summary>The list begins with the current gift; an empty one ends the chain.</summary>
    public void SyncOnLineList(IList<onlineAwardItem> list)
    {
        var gift = list.Count > 0 ? JsonMgr.GetSingleton().GetOnLineById((int)list[0].Id) : null;
        Role.Instance.OnLine = gift != null;
        if (gift != null) (onLine, getTime) = (gift, TimeMgr.GetUtcServerTime() + gift.time - list[0].Value);
    }

    public void ClearOnLine() => (onLine, getTime, Role.Instance.OnLine) = (null, 0, false);
}
