using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>What the player's kingdom holds, and the day's award for it.</summary>
[Screen(UIID.WarAward)]
public sealed class WarAwardCtrl : UICtrlBase<WarAwardView>
{
    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.WarAward);
        mView.getaward_btn.Clicked = () => WarModule.Ask(WarRequest.Award);
    }
}
