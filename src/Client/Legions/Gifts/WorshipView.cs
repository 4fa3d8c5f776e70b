/*
 * Redraw shows the leader and the three offers from Corps, with no state of its own, so a redraw
 * after a change is enough to bring it up to date. A worship count other than 0 marks all three
 * offers as done.
 */
using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class WorshipView : CorpsWorshipViewBase
{
    public override void Redraw()
    {
        bool isDone = Corps.Worship.Worship != 0;
        name_txt.Text = Corps.BaseData?.Leader ?? "";
        if (Corps.GetMember(Corps.leaderID) is { } leader) vision_trf.Get<FigureStand>()!.Show(Cast.Find(leader.Vision));
        free.Offer(WorshipKind.Free, isDone);
        cash.Offer(WorshipKind.Copper, isDone);
        gold.Offer(WorshipKind.Gold, isDone);
    }
}

public sealed class WorshipOffer : WorshipOfferBase
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void Offer(WorshipKind kind, bool isDone)
    {
        var (pay, cost) = Tables.WorshipPrice(kind);
        award_txt.Text = $"貢獻 +{Tables.WorshipReward(kind)}";
        // The click checks no money itself; the button is given the price here, with null as the
        // reason while he may still worship.
        worship_btn.Offer(isDone ? "今日已膜拜，明天再來。" : null, price.Show((int)pay, cost));
        (worship_btn.Clicked, worship_txt.Text) = (() => Module.CorpsWorship(kind), isDone ? "今日已膜拜" : "膜拜");
        emblem_img.Grey = isDone;
    }
}
