using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

public sealed class SaleItemView : SaleItemViewBase
{
    const int MostBought = 999;

    /// <summary>Without a number to choose the window is lower.</summary>
    const float Height = 580, AmountRow = 80;

    long buyPrice;
    bool isMall;
    ItemConfig? ic;

    public long Total => buyPrice * count.Value;

    int MostSold => (FuncType)ic!.type == FuncType.EQUIP ? 1 : ItemMgr.Instance.GetItemNum(ic.ID);

    public override void OnCreate() => count.Changed = _ => PriceColor();

    public void ShowSale(ItemConfig row, long ul)
    {
        ShowSaleItemInfo(row, ul, row.price, buys: false);
        count.Show(1, MostSold);
    }

    public void ShowPurchase(ItemConfig row, long price)
    {
        ShowSaleItemInfo(row, 0, price, buys: true);
        count.Show(1, MostBought, showsMost: false);
    }

    public override void Redraw()
    {
        if (ic == null) return;
        salequantity_txt.Text = Util.Amount(Holdings.Of(ic.ID));
        if (!isMall) count.Limit(MostSold);
        count.Node.Active = isMall || MostSold > 1;
        Node.Box.Height = count.Node.Active ? Height : Height - AmountRow;
    }

    /// <summary>Writes the total, in red when the player can't pay it.</summary>
    public void PriceColor()
    {
        if (isMall) confirmbuy_btn.Offer(null, total.Show(ItemID.Gold, Total));
        else total.ShowGain(ItemID.Cash, Total);
    }

    void ShowSaleItemInfo(ItemConfig row, long ul, long price, bool buys)
    {
        (ic, buyPrice, isMall) = (row, price, buys);
        (title_txt.Text, getmoney_txt.Text) = buys ? ("購買", "合計") : ("出售", "可得");
        confirmbuy_btn.Node.Active = count.addten_btn.Node.Active = buys;
        confirmsale_btn.Node.Active = count.max_btn.Node.Active = !buys;
        picture.SetInfo(row.ID, 0, ul);
        saleitemname_txt.Text = row.name;
        unit.ShowGain(isMall ? ItemID.Gold : ItemID.Cash, price);
        salequantity.Node.Active = (FuncType)row.type != FuncType.HERO;
        ZEventSystem.Dispatch(EventConst.SHOWSALEITEMINFO, row.ID);
    }
}
