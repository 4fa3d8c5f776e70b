namespace Qingshi.Client.Login;

/// <summary>The announcement of the login server.</summary>
[Screen(UIID.VersionNotice)]
public sealed class VersionNoticeCtrl : UICtrlBase<VersionNoticeView>
{
    string notice = "";

    public static void Open(string text) => UIFace.GetSingleton().Open(UIID.VersionNotice, text);

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) notice = (string)args[0]!;
    }

    public override void OnOpen() => mView.OpenNotice(notice);
}
