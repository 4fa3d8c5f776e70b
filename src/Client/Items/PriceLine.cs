using Qingshi.Protocol;

namespace Qingshi.Client.Items;

/// <summary>A price with the picture of what it is paid in, red as long as the player has less.</summary>
public sealed class PriceLine : PriceLineBase
{
    int _item;
    long _cost;
    bool _fromOnePurse;
    Lookout _lookout = new();

    /// <summary>The words of the number's text style while the player can pay.</summary>
    public string Letters { get; set; } = "name";

    /// <param name="item">What is paid: a currency or goods.</param>
    /// <param name="cost">Nothing shows "免費".</param>
    /// <param name="fromOnePurse">As in <see cref="Holdings.ToPay(int, bool)"/>.</param>
    public void Show(int item, long cost, bool fromOnePurse = false)
    {
        (_item, _cost, _fromOnePurse) = (item, cost, fromOnePurse);
        price_img.Show(ItemData.ConfigOf(item).icon);
        price_img.Node.Active = cost > 0;
        price_txt.Text = cost > 0 ? Util.Amount(cost) : "免費";
        ShowColour();
    }

    public void Show(ItemID currency, long cost, bool fromOnePurse = false) => Show((int)currency, cost, fromOnePurse);

    /// <summary>What the player would get, or a price that isn't asked for yet: never red.</summary>
    public void ShowGain(ItemID currency, long amount)
    {
        Show(currency, amount);
        _item = 0;
        ShowColour();
    }

    protected override void Frame()
    {
        if (_item != 0 && _lookout.IsTime()) ShowColour();
    }

    void ShowColour()
    {
        bool isShort = _item != 0 && Holdings.ToPay(_item, _fromOnePurse) < _cost;
        price_txt.Style = Styles.Text(isShort ? $"{Letters} unaffordable" : Letters);
    }
}
