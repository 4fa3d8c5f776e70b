using Qingshi.Client.Items;
using Qingshi.Protocol;

namespace Qingshi.Client.Social;

/// <summary>The list stands in the middle, and slides aside for the mail that is read.</summary>
public sealed class PostBoxView : PostBoxViewBase
{
    const float Aside = -496, SlideSeconds = .22f;

    RowPool<MailView> MailList = null!;
    RowPool<ThreeView> ThreeList = null!;
    RowPool<ItemUIView> MailItemList = null!;
    SteadyOrder _order = null!;
    MailDatas[] _shown = [];
    MailTyper MailType;

    /// <summary>The open mail; 0 for none.</summary>
    int MailID;

    /// <summary>The mail whose gifts were claimed last, and its row.</summary>
    (int Id, int Row) _claimed;

    public IEnumerable<MailView> Rows => MailList.Rows;

    static PostBoxMgr Box => PostBoxMgr.Instance;

    public override void OnCreate()
    {
        (MailList, ThreeList, MailItemList, _order) = (new(Mail), new(Three), new(MailItem), new(this, () => MailList.Aimed));
        totala_tog.WhenChosen(() => GetMail(MailTyper.zero));
        noticea_tog.WhenChosen(() => GetMail(MailTyper.one));
        awarda_tog.WhenChosen(() => GetMail(MailTyper.two));
        lettera_tog.WhenChosen(() => GetMail(MailTyper.three));
        Get_btn.Clicked = deletea_btn.Clicked = SendMail;
        delete_btn.Clicked = DeletePostBox;
    }

    public void GetMail(MailTyper tab)
    {
        MailType = tab;
        Refresh();
        Control_sr.Share = new(0, 1);
    }

    public override void Redraw() => Refresh();

    /// <summary>Mails have come or gone. After one whose gifts were claimed the next opens: its button is below the mouse.</summary>
    public void Refresh()
    {
        _shown = _order.Of(Box.MailSort(MailType), mail => mail.mail_id, MailType);
        MailList.Show(_shown, (row, mail) => row.Endow(mail, () => OpenMail(mail)), mail => mail.mail_id);
        none_obj.Active = _shown.Length == 0;
        if (Box.GetMailData(MailID) == null)
        {
            var next = MailID != 0 && MailID == _claimed.Id
                ? _shown.Skip(_claimed.Row).Concat(_shown).FirstOrDefault(mail => mail.mailitem.Length > 0) : null;
            if (next != null) OpenMail(next);
            else ShowPanel(false);
        }
        MarkRows();
        ZEventSystem.Dispatch(EventConst.INCIDENT, true);
    }

    public void OpenMail(MailDatas mail)
    {
        MailID = mail.mail_id;
        Box.Read(mail);
        MarkRows();
        ShowPanel(true);
        (Name_txt.Text, Content_txt.Text, from_txt.Text) = (mail.mailname, mail.content, $"{mail.sender}　{MailView.DateOf(mail)}");
        bool hasGifts = mail.mailitem.Length > 0;
        (gifts_obj.Active, Get_btn.Node.Active, deletea_btn.Node.Active) = (hasGifts, hasGifts, !hasGifts);
        var gifts = mail.mailitem.ToLookup(gift => gift.ItemId <= (int)ItemID.LockedGold);
        money_obj.Active = gifts[true].Any();
        ThreeList.Show(gifts[true], (row, gift) => row.Endow(gift));
        MailItemList.Show(gifts[false], (icon, gift) => icon.SetInfo(gift));
        Content_sr.Share = new(0, 1);
    }

    /// <summary>Claiming and deleting are one request.</summary>
    void SendMail()
    {
        if (gifts_obj.Active) _claimed = (MailID, Array.FindIndex(_shown, mail => mail.mail_id == MailID));
        Box.AskRemoval(MailID);
    }

    void DeletePostBox()
    {
        Box.DeleteRead();
        Refresh();
    }

    void MarkRows()
    {
        foreach (var row in MailList.Rows) row.Mark(MailID);
        var all = Box.MailSort(MailTyper.zero).ToArray();
        int unread = all.Count(mail => !mail.isRead);
        (count_txt.Text, delete_btn.Usable) = ($"共 {all.Length} 封，未讀 {unread} 封", unread < all.Length);
    }

    void ShowPanel(bool shown)
    {
        if (!shown) MailID = 0;
        if (ContentBg_rect.Active == shown) return;
        ContentBg_rect.Active = shown;
        var (list, fade) = (Chief_rect.Box, ContentBg_rect.GetOrAdd<Fade>());
        float from = list.Position.X;
        this.Tweened(SlideSeconds, share =>
        {
            list.Position = list.Position with { X = float.Lerp(from, ContentBg_rect.Active ? Aside : 0, share) };
            fade.Alpha = share;
        });
    }
}

public sealed class MailView : MailViewBase
{
    const int GiftsShown = 3;

    RowPool<MailItemview>? _gifts;
    MailDatas? mailDatas;

    public static string DateOf(MailDatas mail) => $"{mail.time.Year}.{mail.time.Month}.{mail.time.Day}";

    public void Endow(MailDatas mail, Action open)
    {
        mailDatas = mail;
        (title_txt.Text, addresser_txt.Text, date_txt.Text) = (mail.mailname, mail.sender, DateOf(mail));
        _gifts ??= new(gift);
        _gifts.Show(mail.mailitem.TakeLast(GiftsShown), (icon, item) => icon.Endow(item));
        Node.GetBelow<UINotifyView>()!.NotifyName = PostBoxMgr.DotOf(mail.mail_id);
        Node.Get<Toggle>()!.Changed = _ => open();
    }

    /// <summary>Whether it is read, and whether it is the open one.</summary>
    public void Mark(int openId)
    {
        Node.Get<Toggle>()!.SetSilently(mailDatas!.mail_id == openId);
        ico_img.Show(mailDatas.ico_id);
        title_txt.Style = Styles.Text(mailDatas.IsDone ? "name faint" : "name");
    }
}

/// <summary>An attachment at a glance, in the row of its mail: it takes no click and has no tip.</summary>
public sealed class MailItemview : MailItemviewBase
{
    public void Endow(ItemData gift)
    {
        Node.Get<Surface>()!.Traits = new() { Rarity = ItemData.RarityOf(gift.Config) };
        item_img.Show(gift.Config.icon);
        num_txt.Text = gift.ItemNum > 1 ? Util.Amount(gift.ItemNum, exactBelow: 10_000) : "";
    }
}

/// <summary>Money in a mail.</summary>
public sealed class ThreeView : ThreeViewBase
{
    public void Endow(ItemData gift)
    {
        ItemIco_img.Show(gift.Config.icon);
        ItemNum_txt.Text = $"{gift.Config.name} {Util.Amount(gift.ItemNum)}";
    }
}
