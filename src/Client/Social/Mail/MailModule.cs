using Qingshi.Protocol;

namespace Qingshi.Client.Social;

public sealed class MailModule : ModuleBase<MailModule>
{
    static PostBoxMgr Box => PostBoxMgr.Instance;

    protected override void Register()
    {
        OnList<mail_list>(MsgId.SCMD_MAIL_SYNC, () => Box.Clear(), OnMail);
        RegistEvent(MsgId.SCMD_MAIL_DELETE, OnMailDelete);
        RegistEvent(MsgId.SCMD_MAIL_REPLACED, OnMailDelete);
    }

    protected override void Connect() => Dot(NotifyCheckType.Mail, IsUnread);

    protected override void AddDots(NotifyMgr tree) => Box.MailNotify();

    protected override void SignedOut() => Box.Clear();

    static bool IsUnread(long[] dot) => dot is [var id] && Box.GetMailData((int)id) is { isRead: false };

    static void OnMail(mail_list mails)
    {
        foreach (var mail in mails.Items) Box.SetMailData(new(mail));
    }

    static void OnMailDelete(ServerMsgObj msg)
    {
        Box.ConfirmRemoval((int)msg.SubId);
        Tell(EventConst.DELETEMAIL);
    }
}
