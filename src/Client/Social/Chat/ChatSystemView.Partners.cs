using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

// Beside the messages: friends or recent contacts, and in the legion's channel its members.
partial class ChatSystemView
{
    RowPool<MemberView> MemberDic = null!, ArmyDic = null!;
    SteadyOrder _partners = null!, _fellows = null!;

    public IEnumerable<MemberView> Partners => MemberDic.Rows;

    /// <summary>
    /// Brings a list up because the player chose it; or because it has changed (<paramref name="isupdate"/>), but not in place of one at
    /// which he may be aiming.
    /// </summary>
    public void FriendOrTemporary(RoleState state, bool isupdate)
    {
        if (!isupdate || Chat.GetChatData(Chat.roleState).Count == 0) Chat.roleState = state;
        if (!isupdate) Init(ChatType.Chat);
        else if (Chat.NowRoleID != 0 && Chat.Partner(Chat.NowRoleID) == null) Init(Chat.Chattype);
        else
        {
            FriendInit();
            UpdateChatTime();
        }
    }

    /// <summary>Opens the conversation with a friend or a recent contact.</summary>
    public void AChat(uint roleID)
    {
        if (Chat.SetFriendRecently(roleID, Chat.roleState) == null)
            Chat.roleState = Chat.IsFriend(roleID) ? RoleState.Friend : RoleState.Recently;
        Init(ChatType.Chat, Chat.Partner(roleID)?.UserId ?? 0);
    }

    void FriendInit()
    {
        bool friends = Chat.roleState == RoleState.Friend;
        (friends ? Friend_tog : Lately_tog).SetSilently(true);
        (AddFriend_btn.Node.Active, Clear_btn.Node.Active) = (friends, !friends);
        var cards = Chat.GetChatData(Chat.roleState).Select(card => Chat.Partner(card.UserId) ?? card);
        var entries = _partners.Of(FriendSort(cards, newsFirst: !friends), card => card.UserId, Chat.roleState);
        friendNum_txt.Text = friends ? $"好友 {entries.Length} 位" : $"最近聯絡 {entries.Length} 位";
        (nobody_txt.Node.Active, nobody_txt.Text) = (entries.Length == 0, friends ? "還沒有好友，\n去結識幾位吧。" : "最近沒有和誰私下說過話。");
        MemberDic.Show(entries, (row, card) => row.SetInfo(card, () => AChat(card.UserId)), card => card.UserId);
    }

    public void SyncArmyList()
    {
        var legion = CorpsMgr.Instance;
        Existing_txt.Text = $"團員 {legion.MemberCount} / {legion.MaxMember}";
        alone_txt.Node.Active = legion.MemberCount == 0;
        var fellows = legion.CorpsMembers.Values.Where(member => member.ID != Role.Instance.RoleId);
        ArmyDic.Show(_fellows.Of(ArmyListSort(fellows).Select(member => member.Card), card => card.UserId),
            (row, card) => row.SetInfo(card, () => PlayerCards.Offer(card)), card => card.UserId);
    }

    static IEnumerable<ChatData> FriendSort(IEnumerable<ChatData> cards, bool newsFirst) =>
        cards.OrderByDescending(card => (newsFirst && card.Unread > 0, card.isOnLine, card.Level, card.UserId));

    static IEnumerable<Member> ArmyListSort(IEnumerable<Member> members) =>
        members.OrderBy(member => (member.OutLine, member.Job, member.ID));
}
