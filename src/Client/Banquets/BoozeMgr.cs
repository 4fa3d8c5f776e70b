using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Banquets;

/// <summary>How long a feast lasts, in hours; none stands for a recall.</summary>
public enum BoozeType { Zero, Four, Eight, Twelve, TwentyFour }

/// <summary>One seat at the banquet.</summary>
/// <param name="HeroId">0 while it is empty.</param>
/// <param name="StartTime">The server's second at which the feast ends.</param>
public sealed record BoozeDataMgr(int idx, int HeroId = 0, int Type = 0, long StartTime = 0)
{
    public bool isEnd => HeroId != 0 && StartTime <= TimeMgr.GetUtcServerTime();
    public int OpenLevel => BanquetRules.OpenLevel(JsonMgr.GetSingleton(), idx);
    public bool isOpen => Role.Instance.Level >= OpenLevel;
    public string colour => JsonMgr.GetSingleton().GetDinnerConfigValue(Type)?.color ?? "ffffff";
}

/// <summary>The six seats of the player's heroes, and the guest's.</summary>
public sealed class BoozeMgr : Singleton<BoozeMgr>
{
    /// <summary>When the next feast ends that hasn't lit its dot yet.</summary>
    long _nextEnd = long.MaxValue;

    public List<BoozeDataMgr> BoozeDatas { get; private set; } = [];

    /// <summary>What the screen sounds at its next drawing: 1 a hero has sat down, -1 one was recalled.</summary>
    public int isDinner { get; set; }

    /// <summary>The seat for which a hero is being chosen.</summary>
    public int Order { get; set; }

    /// <summary>The hero whose recall isn't answered yet.</summary>
    public int RecallID { get; private set; }

    public BoozeDataMgr GetBoozeData(int id) => BoozeDatas.ElementAtOrDefault(id) ?? new(id);

    /// <summary>Where this hero of the player's sits. A guest who looks like him is somebody else.</summary>
    public BoozeDataMgr? GetOutHeroId(int heroId) => BoozeDatas.Find(seat => seat.HeroId == heroId && seat.idx != BanquetRules.GuestSeat);

    public bool isGet(int idx) => GetBoozeData(idx).isEnd;

    public bool isLeisure(int idx) =>
        idx < Math.Min(BoozeDatas.Count, BanquetRules.GuestSeat) && BoozeDatas[idx] is { HeroId: 0, isOpen: true };

    public void SetBoozeDataMsg(BoozeMsg message)
    {
        BoozeDatas = [.. message.BoozeList.Select((seat, i) => new BoozeDataMgr(i, seat.HeroId, seat.Type, seat.StartTime))];
        RecallID = 0;
        ZEventSystem.Dispatch(EventConst.ONSPECIAL, GetBoozeData(BanquetRules.GuestSeat).HeroId);
        Changed();
    }

    /// <summary>Seats him at once if the player can pay, and asks the server.</summary>
    public void SetBoozeData(int id, int hero, DinnerConfiginit feast)
    {
        if (id >= BoozeDatas.Count) return;
        if (feast.payfor is [var item, var price] && Shortage.LeadOn(new Price(item, price))) return;
        (BoozeDatas[id], isDinner, RecallID) = (new(id, hero, feast.ID, TimeMgr.GetUtcServerTime() + feast.time), 1, 0);
        Send((BoozeType)feast.ID, hero, id);
        Changed();
    }

    public void Recall(BoozeDataMgr seat)
    {
        RecallID = seat.HeroId;
        Send(BoozeType.Zero, seat.HeroId, seat.idx);
    }

    /// <summary>The server has agreed to the last change.</summary>
    public void SetRecall()
    {
        if (RecallID != 0 && GetOutHeroId(RecallID) is { } seat) (BoozeDatas[seat.idx], isDinner) = (new(seat.idx), -1);
        RecallID = 0;
        Changed();
    }

    public void Send(BoozeType type, int heroid, int idx) =>
        Client.GetSiongleton().Send(MsgId.CCMD_BANQUET_CHANGE, (int)type, (uint)heroid, idx, openWait: false);

    /// <summary>Notices that a feast has ended.</summary>
    public void BoozrTime()
    {
        if (_nextEnd <= TimeMgr.GetUtcServerTime()) Changed();
    }

    /// <summary>The red dots.</summary>
    public static void SetActivity(NotifyMgr tree)
    {
        string[] places = ["zero", "one", "two", "three", "four", "five", "Hero_img"];
        foreach (var (seat, place) in places.Index()) tree.Add($"RecruitList/Booze/{place}", NotifyCheckType.Booze, seat);
    }

    public void Clear() => (BoozeDatas, Order, RecallID, isDinner, _nextEnd) = ([], 0, 0, 0, long.MaxValue);

    void Changed()
    {
        _nextEnd = BoozeDatas.Where(seat => seat.HeroId != 0 && !seat.isEnd).Min(seat => (long?)seat.StartTime) ?? long.MaxValue;
        ZEventSystem.Dispatch(EventConst.SETBOOZEVIEW);
    }
}
