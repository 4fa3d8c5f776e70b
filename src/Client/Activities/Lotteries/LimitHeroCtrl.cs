using Qingshi.Client.Heroes;
using Qingshi.Client.Players;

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
        mView.one_btn.Clicked = () => RecruitEffectCtrl.Play(() => Buy(LotteryType.HighOne));
        mView.ten_btn.Clicked = () => RecruitEffectCtrl.Play(() => Buy(LotteryType.HighTen));
    }

    public override void OnOpen() => mView.InitLimitHeroInfo();

    public override void Ask() => Lottery.RefreshIntegral();

    public override void OnClose() => (Role.Instance.limitHeroType, Role.Instance.isLimitHero) = (LotteryType.None, false);

    static void Buy(LotteryType type)
    {
        if (!UIFace.GetSingleton().GetCtrl(UIID.LimitHero)!.IsOpen()) return;
        RecruitModule.GetSiongleton().BuyLimitHero(type);
    }
}
