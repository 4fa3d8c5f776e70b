namespace Qingshi.Client.Activities;

/// <summary>Runs the days of login as a screen of their own. No number opens it; a patch may give it one.</summary>
public sealed class SevenActivityCtrl : UICtrlBase<SevenActivityView>
{
    public override void OnOpen() => mView.OnShow();
}
