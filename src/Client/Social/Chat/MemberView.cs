using Qingshi.Client.Legions;
using Qingshi.Client.Players;

namespace Qingshi.Client.Social;

/// <summary>Somebody to talk to. His head leads to what can be done with him.</summary>
public sealed class MemberView : MemberViewBase
{
    public uint Roleid { get; private set; }

    public void SetInfo(ChatData card, Action chosen)
    {
        Roleid = card.UserId;
        // The server tells who comes and goes only of friends and of the own legion.
        bool isWatched = ChatSystemMgr.Instance.IsFriend(Roleid) || CorpsMgr.Instance.GetMember(Roleid) != null;
        Portrait.Show(card);
        Portrait.IsGrey = isWatched && !card.isOnLine;
        Portrait.Clicked = () => PlayerCards.Offer(card);
        (Name_txt.Text, state_txt.Text) = (card.Nickname, $"{card.Level} 級{(isWatched ? $"　{PlayerCards.Presence(card)}" : "")}");
        Node.Get<Toggle>()!.Changed = _ =>
        {
            Info();
            chosen();
        };
        Info();
    }

    /// <summary>Whether his conversation is open, and how many of his lines are unread.</summary>
    public void Info()
    {
        var chat = ChatSystemMgr.Instance;
        Node.Get<Toggle>()!.SetSilently(chat.NowRoleID == Roleid);
        NumBg.ShowCount(chat.Partner(Roleid)?.Unread ?? 0);
    }
}
