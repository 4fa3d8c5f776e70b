using JsonData;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>The gifts for staying online. Only the current one can be claimed.</summary>
[Screen(UIID.OnLineGift)]
public sealed class OnLineGiftCtrl : UICtrlBase<OnLineGiftView>
{
    public override void OnInit() => mView.close_btn.Clicked = Close;

    public override void OnOpen()
    {
        Listen(EventConst.AWARDDISPLAY, mView, nameof(mView.AwardDisplay));
        mView.AwardDisplay();
    }

    internal static void Close() => UIFace.GetSingleton().Close(UIID.OnLineGift);
}

public sealed class OnLineGiftView : OnLineGiftViewBase
{
    RowPool<OnLineItemView>? _rows;

    public void AwardDisplay() => (_rows ??= new(onLineItem)).Show(OnLineMgr.Instance.onLineList, (row, gift) => row.SetAwardInfo(gift));
}

public sealed class OnLineItemView : OnLineItemViewBase
{
    public void SetAwardInfo(OnLine gift)
    {
        var chain = OnLineMgr.Instance;
        bool isTaken = chain.IsTaken(gift), isCurrent = !isTaken && gift.id == chain.onLine?.id, isDue = isCurrent && chain.IsDue;
        timer_txt.Text = $"線上{gift.time / 60}分鐘";
        rewards.Show(gift.reward.AsItems());
        foreach (var icon in rewards.Icons) (icon.ShowsName, icon.shade_obj.Active) = (true, isTaken);
        (award_btn.Node.Active, effect_obj.Active, mask_txt.Node.Active) = (isDue, isDue, isTaken);
        wait_btn.Node.Active = !isTaken && !isDue;
        countdown_txt.Node.Active = isCurrent && !isDue;
        if (countdown_txt.Node.Active) Countdown.Start(countdown_txt, chain.getTime, () => SetAwardInfo(gift));
        wait_btn.Clicked = OnLineGiftCtrl.Close;
        award_btn.Clicked = () => Client.GetSiongleton().Send(MsgId.CCMD_ONLINEGIFT_GETAWARD, 0, 0, gift.id, openWait: true);
    }
}
