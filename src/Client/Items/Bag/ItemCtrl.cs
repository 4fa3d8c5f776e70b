namespace Qingshi.Client.Items;

/// <summary>The bag. It may be opened with the id of the item to show.</summary>
[Screen(UIID.Bag)]
public sealed class ItemCtrl : UICtrlBase<ItemView>
{
    int _wanted;

    public override void SetParameters(object?[] args) => _wanted = args is [int item, ..] ? item : 0;

    public override void OnOpen()
    {
        Listen(EventConst.UPDATEITEMLIST, nameof(UpdateItemList));
        Listen(EventConst.UPDATEITEMPARTS, nameof(UpdateItemParts));
        mView.DefaultShow(_wanted);
    }

    public override void OnRepeat() => mView.DefaultShow(_wanted);

    /// <summary>Gear may have been worked on in the screen that lay above.</summary>
    public override void UpdateNavigation() => mView.MarkStale();

    public override void OnClose() => ItemView.ForgetOwnChange();

    public void UpdateItemList(List<ItemData> allItem) => mView.MarkStale();

    public void UpdateItemParts(ItemData items) => mView.MarkStale();
}
