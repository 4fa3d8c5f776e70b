using Qingshi.Client.Heroes;

namespace Qingshi.Client.Formations;

/// <summary>A look at the heroes of a line-up.</summary>
[Screen(UIID.JourneyMatchInfo)]
public sealed class JourneyMathcInfoCtrl()
    : UICtrlBase<JourneyMatchInfoView, (List<HeroData> monsters, int select, HeroShowType heroType)>(([], 0, HeroShowType.Oneself))
{
    /// <param name="heroes">The line-up.</param>
    /// <param name="index">Whom to show first.</param>
    /// <param name="type">Where his gear and totems are looked up.</param>
    public static void Open(List<HeroData> heroes, int index, HeroShowType type = HeroShowType.Oneself) =>
        Open(UIID.JourneyMatchInfo, (heroes, index, type));

    public override void OnInit() => mView.close_btn.Closes(UIID.JourneyMatchInfo);

    public override void OnOpen()
    {
        mView.heroType = Arguments.heroType;
        mView.Open(Arguments.monsters, Arguments.select);
    }
}
