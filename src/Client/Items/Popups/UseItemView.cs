using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

public sealed class UseItemView : UseItemViewBase
{
    /// <summary>Without a number to choose the window is lower.</summary>
    const float Height = 540, AmountRow = 140;

    ItemConfig? _item;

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
        amount_obj.Active = Most > 1;
        Node.Box.Height = Most > 1 ? Height : Height - AmountRow;
    }
}
