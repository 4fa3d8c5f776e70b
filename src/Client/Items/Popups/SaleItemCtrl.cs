using Qingshi.Client.Equipment;
using Qingshi.Client.Shops;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>
/// Asks how many to sell or to buy; whether the player can is for the server to say. To sell it takes the item and the number of the
/// piece of gear; to buy the item, its price in gold, true, its place in the mall, and whether it is the trumpet. The game itself only
/// sells trumpets here, the mall's goods are for scripts.
/// </summary>
[Screen(UIID.SaleItem)]
public sealed class SaleItemCtrl()
    : UICtrlBase<SaleItemView, (int itemId, long equipId, bool isBuy, int location, bool isTrumpet)>(default)
{
    const int SellPrecious = 41, PreciousFrom = 4;

    /// <summary>The trumpets that the player had when he asked for more.</summary>
    int _heldBefore;

    public static void Open(ItemData entry) => Open(UIID.SaleItem, (entry.ItemId, entry.Ul, false, 0, false));

    public static void OpenTrumpets(long price) => Open(UIID.SaleItem, (ItemMgr.Trumpet, price, true, 0, true));

    public override void OnInit() =>
        (mView.saleclose_btn.Clicked, mView.confirmsale_btn.Clicked, mView.confirmbuy_btn.Clicked) = (Close, SaleItem, Buy);

    public override void OnOpen()
    {
        var (itemId, equipId, isBuy, _, isTrumpet) = Arguments;
        if (JsonMgr.GetSingleton().GetItemConfigByID(itemId) is not { } row) return;
        if (isBuy) mView.ShowPurchase(row, price: equipId);
        else mView.ShowSale(row, equipId);
        _heldBefore = int.MaxValue;
        if (isTrumpet) Listen(EventConst.UPDATEITEMPARTS, nameof(Receive));
    }

    /// <summary>Only the new trumpets tell that they are bought.</summary>
    public void Receive(ItemData changed)
    {
        if (changed.ItemId != ItemMgr.Trumpet || changed.ItemNum <= _heldBefore) return;
        Close();
        CanvasView.Instance.AddNotice(ShopModule.Bought);
    }

    static void Close() => UIFace.GetSingleton().Close(UIID.SaleItem);

    // The popup may be opened for something else before the question is answered: the sale keeps its own values.
    void SaleItem()
    {
        var sold = new ItemData(Arguments.itemId, mView.count.Value, Arguments.equipId);
        Close();
        ClickConfirmsale(sold);
    }

    static void ClickConfirmsale(ItemData sold)
    {
        var piece = EquipMgr.Instance.GetEquipData(sold.Ul);
        string gems = piece is { Gems: > 0 } ? $"（鑲著 {piece.Gems} 顆寶石）" : "";
        if (sold.Config.rare >= PreciousFrom || piece is { IsWorkedOn: true })
            TipCtrl.Ask(SellPrecious, () => Send(sold), null, (piece?.Name ?? sold.Config.name) + gems);
        else Send(sold);
    }

    static void Send(ItemData sold)
    {
        ItemMgr.Instance.NowItemID = sold.ItemId;
        if (sold.Type == FuncType.EQUIP) ItemModule.GetSiongleton().SaleEquip(sold.ItemId, sold.Ul);
        else ItemModule.GetSiongleton().SaleItem(sold.ItemId, sold.ItemNum);
    }

    void Buy()
    {
        uint count = (uint)mView.count.Value;
        if (Arguments.isTrumpet)
        {
            _heldBefore = ItemMgr.Instance.GetItemNum(ItemMgr.Trumpet);
            AnalyzeMgr.Instance.Record("喇叭购买数量", ("次数", count));
            Client.GetSiongleton().Send(MsgId.CCMD_BUY_TRUMPET, param1: count);
        }
        else Client.GetSiongleton().Send(MsgId.CCMD_BUY_MALL, param1: count, param2: Arguments.location, openWait: true);
    }
}
