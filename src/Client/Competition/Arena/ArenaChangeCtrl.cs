namespace Qingshi.Client.Competition;

/// <summary>Congratulates on the best rank so far.</summary>
[Screen(UIID.ArenaChange)]
public sealed class ArenaChangeCtrl() : UICtrlBase<ArenaChangeView, (int before, int after)>((0, 0))
{
    public static void Open(int before, int after) => Open(UIID.ArenaChange, (before, after));

    public override void OnInit() => mView.close_btn.Closes(UIID.ArenaChange);

    public override void OnOpen() => mView.SetInfo(Arguments.before, Arguments.after);
}
