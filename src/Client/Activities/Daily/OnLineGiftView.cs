using JsonData;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

public sealed class OnLineGiftView : OnLineGiftViewBase
{
    RowPool<OnLineItemView>? _rows;
    SteadyOrder? _order;

    public override void Redraw() => AwardDisplay();

    public void AwardDisplay() => (_rows ??= new(onLineItem)).Show(
        (_order ??= new(this)).Of(OnLineMgr.Instance.onLineList, gift => gift.id), (row, gift) => row.SetAwardInfo(gift));
}

public sealed class OnLineItemView : OnLineItemViewBase
{
    public void SetAwardInfo(OnLine gift)
    {
        var chain = OnLineMgr.Instance;
        long dueAt = chain.DueAt(gift), now = TimeMgr.GetUtcServerTime();
        bool isTaken = chain.IsTaken(gift), isDue = !isTaken && dueAt <= now;
        timer_txt.Text = $"線上{gift.time / 60}分鐘";
        rewards.Show(gift.reward.AsItems());
        foreach (var icon in rewards.Icons) (icon.ShowsName, icon.shade_obj.Active) = (true, isTaken);
        (award_btn.Node.Active, effect_obj.Active, mask_txt.Node.Active) = (isDue, isDue, isTaken);
        wait_btn.Node.Active = !isTaken && !isDue;
        countdown_txt.Node.Active = wait_btn.Node.Active;
        if (countdown_txt.Node.Active) Countdown.Start(countdown_txt, dueAt);
        wait_btn.Closes(UIID.OnLineGift);
        award_btn.Clicked = () => Client.GetSiongleton().Send(MsgId.CCMD_ONLINEGIFT_GETAWARD, 0, 0, gift.id, openWait: true);
    }
}
