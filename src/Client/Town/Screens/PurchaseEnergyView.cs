using Qingshi.Client.Activities;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed class PurchaseEnergyView : PurchaseEnergyViewBase
{
    [field: Shared] public Energy Offered { get; set; } = Energy.Power;

    public override void Redraw() => Init(Offered);

    public void Init(Energy type)
    {
        title_txt.Text = $"購買{type.Name}";
        power_img.Show((int)type.Item);
        buyenergy_txt.Text = $"+{(int)JsonMgr.GetSingleton().Number(type.Gain)}";
        string? usedUp = type.Bought < type.MayBuy ? null
            : Role.Instance.IsHighestVip ? "購買次數已用完，明天繼續！" : JsonMgr.GetSingleton().Text(ErrorConst.今日購買次數已用完);
        confirm_btn.Offer(usedUp, cost.Show(ItemID.Gold, type.Price, type.FromOnePurse));
        times_txt.Text = $"{type.MayBuy} 次";
        remainingtimes_txt.Text = $"{Math.Max(0, type.MayBuy - type.Bought)}";
        recovery_txt.Node.Active = !type.Clock.IsFull;
        long now = TimeMgr.GetUtcServerTime();
        if (!type.Clock.IsFull) Countdown.Start(recovery_txt, now + type.Clock.UntilNext(now), format: "{0} 後自己恢復 1 點");
    }
}
