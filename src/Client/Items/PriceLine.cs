using Qingshi.Protocol;

namespace Qingshi.Client.Items;

/// <summary>A price with the picture of what it is paid in, red as long as the player has less.</summary>
public sealed class PriceLine : PriceLineBase
{
    Price _price;
    Lookout _lookout = new();

    /// <summary>The words of the number's text style while the player can pay.</summary>
    public string Letters { get; set; } = "name";

    /// <summary>Stands before it, and goes with it.</summary>
    public string Caption { get; set; } = "";

    /// <param name="item">What is paid: a currency or goods.</param>
    /// <param name="cost">Nothing shows "免費".</param>
    /// <param name="fromOnePurse">As in <see cref="Holdings.ToPay(int, bool)"/>.</param>
    /// <returns>The price, for the button whose work it pays.</returns>
    public Price Show(int item, long cost, bool fromOnePurse = false)
    {
        _price = new(item, cost, fromOnePurse) { Line = this };
        price_img.Node.Active = cost > 0;
        (caption_txt.Text, caption_txt.Node.Active) = (Caption, Caption != "");
        caption_txt.Style = Styles.Text(Letters.Contains("lacquer") ? "label lacquer" : "label");
        price_txt.Text = cost > 0 ? Util.Amount(cost) : "免費";
        ShowMeans();
        return _price;
    }

    public Price Show(ItemID currency, long cost, bool fromOnePurse = false) => Show((int)currency, cost, fromOnePurse);

    /// <summary>What the player would get, or a price that isn't asked for yet: never red.</summary>
    public void ShowGain(ItemID currency, long amount)
    {
        Show(currency, amount);
        _price = default;
        price_img.Show(ItemData.ConfigOf((int)currency).icon);
        price_txt.Style = Styles.Text(Letters);
    }

    protected override void Frame()
    {
        if (_price.Item != 0 && _lookout.IsTime()) ShowMeans();
    }

    /// <summary>What pays, and whether it suffices.</summary>
    void ShowMeans()
    {
        price_img.Show(ItemData.ConfigOf(_price.PaidIn).icon);
        price_txt.Style = Styles.Text(_price.IsShort ? $"{Letters} unaffordable" : Letters);
    }
}
