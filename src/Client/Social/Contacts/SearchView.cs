using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

public sealed class SearchView : SearchViewBase
{
    RowPool<SeekPlayerView> SeekPlayerList = null!;

    public override void OnCreate()
    {
        SeekPlayerList = new(SeekPlayer);
        Search_btn.Clicked = Search;
        Search_input.Submitted = _ => Search();
    }

    public void Init()
    {
        Search_input.Text = "";
        Reception([]);
    }

    public override void Redraw()
    {
        Num_txt.Text = $"好友 {ChatSystemMgr.Instance.GetChatData(RoleState.Friend).Count} 位";
        foreach (var row in SeekPlayerList.Rows) row.Redraw();
    }

    public void Reception(List<ChatData> found)
    {
        SeekPlayerList.Show(found, (row, card) => row.setInit(card), card => card.UserId);
        none_obj.Active = found.Count == 0;
        Search_sr.Share = new(0, 1);
    }

    void Search()
    {
        Reception([]);
        if (Search_input.Text == "") return;
        Client.GetSiongleton().Send(MsgId.CCMD_SEEK_FRIEND, new chatText { Content = Search_input.Text }, openWait: true);
    }
}

public sealed class SeekPlayerView : SeekPlayerViewBase
{
    const int FriendAlready = 2226;

    uint _roleId;

    public void setInit(ChatData card)
    {
        head.Show(card);
        (Name_txt.Text, Level_txt.Text) = (card.Nickname, $"{card.Level} 級　{PlayerCards.Legion(card.Corpname)}");
        Status.Text = PlayerCards.Presence(card);
        Status.Style = Styles.Text(card.isOnLine ? "label gain right" : "label faint right");
        Examine.Clicked = () => PlayerCards.Offer(card);
        apply.Clicked = () => PlayerCards.Befriend(card.UserId);
        _roleId = card.UserId;
        Redraw();
    }

    public void Redraw() =>
        apply.Hindrance = ChatSystemMgr.Instance.IsFriend(_roleId) ? JsonMgr.GetSingleton().Text(FriendAlready) : null;
}
