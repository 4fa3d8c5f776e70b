namespace Qingshi.Client.Login;

/// <summary>Where the player picks his game server.</summary>
[Screen(UIID.Precinct)]
public sealed class SelectGranuleCtrl : UICtrlBase<SelectGranuleView>
{
    public override void OnOpen()
    {
        Listen(EventConst.UPDATESERVERLISTUI, mView, nameof(mView.UpdateServerListUI));
        mView.Init();
    }
}
