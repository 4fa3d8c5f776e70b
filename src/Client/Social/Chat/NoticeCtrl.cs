namespace Qingshi.Client.Social;

/// <summary>The system's notices, passing by one after the other. Only its close button takes a click.</summary>
[Screen(UIID.Notice)]
public sealed class NoticeCtrl : UICtrlBase<NoticeView>
{
    public override void OnOpen() => mView.Init();

    /// <summary>However it closes, the notice on the screen has had its turn.</summary>
    public override void OnClose()
    {
        if (ChatSystemMgr.Instance.NoticeList is [_, ..] queue) queue.RemoveAt(0);
    }
}
