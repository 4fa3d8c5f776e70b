using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>One line of the chat: the player's own at the right, everybody else's at the left.</summary>
public sealed class ChatPreinstallView : ChatPreinstallViewBase
{
    const float WidestBubble = 720;

    public ChatText? Line { get; private set; }

    public void UpdateChat(ChatData entry, ChatText line)
    {
        Line = line;
        bool own = line.RoleId == Role.Instance.RoleId;
        var card = own ? Role.Instance.RoleChatData : entry;
        Node.Get<Column>()!.Across = own ? Align.End : Align.Start;
        (portrait.Node.Active, own_portrait.Node.Active) = (!own, own);
        (own ? own_portrait : portrait).Show(card);
        portrait.Clicked = words_btn.Clicked = own ? null : () => PlayerCards.Offer(entry);
        Badge_img.ShowCamp(card.Camp);
        (Name_txt.Text, Level_txt.Text) = (card.Nickname, $"{card.Level} 級");
        Time_txt.Text = line.Test is > 0 and <= uint.MaxValue ? $"{TimeMgr.Utc2DateTime(line.Test):MM月dd日 HH':'mm}" : "";

        bool isShare = ChatShare.IsIn(line);
        var share = isShare ? ChatShare.Read(line, card.Nickname) : null;
        (words_btn.Node.Active, share_btn.Node.Active) = (share == null, share != null);
        words_txt.Node.Get<Fit>()!.MostWidth = share_txt.Node.Get<Fit>()!.MostWidth = WidestBubble;
        words_txt.Text = isShare ? "（這則分享無法開啟）" : line.Content;
        share_txt.Text = $"{Expand.AddColorLabel(Expand.Foreign(card.Nickname), ChatShare.Yellow)}分享了：{share?.Caption}";
        share_btn.Clicked = share?.Open;

        // What is under way goes again by itself, as long as the game runs.
        again_btn.Node.Active = line.Unsent != 0 && !NumberedRequests.GetSiongleton().IsUnderWay(line.Unsent);
        again_btn.Clicked = () => line.Unsent = ChatModule.Say(ChatType.Chat, line.Content, entry.UserId, line.Unsent);
    }
}
