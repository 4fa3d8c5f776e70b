using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>The bag's tabs and grid.</summary>
public sealed partial class ItemView : ItemViewBase
{
    /// <summary>The tab that shows everything, and the one for the pieces of tallies and all kinds after them.</summary>
    public const FuncType All = 0, Other = FuncType.EQUIPPIECE;

    const float ScrollBarRoom = 24;

    ScrollRectView _grid = null!;
    List<ItemData> _entries = [];
    int _columns;

    public FuncType Ptype { get; private set; }

    /// <summary>The entry that the panel tells about.</summary>
    public ItemData? Chosen { get; private set; }

    /// <summary>How often the grid was filled.</summary>
    public int Redraws { get; private set; }

    static ItemMgr Store => ItemMgr.Instance;

    float Pitch => cell.Node.Box.Width + _grid.Space.X;

    int ColumnsThatFit => Math.Max(1, (int)((inventory_sr.Node.Box.Width - ScrollBarRoom) / Pitch));

    int RowsInView => (int)(inventory_sr.Node.Box.Height / Pitch);

    public override void OnCreate()
    {
        _grid = inventory_sr.Node.Get<ScrollRectView>()!;
        (Toggle Tab, FuncType Kind)[] tabs =
        [
            (total_tog, All), (consumables_tog, FuncType.CONSUMABLES), (equip_tog, FuncType.EQUIP),
            (material_tog, FuncType.MATERIAL), (other_tog, Other),
        ];
        foreach (var (tab, kind) in tabs) tab.WhenChosen(() => CollatingType(kind));
        collating_btn.Clicked = () => CollatingType(Ptype);
        CreatePanel();
    }

    public static List<ItemData> GetItemsByType(FuncType tab) =>
        Store.itemList.FindAll(entry => tab == All || entry.Type == tab || tab == Other && entry.Type > Other);

    /// <summary>What the player used or sold last no longer decides what is shown.</summary>
    public static void ForgetOwnChange() => (Store.isUpdateItem, Store._isUpdateItem, Store.NowItemID) = (false, false, 0);

    /// <summary>Shows everything, with an item chosen or else the first.</summary>
    public void DefaultShow(int item)
    {
        DefaultType();
        int place = _entries.FindIndex(entry => entry.ItemId == item);
        if (place < 0) return;
        SpawnItemPop(_entries[place]);
        int row = place / _columns;
        if (row >= RowsInView) inventory_sr.Share = new(0, 1 - row / (_grid.Count / _columns - 1f));
    }

    /// <summary>Shows a tab from its top, with its first entry chosen.</summary>
    public void CollatingType(FuncType tab)
    {
        ForgetOwnChange();
        (Ptype, Chosen) = (tab, null);
        Arrangement.Arrange(Node);
        UpdateItemView();
        inventory_sr.Share = new(0, 1);
    }

    public override void Redraw() => UpdateItemView();

    /// <summary>The player chose an entry.</summary>
    public void SpawnItemPop(ItemData entry)
    {
        ForgetOwnChange();
        ItemPop(entry);
        SelectItemEffect();
    }

    protected override void Frame()
    {
        if (_columns != ColumnsThatFit) UpdateItemView();
    }

    void DefaultType()
    {
        total_tog.SetSilently(true);
        CollatingType(All);
    }

    // The player keeps his place. What he has just used up isn't replaced by another entry, on whose button he would click next.
    void UpdateItemView()
    {
        _entries = GetItemsByType(Ptype);
        Redraws++;
        bool usedUp = Store.isUpdateItem && !Store.GetisNowItem();
        ItemPop(_entries.Find(IsChosen) ?? (usedUp ? null : _entries.FirstOrDefault()));

        _grid.XMax = _columns = ColumnsThatFit;
        int rows = Math.Max((_entries.Count + _columns - 1) / _columns, RowsInView + 1);
        _grid.AsyncData(_entries.Concat(new ItemData?[rows * _columns - _entries.Count]));
    }

    void SelectItemEffect()
    {
        foreach (var shown in _grid.Cells.Cast<BagCell>()) shown.MarkChosen();
    }

    bool IsChosen(ItemData entry) => entry.ItemId == Chosen?.ItemId && entry.Ul == Chosen.Ul;
}

/// <summary>A place in the bag's grid. It is named after its item, so that the tutorial can point at it.</summary>
public sealed class BagCell : BagCellBase
{
    public ItemData? Entry { get; private set; }

    ItemView Bag => Node.GetAbove<ItemView>()!;

    public override void Init() => icon.itemlevelbg_btn.Clicked = OnClick;

    public override void SetInfo(object? data)
    {
        Entry = (ItemData?)data;
        if (Entry == null) icon.Clear();
        else icon.SetInfo(Entry);
        Node.Name = Entry == null ? "empty" : $"{Entry.ItemId}";
        MarkChosen();
    }

    public override void OnClick()
    {
        if (Entry != null) Bag.SpawnItemPop(Entry);
    }

    public void MarkChosen() => icon.SetSelectActive(Entry != null && Entry == Bag.Chosen);
}
