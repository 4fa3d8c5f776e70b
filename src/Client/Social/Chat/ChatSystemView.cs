using System.Numerics;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The tabs of the channels and their messages. It keeps nothing: all is drawn from <see cref="ChatSystemMgr"/>.</summary>
public sealed partial class ChatSystemView : ChatSystemViewBase
{
    /// <summary>Within this share of the list's end, the reader follows new lines.</summary>
    const float NearEnd = .05f;

    RowPool<ChatPreinstallView> ChatPreinstallDic = null!;
    Dictionary<ChatType, Toggle> _tabs = null!;

    public IEnumerable<ChatPreinstallView> Lines => ChatPreinstallDic.Rows;

    ChatText? Last => Lines.LastOrDefault()?.Line;

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    public override void OnCreate()
    {
        (ChatPreinstallDic, MemberDic, ArmyDic) = (new(ChatPreinstall), new(Member), new(ArmyMember));
        (_partners, _fellows) = (new(this, () => MemberDic.Aimed), new(this));
        _tabs = new()
        {
            [ChatType.World] = World_tog, [ChatType.State] = State_tog, [ChatType.Army] = Army_tog,
            [ChatType.Chat] = Chat_tog, [ChatType.Trumpet] = Trumpet_tog,
        };
        foreach (var (channel, tab) in _tabs) tab.WhenChosen(() => Init(channel));
        Friend_tog.WhenChosen(() => FriendOrTemporary(RoleState.Friend, false));
        Lately_tog.WhenChosen(() => FriendOrTemporary(RoleState.Recently, false));
        Send_btn.Clicked = () =>
        {
            Count(InputField_input.Text);
            InputField_input.Select();
        };
        InputField_input.Submitted = Count;
        Expression_btn.Clicked = () => ColerExpression(true);
    }

    /// <summary>Shows a channel; the private one with this partner, if any.</summary>
    public void Init(ChatType channel, uint partner = 0)
    {
        (Chat.Chattype, Chat.NowRoleID) = (channel, partner);
        _tabs.GetValueOrDefault(channel)?.SetSilently(true);
        (input_obj.Active, call_obj.Active) = (channel != ChatType.Trumpet, channel == ChatType.Trumpet);
        (FriendSystem_obj.Active, ArmyGroup_obj.Active) = (channel != ChatType.Army, channel == ChatType.Army);
        DrawLines();
        Show_sr.Share = default;
        if (channel == ChatType.Army) SyncArmyList();
        else FriendInit();
        UpdateChatTime();
        ChatCountDown();
        if (input_obj.Active) InputField_input.Select();
        ReturnLine();
    }

    public override void Redraw()
    {
        UpdateNews();
        UpdateChatTime();
    }

    /// <summary>Lines may have come for what is on show. Who reads further up keeps the one before his eyes where it is.</summary>
    public void UpdateNews()
    {
        bool follows = Show_sr.Visible >= 1 || Show_sr.Share.Y <= NearEnd;
        float middle = Show_sr.Node.WorldPosition.Y;
        var read = Lines.FirstOrDefault(row => row.Node.WorldPosition.Y <= middle);
        var (last, line, place) = (Last, read?.Line, read?.Node.WorldPosition.Y ?? 0);
        DrawLines();
        if (Chat.Chattype == ChatType.Army) SyncArmyList();
        else FriendInit();
        if (Last == last) return;
        if (follows) Show_sr.Share = default;
        else if (read != null && read.Line == line)
        {
            Arrangement.Arrange(Show_sr.Node);
            ShowList_rect.Box.Position += new Vector2(0, place - read.Node.WorldPosition.Y);
        }
    }

    /// <summary>Counts the unread private lines for the badges of the tabs.</summary>
    public void UpdateChatTime()
    {
        PrivateNumBg_obj.ShowCount(Chat.ChatUnread());
        FriendNumBg_obj.ShowCount(Chat.ChatUnread(RoleState.Friend));
        latelyNumBg_obj.ShowCount(Chat.ChatUnread(RoleState.Recently));
    }

    /// <summary>The view outlasts its closing, and must not keep the keyboard.</summary>
    public void PutAway()
    {
        ColerExpression(false);
        if (InputField_input.HasFocus) Focus.Set(null);
    }

    void DrawLines()
    {
        var partner = Chat.Partner(Chat.NowRoleID);
        if (partner != null) Chat.MarkRead(partner);
        List<ChatData> messages = partner != null ? [partner] : Chat.GetChat(Chat.Chattype);
        var lines = messages.SelectMany(message => message.Texts.Select(line => (message, line))).TakeLast(ChatSystemMgr.LinesShown);
        ChatPreinstallDic.Show(lines, (cell, said) => cell.UpdateChat(said.message, said.line));
        quiet_obj.Active = !Lines.Any();
        quiet_txt.Text = Chat.Chattype switch
        {
            ChatType.Chat => partner == null ? "在右邊選一位主公，私下說說話。" : $"還沒有和{partner.Nickname}說過話。",
            ChatType.Army when Role.Instance.CoprsName == "" => "加入軍團之後，就能在這裡與同袍說話。",
            ChatType.Trumpet => "用號角喊出的話，全天下都聽得見。",
            _ => "這裡還很安靜，來說第一句話吧。",
        };
        InputField_input.Hint = partner == null ? "說點什麼…" : $"對{partner.Nickname}說…";
    }
}
