using JsonData;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The page of every activity that is a list of goals.</summary>
public sealed class CommonActivityView : CommonActivityViewBase, IActivityView
{
    ActivityType _type;

    public (long Start, long End)? Window => GoalTexts.Window(_type);

    public void InitActivity(ActivityTab row) => (_type, list.Colour) = ((ActivityType)row.ID, row.colour);

    // Among ranks the greatest number is the easiest.
    public void RefreshActivity() => list.Show(ActivityModule.GetSiongleton().GetActivityData(_type)
        .OrderBy(goal => _type == ActivityType.JingJiChangPaiMing ? -goal.Config.Value : goal.Config.Value)
        .Select(goal => goal.Offer(GoalTexts.getTittle(_type, goal.Config.Value)) with
        {
            Progress = GoalTexts.Progress(_type, goal.Pro, goal.Config.Value), Way = GoalTexts.Way(_type),
        }));
}

/// <summary>Packs at a discount, each from a VIP level on.</summary>
public sealed class PriceActivityView : PriceActivityViewBase, IActivityView
{
    public (long Start, long End)? Window => GoalTexts.Window(ActivityType.ChaoZhiGouMai);

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() => list.Show(ActivityModule.GetSiongleton().GetActivityData(ActivityType.ChaoZhiGouMai)
        .Where(HasPrices).OrderBy(pack => pack.Config.Value)
        .Select(pack => pack.Offer($"金主{pack.Config.Value}可購買") with
        {
            Detail = $"原價:{pack.Config.Payfor[0]}金錠", Progress = $"折扣價:{pack.Config.Payfor[1]}金錠", Verb = "購買", Way = UIID.Recharge,
        }));

    static bool HasPrices(ActivityData pack)
    {
        if (pack.Config.Payfor is [_, _, ..]) return true;
        Log.Error($"PriceActivity InitActivity, {pack.ID} invalid payfor length");
        return false;
    }
}

/// <summary>The growth fund: its terms, and the gifts by level or by the number of buyers.</summary>
public sealed class ChengzhangjijinView : ChengzhangjijinViewBase, IActivityView
{
    static ActivityModule Activities => ActivityModule.GetSiongleton();

    public (long Start, long End)? Window => GoalTexts.Window(ActivityType.ChengZhangJiJin);

    public void InitActivity(ActivityTab row)
    {
        var tables = JsonMgr.GetSingleton();
        Price_txt.Text = Util.Amount((int)tables.Number(ActivityRules.FundPrice));
        Award_txt.Text = Util.Amount((int)tables.Number(ActivityRules.FundReturn));
        Vip_txt.Text = $"{(int)tables.Number(ActivityRules.FundVip)}";
        (list.Colour, Buy_btn.Clicked) = (row.colour, Activities.BuyFund);
        level_tog.On = true;
        server_tog.Changed = _ => RefreshActivity();
    }

    public void RefreshActivity()
    {
        (Buy_btn.Usable, buy_txt.Text) = Activities.HasBuyFund ? (false, "已購買") : (true, "購買基金");
        buyers_txt.Text = Util.Amount(Activities.FundNum);
        list.Show(Activities.FundData(server_tog.On).OrderBy(goal => goal.Config.Value).Select(Offer));
    }

    AwardOffer Offer(ActivityData goal) => goal.Offer(string.Concat(goal.Config.Reward.AsItems().Take(1).Select(Named))) with
    {
        Detail = server_tog.On ? $"購買人數達到<color=#00ff00>{goal.Config.Value}人</color>可以領取"
            : $"主公等級達到<color=#00ff00>{goal.Config.Value}</color>可以領取",
        Progress = server_tog.On || Activities.HasBuyFund ? $"{goal.Pro}/{goal.Config.Value}" : "需購買基金",
    };

    static string Named(ItemData gift) => $"{gift.ItemNum}{gift.Config.name}";
}

/// <summary>The compass, which turns for a ticket.</summary>
public sealed class ActivityCompassView : ActivityCompassViewBase, IActivityView
{
    int _configId;

    public void InitActivity(ActivityTab row)
    {
        if (ActivityModule.GetSiongleton().Configs(ActivityType.CangBaoGe) is [.., var config])
        {
            _configId = config.Id;
            wheel.Show(config.Reward.AsItems());
        }
        ticket.SetInfo(ActivityRules.CompassTicket, 1);
        ticket.isShow = true;
        onetimes.Clicked = () => ClickSendMsg(ActivityRules.OneDraw);
        tentimes.Clicked = () => ClickSendMsg(ActivityRules.TenDraws);
        ZEventSystem.Register(EventConst.LUCKYDRAW, this, nameof(LuckyDraw));
    }

    public void RefreshActivity()
    {
        NumChange();
        DisplayButton(!wheel.IsTurning);
    }

    void NumChange() => number_txt.Text = Util.Amount(ItemMgr.Instance.GetItemNum(ActivityRules.CompassTicket));

    void DisplayButton(bool usable) => onetimes.Usable = tentimes.Usable = usable;

    void ClickSendMsg(int draws) => Client.GetSiongleton().Send(MsgId.CCMD_ACTIVITY_LOTTERY, draws, 0, _configId, openWait: true);

    public void LuckyDraw(int _)
    {
        wheel.Spin(ActivityModule.GetSiongleton().cItemList, RefreshActivity);
        RefreshActivity();
    }
}
