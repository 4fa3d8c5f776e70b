namespace Qingshi.Client.Heroes;

/// <summary>The cards of all heroes, and how many of them the player has.</summary>
[Screen(UIID.RecruitingProbability)]
public sealed class ProbabilityCtrl : UICtrlBase<ProbabilityView>
{
    public override void OnOpen() => mView.ShowHero();
}
