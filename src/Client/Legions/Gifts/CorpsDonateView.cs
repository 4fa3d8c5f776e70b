/*
 * Draws the donation screen: the player's contribution, the legion's gold and coin, a card for
 * each kind of donation and the newest gifts. Redraw runs Refresh, which reads the figures from
 * Corps, fills the pooled cards from the donation table and ends with SetLog. A card works out
 * from the legion's level and the points given whether its hall can take gifts, and its click
 * opens CorpsDonateTypeCtrl with its kind.
 */
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsDonateView : CorpsDonateViewBase
{
    const int Rule = 1005, LogLines = 4;

    RowPool<CorpsDonateItem> _cards = null!;

    public override void OnCreate()
    {
        _cards = new(BossPerfab);
        tell_btn.Clicked = () => ArenaRuleCtrl.Open(Rule);
    }

    public override void Redraw() => Refresh();

    public void Refresh()
    {
        donate_txt.Text = Util.Amount(Corps.Me?.Contribute ?? 0);
        (gold_txt.Text, coin_txt.Text) = (Util.Amount(Corps.BaseData?.Gold ?? 0), Util.Amount((long)(Corps.BaseData?.Coin ?? 0)));
        _cards.Show(JsonMgr.GetSingleton().GetDonateArray(), (card, kind) => card.SetView(kind));
        SetLog();
    }

    void SetLog()
    {
        // Filtered before Take, so entries of other kinds don't use up the four lines.
        var lines = Corps.NewestLogs.Where(entry => entry.IsDonation).Take(LogLines).Select(entry => entry.log);
        logs_txt.Text = string.Join('\n', lines.DefaultIfEmpty("近來沒有人捐獻。捐建上面任何一處，全團的武將都會變強。"));
    }
}

public sealed class CorpsDonateItem : CorpsDonateItemBase
{
    public void SetView(JsonData.Donate kind)
    {
        // Without BaseData the comparison with null is false, and the hall shows as closed.
        bool isOpen = Corps.BaseData?.CorpsLv >= kind.limit;
        // A fraction: 0.05 with a kind.max of 0.2 reads +5%, under a limit of +20%, and fills the
        // bar to 25.0%.
        float bonus = Corps.GetAttr(kind.attribute);
        (name_txt.Text, pro_txt.Text) = (kind.name, $"{AttrUtil.GetAttribute((Attr)kind.attribute)} +{bonus * 100:0.##}%");
        pulsnum_txt.Text = $"上限 +{kind.max * 100:0.##}%";
        boos_img.Show(kind.icon);
        (boos_img.Grey, exp_obj.Active, open_txt.Node.Active, open_txt.Text) = (!isOpen, isOpen, !isOpen, $"軍團{kind.limit}級開啟");
        (exp_img.Share, exp_txt.Text) = (bonus / kind.max, $"{bonus / kind.max * 100:F1}%");
        // Cards are filled again at every refresh; without the check for children the effects
        // would pile up.
        if (isOpen && particle_trf.Children.Count == 0)
            ResourceMgr.Instance.Place(kind.effect, particle_trf)?.Box.Fill();
        give_btn.Hindrance = !isOpen ? kind.LegionTooLow()
            : Corps.PointsOf(kind) >= LegionRules.FullDonation ? $"{kind.name}已經捐滿了。" : null;
        give_btn.Clicked = Node.Get<Button>()!.Clicked = () => CorpsDonateTypeCtrl.Open(kind);
        Node.Get<Button>()!.Hindrance = give_btn.Hindrance;
    }
}
