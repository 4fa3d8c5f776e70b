using Qingshi.Client.Players;

namespace Qingshi.Client.Social;

public sealed class FriendView : FriendViewBase
{
    RowPool<MemberInfoView> MemberList = null!;
    RoleState _list;

    public IEnumerable<MemberInfoView> Rows => MemberList.Rows;

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    public override void OnCreate()
    {
        MemberList = new(member);
        allselect_tog.Changed = SelectAll;
        delete_btn.Clicked = DeleteRecently;
    }

    public void Begin(RoleState list)
    {
        SelectAll(false);
        ShowMemberInfo(list);
    }

    public override void Redraw() => ShowMemberInfo(_list);

    /// <summary>Who is ticked stays ticked.</summary>
    public void ShowMemberInfo(RoleState state)
    {
        _list = state;
        bool blacklist = state == RoleState.Blacklist;
        (title_txt.Text, chat_obj.Active, blacklist_txt.Node.Active) = (blacklist ? "黑名單" : "最近聯絡", !blacklist, blacklist);
        MemberList.Show(Chat.GetChatData(state), (row, card) => row.SetMemberInfo(card, blacklist, Select), card => card.UserId);
        none_obj.Active = !Rows.Any();
        none_txt.Text = blacklist ? "黑名單裡沒有人。在名片上按「屏蔽」，就會列在這裡。" : "和誰私下說過話，就會列在這裡。";
        Select();
    }

    void Select()
    {
        int selected = Rows.Count(row => row.select_tog.On), all = Rows.Count();
        (selected_txt.Text, allselcet_txt.Text, delete_btn.Usable) = ($"{selected}", $"{all}", selected > 0);
        allselect_tog.SetSilently(all > 0 && selected == all);
    }

    void SelectAll(bool on)
    {
        foreach (var row in Rows) row.select_tog.SetSilently(on);
        Select();
    }

    void DeleteRecently()
    {
        foreach (var row in Rows.Where(row => row.select_tog.On)) Chat.SetFriendDict(RoleState.Recently, row._ChatData, isAdd: false);
        ShowMemberInfo(RoleState.Recently);
    }
}

public sealed class MemberInfoView : MemberInfoViewBase
{
    [field: Shared] public ChatData _ChatData { get; private set; } = new();

    public void SetMemberInfo(ChatData card, bool isBlocked, Action selected)
    {
        select_tog.SetSilently(select_tog.On && _ChatData.UserId == card.UserId);
        _ChatData = card;
        head.Show(card);
        (membername_txt.Text, level_txt.Text) = (card.Nickname, $"{card.Level} 級");
        (select_tog.Node.Active, remove_btn.Node.Active) = (!isBlocked, isBlocked);
        select_tog.Changed = _ => selected();
        remove_btn.Clicked = RemoveBlacklist;
    }

    void RemoveBlacklist() => ChatSystemMgr.Instance.AskRemoval(RoleState.Blacklist, _ChatData.UserId);
}
