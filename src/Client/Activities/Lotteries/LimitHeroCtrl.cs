using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The lottery of the week's hero, with its ranking by points. It closes with its window.</summary>
[Screen(UIID.LimitHero)]
public sealed class LimitHeroCtrl : UICtrlBase<LimitHeroView>
{
    const int Rules = 1027;

    static LimitHeroModule Lottery => LimitHeroModule.GetSiongleton();

    public override void OnInit()
    {
        mView.rule_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.refresh_btn.Clicked = Lottery.RefreshIntegral;
        mView.one_btn.Clicked = () => Draw(LotteryType.HighOne, Lottery.myRank.Freetimes > 0 ? 0 : Price(ActivityRules.LimitOnePrice));
        mView.ten_btn.Clicked = () => Draw(LotteryType.HighTen, Price(ActivityRules.LimitTenPrice));
    }

    public override void OnOpen() => mView.InitLimitHeroInfo();

    public override void Ask() => Lottery.RefreshIntegral();

    public override void OnClose() => (Role.Instance.limitHeroType, Role.Instance.isLimitHero) = (LotteryType.None, false);

    internal static int Price(int number) => (int)JsonMgr.GetSingleton().Number(number);

    static void Draw(LotteryType type, int price)
    {
        if (Holdings.ToPay(ItemID.Gold) < price) CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
        else RecruitEffectCtrl.Play(() => Buy(type));
    }

    static void Buy(LotteryType type)
    {
        if (!UIFace.GetSingleton().GetCtrl(UIID.LimitHero)!.IsOpen()) return;
        RecruitModule.GetSiongleton().BuyLimitHero(type);
    }
}
