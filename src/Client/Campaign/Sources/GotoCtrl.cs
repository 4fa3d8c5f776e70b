using Qingshi.Client.Items;

namespace Qingshi.Client.Campaign;

/// <summary>Where an item is earned: <see cref="ItemWays.Show"/> opens it.</summary>
[Screen(UIID.Goto)]
public sealed class GotoCtrl : UICtrlBase<GotoView, (int param, int num)>
{
    public override void Ask() => ItemWays.Ask(Arguments.param);

    public override void OnOpen()
    {
        var (param, num) = Arguments;
        if (num == 0) mView.OpenGold(param);
        else mView.Open(param, num);
    }
}
