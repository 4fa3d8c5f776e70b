using Qingshi.Client.Items;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsDonateTypeView : CorpsDonateTypeViewBase
{
    const int AskAnew = 71;

    Means pay = Means.Copper;
    JsonData.Donate _kind = new();

    /// <summary>The points that the legion has reached.</summary>
    int current;

    /// <summary>The number of the last gift.</summary>
    uint _given;

    /// <summary>Somebody else's gift has moved the price since the player has chosen.</summary>
    bool _hasMoved;

    long Price => Tables.DonationPrice(pay, current, count.Value);
    int Left => LegionRules.FullDonation - current;
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        close_btn.Closes(UIID.CoprsDonateType);
        foreach (var (button, money) in new[] { (copper_btn, Means.Copper), (coin_btn, Means.Contribution), (gold_btn, Means.Gold) })
            button.Clicked = () => PayWith(money, button);
        (count.Changed, most_btn.Clicked) = (_ => SetPayView(), OnAuto);
        sure_btn.Clicked = Give;
    }

    public void Open(JsonData.Donate kind)
    {
        (_kind, title_txt.Text) = (kind, $"捐建{kind.name}");
        hall_img.Show(kind.icon);
        Begin(1);
    }

    /// <summary>What others give leaves the choice alone, as long as so much is still missing.</summary>
    public void OnMsg()
    {
        if (Corps.PointsOf(_kind) >= LegionRules.FullDonation) UIFace.GetSingleton().Close(UIID.CoprsDonateType);
        else if (Corps.PointsOf(_kind) != current)
        {
            Begin(count.Value);
            _hasMoved = !NumberedRequests.GetSiongleton().IsUnderWay(_given);
        }
    }

    /// <summary>On a line that is slow or dead, a second click is no second gift.</summary>
    void Give()
    {
        if (NumberedRequests.GetSiongleton().IsUnderWay(_given)) CanvasView.Instance.AddNotice("上一筆捐獻還在路上，請稍候。", 0);
        else if (_hasMoved) TipCtrl.Ask(AskAnew, Pay(Price), null, Util.Amount(Price), ItemData.ConfigOf((int)pay).name);
        else Pay(Price)();

        // What he has read, also if it moves again before he answers.
        ClickHandler Pay(long price) => () => _given = Module.OnDonate(_kind.attribute, pay, count.Value, price);
    }

    void Begin(int chosen)
    {
        current = Math.Min(Corps.PointsOf(_kind), LegionRules.FullDonation - 1);
        count.Show(chosen, Left);
        count.select_input.Ended = OnSubmit;
    }

    void PayWith(Means money, Button chosen)
    {
        (pay, selecet_trf.Box.Position) = (money, chosen.Node.Box.Position);
        SetPayView();
    }

    /// <summary>The click that ends the typing may be one on the gift: it must not pay for a number that nobody has seen.</summary>
    void OnSubmit(string text)
    {
        count.Show(count.Value, Left);
        if (!IsAffordable(count.Value)) NodeTree.AtFrameEnd(OnAuto);
    }

    void OnAuto()
    {
        if (Enumerable.Range(1, Left).TakeWhile(IsAffordable).Count() is > 0 and var most) count.Show(most, Left);
    }

    bool IsAffordable(int points) => Tables.DonationPrice(pay, current, points) <= Holdings.ToPay((int)pay);

    void SetPayView()
    {
        _hasMoved = false;
        sure_btn.Offer(null, price.Show((int)pay, Price));
        donate_txt.Text = $"+{Util.Amount(Tables.DonationMerit(current, count.Value))}";
        rise_txt.Text = $"{AttrUtil.GetAttribute((Attr)_kind.attribute)} {Bonus(current)} → {Bonus(current + count.Value)}";

        string Bonus(int points) => $"+{_kind.max * points:0.##}%";
    }
}
