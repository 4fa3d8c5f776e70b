using JsonData;
using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Activities;

/// <summary>The bargain of the day.</summary>
public sealed class SevenDaysOverflowView : SevenDaysOverflowViewBase, IActivityView
{
    const SevenActivityType Type = SevenActivityType.qitianchaozhi;
    const int Merchant = 10201;

    static int Day => SevendaysMgr.BargainDay(SevendaysMgr.RecordOf(Type)?.State ?? []);

    public (long Start, long End)? Window => SevendaysMgr.Window(Type);

    public bool EndsAtMidnight => SevendaysMgr.StateOf(Type, Day) > DayState.Unmet;

    public void InitActivity(ActivityTab row) => figure_obj.Get<FigureStand>()!.Show(Cast.Find(Merchant));

    public void RefreshActivity()
    {
        int day = Day, state = SevendaysMgr.StateOf(Type, day);
        if (JsonMgr.GetSingleton().GoalsOf(Type).ElementAtOrDefault(day) is not { condition: [var usual, var price] } bargain) return;
        day_txt.Text = $"第{day + 1}日的好貨";
        last.ShowGain(ItemID.Gold, int.Parse(usual));
        buy_txt.Text = state switch { DayState.Claimable => "購買", DayState.Claimed => "已購買", _ => "已過期" };
        if (state == DayState.Claimable) buy_btn.Offer(null, cur.Show(ItemID.Gold, int.Parse(price)));
        else
        {
            cur.ShowGain(ItemID.Gold, int.Parse(price));
            buy_btn.Offer($"今日的好貨{buy_txt.Text}。");
        }
        goods.Show(bargain.award.AsItems());
        foreach (var icon in goods.Icons) icon.ShowsName = true;
        buy_btn.Clicked = () => SevendaysModule.GetSiongleton().Claim(Type, day);
    }
}

/// <summary>One day's bargain as the row of a list. The page shows a single day and places none; a patch may.</summary>
public sealed class SevenDaysOverflowNodeView : SevenDaysOverflowNodeViewBase
{
    /// <param name="indexes">The day, from 0.</param>
    public void SetInfo(SevendaysData tab, int indexes)
    {
        var type = (SevenActivityType)tab.ID;
        if (JsonMgr.GetSingleton().GoalsOf(type).ElementAtOrDefault(indexes) is not { condition: [var usual, var price] } bargain) return;
        var offer = Races.Offer(type, bargain, indexes) with
        {
            Title = $"開服第{indexes + 1}天", Detail = $"原價:{usual}", Progress = $"折扣價:{price}", Verb = "購買", Way = UIID.Recharge,
            Price = new(ItemID.Gold, int.Parse(price)),
        };
        row.SetInfo(offer, SKColor.Parse(tab.colour));
    }
}
