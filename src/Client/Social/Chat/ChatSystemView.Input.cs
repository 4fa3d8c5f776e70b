using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

// Sending, and the pause after it. The field itself keeps a line to its length.
partial class ChatSystemView
{
    /// <summary>When each channel may be spoken in again, in server time.</summary>
    readonly Dictionary<ChatType, DateTime> CountDown = [];
    int _secondsShown = -1;

    int SecondsLeft => (int)Math.Max(0, Math.Ceiling((GetCountDown(Chat.Chattype) - TimeMgr.GetServerTime()).TotalSeconds));

    /// <summary>Long ago for a channel in which the player hasn't spoken.</summary>
    DateTime GetCountDown(ChatType channel) => CountDown.GetValueOrDefault(channel);

    /// <summary>Shows or hides the emoticons.</summary>
    public void ColerExpression(bool open)
    {
        if (open) faces.Open(InputField_input);
        else faces.Close();
    }

    /// <summary>Sends a line. A channel's comes back from the server; a private one doesn't, and is shown at once.</summary>
    public void Count(string text)
    {
        var channel = Chat.Chattype;
        if (text == "" || SecondsLeft > 0 || JsonMgr.GetSingleton().ChatPause(channel) is not { } pause) return;
        var partner = Chat.Partner(Chat.NowRoleID);
        if (channel == ChatType.Chat && partner == null)
        {
            CanvasView.Instance.AddNotice("請先選一位要說話的主公。", 0);
            return;
        }
        CountDown[channel] = TimeMgr.GetServerTime().AddSeconds(pause);
        InputField_input.Text = "";
        ChatModule.Say(channel, text, Chat.NowRoleID);
        if (partner != null)
        {
            var line = new ChatText { RoleId = Role.Instance.RoleId, isRead = true, Test = TimeMgr.GetUtcServerTime(), Content = text };
            Chat.SetFriendChat(partner, line);
            DrawLines();
        }
        Show_sr.Share = default;
    }

    protected override void Frame() => ChatCountDown();

    void ChatCountDown()
    {
        int seconds = SecondsLeft;
        if (seconds == _secondsShown) return;
        _secondsShown = seconds;
        Send_btn.Usable = Expression_btn.Usable = seconds == 0;
        time_txt.Text = seconds == 0 ? "發送" : $"{seconds:00}";
    }
}
