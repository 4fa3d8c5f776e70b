using Qingshi.Engine.Drawing;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Shop;

/// <summary>A keeper and his goods, for the shops and both halls of the mall.</summary>
public sealed class GoodsCounter : GoodsCounterBase
{
    const int SoldOutLines = 1041, Lines = 10;
    const float SpeechTime = 2;

    /// <summary>A keeper's picture, his sign, and the first of his lines.</summary>
    public sealed record Keeper(int Picture, int Sign, int FirstLine, int Lines = Lines);

    public static readonly IReadOnlyDictionary<ShopType, Keeper> Keepers = new Dictionary<ShopType, Keeper>
    {
        [ShopType.ordinaryshop] = new(20102, 20107, 1001),
        [ShopType.westernshop] = new(20104, 20109, 1051),
        [ShopType.competitiveshop] = new(20100, 20105, 1021),
        [ShopType.passbarriershop] = new(20103, 20108, 1011),
        [ShopType.guildshop] = new(20101, 20106, 1031),
        [ShopType.peakarenashop] = new(20098, 20099, 1201),
        [ShopType.limitshop] = new(20115, 20117, 1401, 9),
        [ShopType.mall] = new(20114, 20116, 1301, 9),
    };

    RowPool<GoodsUIView>? goodsList;
    float timer;

    public IReadOnlyList<GoodsUIView> Cells => [.. goodsList?.Rows ?? []];

    public void ShowNPC(ShopType shop)
    {
        var keeper = Keepers[shop];
        (NPC_img.Sprite, name_img.Sprite) = (ResourceMgr.Instance.LoadSprite(keeper.Picture), ResourceMgr.Instance.LoadSprite(keeper.Sign));
        head_btn.Clicked = () => Say(keeper.FirstLine, keeper.Lines);
        Say(keeper.FirstLine, keeper.Lines);
        goods_sr.Share = new(0, 1);
    }

    public void GoodsShow(IEnumerable<Offer> offers, GoodsDetail detail) =>
        (goodsList ??= new(goodsUIView)).Show(offers, (cell, offer) => cell.Show(offer, () =>
        {
            if (offer.IsSold) Say(SoldOutLines, Lines);
            else detail.ClickGoods(offer);
        }));

    protected override void Frame()
    {
        if (!words_obj.Active) return;
        timer += Clock.Delta;
        words_obj.Get<Fade>()!.Alpha = SpeechTime + 1 - timer;
        words_obj.Active = timer < SpeechTime + 1;
    }

    void Say(int first, int lines)
    {
        words_txt.Text = JsonMgr.GetSingleton().GetGlobalStringByID(first + Random.Shared.Next(lines))?.desc ?? "";
        (timer, words_obj.Active) = (0, true);
    }
}

/// <summary>One offer on the shelf.</summary>
public sealed class GoodsUIView : GoodsUIViewBase
{
    const float TowardsCream = .45f;

    public Offer Offer { get; private set; } = null!;

    public void Show(Offer offer, Action clicked)
    {
        Offer = offer;
        itemUI.SetInfo(offer.Item, offer.Count);
        GoodsName_txt.Text = offer.Count > 1 ? $"{offer.Row.name}×{offer.Count}" : offer.Row.name;
        GoodsName_txt.Colour = Palette.Of(ItemData.RarityOf(offer.Row)).Mix(SKColors.Cornsilk, TowardsCream);
        copper_img.Sprite = ResourceMgr.Instance.LoadSprite(ItemData.ConfigOf(offer.Currency).icon);
        (price_txt.Text, price_txt.Style) = (Util.Amount(offer.Price), Styles.Text(offer.IsAffordable ? "name lacquer" : "name lacquer unaffordable"));
        (SoldOut_obj.Active, price_obj.Active, itemUI.IsGrey) = (offer.IsSold, !offer.IsSold, offer.IsSold);
        Node.Get<Button>()!.Clicked = itemUI.itemlevelbg_btn.Clicked = clicked;
    }
}

/// <summary>All about one offer, and the button that buys it. The server decides whether the player can pay.</summary>
public sealed class GoodsDetail : GoodsDetailBase
{
    public void ClickGoods(Offer offer)
    {
        Node.Active = true;
        icon.SetInfo(offer.Item, offer.Count);
        (goodsname_txt.Text, goodsproperty_txt.Text, goodsuse_txt.Text) = (offer.Row.name, offer.ItemAttr, offer.Row.usedes);
        (goodsnum_txt.Text, buynum_txt.Text) = ($"擁有 {Util.Amount(offer.Held)}", $"購買 {offer.Count} 件");
        goodsnum_txt.Node.Active = (FuncType)offer.Row.type != FuncType.HERO;
        buynumicon_img.Sprite = ResourceMgr.Instance.LoadSprite(ItemData.ConfigOf(offer.Currency).icon);
        (buyprice_txt.Text, buyprice_txt.Style) = (Util.Amount(offer.Price), Styles.Text(offer.IsAffordable ? "name" : "name unaffordable"));
        goodsclose_btn.Clicked = Close;
        EventListener.Get(zhezhao_obj).OnClick = _ => Close();
        confirmbuy_btn.Clicked = () =>
        {
            Close();
            ShopModule.GetSiongleton().Buy(offer);
        };
    }

    public void Close() => Node.Active = false;
}

/// <summary>A tab above the goods.</summary>
public sealed class ShopTab : ShopTabBase
{
    public void Show(string name, bool on, Action chosen)
    {
        var toggle = Node.Get<Toggle>()!;
        name_txt.Text = name;
        if (on) toggle.SetSilently(true);
        toggle.Changed = now =>
        {
            if (now) chosen();
        };
    }
}
