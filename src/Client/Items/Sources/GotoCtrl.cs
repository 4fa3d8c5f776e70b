namespace Qingshi.Client.Items;

/// <summary>Where an item is earned.</summary>
[Screen(UIID.Goto)]
public sealed class GotoCtrl : UICtrlBase<GotoView, (int param, int num)>
{
    /// <summary>Wanted without a goal: one more, and then perhaps another.</summary>
    public const int More = -1;

    /// <param name="item">The item; a currency without a number shows also how it comes by itself.</param>
    /// <param name="wanted">How many are wanted in all, or <see cref="More"/>.</param>
    public static IUICtrl? Open(int item, int wanted = 0) => Open(UIID.Goto, (item, wanted));

    public override void OnOpen()
    {
        var (param, num) = Arguments;
        if (num == 0) mView.OpenGold(param);
        else mView.Open(param, num);
    }
}
