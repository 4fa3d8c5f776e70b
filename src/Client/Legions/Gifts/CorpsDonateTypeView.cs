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

    /// <summary>Somebody else's gift has moved the price, and the player hasn't been told yet.</summary>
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
        (_kind, title_txt.Text, _hasMoved) = (kind, $"捐建{kind.name}", false);
        hall_img.Show(kind.icon);
        Begin(1);
    }

    /// <summary>What others give leaves the choice alone, as long as so much is still missing.</summary>
    public void OnMsg()
    {
        bool isByOthers = !NumberedRequests.GetSiongleton().IsUnderWay(_given);
        if (Corps.PointsOf(_kind) >= LegionRules.FullDonation)
        {
            if (isByOthers) CanvasView.Instance.AddNotice($"有人剛捐過，{_kind.name}已經捐滿了。", 0);
            UIFace.GetSingleton().Close(UIID.CoprsDonateType);
        }
        else if (Corps.PointsOf(_kind) != current)
        {
            Begin(count.Value);
            _hasMoved = isByOthers;
        }
    }

    /// <summary>On a line that is slow or dead, a second click is no second gift.</summary>
    void Give()
    {
        if (NumberedRequests.GetSiongleton().IsUnderWay(_given)) CanvasView.Instance.AddNotice("上一筆捐獻還在路上，請稍候。", 0);
        else if (!_hasMoved) Pay(Price)();
        else if (IsAffordable(count.Value)) TipCtrl.Ask(AskAnew, Pay(Price), null, Util.Amount(Price), ItemData.ConfigOf((int)pay).name);
        else CanvasView.Instance.AddNotice("有人剛捐過，價錢變了，你帶的不夠。請再看一次。", 0);
        _hasMoved = false;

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
        sure_btn.Offer(null, price.Show((int)pay, Price));
        var leadOn = sure_btn.Detour!;
        sure_btn.Detour = () => !_hasMoved && leadOn(); // first he hears that the price is new, then that he can't pay it
        donate_txt.Text = $"+{Util.Amount(Tables.DonationMerit(current, count.Value))}";
        rise_txt.Text = $"{AttrUtil.GetAttribute((Attr)_kind.attribute)} {Bonus(current)} → {Bonus(current + count.Value)}";

        string Bonus(int points) => $"+{_kind.max * points:0.##}%";
    }
}
