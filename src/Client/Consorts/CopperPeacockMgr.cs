using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

/// <summary>The consorts, and what they give to every hero together.</summary>
public sealed class CopperPeacockMgr : Singleton<CopperPeacockMgr>
{
    /// <summary>With these the screen is asked to draw again whom it shows, or to show the one that comes along.</summary>
    public const int Redraw = -1, ShowHer = 0;

    const int ProposedSound = 100632, AcceptedSound = 100633, ResetSound = 100634;

    public Dictionary<int, PeacockData> PeacockDataDic { get; } = [];

    /// <summary>The red dot: there is somebody to visit.</summary>
    public bool isUnlockBeauty { get; set; }

    /// <summary>The last request accepted a result.</summary>
    public bool isAscension { get; set; }

    public IEnumerable<PeacockData> Unlocked => GetPeacockDataDic().Values.Where(consort => consort.isUnlock);

    /// <summary>Those who count: none before the terrace opens.</summary>
    public Dictionary<int, PeacockData> GetPeacockDataDic() => Role.Instance.HasOpen(GameFunction.Consorts) ? PeacockDataDic : [];

    public PeacockData? GetPeacockData(int id) => PeacockDataDic.GetValueOrDefault(id);

    public AttrMap SumUpAttr()
    {
        AttrMap sum = [];
        foreach (var consort in Unlocked) sum.Plus(consort.NowPeacockattr);
        return sum;
    }

    /// <summary>The first list lights the dot when somebody can be cultivated, a later one when somebody has arrived.</summary>
    public void SetInit(CopperPeacoc list)
    {
        bool isFirst = PeacockDataDic.Count == 0;
        isUnlockBeauty |= list.Peacocks.Any(info => info.Enable && GetPeacockData((int)info.Id) is { isUnlock: false });
        foreach (var info in list.Peacocks) Merge(info);
        if (isFirst) isUnlockBeauty = Unlocked.Any(consort => !consort.isFull);
        ZEventSystem.Dispatch(EventConst.PEACOCKASSIGN, Redraw, null);
    }

    /// <param name="isthat">She was reset.</param>
    public void SetSingleData(PeacockInfo info, bool isthat)
    {
        var consort = Merge(info);
        SoundMgr.Instance.PlaySound(isthat ? ResetSound : isAscension ? AcceptedSound : ProposedSound);
        ZEventSystem.Dispatch(EventConst.PEACOCKASSIGN, isthat ? Redraw : ShowHer, consort);
    }

    public void Clear()
    {
        PeacockDataDic.Clear();
        isUnlockBeauty = false;
    }

    /// <summary>One whom the tables don't know is passed over.</summary>
    PeacockData? Merge(PeacockInfo info)
    {
        if (JsonMgr.GetSingleton().GetCopperPeacockById((int)info.Id) == null) return null;
        if (GetPeacockData((int)info.Id) is not { } known) return PeacockDataDic[(int)info.Id] = new(info);
        known.Setdata(info);
        return known;
    }
}
