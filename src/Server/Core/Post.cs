using System.Text;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>The tabs of the mail box.</summary>
public enum MailKind { Notice = 2, Award, Letter }

/// <summary>Mail from the system.</summary>
public static class Post
{
    /// <summary>Beyond so many, the oldest mails without gifts make room. Gifts are never thrown away.</summary>
    const int Room = 100;

    const int Unread = 0;

    /// <summary>The player's mails, oldest first.</summary>
    public static List<mail_data> Mails(this Player player) => player.Part<Box>().Mails;

    /// <summary>Delivers a mail; a player who is away finds it when he comes back.</summary>
    public static mail_data Mail(
        this Player player, MailKind kind, string title, string text,
        IEnumerable<(int Item, long Count)>? gifts = null, string sender = Senders.Post)
    {
        var box = player.Part<Box>();
        var mail = new mail_data
        {
            MailId = ++box.LastId, Type = (int)kind, Time = player.World.Time,
            Title = Encoded(title), Sender = Encoded(sender), Content = Encoded(text),
            Items = { (gifts ?? []).Where(gift => gift.Count > 0).Select(Attachment) },
        };
        if (box.Mails.Count >= Room && box.Mails.Find(old => old.Items.Count == 0) is { } oldest) box.Mails.Remove(oldest);
        box.Mails.Add(mail);
        Send(player, [mail]);
        return mail;
    }

    /// <summary>
    /// How a matter stands that others or the clock move on. Only the last word on it counts: it takes the place of an earlier one with
    /// this title that he hasn't read.
    /// </summary>
    public static void Report(
        this Player player, string title, string text, string sender, IEnumerable<(int Item, long Count)>? gifts = null)
    {
        var news = player.Mails().Where(mail => mail is { Type: (int)MailKind.Notice, State: Unread });
        if (news.FirstOrDefault(mail => mail.Title == Encoded(title)) is { } stale)
        {
            player.Mails().Remove(stale);
            player.Send(MsgId.SCMD_MAIL_REPLACED, subId: stale.MailId);
        }
        player.Mail(gifts == null ? MailKind.Notice : MailKind.Award, title, text, gifts, sender);
    }

    static award_item Attachment((int Item, long Count) gift) => new() { Id = gift.Item, Number = checked((int)gift.Count) };

    /// <summary>Mail and a legion's texts travel in Base64.</summary>
    internal static string Encoded(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    static void Send(Player player, IEnumerable<mail_data> mails)
    {
        foreach (var batch in mails.Chunk(Room).DefaultIfEmpty([])) player.Send(MsgId.SCMD_MAIL_SYNC, new mail_list { Items = { batch } });
    }

    sealed class Delivery : Feature
    {
        protected internal override void AfterRecord(Player player) => Send(player, player.Mails());
    }

    [Kept("mail")]
    sealed class Box
    {
        public List<mail_data> Mails { get; } = [];
        public int LastId { get; set; }
    }
}
