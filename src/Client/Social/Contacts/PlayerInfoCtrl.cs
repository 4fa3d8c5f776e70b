namespace Qingshi.Client.Social;

/// <summary>A panel on a member of the legion, in two heights. No feature opens or fills it; it is there for patches.</summary>
[Screen(UIID.PlayerInfo)]
public sealed class PlayerInfoCtrl : UICtrlBase<PlayerInfoView, bool>
{
    bool isSmallSize => Arguments;

    public override void OnInit() => mView.close_btn.Closes(UIID.PlayerInfo);

    public override void OnOpen() => mView.SetViewSize(isSmallSize);
}
