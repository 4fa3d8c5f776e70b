using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Tables.SevenActivityType;

namespace Qingshi.Client.Activities;

/// <summary>The claims of the first week, its ranking and its red dots.</summary>
public sealed class SevendaysModule : ModuleBase<SevendaysModule>
{
    /// <summary>The day of login whose answer is awaited.</summary>
    int? _claimedDay;

    static SevendaysMgr Week => SevendaysMgr.Instance;

    protected override void Register()
    {
        On<war_rank>(MsgId.SCMD_SEVENDAYS_RANKING, OnSevendaysRanking);
        RegistEvent(MsgId.SCMD_SEVENDAYS_AWARD, OnSevendaysAward);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Sevendays, HasAward);
        ItemWays.Supply(UIID.Award, new(WhyNoGift));
        ZEventSystem.Register(EventConst.ONGETREGISTERSKY, this, nameof(OnGetRegisterSky));
    }

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add("Activity/SevenDays", NotifyCheckType.Sevendays, ActivityModule.Any);
        SevendaysMgr.SetNotifyNode(tree);
        foreach (var (day, button) in SevenActivityView.Days.Index())
            tree.Add($"Sevendays/Hebdomad/{button}", NotifyCheckType.Sevendays, (int)qitiandenglu, day);
    }

    protected override void SignedOut()
    {
        _claimedDay = null;
        Week.Clear();
    }

    static string WhyNoGift(Way way)
    {
        var days = JsonMgr.GetSingleton().GetAwardArray().Where(day => day.award.Any(gift => gift.item == way.Item))
            .Select(day => (day.id, State: Role.Instance.Seven.ElementAtOrDefault(day.id - 1))).ToArray();
        return days.Any(day => day.State == DayState.Claimable) ? ""
            : days.FirstOrDefault(day => day.State == DayState.Unmet) is { id: > 0 and var later } ? $"第{later}天登入" : Way.Taken;
    }

    static bool HasAward(long[] parameters) => Role.Instance.HasOpen(GameFunction.FirstWeek) && parameters switch
    {
        [(long)qitiandenglu, var day] => Role.Instance.Seven.ElementAtOrDefault((int)day) == DayState.Claimable,
        [ActivityModule.Any] =>
            Role.Instance.Seven.Contains(DayState.Claimable) || Enum.GetValues<SevenActivityType>().Any(SevendaysMgr.isAward),
        _ => SevendaysMgr.isAward((SevenActivityType)parameters[0]),
    };

    public void ClaimLoginDay(int day)
    {
        _claimedDay = day;
        Send(MsgId.CCMD_ROLE_SEVENDAYS, day, openWait: true);
    }

    public void Claim(SevenActivityType type, int day)
    {
        Week.NecAactivityAwardType = type;
        Send(MsgId.CCMD_SEVENDAYS_AWARD, 0, (uint)type, day, openWait: true);
    }

    public void AskRanking() => Send(MsgId.CCMD_SEVENDAYS_RANKING);

    public void OnGetRegisterSky()
    {
        if (_claimedDay is not { } day || day >= Role.Instance.Seven.Count) return;
        (_claimedDay, Role.Instance.Seven[day]) = (null, DayState.Claimed);
        Report("七天登录", day);
        Report("七天登录汇总", "七天登录");
        var gifts = JsonMgr.GetSingleton().GetAwardArrayID(day + 1)?.award ?? [];
        ItemMgr.Instance.OpenAcquisition([.. gifts.Select(gift => new Item { ItemID = gift.item, ItemNum = gift.num })]);
    }

    void OnSevendaysRanking(war_rank ranking)
    {
        Week.RankData = ranking;
        Tell(EventConst.UPDATERANKINGGENERATE);
    }

    void OnSevendaysAward()
    {
        List<int> states = [.. SevendaysMgr.RecordOf(Week.NecAactivityAwardType)?.State ?? []];
        switch (Week.NecAactivityAwardType)
        {
            case lianxuchongzhi:
                Report("七天连续充值", states.Count);
                Report("七天连续充值汇总", "七天连续充值");
                break;
            case tianxiadiyi: Report("七天战力排行", states.Count); break;
            case chongjikuanghuan: Report("冲级狂欢", states.Count); break;
            case qitianchaozhi: Report("七天超值购买", states.LastIndexOf(DayState.Claimed) + 1); break;
        }
        EDebug.LogFormat("收到七日目标奖励回复：{0}", Week.NecAactivityAwardType);
    }

    static void Report(string name, object key) => AnalyzeMgr.Instance.Record(name, ($"{key}", 1));
}
