namespace Qingshi.Client.Competition;

/// <summary>Congratulates on the best rank so far.</summary>
[Screen(UIID.ArenaChange)]
public sealed class ArenaChangeCtrl : UICtrlBase<ArenaChangeView>
{
    int before, after;

    public static void Open(int before, int after) => UIFace.GetSingleton().Open(UIID.ArenaChange, before, after);

    public override void SetParameters(object?[] args) =>
        (before, after) = args.Length > 1 ? ((int)args[0]!, (int)args[1]!) : (0, 0);

    public override void OnInit() => mView.close_btn.Closes(UIID.ArenaChange);

    public override void OnOpen() => mView.SetInfo(before, after);
}
