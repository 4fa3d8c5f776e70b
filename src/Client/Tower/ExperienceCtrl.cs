using Qingshi.Client.Formations;

namespace Qingshi.Client.Tower;

/// <summary>The beacon tower: its tiers, the guardian of the next one and what he keeps.</summary>
[Screen(UIID.Tower)]
public sealed class ExperienceCtrl : UICtrlBase<ExperienceView>
{
    const int Rules = 1014, AskToSweep = 53;

    public override void OnInit()
    {
        mView.explain_obj.Get<Button>()!.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.stub_obj.Get<Button>()!.Clicked = () => StubCtrl.Open();
        mView.challenge_obj.Get<Button>()!.Clicked = TowerModule.GetSiongleton().Challenge;
        mView.sweeping_obj.Get<Button>()!.Clicked = Sweep;
    }

    public override void OnOpen() => mView.Change();

    public override void OnClose() => ExperienceMgr.Instance.EndSliding();

    static void Sweep() => TipCtrl.Ask(AskToSweep, TowerModule.GetSiongleton().Sweep, null, $"{ExperienceMgr.Instance.Highest}");
}
