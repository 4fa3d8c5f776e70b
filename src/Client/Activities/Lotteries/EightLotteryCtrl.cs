using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The wheel of eight gates.</summary>
[Screen(UIID.EightLottery)]
public sealed class EightLotteryCtrl : UICtrlBase<EightView>
{
    public override void OnInit()
    {
        mView.onetime_btn.Clicked = () => IsOneLottery(true);
        mView.tentimes_btn.Clicked = () => IsOneLottery(false);
        mView.getitem_btn.Clicked = ForwardUI;
    }

    public override void OnOpen()
    {
        Listen(EventConst.GETCOMPASSAWARD, mView, nameof(mView.GetCompassAward));
        if (ItemMgr.Instance.compass is { } wheel) mView.Show(wheel);
    }

    static void IsOneLottery(bool isOne) =>
        Client.GetSiongleton().Send(MsgId.CCMD_COMPASS_LOTTERY, isOne ? ActivityRules.OneDraw : ActivityRules.TenDraws, openWait: true);

    /// <summary>No stage drops tickets, so the way leads to the list of their sources.</summary>
    static void ForwardUI() => ItemWays.Show(ItemMgr.Instance.compassId);
}
