using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>Brings the pending lessons from the server, and the moments at which one may be due.</summary>
public sealed class GuideModule : ModuleBase<GuideModule>
{
    bool _wasSettled;

    static GuideBehaviour Driver => GuideBehaviour.Instance;

    static IUICtrl Match => UIFace.GetSingleton().GetCtrl(UIID.Match)!;

    protected override void Register() => On<GuideGroupSync>(MsgId.SCMD_GUIDE_SYNC, OnGuideSync);

    protected override void Connect() => UIFace.GetSingleton().OnTop += Driver.Execution;

    protected override void SignedIn()
    {
        Fights.Instance.SkillReady = LookAtFight;
        Fights.Instance.LeadsHome = way => Driver.IsAbout(Match.GetView()!, way);
    }

    /// <summary>The result of a fight comes without a screen of its own.</summary>
    protected override void Frame()
    {
        if (_wasSettled == Fights.Instance.IsSettled) return;
        _wasSettled = !_wasSettled;
        if (!_wasSettled) return;
        Driver.LostStage = Fights.Instance is { HasWin: false, Plan: { Type: EFightType.Pve } plan } ? plan.StageId : 0;
        LookAtFight();
    }

    protected override void SignedOut()
    {
        Driver.Clear();
        OpeningStory.Instance.Missed = null;
    }

    static void OnGuideSync(GuideGroupSync sync)
    {
        foreach (int id in sync.GroupID.Where(Driver.Learn))
        {
            if (Enum.IsDefined((StoryMilestone)id)) OpeningStory.Instance.Missed ??= (StoryMilestone)id;
            else Driver.NewGuideGroup(id);
        }
        Driver.LookAtFront();
    }

    static void LookAtFight() => Driver.Execution(Match);
}
