using JsonData;
using Qingshi.Client.Items;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Payments;

/// <summary>The ways to pay, and the cards' daily awards. What was bought comes with the player record.</summary>
public sealed class RechargeModule : ModuleBase<RechargeModule>
{
    const int Device = 3;
    const float Cents = 100;

    static Role Player => Role.Instance;

    protected override void Register() => On<OrderData>(MsgId.SCMD_PAY_ORDER, OnOrderSdkPay);

    protected override void Connect()
    {
        Dot(NotifyCheckType.RechargeCard, HasAward);
        ItemWays.Supply(UIID.BuyHero, new(_ => Player.Recharge ? Way.Taken : ""));
        ProcessCtrl.Instance.PayCompleted += OnIOSPayment;
    }

    protected override void AddDots(NotifyMgr tree)
    {
        foreach (var (card, name) in new[] { "month", "year", "lifelong" }.Index())
            tree.Add($"add_btn/getaward{name}_btn", NotifyCheckType.RechargeCard, card + 1);
    }

    /// <summary>The days left, below 0 for ever, and whether today's award is claimed.</summary>
    public static (long Days, bool IsClaimed) StateOf(ChargeType card) => card switch
    {
        ChargeType.monthcard => (Math.Max(Player.VipMonthNum, 0), Player.VipMonthTm > 0),
        ChargeType.yearcard => (Math.Max(Player.VipYearNum, 0), Player.VipYearTm > 0),
        _ => (Math.Min(Player.VipUnlimitNum, 0), Player.VipUnlimitTm > 0),
    };

    public static string PriceOf(Charge product) => $"{product.cost / Cents:f2}";

    /// <summary>As it stands on a button.</summary>
    public static string PriceTag(Charge product) => $"{product.cost / Cents} 元";

    /// <summary>For a channel whose orders the server must sign first.</summary>
    public void OnOrderSdkPay(ChargeType type)
    {
        if (ProductOf(type) is not { } row) return;
        var server = Client.GetSiongleton().ServerItem;
        Send(MsgId.CCMD_PAY_ORDER, new OrderRequest
        {
            Hid = (uint)(server?.Serial ?? 0), Uid = Player.RoleId, Type = (uint)type, Amount = $"{row.cost:f2}",
            GameArea = server?.Name ?? "未知服", Subject = row.name, Device = Device,
        }, openWait: true);
    }

    public void ClaimAward(ChargeType card) => Send(MsgId.CCMD_RECHARGE_GETAWARD, (int)card);

    static bool HasAward(long[] card) => StateOf(ChargeType.monthcard + (int)card[0] - 1) is (not 0, false);

    public static Charge? ProductOf(ChargeType type)
    {
        var row = JsonMgr.GetSingleton().GetChargeByID((int)type);
        if (row == null) Log.Error($"There is no product {type}");
        return row;
    }

    void OnIOSPayment(string receipt) => Send(MsgId.CCMD_IOS_VERIFY_RECEIPT, new Msg.iosReceipt { ReceiptData = receipt });

    void OnOrderSdkPay(OrderData order)
    {
        if (OrderSDKHelper.Instance is { } channel) channel.OrderPay(order);
        else Log.Error("An order was signed, but this build has no channel that takes orders");
    }
}
