using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>Lets the player say how many of an item he means. It sends nothing: the screen that asked gets the number.</summary>
[Screen(UIID.UseItem)]
public sealed class UseItemCtrl : UICtrlBase<UseItemView>
{
    int itemId;
    IUICtrl? _asker;
    Action<int>? _picked;

    /// <param name="asker">Closing it closes the dialog, too.</param>
    /// <param name="item">For a box with a choice its contents are shown, and no number comes.</param>
    /// <param name="picked">Called once, unless the player closes the dialog.</param>
    public static void Ask(UIID asker, int item, Action<int> picked)
    {
        var face = UIFace.GetSingleton();
        if (face.Open(UIID.UseItem, item) is UseItemCtrl dialog) (dialog._asker, dialog._picked) = (face.GetCtrl(asker), picked);
    }

    public override void SetParameters(object?[] args)
    {
        if (args is [int item, ..]) itemId = item;
        (_asker, _picked) = (null, null);
    }

    public override void OnInit()
    {
        mView.useclose_btn.Clicked = Close;
        mView.confirmuse_btn.Clicked = Confirm;
        mView.Framed = CloseWithAsker;
    }

    public override void OnOpen() => mView.Open(itemId);

    public override void OnClose() => (_asker, _picked) = (null, null);

    static void Close() => UIFace.GetSingleton().Close(UIID.UseItem);

    void CloseWithAsker()
    {
        if (_asker is { isOpen: false }) Close();
    }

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

public sealed class UseItemView : UseItemViewBase
{
    ItemConfig? _item;

    public Action? Framed { get; set; }

    /// <summary>The player is to choose what comes out, not how many.</summary>
    public bool isBox { get; private set; }

    /// <summary>Boxes and oracle shells are opened one by one.</summary>
    int Most => isBox || (FuncType)_item!.type == FuncType.TOTEM ? 1 : Math.Min(ItemMgr.Instance.GetItemNum(_item.ID), _item.max_number);

    /// <summary>It begins at the whole stack.</summary>
    public void Open(int itemId)
    {
        if (JsonMgr.GetSingleton().GetItemConfigByID(itemId) is not { } row) return;
        (_item, isBox) = (row, (FuncType)row.type == FuncType.BOX);
        picture.SetInfo(itemId, 0);
        (useitemname_txt.Text, use_txt.Text) = (row.name, row.usedes);
        confirm_txt.Text = isBox ? "打開" : "確定";
        count.Show(Most, Most);
    }

    public override void Redraw()
    {
        if (_item == null) return;
        useitemnum_txt.Text = Util.Amount(Holdings.Of(_item.ID));
        count.Limit(Most);
    }

    protected override void Frame() => Framed?.Invoke();
}
