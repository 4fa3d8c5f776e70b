using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>All about one offer, and the button that buys it.</summary>
public sealed class GoodsDetail : GoodsDetailBase
{
    RowPool<ItemUIView>? _contents;
    Offer _offer = null!;

    public void ClickGoods(Offer offer)
    {
        var row = offer.Row;
        (_offer, Node.Active) = (offer, true);
        icon.SetInfo(offer.Item, offer.Count);
        ItemText.Head(row, head_obj, goodsname_txt, kind_txt);
        (goodsnum.Node.Active, goodsnum_txt.Text) = ((FuncType)row.type != FuncType.HERO, Util.Amount(Holdings.Of(offer.Item)));
        attributes_txt.Text = (FuncType)row.type == FuncType.DIAMOND ? "屬性" : "初始屬性（日後可提升）";
        ShowAttributes(offer.ItemAttr);
        ShowContents(offer.Contents);
        (goodsuse_txt.Text, goodsproperty_txt.Text) = (ItemText.Use(row), row.propertydes);
        effect_txt.Node.Active = goodsuse_txt.Node.Active = goodsuse_txt.Text != "";
        buynum_txt.Text = $"購買 {offer.Count} 件";
        confirmbuy_btn.Offer(null, price.Show(offer.Currency, offer.Price) with { IsAsked = true });
        (goodsclose_btn.Clicked, confirmbuy_btn.Clicked) = (ClickGoodsClose, ClickConfirmBuy);
        EventListener.Get(zhezhao_obj).OnClick = _ => ClickGoodsClose();
    }

    /// <summary>Of the goods that lie there now; what was bought or has made room for something else isn't on offer any more.</summary>
    public void StayWith(Offer[] goods)
    {
        if (Node.Active && !goods.Contains(_offer)) ClickGoodsClose();
    }

    public void ClickGoodsClose() => Node.Active = false;

    void ShowAttributes(GearLine[] lines)
    {
        attributes_txt.Node.Active = attributes.Node.Active = lines.Length > 0;
        attributes.Show(lines);
    }

    void ShowContents(ItemData[] things)
    {
        contents_obj.Active = things.Length > 0;
        (_contents ??= new(thing)).Show(things, (cell, one) => cell.SetInfo(one));
    }

    /// <summary>In the mall the panel stays until the answer has come.</summary>
    void ClickConfirmBuy()
    {
        if (_offer.Shop != ShopType.mall) ClickGoodsClose();
        ShopModule.GetSiongleton().Buy(_offer);
    }
}
