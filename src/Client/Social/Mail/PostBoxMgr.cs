using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The tabs of the mail box: all, notices, awards, letters.</summary>
public enum MailTyper { zero = 1, one, two, three }

public sealed class MailDatas(mail_data mail)
{
    const int SealedIcon = 20110, OpenedIcon = 20111, Unread = 0, Done = 1;

    int _state = mail.State;

    public int mail_id { get; } = mail.MailId;
    public MailTyper type { get; } = (MailTyper)mail.Type;
    public string mailname { get; } = Util.DecodeBase64(mail.Title).TrimStart();
    public string sender { get; } = Util.DecodeBase64(mail.Sender);
    public string content { get; } = Util.DecodeBase64(mail.Content);
    public DateTime time { get; } = TimeMgr.Utc2DateTime(mail.Time);
    public bool isRead { get => _state != Unread; set => _state = value ? Done : Unread; }

    /// <summary>Read and of no further use. With any other state a server keeps a read mail from being cleared away.</summary>
    public bool IsDone => _state == Done;
    public int ico_id => isRead ? OpenedIcon : SealedIcon;

    /// <summary>The attachments that the tables know, by their ids.</summary>
    public ItemData[] mailitem { get; } =
    [
        .. from gift in mail.Items
           where JsonMgr.GetSingleton().GetItemConfigByID(gift.Id) != null
           orderby gift.Id
           select new ItemData(gift.Id, gift.Number),
    ];
}

/// <summary>The player's mail. Each mail has a red dot of its own, lit while it is unread.</summary>
public sealed class PostBoxMgr : Singleton<PostBoxMgr>
{
    const string MailBox = "Activity_MailBox";
    const int WelcomeMail = 11111111;

    readonly Dictionary<int, MailDatas> MailData = [];

    /// <summary>Claims and deletions that the server has yet to confirm, oldest first.</summary>
    readonly List<int> _asked = [];

    public static string DotOf(int id) => $"{MailBox}_{id}";

    public MailDatas? GetMailData(int id) => MailData.GetValueOrDefault(id);

    /// <summary>The mails of a tab: the unread first, then the newest.</summary>
    public IEnumerable<MailDatas> MailSort(MailTyper tab) => MailData.Values.Where(mail => tab == MailTyper.zero || mail.type == tab)
        .OrderByDescending(mail => (!mail.isRead, mail.time, mail.mail_id));

    public void SetMailData(MailDatas data)
    {
        MailData[data.mail_id] = data;
        if (NotifyMgr.Instance.GetNotifyNode(MailBox) != null) AddDot(data.mail_id);
    }

    /// <summary>Lays the greeting for a new player into the box; the server knows nothing of it.</summary>
    public void TheFirstTime() => SetMailData(new(new()
    {
        MailId = WelcomeMail, Type = (int)MailTyper.three, Time = TimeMgr.GetUtcServerTime(), Title = "歡迎來到三國世界", Sender = Senders.Care,
        Content = "　　歡迎來到三國世界，您在遊戲過程中遇到任何問題，請第一時間聯系官方客服，我們將以最快的時間為您解决！"
            + "請不要相信任何非官方的人員，我們不會主動向您索要帳號和密碼，感謝您對本遊戲的支持，我們會再接再厲，謝謝！",
    }));

    /// <summary>The tree of dots stands anew.</summary>
    public void MailNotify()
    {
        foreach (int id in MailData.Keys) AddDot(id);
    }

    /// <summary>A mail with attachments stays unread until they are claimed.</summary>
    public void Read(MailDatas mail)
    {
        if (mail.isRead || mail.mailitem.Length > 0) return;
        mail.isRead = true;
        Client.GetSiongleton().Send(MsgId.CCMD_MAIL_READ, subId: mail.mail_id);
        ZEventSystem.Dispatch(EventConst.READMAIL, mail.mail_id);
    }

    /// <summary>Claims the attachments, if any, and deletes the mail.</summary>
    public void AskRemoval(int id)
    {
        _asked.Add(id);
        Client.GetSiongleton().Send(MsgId.CCMD_MAIL_DELETE, subId: id);
    }

    /// <summary>The server has removed this mail; with 0, the one that was asked for longest ago.</summary>
    public void ConfirmRemoval(int id)
    {
        if (id == 0) id = _asked.FirstOrDefault();
        _asked.Remove(id);
        Remove(id);
    }

    /// <summary>They hold nothing, so they go without waiting for the server.</summary>
    public void DeleteRead()
    {
        foreach (int id in MailData.Values.Where(mail => mail.IsDone).Select(mail => mail.mail_id).ToArray())
        {
            AskRemoval(id);
            Remove(id);
        }
    }

    public void Clear()
    {
        foreach (int id in MailData.Keys.ToArray()) Remove(id);
        _asked.Clear();
    }

    void Remove(int mailid)
    {
        MailData.Remove(mailid);
        NotifyMgr.Instance.RemoveNode(DotOf(mailid));
    }

    static void AddDot(int id) => NotifyMgr.Instance.Add(DotOf(id).Replace('_', '/'), NotifyCheckType.Mail, id);
}
