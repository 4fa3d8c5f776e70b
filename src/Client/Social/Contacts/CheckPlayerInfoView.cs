using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

public sealed class CheckPlayerInfoView : CheckPlayerInfoViewBase
{
    const float Height = 540, LegionRow = 130;

    [Shared] ChatData FriendData = new();

    /// <param name="card">The other player.</param>
    /// <param name="leads">He is a member of the legion that the player leads.</param>
    public void Init(ChatData card, bool leads)
    {
        FriendData = card;
        (corps_obj.Active, main_obj.Box.Height) = (leads, Height + (leads ? LegionRow : 0));
    }

    public void Renew(List<ChatData> cards)
    {
        if (cards.Find(card => card.UserId == FriendData.UserId) is { } now) FriendData.Refresh(now);
    }

    public override void Redraw()
    {
        head.Show(FriendData);
        camp_img.ShowCamp(FriendData.Camp);
        (nickname_txt.Text, level_txt.Text) = (FriendData.Nickname, $"{FriendData.Level}");
        (roleid_txt.Text, corpname_txt.Text) = ($"{FriendData.UserId}", PlayerCards.Legion(FriendData.Corpname));
        RelieveOrAdd();
        var office = CorpsMgr.Instance.GetMember(FriendData.UserId)?.Office;
        corps_upgrade_btn.Hindrance = office == Office.Deputy ? LegionRules.OnlyHandOver : null;
        corps_downgrade_btn.Hindrance = office == Office.Soldier ? LegionRules.NoOfficeToLose : null;
    }

    public void RelieveOrAdd()
    {
        var chat = ChatSystemMgr.Instance;
        var (isFriend, isBlocked) = (chat.IsFriend(FriendData.UserId), chat.isBlacklist(FriendData.UserId));
        (addfriend_obj.Active, delete_obj.Active) = (!isFriend, isFriend);
        (shieldinginfo_obj.Active, unblock_obj.Active) = (!isBlocked, isBlocked);
    }
}
