using Qingshi.Client.Formations;
using Qingshi.Client.Players;

namespace Qingshi.Client.SevenStars;

/// <summary>The altar under the Dipper, where each star is a fight against the player's own shadow.</summary>
[Screen(UIID.Sevenstar)]
public sealed class ChallengeYourselfCtrl : UICtrlBase<ChallengeYourselfView>
{
    const int Rules = 1006, AskToReset = 18, AskToLoseWeakening = 63, LitAlready = 2181, NotYet = 2182;

    static SevenStarModule Altar => SevenStarModule.GetSiongleton();

    public override void OnInit()
    {
        mView.Tell_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.Replace_btn.Clicked = Reset;
        mView.begin_btn.Clicked = () => openJMS(Role.Instance.SevenStar);
        mView.Weaken_btn.Clicked = () => mView.OnWeaken(true);
        mView.cancle_btn.Clicked = mView.WakenClose_btn.Clicked = mView.shade_btn.Clicked = () => mView.OnWeaken(false);
        mView.sure_btn.Clicked = Altar.Weaken;
    }

    public override void OnOpen()
    {
        Listen(EventConst.CHALLENGE, nameof(Challenge));
        Listen(EventConst.CHALLENGERESET, mView, nameof(mView.OnWeaken));
        mView.OnWeaken(shown: false);
    }

    public void Challenge() => Altar.Challenge();

    static void Reset()
    {
        int weakness = ChallengeYourselfView.Weakness;
        TipCtrl.Ask(weakness > 0 ? AskToLoseWeakening : AskToReset, Altar.Replace, null, weakness);
    }

    internal static void openJMS(int star)
    {
        var role = Role.Instance;
        if (star != role.SevenStar)
        {
            CanvasView.Instance.AddNotice(star < role.SevenStar ? LitAlready : NotYet);
            return;
        }
        var shadow = new Matchup(
            StubType.SevenStar, role.RoleId, null, role.HeadId, role.HeadCaseId, role.Level, role.RoleName, 0, role.CoprsName);
        JourneyMosterStubCtrl.Open(shadow with { PowerRate = SevenStarModule.Difficulty, Barrier = () => SevenStarModule.WhyTooGreen });
    }
}
