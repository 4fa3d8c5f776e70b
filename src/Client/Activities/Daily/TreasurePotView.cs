using System.Collections;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

public sealed class TreasurePotView : TreasurePotViewBase
{
    const int Coins = 100628;

    Routine? _luck;

    public override void Redraw() => Init();

    public void Init()
    {
        (times_txt.Text, copperNum_txt.Text) = ($"{PotOffer.Left}", Util.Amount(PotOffer.Copper));
        string? usedUp = PotOffer.Left > 0 ? null : Role.Instance.WhyNoMorePurchases;
        (exchange_obj.Active, usedUp_txt.Text) = (usedUp == null, usedUp ?? "");
        exchange_btn.Offer(usedUp, price.Show(ItemID.Gold, PotOffer.Price, fromOnePurse: true));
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
