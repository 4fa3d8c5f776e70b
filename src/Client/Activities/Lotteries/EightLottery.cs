using System.Globalization;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The wheel of eight gates.</summary>
[Screen(UIID.EightLottery)]
public sealed class EightLotteryCtrl : UICtrlBase<EightView>
{
    public override void OnInit()
    {
        mView.onetime_btn.Clicked = () => IsOneLottery(true);
        mView.tentimes_btn.Clicked = () => IsOneLottery(false);
        mView.getitem_btn.Clicked = ForwardUI;
    }

    public override void OnOpen()
    {
        Listen(EventConst.GETCOMPASSAWARD, mView, nameof(mView.GetCompassAward));
        if (ItemMgr.Instance.compass is { } wheel) mView.Show(wheel);
    }

    static void IsOneLottery(bool isOne) =>
        Client.GetSiongleton().Send(MsgId.CCMD_COMPASS_LOTTERY, isOne ? ActivityRules.OneDraw : ActivityRules.TenDraws, openWait: true);

    /// <summary>No stage drops tickets, so the way leads to the list of their sources.</summary>
    static void ForwardUI() => GotoCtrl.Open(ItemMgr.Instance.compassId);
}

public sealed class EightView : EightViewBase
{
    const int Rules = 5016;

    /// <summary>In years; a wheel that turns for longer shows no dates.</summary>
    const int LongestDated = 5;

    public void Show(JsonData.CompassLottery compass)
    {
        title_img.Sprite = ResourceMgr.Instance.LoadSprite(compass.title);
        time_txt.Text = ActivityTabs.TimeText(IsLasting(compass) ? "永久" : $"  {compass.start_time}-{compass.end_time}");
        rule_txt.Text = JsonMgr.GetSingleton().Text(Rules);
        ticket.SetInfo(ItemMgr.Instance.compassId, 1);
        ticket.isShow = true;
        wheel.Show(compass.award_item.AsItems());
    }

    public override void Redraw() => PropsNumChange();

    static bool IsLasting(JsonData.CompassLottery compass) => Day(compass.end_time) > Day(compass.start_time).AddYears(LongestDated);

    static DateOnly Day(string date) => DateOnly.ParseExact(date, "yyyy.MM.dd", CultureInfo.InvariantCulture);

    public void PropsNumChange()
    {
        int tickets = ItemMgr.Instance.GetItemNum(ItemMgr.Instance.compassId);
        num_txt.Text = Util.Amount(tickets);
        onetime_btn.Node.Active = tickets > 0 || wheel.IsTurning;
        getitem_btn.Node.Active = !onetime_btn.Node.Active;
        onetime_btn.Usable = tentimes_btn.Usable = !wheel.IsTurning;
    }

    public void GetCompassAward(List<Item> prizes)
    {
        wheel.Spin(prizes, PropsNumChange);
        PropsNumChange();
    }
}
