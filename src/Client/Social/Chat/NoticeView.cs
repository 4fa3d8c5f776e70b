namespace Qingshi.Client.Social;

public sealed class NoticeView : NoticeViewBase
{
    /// <summary>Units a second.</summary>
    const float Speed = 280;

    static List<string> Queue => ChatSystemMgr.Instance.NoticeList;

    public override void OnCreate() => Close_btn.Clicked = Close;

    /// <summary>The first notice begins beyond the right end.</summary>
    public void Init()
    {
        Notice_txt.Text = Queue.FirstOrDefault() ?? "";
        Notice_txt.Node.Box.Position = new(Mask_rect.Box.Width, 0);
    }

    public static void Close()
    {
        ChatSystemMgr.Instance.isNoticeOn = true;
        UIFace.GetSingleton().Close(UIID.Notice);
        CanvasView.Instance.AddNotice("系統廣播關到下次啟動。點頭像，在設定裡可以再打開。", 0);
    }

    protected override void Frame()
    {
        if (Queue.Count == 0) return;
        var box = Notice_txt.Node.Box;
        if (box.Position.X > -Notice_txt.WantedWidth) box.Position = new(box.Position.X - Clock.RealDelta * Speed, 0);
        else if (Queue.Count == 1) UIFace.GetSingleton().Close(UIID.Notice);
        else
        {
            Queue.RemoveAt(0);
            Init();
        }
    }
}
