namespace Qingshi.Client.UI;

/// <summary>A price with the picture of what it is paid in, red when the player has less.</summary>
public sealed class PriceLine : PriceLineBase
{
    /// <param name="item">What is paid: a currency or goods.</param>
    /// <param name="cost">Nothing shows "免費".</param>
    /// <param name="held">How much the player has of it.</param>
    public void Show(int item, long cost, long held)
    {
        price_img.Sprite = Tables.JsonMgr.GetSingleton().GetItemConfigByID(item) is { } row ? ResourceMgr.Instance.LoadSprite(row.icon) : null;
        price_img.Node.Active = cost > 0;
        price_txt.Text = cost > 0 ? Amount(cost) : "免費";
        price_txt.Style = Styles.Text(held < cost ? "name unaffordable" : "name");
    }

    /// <summary>With commas; from a million on in ten thousands.</summary>
    public static string Amount(long amount) => amount < 1_000_000 ? $"{amount:N0}" : $"{Math.Floor(amount / 1000.0) / 10:0.#}萬";
}
