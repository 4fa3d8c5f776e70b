namespace Qingshi.Client.Items;

/// <summary>The bag.</summary>
[Screen(UIID.Bag)]
public sealed class ItemCtrl : UICtrlBase<ItemView>
{
    int _wanted;

    /// <summary>Opens the bag at an item.</summary>
    public static void Open(int item) => UIFace.GetSingleton().Open(UIID.Bag, item);

    public override void SetParameters(object?[] args) => _wanted = args is [int item, ..] ? item : 0;

    public override void OnOpen() => mView.DefaultShow(_wanted);

    public override void OnClose() => ItemView.ForgetOwnChange();
}
