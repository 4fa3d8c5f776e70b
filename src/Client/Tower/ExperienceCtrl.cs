using Qingshi.Client.Formations;

namespace Qingshi.Client.Tower;

/// <summary>The beacon tower: its tiers, the guardian of the next one and what he keeps.</summary>
[Screen(UIID.Tower)]
public sealed class ExperienceCtrl : UICtrlBase<ExperienceView>
{
    const int Rules = 1014, AskToSweep = 53, AskToSweepAll = 70;

    public override void OnInit()
    {
        mView.explain_obj.Get<Button>()!.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.stub_obj.Get<Button>()!.Clicked = () => StubCtrl.Open();
        mView.challenge_obj.Get<Button>()!.Clicked = TowerModule.GetSiongleton().Challenge;
        mView.sweeping_obj.Get<Button>()!.Clicked = Sweep;
    }

    public override void OnOpen() => mView.Change();

    public override void OnClose() => ExperienceMgr.Instance.EndSliding();

    /// <summary>Whoever can still climb is told that today's sweep won't wait for what he wins afterwards.</summary>
    static void Sweep()
    {
        int highest = ExperienceMgr.Instance.Highest;
        TipCtrl.Ask(highest < ExperienceMgr.MaxTierNum ? AskToSweep : AskToSweepAll, TowerModule.GetSiongleton().Sweep, null, $"{highest}");
    }
}
