using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

// Sending, and the pause after it. The field itself keeps a line to its length.
partial class ChatSystemView
{
    /// <summary>When each channel may be spoken in again, in server time.</summary>
    readonly Dictionary<ChatType, DateTime> CountDown = [];
    int _secondsShown = -1;

    /// <summary>The last line that was sent, as it was typed.</summary>
    (ChatType Channel, uint Partner, string Text) _sent = (default, 0, "");

    /// <summary>The last that was refused. It waits until its author is where he has written it, and writes nothing else.</summary>
    (ChatType Channel, uint Partner, string Text)? _refused;

    /// <summary>More than the pause are left when the clock was set back: then it is over.</summary>
    int SecondsLeft => (int)Math.Ceiling((GetCountDown(Chat.Chattype) - TimeMgr.GetServerTime()).TotalSeconds) is > 0 and var left
        && left <= JsonMgr.GetSingleton().ChatPause(Chat.Chattype) ? left : 0;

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
        if (string.IsNullOrWhiteSpace(text) || SecondsLeft > 0 || JsonMgr.GetSingleton().ChatPause(channel) is not { } pause) return;
        var partner = Chat.Partner(Chat.NowRoleID);
        if (channel == ChatType.Chat && partner == null)
        {
            CanvasView.Instance.AddNotice("請先選一位要說話的主公。", 0);
            return;
        }
        _sent = (channel, Chat.NowRoleID, text);
        CountDown[channel] = TimeMgr.GetServerTime().AddSeconds(pause);
        InputField_input.Text = "";
        uint number = ChatModule.Say(channel, text, Chat.NowRoleID);
        if (partner != null)
        {
            Chat.SetFriendChat(partner, new ChatText
            {
                RoleId = Role.Instance.RoleId, isRead = true, Test = TimeMgr.GetUtcServerTime(), Content = text, Unsent = number,
            });
            DrawLines();
        }
        Show_sr.Share = default;
        ReturnLine();
    }

    /// <summary>The server hasn't passed a line on: its author may change it, and needn't wait.</summary>
    public void GiveBack(string? line)
    {
        if (line != JsonMgr.GetSingleton().Filtered(_sent.Text)) return;
        CountDown.Remove(_sent.Channel);
        _refused = _sent;
        ReturnLine();
    }

    void ReturnLine()
    {
        if (_refused is not { } line || !InputField_input.IsEmpty) return;
        if ((line.Channel, line.Partner) != (Chat.Chattype, Chat.NowRoleID)) return;
        _refused = null;
        InputField_input.Text = line.Text;
        InputField_input.Select();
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
