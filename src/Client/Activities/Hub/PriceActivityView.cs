using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>Packs at a discount, each from a VIP level on.</summary>
public sealed class PriceActivityView : PriceActivityViewBase, IActivityView
{
    public (long Start, long End)? Window => GoalTexts.Window(ActivityType.ChaoZhiGouMai);

    public void InitActivity(ActivityTab row) => list.Colour = row.colour;

    public void RefreshActivity() => list.Show(ActivityModule.GetSiongleton().GetActivityData(ActivityType.ChaoZhiGouMai)
        .Where(HasPrices).OrderBy(pack => pack.Config.Value)
        .Select(pack => pack.Offer($"VIP {pack.Config.Value} 可購買") with
        {
            Detail = $"原價:{pack.Config.Payfor[0]}金錠", Progress = $"折扣價:{pack.Config.Payfor[1]}金錠", Verb = "購買", Way = UIID.Recharge,
            Price = new(ItemID.Gold, pack.Config.Payfor[1]),
        }));

    static bool HasPrices(ActivityData pack)
    {
        if (pack.Config.Payfor is [_, _, ..]) return true;
        Log.Error($"PriceActivity InitActivity, {pack.ID} invalid payfor length");
        return false;
    }
}
