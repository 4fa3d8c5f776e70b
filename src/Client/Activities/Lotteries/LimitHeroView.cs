using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

public sealed class LimitHeroView : LimitHeroViewBase
{
    const int FreeDraws = 2384;

    RowPool<IntegralRankView> _ranks = null!;
    RowPool<LimitHeroAwardView> _brackets = null!;
    OpenActTime? _window;
    int[] heroList = [];
    int idxHero;
    long _left;
    bool _hasDrawn;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        (_ranks, _brackets) = (new(integralRank), new(awardItem));
        left_btn.Clicked = () => CreatHero(idxHero - 1);
        right_btn.Clicked = () => CreatHero(idxHero + 1);
        herodetail_btn.Clicked = () => HeroDetail.Open(heroList[idxHero], EHEROSHOWTYPE.OnlyShow);
    }

    public void InitLimitHeroInfo()
    {
        (_window, _left, _hasDrawn) = (ActivityStartTimeMgr.Instance.Running(ActivityTimeType.LimitHero), -1, false);
        int window = ActivityRules.LimitHeroWindow(DateOnly.FromDateTime(TimeMgr.GetServerTime()));
        heroList = Tables.Featured(window);
        CreatHero(0);
        _brackets.Show(Tables.GetLimitHeroArray(), (row, bracket) => row.AwardInfo(bracket, window));
    }

    public override void Redraw() => UpdateIntegralInfo(LimitHeroModule.GetSiongleton().Ranking);

    public void UpdateIntegralInfo(IReadOnlyCollection<LimitLotteryScoreObj> ranking)
    {
        var own = LimitHeroModule.GetSiongleton().myRank;
        _hasDrawn |= own.Score > 0; // when the window ends, the ranking may be that of the next already
        _ranks.Show(ranking, (row, entry) => row.SetInfo(entry, isOwn: entry.Uid == own.Uid));
        none_txt.Node.Active = ranking.Count == 0;
        (rank_txt.Text, integral_txt.Text) = (own.Rank == 0 ? "未上榜" : $"{own.Rank}", Util.Amount(own.Score));
        free_txt.Text = Tables.Text(FreeDraws, own.Freetimes);
        one_btn.Offer(null, oneprice.Show(ItemID.Gold, own.Freetimes > 0 ? 0 : (long)Tables.Number(ActivityRules.LimitOnePrice)));
        ten_btn.Offer(null, tenprice.Show(ItemID.Gold, (long)Tables.Number(ActivityRules.LimitTenPrice)));
        (free_txt.Node.Active, oneprice.Node.Active) = (own.Freetimes > 0, own.Freetimes < 1);
    }

    void CreatHero(int index)
    {
        idxHero = (index + heroList.Length) % heroList.Length;
        var hero = Tables.GetHeroByID(heroList[idxHero])!;
        showhero.Show(hero.ID);
        (heroname_txt.Text, role_txt.Text) = (hero.name, idxHero == 0 ? "本週主打" : "同場登場");
        star_obj.Get<StarView>()!.SetStar(hero.initstar);
    }

    protected override void Frame() => RemainingTime();

    void RemainingTime()
    {
        long left = Math.Max(0, (_window?.EndTime ?? 0) - TimeMgr.GetUtcServerTime());
        if (left == _left) return;
        time_txt.Text = $"距離結算 {TimeMgr.SecondsDayString(_left = left)}";
        if (left > 0) return;
        CanvasView.Instance.AddNotice("本週的限時名將已經結束" + (_hasDrawn ? "，名次獎勵隨信送到。" : "。"), 0);
        UIFace.GetSingleton().Close(UIID.LimitHero);
    }
}

public sealed class IntegralRankView : IntegralRankViewBase
{
    public void SetInfo(LimitLotteryScoreObj entry, bool isOwn) =>
        (rank_txt.Text, name_txt.Text, integral_txt.Text, own_obj.Active) = ($"{entry.Rank}", entry.Name, Util.Amount(entry.Score), isOwn);
}

public sealed class LimitHeroAwardView : LimitHeroAwardViewBase
{
    const int EverybodyElse = 2385;

    /// <param name="window">The number of the week, whose hero is among the rewards.</param>
    public void AwardInfo(LimitHero bracket, int window)
    {
        var tables = JsonMgr.GetSingleton();
        rank_txt.Text = bracket.rank1 < 0 ? tables.Text(EverybodyElse)
            : bracket.rank1 == bracket.rank2 && bracket.rank1 > 0 ? $"第{bracket.rank1}名" : $"第{bracket.rank1}-{bracket.rank2}名";
        rewards.Show(tables.RewardsOf(bracket, window).AsItems());
    }
}
