using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>
/// Asks how many to sell or to buy; whether the player can is for the server to say. Its arguments are the item and the number of
/// the piece of gear; to buy, the item, its price in gold, true, its place in the mall, and whether it is the trumpet.
/// </summary>
[Screen(UIID.SaleItem)]
public sealed class SaleItemCtrl : UICtrlBase<SaleItemView>
{
    const int SellPrecious = 41, PreciousFrom = 4;

    int itemId, location;
    long equipId;
    bool isBuy, isTrumpet;

    public static void Open(ItemData entry) => UIFace.GetSingleton().Open(UIID.SaleItem, entry.ItemId, entry.Ul);

    public static void OpenTrumpets(long price) => UIFace.GetSingleton().Open(UIID.SaleItem, ItemMgr.Trumpet, price, true, 0, true);

    public override void SetParameters(object?[] args)
    {
        itemId = args.ElementAtOrDefault(0) as int? ?? 0;
        equipId = Convert.ToInt64(args.ElementAtOrDefault(1));
        (isBuy, isTrumpet) = (args.ElementAtOrDefault(2) is true, args.ElementAtOrDefault(4) is true);
        location = args.ElementAtOrDefault(3) as int? ?? 0;
    }

    public override void OnInit() =>
        (mView.saleclose_btn.Clicked, mView.confirmsale_btn.Clicked, mView.confirmbuy_btn.Clicked) = (Close, SaleItem, Buy);

    public override void OnOpen()
    {
        if (JsonMgr.GetSingleton().GetItemConfigByID(itemId) is not { } row) return;
        if (isBuy) mView.ShowPurchase(row, price: equipId);
        else mView.ShowSale(row, equipId);
    }

    static void Close() => UIFace.GetSingleton().Close(UIID.SaleItem);

    // The popup may be opened for something else before the question is answered: the sale keeps its own values.
    void SaleItem()
    {
        var sold = new ItemData(itemId, mView.count.Value, equipId);
        Close();
        ClickConfirmsale(sold);
    }

    static void ClickConfirmsale(ItemData sold)
    {
        if (sold.Config.rare >= PreciousFrom) TipCtrl.Ask(SellPrecious, () => Send(sold));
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
        if (isTrumpet)
        {
            AnalyzeMgr.Instance.Record("喇叭购买数量", ("次数", count));
            Client.GetSiongleton().Send(MsgId.CCMD_BUY_TRUMPET, param1: count);
        }
        else Client.GetSiongleton().Send(MsgId.CCMD_BUY_MALL, param1: count, param2: location, openWait: true);
    }
}
