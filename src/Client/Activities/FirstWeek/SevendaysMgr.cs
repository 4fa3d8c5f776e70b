using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Activities;

/// <summary>Reads the records of the first week, and holds its ranking.</summary>
public sealed class SevendaysMgr : Singleton<SevendaysMgr>
{
    const int LastDayCounted = 11;

    /// <summary>What was claimed last, for the answer names nothing.</summary>
    public SevenActivityType NecAactivityAwardType { get; set; } = qitiandenglu;

    public war_rank RankData { get; set; } = new();

    /// <summary>Null for an event that has none, or that is gone.</summary>
    public static Msg.SevenDays? RecordOf(SevenActivityType type) => type switch
    {
        lianxuchongzhi => Role.Instance.TopUp,
        tianxiadiyi => Role.Instance.ActivityPower,
        chongjikuanghuan => Role.Instance.ActivityLevel,
        qitianchaozhi => Role.Instance.SevenDaysOverflow,
        _ => null,
    };

    public static (long, long)? Window(SevenActivityType type) => RecordOf(type) is { } record ? (record.StartTime, record.EndTime) : null;

    /// <summary>One of <see cref="DayState"/>.</summary>
    public static int GetActivityState(Msg.SevenDays? record, int index, SevenActivityType type) =>
        record == null || record.EndTime < TimeMgr.GetUtcServerTime() ? DayState.Over
        : index < record.State.Count ? record.State[index]
        : type < qitianchaozhi ? DayState.NotOpen : DayState.Unmet;

    public static int StateOf(SevenActivityType type, int index) => GetActivityState(RecordOf(type), index, type);

    public static bool isAward(SevenActivityType type) =>
        RecordOf(type) is { } record && record.EndTime >= TimeMgr.GetUtcServerTime() && record.State.Contains(DayState.Claimable);

    /// <summary>Its races have left, and each day's gift was taken.</summary>
    public static bool IsOver =>
        RecordOf(qitianchaozhi) == null && Role.Instance.Seven is [_, ..] days && days.TrueForAll(state => state == DayState.Claimed);

    /// <summary>1 on the first day.</summary>
    public static int GetSkyNum() =>
        Math.Clamp((TimeMgr.GetServerTime().Date - TimeMgr.Utc2DateTime(Role.Instance.OpenAreaTime).Date).Days + 1, 0, LastDayCounted);

    /// <summary>The bargain on show: the first that can be bought, else the last before a day that hasn't come.</summary>
    public static int BargainDay(IList<int> states) => Enumerable.Range(0, Math.Max(0, states.Count - 1))
        .FirstOrDefault(day => states[day] == DayState.Claimable || states[day + 1] == DayState.Unmet);

    /// <summary>The red dots of the four races.</summary>
    public static void SetNotifyNode(NotifyMgr tree)
    {
        foreach (var race in (SevenActivityType[])[lianxuchongzhi, tianxiadiyi, chongjikuanghuan, qitianchaozhi])
            tree.Add($"Sevendays/{race}", NotifyCheckType.Sevendays, (int)race);
    }

    public rank_item? GetRankData(int place) => RankData.RankList.ElementAtOrDefault(place);

    public void Clear() => (RankData, NecAactivityAwardType) = (new(), qitiandenglu);
}
