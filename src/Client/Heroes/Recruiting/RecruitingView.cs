using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class RecruitingView : RecruitingViewBase
{
    const int Host = 10204;

    public void HeroInit() => hero_obj.Get<FigureStand>()!.Show(Cast.Find(Host));

    public override void Redraw()
    {
        GetHero();
        ShowLotteryFree();
    }

    public void ShowLotteryFree()
    {
        countdown_obj.Active = RecruitModule.FreeIn > 0;
        free_obj.Active = !countdown_obj.Active;
        // A second less, or a whole day would be written as one.
        if (countdown_obj.Active)
            Countdown.Start(highgradecountdown_txt, Role.Instance.LotteryFree + RecruitDraw.FreeEvery - 1, format: "{0} 後免費");
        updateCost();
    }

    public void GetHero()
    {
        int left = RecruitDraw.SureEvery - Role.Instance.LotNum % RecruitDraw.SureEvery;
        highgradetalent.gethero_txt.Text = left == 1 ? "本次必得3星武將" : $"再買{left}次必得3星武將";
    }

    void updateCost()
    {
        ordinarytalent.Show(RecruitPool.Ordinary, LotteryType.OrdinaryOne, LotteryType.OrdinaryTen, Begin);
        highgradetalent.Show(RecruitPool.High, LotteryType.HighOne, LotteryType.HighTen, Begin);
    }

    static void Begin(LotteryType type) => RecruitEffectCtrl.Play(() => OnLottery(type));

    static void OnLottery(LotteryType type)
    {
        if (!RecruitModule.CanPay(type)) return;
        if (RecruitDraw.Of((int)type) is { IsHigh: true } draw && !RecruitModule.IsFree(type))
            AnalyzeMgr.Instance.OnPlayerPurchase(draw.Count == 1 ? "金锭单抽" : "金锭十连抽", 1, (int)JsonMgr.GetSingleton().Number(draw.Price));
        RecruitModule.GetSiongleton().OnLottery(type);
    }
}

public sealed class RecruitPanel : RecruitPanelBase
{
    static readonly string[] s_gains = ["武將", "碎片", "道具"];

    public void Show(RecruitPool pool, LotteryType once, LotteryType tenTimes, Action<LotteryType> chosen)
    {
        var draw = RecruitDraw.Of((int)once)!;
        gift.SetInfo(draw.Gift, 1);
        gift_txt.Text = $"每次招賢附贈{ItemData.ConfigOf(draw.Gift).name}";
        odds_txt.Text = string.Join("　", JsonMgr.GetSingleton().GetRecruitOdds(pool).GroupBy(row => row.gives)
            .Select(kind => $"{s_gains[kind.Key]} {kind.Sum(row => row.chance):0.#}%"));
        var token = RecruitOffer.TokenOf(draw);
        token_txt.Text = $"持有{ItemData.ConfigOf((int)token).name} {Holdings.Of(token)} 枚";
        buyone.Show(once, RecruitModule.IsFree(once) ? "免費一次" : "招賢一次", chosen);
        buyten.Show(tenTimes, "招賢十次", chosen);
    }
}

/// <summary>A way to recruit with what it would be paid with now.</summary>
public sealed class RecruitOffer : RecruitOfferBase
{
    public static ItemID TokenOf(RecruitDraw draw) => draw.IsHigh ? ItemID.GoldRecruitItem : ItemID.RecruitItem;

    public void Show(LotteryType type, string words, Action<LotteryType> chosen)
    {
        var draw = RecruitDraw.Of((int)type)!;
        (buy_txt.Text, buy_btn.Clicked) = (words, () => chosen(type));
        if (RecruitModule.IsFree(type)) Ask(ItemID.Gold, 0);
        else if (RecruitModule.TokenFor(type) is { } token) Ask(token, draw.Count);
        else Ask(draw.IsHigh ? ItemID.Gold : ItemID.Cash, (long)JsonMgr.GetSingleton().Number(draw.Price));
    }

    public void Ask(ItemID money, long cost) => buy_btn.Offer(null, price.Show(money, cost));
}
