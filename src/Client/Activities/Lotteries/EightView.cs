using System.Globalization;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

public sealed class EightView : EightViewBase
{
    const int Rules = 5016;

    /// <summary>In years; a wheel that turns for longer shows no dates.</summary>
    const int LongestDated = 5;

    public void Show(JsonData.CompassLottery compass)
    {
        title_img.Show(compass.title);
        time_txt.Text = ActivityTabs.TimeText(IsLasting(compass) ? "永久" : $"  {compass.start_time}-{compass.end_time}");
        rule_txt.Text = JsonMgr.GetSingleton().Text(Rules);
        ticket.SetInfo(ItemMgr.Instance.compassId, 1);
        wheel.Show(compass.award_item.AsItems());
    }

    public override void Redraw() => PropsNumChange();

    static bool IsLasting(JsonData.CompassLottery compass) => Day(compass.end_time) > Day(compass.start_time).AddYears(LongestDated);

    static DateOnly Day(string date) => DateOnly.ParseExact(date, "yyyy.MM.dd", CultureInfo.InvariantCulture);

    public void PropsNumChange()
    {
        long tickets = Holdings.Of(ItemMgr.Instance.compassId);
        num_txt.Text = Util.Amount(tickets);
        onetime_btn.Node.Active = tickets > 0 || wheel.IsTurning;
        getitem_btn.Node.Active = !onetime_btn.Node.Active;
        onetime_btn.Offer(null, new Price(ItemMgr.Instance.compassId, 1));
        tentimes_btn.Offer(null, tenprice.Show(ItemMgr.Instance.compassId, ActivityRules.ManyTurns));
        onetime_btn.Hindrance = tentimes_btn.Hindrance = wheel.IsTurning ? "輪盤還在轉。" : null;
    }

    public void GetCompassAward(List<Item> prizes)
    {
        wheel.Spin(prizes, PropsNumChange);
        PropsNumChange();
    }
}
