/*
 * Runs two screens that live on the numbers they are opened with: one for honouring the leader,
 * one where he collects. The static Open hands the numbers to UIFace, SetParameters keeps them in
 * fields and OnOpen shows them, so the fields must be set before OnOpen. WorshipView passes the
 * state on to three WorshipOffers, which look up price and reward and send their kind through
 * Module.CorpsWorship.
 */
using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The leader before his seat, and the three ways to honour him. It is opened with 0 while the player still may.</summary>
[Screen(UIID.Worship)]
public sealed class WorshipCtrl : UICtrlBase<WorshipView>
{
    int state;

    /// <param name="worships">How often the player has done it today.</param>
    public static void Open(int worships) => UIFace.GetSingleton().Open(UIID.Worship, worships);

    /// <summary>
    /// Further arguments are ignored, but the first must be an int; otherwise the former state
    /// stays.
    /// </summary>
    public override void SetParameters(object?[] args) => state = args is [int told, ..] ? told : state;

    public override void OnOpen() => mView.Open(state);
}

public sealed class WorshipView : CorpsWorshipViewBase
{
    public void Open(int state)
    {
        name_txt.Text = Corps.BaseData?.Leader ?? "";
        // While the leader isn't among the members, his name is still written and the figure is
        // left as it was.
        if (Corps.GetMember(Corps.leaderID) is { } leader) vision_trf.Get<FigureStand>()!.Show(Cast.Find(leader.Vision));
        // One worship uses up all three ways: a state of 1 greys each of them, whichever was
        // chosen.
        free.Offer(WorshipKind.Free, isDone: state != 0);
        cash.Offer(WorshipKind.Copper, isDone: state != 0);
        gold.Offer(WorshipKind.Gold, isDone: state != 0);
    }
}

public sealed class WorshipOffer : WorshipOfferBase
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void Offer(WorshipKind kind, bool isDone)
    {
        var (pay, cost) = Tables.WorshipPrice(kind);
        award_txt.Text = $"貢獻 +{Tables.WorshipReward(kind)}";
        price.Show((int)pay, cost);
        (worship_btn.Usable, worship_txt.Text) = (!isDone, isDone ? "今日已膜拜" : "膜拜");
        emblem_img.Grey = isDone;
        // The purse is read at the click, not when the offer is drawn, so what was earned or spent
        // in between counts.
        worship_btn.Clicked = () =>
        {
            if (Holdings.ToPay((int)pay) >= cost) Module.CorpsWorship(kind);
            else CanvasView.Instance.AddNotice(pay == Means.Gold ? ErrorConst.金錠不足 : ErrorConst.儲備銅錢不足);
        };
    }
}

/// <summary>The leader collects what the worship brought him. It is opened with the number of worships and the amount.</summary>
[Screen(UIID.GetWorship)]
public sealed class CorpsLeaderCtrl : UICtrlBase<CorpsLeaderView>
{
    const int Explanation = 2169;

    int timer;
    uint num;

    static UIFace Face => UIFace.GetSingleton();

    public static void Open(int worships, uint reward) => Face.Open(UIID.GetWorship, worships, reward);

    public override void SetParameters(object?[] args)
    {
        // Matches exactly two arguments, an int and then a uint. With an int as the reward the
        // pattern fails, and the old numbers stay.
        if (args is [int worships, uint reward]) (timer, num) = (worships, reward);
    }

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.GetWorship);
        mView.get_btn.Clicked = Collect;
    }

    public override void OnOpen() =>
        (mView.dec_txt.Text, mView.worship_txt.Text, mView.award_txt.Text) =
            (JsonMgr.GetSingleton().Text(Explanation), $"{timer}", Util.Amount(num));

    static void Collect()
    {
        Module.CorpsWorship(WorshipKind.Collect);
        Face.Close(UIID.GetWorship);
    }
}

public sealed class CorpsLeaderView : CorpsLeaderViewBase;
