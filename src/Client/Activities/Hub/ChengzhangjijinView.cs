using JsonData;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The growth fund: its terms, and the gifts by level or by the number of buyers.</summary>
public sealed class ChengzhangjijinView : ChengzhangjijinViewBase, IActivityView
{
    const int AskToBuy = 65;

    int _vip;

    static ActivityModule Activities => ActivityModule.GetSiongleton();

    public (long Start, long End)? Window => GoalTexts.Window(ActivityType.ChengZhangJiJin);

    public void InitActivity(ActivityTab row)
    {
        var tables = JsonMgr.GetSingleton();
        _vip = (int)tables.Number(ActivityRules.FundVip);
        Price_txt.Text = Util.Amount((int)tables.Number(ActivityRules.FundPrice));
        Award_txt.Text = Util.Amount((int)tables.Number(ActivityRules.FundReturn));
        Vip_txt.Text = $"{_vip}";
        list.Colour = row.colour;
        Buy_btn.Clicked = () => TipCtrl.Ask(AskToBuy, Activities.BuyFund, null, Price_txt.Text, Award_txt.Text);
        level_tog.On = true;
        server_tog.Changed = _ => RefreshActivity();
    }

    public void RefreshActivity()
    {
        buy_txt.Text = Activities.HasBuyFund ? "已購買" : "購買基金";
        string? end = Activities.HasBuyFund ? ActivityRules.FundOnce
            : Role.Instance.Vip < _vip ? ActivityRules.FundNeedsVip(_vip) : null;
        Buy_btn.Offer(end, new Price(ItemID.Gold, (long)JsonMgr.GetSingleton().Number(ActivityRules.FundPrice)) { IsAsked = true });
        buyers_txt.Text = Util.Amount(Activities.FundNum);
        list.Show(Activities.FundData(server_tog.On).OrderBy(goal => goal.Config.Value).Select(Offer), server_tog.On);
    }

    AwardOffer Offer(ActivityData goal) => goal.Offer(string.Concat(goal.Config.Reward.AsItems().Take(1).Select(Named))) with
    {
        Detail = server_tog.On ? $"購買人數達到<color=#00ff00>{goal.Config.Value}人</color>可以領取"
            : $"主公等級達到<color=#00ff00>{goal.Config.Value}</color>可以領取",
        Progress = server_tog.On || Activities.HasBuyFund ? $"{goal.Pro}/{goal.Config.Value}" : "需購買基金",
    };

    static string Named(ItemData gift) => $"{gift.ItemNum}{gift.Config.name}";
}
