namespace Qingshi.Client.UI;

/// <summary>A price with the picture of what it is paid in, red when the player has less.</summary>
public sealed class PriceLine : PriceLineBase
{
    /// <param name="item">What is paid: a currency or goods.</param>
    /// <param name="cost">Nothing shows "免費".</param>
    /// <param name="held">How much the player has of it.</param>
    public void Show(int item, long cost, long held)
    {
        price_img.Sprite = Tables.JsonMgr.GetSingleton().GetItemConfigByID(item) is { } row
            ? ResourceMgr.Instance.LoadSprite(row.icon)
            : null;
        price_img.Node.Active = cost > 0;
        price_txt.Text = cost > 0 ? Util.Amount(cost) : "免費";
        price_txt.Style = Styles.Text(held < cost ? "name unaffordable" : "name");
    }
}
