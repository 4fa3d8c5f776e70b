using System.Collections;
using Qingshi.Client.Items;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The terms of the pot's next sale.</summary>
static class PotOffer
{
    static Role Me => Role.Instance;
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public static int Bought => Me.GetRoleTimes(RoleTimes.BuyCopper);
    public static int Left => Math.Max(0, (Tables.GetVipById(Me.Vip)?.moneytimes ?? 0) - Bought);
    public static int Copper => Tables.GetExpByID(Me.Level)?.MoneyBase ?? 0;
    public static bool IsTopVip => Tables.GetVipById(Me.Vip + 1) == null;

    /// <summary>Past the end of the player's own list the next VIP level's holds, and past that one's end its last price.</summary>
    public static int Price
    {
        get
        {
            int[] own = Tables.GetVipById(Me.Vip)?.moneycost ?? [];
            int[] prices = Bought < own.Length ? own : Tables.GetVipById(Me.Vip + 1)?.moneycost ?? own;
            return prices.Take(Bought + 1).LastOrDefault();
        }
    }
}

/// <summary>Copper for gold, now and then several times as much.</summary>
[Screen(UIID.TreasurePot)]
public sealed class TreasurePotCtrl : UICtrlBase<TreasurePotView>
{
    const int UsedUp = 2048, UsedUpAtTopVip = 2229;

    public override void OnInit()
    {
        mView.exchange_btn.Clicked = SendMessge;
        mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.TreasurePot);
    }

    public override void OnOpen() => Listen(EventConst.BUYCOPPER, mView, nameof(mView.BuyCopper));

    static void SendMessge()
    {
        if (PotOffer.Left < 1) CanvasView.Instance.AddNotice(PotOffer.IsTopVip ? UsedUpAtTopVip : UsedUp);
        else if (Holdings.ToPay(ItemID.Gold, fromOnePurse: true) < PotOffer.Price) CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
        else
        {
            Client.GetSiongleton().Send(MsgId.CCMD_BUY_COINS, openWait: true);
            AnalyzeMgr.Instance.OnPlayerPurchase("铜钱购买次数", PotOffer.Bought + 1, PotOffer.Price);
        }
    }
}

public sealed class TreasurePotView : TreasurePotViewBase
{
    const int Coins = 100628;

    Routine? _luck;

    public override void Redraw() => Init();

    public void Init()
    {
        (times_txt.Text, copperNum_txt.Text) = ($"{PotOffer.Left}", Util.Amount(PotOffer.Copper));
        price.Show(ItemID.Gold, PotOffer.Price, fromOnePurse: true);
    }

    public void BuyCopper(int gained)
    {
        SoundMgr.Instance.PlaySound(Coins);
        this.Tweened(.35, share => pot_img.Node.Scale = new(1.12f - .12f * share), Ease.Overshoot);
        CtritNotice(PotOffer.Copper == 0 ? 0 : gained / PotOffer.Copper);
    }

    void CtritNotice(int multiple)
    {
        CanvasView.Instance.AddNotice($"成功購買銅錢：{PotOffer.Copper}{(multiple > 1 ? $"×{multiple}" : "")}", 0);
        _luck?.Stop();
        ctrit_obj.Active = multiple > 1;
        if (ctrit_obj.Active) _luck = Run(ShowCtrit(multiple));
    }

    IEnumerator ShowCtrit(int multiple)
    {
        var fade = ctrit_obj.Get<Fade>()!;
        ctrit_txt.Text = $"暴擊 ×{multiple}";
        yield return this.Tweened(.3, share => (fade.Alpha, ctrit_obj.Scale) = (share, new(.5f + .5f * share)), Ease.Overshoot);
        yield return new Wait(1);
        yield return this.Tweened(.25, share => fade.Alpha = 1 - share);
        ctrit_obj.Active = false;
    }
}
