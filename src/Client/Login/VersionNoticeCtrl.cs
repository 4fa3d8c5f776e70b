namespace Qingshi.Client.Login;

/// <summary>The announcement of the login server.</summary>
[Screen(UIID.VersionNotice)]
public sealed class VersionNoticeCtrl() : UICtrlBase<VersionNoticeView, string>("")
{
    string notice => Arguments;

    public static void Open(string text) => Open(UIID.VersionNotice, text);

    public override void OnOpen() => mView.OpenNotice(notice);
}
