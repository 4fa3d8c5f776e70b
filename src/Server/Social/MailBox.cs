using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Social;

/// <summary>What a player does with the mail that <see cref="Post"/> brought him.</summary>
sealed class MailBox : Feature
{
    const int IsRead = 1;

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_MAIL_READ, Read);
        requests.On(MsgId.CCMD_MAIL_DELETE, Claim);
    }

    /// <summary>A mail with gifts stays unread until they are taken.</summary>
    static void Read(Call call)
    {
        if (Find(call) is { Items.Count: 0 } mail) mail.State = IsRead;
    }

    /// <summary>A mail that is gone already pays nothing, and the client is told again that it is gone.</summary>
    static void Claim(Call call)
    {
        if (Find(call) is { } mail)
        {
            foreach (var gift in mail.Items) call.Player.NeedRoom(gift.Id, gift.Number);
            call.Player.Mails().Remove(mail);
            call.Player.Reward(mail.Items.Select(gift => (gift.Id, gift.Number)));
        }
        call.Send(MsgId.SCMD_MAIL_DELETE, subId: call.SubId);
    }

    static mail_data? Find(Call call) => call.Player.Mails().Find(mail => mail.MailId == call.SubId);
}
