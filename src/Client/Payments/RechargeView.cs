using JsonData;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Payments;

public sealed class RechargeView : RechargeViewBase
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        Charge[] tiers = [.. Tables.GetChargeArray().Where(row => row.days == 0).OrderBy(row => row.cost)];
        new RowPool<RechargeTier>(tier).Show(tiers, (cell, row) =>
            cell.Show(row, heap: tiers.Count(other => other.icon == row.icon && other.cost <= row.cost)));
        vip_tog.WhenChosen(() => ShowMall(VipShop.Vip));
        limit_tog.WhenChosen(() => ShowMall(VipShop.Limit));
        privilege_btn.Clicked = ShowPrivileges;
    }

    public override void Redraw()
    {
        VipExpProgressBar();
        GetAwardDays();
        ShowMallSide();
    }

    public void VipExpProgressBar()
    {
        var (vip, have) = (Role.Instance.Vip, Role.Instance.VipExp);
        var next = Tables.GetVipArray().FirstOrDefault(row => row.level == vip + 1);
        int allExp = (next ?? Tables.GetVipArray()[^1]).exp;
        (VIP_txt.Text, progress_img.Share) = ($"VIP {vip}", Math.Min((float)have / allExp, 1));
        haveexp_txt.Text = next == null ? $"{have}" : $"{have}/{allExp}";
        nextlevel_txt.Text = next == null ? "已是最高 VIP 等級" : $"再儲值 {Util.Amount(allExp - have)} 金錠，即可成為 VIP {next.level}";
    }

    public void GetAwardDays()
    {
        monthcard.Show(ChargeType.monthcard, "getawardmonth_btn");
        yearcard.Show(ChargeType.yearcard, "getawardyear_btn");
        lifelongcard.Show(ChargeType.lifelongcard, "getawardlifelong_btn");
    }

    public void ShowMallSide()
    {
        (vip_tog.Node.Active, limit_tog.Node.Active) = (ShopMgr.ShowsMall, ShopMgr.Instance.openLimit);
        vip_tog.SetSilently(false);
        limit_tog.SetSilently(false);
    }

    /// <summary>Hands the purchase to the publisher's service. Nothing waits for it.</summary>
    public void Recharge(ChargeType type)
    {
        if (RechargeModule.ProductOf(type) is not { } row) return;
        if (Client.GetSiongleton().ServerItem is not { } server)
        {
            Log.Error("Recharge, serverItem is null");
            return;
        }
        PublisherSdkHelper.Instance.Pay(
            $"{Role.Instance.RoleId}", RechargeModule.PriceOf(row), $"{server.Serial}", row.name, row.name, $"{row.id}", row.shopid,
            Role.Instance.RoleName, server.Name);
    }

    /// <summary>Tries the statistics: reports a payment that nobody made.</summary>
    public void RechargePort(ChargeType type)
    {
        if (RechargeModule.ProductOf(type) is not { } row) return;
        string order = $"ORDER_{Client.GetSiongleton().GetUserName()}_{TimeMgr.GetUtcServerTime()}";
        AnalyzeMgr.Instance.OnPlayerPayRequest(order, row.name, row.cost, "CNY", row.golds, "测试支付");
        AnalyzeMgr.Instance.OnPaySuccess(order);
    }

    static void ShowPrivileges()
    {
        UIFace.GetSingleton().Close(UIID.Recharge);
        UIFace.GetSingleton().Open(UIID.VIP);
        ZEventSystem.Dispatch(EventConst.UPDATEPRIVILEGE, Role.Instance.Vip);
    }

    static void ShowMall(VipShop hall)
    {
        UIFace.GetSingleton().Close(UIID.Recharge);
        MallCtrl.Open(hall);
    }
}

/// <summary>So much gold for its price. It is named after its product.</summary>
public sealed class RechargeTier : RechargeTierBase
{
    /// <param name="heap">How often its picture stands there: of the products that share one, the dearer show more.</param>
    public void Show(Charge product, int heap)
    {
        Node.Name = $"{(ChargeType)product.id}_btn";
        new RowPool<Picture>(gold_img).Show(Enumerable.Range(0, heap), (picture, _) => picture.Show(product.icon));
        gold_txt.Text = $"{Util.Amount(product.golds)} 金錠";
        cost_txt.Text = RechargeModule.PriceTag(product);
        Node.Get<Button>()!.Clicked = () => Node.GetAbove<RechargeView>()!.Recharge((ChargeType)product.id);
    }
}

/// <summary>A card: for sale, or owned with its award of the day.</summary>
public sealed class RechargeCard : RechargeCardBase
{
    public void Show(ChargeType card, string dot)
    {
        var product = JsonMgr.GetSingleton().GetChargeByID((int)card)!;
        var (days, claimed) = RechargeModule.StateOf(card);
        card_img.Show(product.icon);
        name_txt.Text = product.name;
        gives_txt.Text = $"立得 {Util.Amount(product.golds)} 金錠\n每日再領 {product.award[0].num} 贈金";
        day_txt.Text = days > 0 ? $"還有 {days} 天" : product.days > 0 ? $"為期 {product.days} 天" : "永久有效";
        cost_txt.Text = RechargeModule.PriceTag(product);
        (buy_btn.Node.Active, get_btn.Node.Active, already_txt.Node.Active) = (days == 0, days != 0 && !claimed, days != 0 && claimed);
        dot_obj.Get<UINotifyView>()!.NotifyName = "add_btn_" + dot;
        buy_btn.Clicked = () => Node.GetAbove<RechargeView>()!.Recharge(card);
        get_btn.Clicked = () => RechargeModule.GetSiongleton().ClaimAward(card);
    }
}
