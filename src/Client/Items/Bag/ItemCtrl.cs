namespace Qingshi.Client.Items;

/// <summary>The bag.</summary>
[Screen(UIID.Bag)]
public sealed class ItemCtrl() : UICtrlBase<ItemView, int>(0)
{
    /// <summary>Opens the bag at an item.</summary>
    public static IUICtrl? Open(int item) => Open(UIID.Bag, item);

    public override void OnOpen() => mView.DefaultShow(Arguments);

    public override void OnClose() => ItemView.ForgetOwnChange();
}
