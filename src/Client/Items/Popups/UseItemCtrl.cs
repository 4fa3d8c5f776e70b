namespace Qingshi.Client.Items;

/// <summary>Lets the player say how many of an item he means. It sends nothing: the screen that asked gets the number.</summary>
[Screen(UIID.UseItem)]
public sealed class UseItemCtrl : UICtrlBase<UseItemView, int>
{
    int itemId => Arguments;

    Action<int>? _picked;

    /// <param name="asker">Closing it closes the dialog, too.</param>
    /// <param name="item">For a box with a choice its contents are shown, and no number comes.</param>
    /// <param name="picked">Called once, unless the player closes the dialog.</param>
    public static void Ask(UIID asker, int item, Action<int> picked)
    {
        if (Open(UIID.UseItem, item) is UseItemCtrl dialog)
            (dialog.Opened!.Asker, dialog._picked) = (UIFace.GetSingleton().GetCtrl(asker), picked);
    }

    public override void OnInit()
    {
        mView.useclose_btn.Clicked = Close;
        mView.confirmuse_btn.Clicked = Confirm;
    }

    public override void OnOpen() => mView.Open(itemId);

    public override void OnClose() => _picked = null;

    static void Close() => UIFace.GetSingleton().Close(UIID.UseItem);

    void Confirm()
    {
        if (mView.isBox)
        {
            UnpackCtrl.Open(itemId);
            return;
        }
        var (picked, count) = (_picked, mView.count.Value);
        Close();
        ZEventSystem.Dispatch(EventConst.USEITEM, itemId, count);
        picked?.Invoke(count);
    }
}
