using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Shops;

/// <summary>A keeper and his goods, for the shops and both halls of the mall.</summary>
public sealed class GoodsCounter : GoodsCounterBase
{
    const int FirstSoldOutLine = 1041, SoldOutLines = 10;

    RowPool<GoodsUIView>? goodsList;
    Shopfront _front = null!;
    string _none = "";

    public IReadOnlyList<GoodsUIView> Cells => [.. goodsList?.Rows ?? []];

    /// <summary>The keeper of a shop greets the player, who begins at the first shelf.</summary>
    public void ShowNPC(ShopType shop)
    {
        _front = Shopfront.Of(shop);
        _front.Show(NPC_img, name_img);
        head_btn.Clicked = ClickHead;
        ClickHead();
        goods_sr.Share = new(0, 1);
        ZEventSystem.Dispatch(EventConst.SHOWNPC, (int)shop);
    }

    /// <summary>Fills the shelves. The panel stays while what it tells about lies there.</summary>
    public void GoodsShow(IEnumerable<Offer> offers, GoodsDetail detail)
    {
        Offer[] goods = [.. offers];
        (goodsList ??= new(goodsUIView)).Show(goods, (cell, offer) => cell.Show(offer, detail.ClickGoods, ClickSoldBtn),
            offer => (offer.goodsUIId, offer.Item));
        (none_txt.Node.Active, none_txt.Text) = (goods.Length == 0, _none);
        detail.StayWith(goods);
    }

    /// <summary>The shelves are empty, for this reason.</summary>
    public void Shut(string why, GoodsDetail detail)
    {
        GoodsShow([], detail);
        none_txt.Text = why;
    }

    protected override void Created() => _none = none_txt.Text;

    void ClickHead() => Say(_front.FirstLine, _front.Lines);

    void ClickSoldBtn() => Say(FirstSoldOutLine, SoldOutLines);

    void Say(int first, int lines) => words_obj.Get<Speech>()!.Say(first, lines);
}

/// <summary>One offer on the shelf.</summary>
public sealed class GoodsUIView : GoodsUIViewBase
{
    public Offer Offer { get; private set; } = null!;

    public Button goods_btn => Node.Get<Button>()!;

    public void Show(Offer offer, Action<Offer> clicked, Action soldClicked)
    {
        Offer = offer;
        itemUI.SetInfo(offer.Item, offer.Count);
        GoodsName_txt.Text = offer.Count > 1 ? $"{offer.Row.name}×{offer.Count}" : offer.Row.name;
        GoodsName_txt.Colour = Palette.NameOnLacquer(ItemData.RarityOf(offer.Row));
        price.Show(offer.Currency, offer.Price);
        (SoldOut_btn.Node.Active, price.Node.Active, itemUI.IsGrey) = (offer.IsSold, !offer.IsSold, offer.IsSold);
        goods_btn.Clicked = itemUI.itemlevelbg_btn.Clicked = SoldOut_btn.Clicked = offer.IsSold ? soldClicked : () => clicked(offer);
    }
}
