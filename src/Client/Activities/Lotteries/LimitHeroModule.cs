using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>The limited hero's windows, draws and ranking.</summary>
public sealed class LimitHeroModule : ModuleBase<LimitHeroModule>
{
    /// <summary>The player's own entry in the last ranking.</summary>
    public LimitLotteryScoreObj myRank { get; private set; } = new();

    public IReadOnlyCollection<LimitLotteryScoreObj> Ranking { get; private set; } = [];

    protected override void Register()
    {
        On<LimitLotteryScoreList>(MsgId.SCMD_LIMITHERO_SCORE, OnLimitHero);
        On<ItemCollect>(MsgId.SCMD_LIMITHERO_BUY, OnLottery);
        On<Msg.limitLotteryOpenTimeList>(MsgId.SCMD_LIMITHERO_OPEN, OpenLimitHero);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.LimitHero, () => myRank.Freetimes > 0);
        ItemWays.Supply(UIID.LimitHero, new(_ =>
            ActivityStartTimeMgr.Instance.GetActivityState(ActivityTimeType.LimitHero) ? "" : Way.NotToday));
        RecruitModule.GetSiongleton().FreeLimitDraws = () => (int)myRank.Freetimes;
    }

    protected override void AddDots(NotifyMgr tree) => tree.Add("limithero_btn", NotifyCheckType.LimitHero);

    protected override void Frame() => ActivityStartTimeMgr.Instance.Update();

    protected override void SignedOut()
    {
        (myRank, Ranking) = (new(), []);
        ActivityStartTimeMgr.Instance.Clear();
    }

    public void RefreshIntegral() => Send(MsgId.CCMD_LIMITHERO_SCORE, openWait: true);

    void OnLimitHero(LimitLotteryScoreList ranking)
    {
        myRank = ranking.List.LastOrDefault() ?? myRank;
        Ranking = [.. ranking.List.SkipLast(1)];
        Tell(EventConst.UPDATEINTEGRALINFO, Ranking.ToList());
        Tell(EventConst.SHOWIMAGE);
    }

    void OnLottery(ItemCollect drawn) => RecruitModule.GetSiongleton().ShowResults(drawn);

    void OpenLimitHero(Msg.limitLotteryOpenTimeList windows) => ActivityStartTimeMgr.Instance.SetActivityStartTime(
        new(ActivityTimeType.LimitHero, [.. windows.List.Select(window => new OpenActTime(window.StartTm, window.EndTm))]));
}
