using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>Lines, notices, trumpets and red envelopes.</summary>
public sealed class ChatModule : ModuleBase<ChatModule>
{
    const int EnvelopeText = 2346, WarRages = 1;

    /// <summary>Seconds within which a line shows that its author is there.</summary>
    const int Fresh = 60;

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    /// <summary>A server may let it ride on any line whether the war rages.</summary>
    public event Action<bool>? WarHeard;

    /// <summary>The player wants to see a fight that somebody shows: its entry, its number between servers, and who shows it.</summary>
    public event Action<Msg.RecordInfo, string, string>? ReplayWanted;

    internal void Replay(Msg.RecordInfo fight, string crossId, string sender) => ReplayWanted?.Invoke(fight, crossId, sender);

    /// <summary>Sends typed words, with the banned ones masked. They arrive also when the line breaks on the way.</summary>
    /// <returns>The number of the request.</returns>
    public static uint Say(ChatType channel, string words, uint partner = 0, uint again = 0) => NumberedRequests.GetSiongleton().Ask(
        MsgId.CCMD_ROLE_CHAT, new chatText { Content = JsonMgr.GetSingleton().Filtered(words) }, (int)channel, param2: (int)partner,
        again: again);

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_ROLE_CHAT, OnChatBack);
        On<chatList>(MsgId.ECMD_ROLE_CHAT, OnChatParallel);
        On<RedEnvolope>(MsgId.SCMD_RED_ENVELOPE_SEND, OnRedEnvolopeInfo);
        On<RedEnvolope>(MsgId.SCMD_RED_ENVOLOPE_GOT, OnRedEnvolopeGot);
    }

    protected override void Connect()
    {
        NumberedRequests.GetSiongleton().DealtWith += (number, _) => Chat.Passed(number);
        ProcessCtrl.Instance.Quitting += Chat.AddJson;
        CanvasView.Instance.EnvolopeClicked += RedEnvolopeMgr.Instance.OpenRedEnvolope;
        ItemMgr.Instance.TrumpetRaised += () => TrumpetView.Instance.OpenSpeak(true);
        ItemMgr.Instance.TrumpetsChanged += count => TrumpetView.Instance.SetTrumpetNum(count);
    }

    protected override void RecordSet(bool init) => Chat.InitChattingData();

    protected override void SignedIn() => Chat.BeginLine();

    protected override void Frame()
    {
        Chat.SaveWhenDue();
        RedEnvolopeMgr.Instance.Update();
    }

    protected override void SignedOut()
    {
        Chat.AddJson();
        Chat.Clear();
        RedEnvolopeMgr.Instance.Clear();
    }

    static void OnChatBack(ServerMsgObj msg)
    {
        if (msg.param1 != 0) GetSiongleton().WarHeard?.Invoke(msg.param1 == WarRages);
        if (msg.body == null) return;
        var channel = (ChatType)msg.SubId;
        if (channel == ChatType.Notice)
        {
            var notice = chatText.Parser.ParseFrom(msg.body);
            Chat.OpenNotice(notice.Test, notice.Content);
            return;
        }
        var message = ChatData.Of(chatItem.Parser.ParseFrom(msg.body));
        bool isOwn = message.UserId == Role.Instance.RoleId;
        if (channel == ChatType.Chat && !isOwn && msg.param2 != 0 && !Chat.IsNew((int)msg.param2, message)) return;
        if (Chat.isBlacklist(message.UserId)) return;
        if (channel == ChatType.Chat && isOwn)
        {
            Chat.TakeBack((uint)msg.param2, message.Texts);
            string? refused = message.Texts.LastOrDefault()?.Content;
            TrumpetView.Instance.GiveBack(refused);
            Tell(EventConst.LINEREFUSED, refused);
            return;
        }
        if (message.Texts.Exists(ChatShare.IsIn) && ChatLine.Of(message) == null)
            Log.Warning($"chat line of {message.UserId} left out: its share can't be read");
        if (channel == ChatType.Chat) HearPrivate(message);
        else HearChannel(channel, message);
        if (channel == Chat.Chattype) Tell(EventConst.SHOWMESSAGE, message);
    }

    static void HearPrivate(ChatData message)
    {
        // A line may have waited on the server; then it tells nothing about where its author is now.
        if (message.Texts.LastOrDefault() is { } last && last.Test < TimeMgr.GetUtcServerTime() - Fresh)
            message.isOnLine = Chat.Partner(message.UserId)?.isOnLine == true;
        Chat.SetFriendChat(message, message.Texts);
        if (Chat.NowRoleID == message.UserId) Tell(EventConst.UPDATENEWS, message);
        else Tell(EventConst.UPDATECHATTIME);
        Tell(EventConst.NEWINFORMATFION, message.UserId);
        Tell(EventConst.CHATASSIGNMENT, true);
    }

    static void HearChannel(ChatType channel, ChatData message)
    {
        if (channel == ChatType.Trumpet) TrumpetView.Instance.SetText(message);
        Chat.isAddChat(channel, message);
        if (channel == Chat.Chattype) Tell(EventConst.UPDATENEWS, message);
    }

    static void OnChatParallel(chatList conversations)
    {
        if (conversations.Items.Count > 0) Chat.Init([.. conversations.Items.Select(ChatData.Of)]);
        Tell(EventConst.CHATASSIGNMENT, true);
        Tell(EventConst.UPDATECHATTIME);
    }

    static void OnRedEnvolopeInfo(RedEnvolope envelope) => RedEnvolopeMgr.Instance.OnAddRedEnvolope(envelope);

    static void OnRedEnvolopeGot(ServerMsgObj msg, RedEnvolope envelope)
    {
        var tables = JsonMgr.GetSingleton();
        string offer = tables.GetChargeByID(envelope.Payid)?.name ?? "";
        string text = envelope.Name == Role.Instance.RoleName ? $"你購買「{offer}」，人人分到紅包，這是你的一份。"
            : tables.Text(EnvelopeText, Expand.Foreign(envelope.Name), offer);
        List<Item> won = [new() { ItemID = (int)ItemID.LockedGold, ItemNum = (int)msg.SubId }];
        JourneySuccessCtrl.Open(won, text);
    }
}
