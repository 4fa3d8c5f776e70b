namespace Qingshi.Client.Items;

/// <summary>Joins a button with what its work costs.</summary>
public static class Offers
{
    /// <summary>What a bar says, and why a button is off, where a level is the highest.</summary>
    public const string TopLevel = "已達最高等級";

    /// <summary>
    /// Told in each Redraw. At the end the button is off and says why, and its price lines are gone. Otherwise a click does its work,
    /// or leads to more of what is missing.
    /// </summary>
    /// <param name="end">Why there is nothing more to have here, in words for the player; null while there is.</param>
    /// <param name="prices">As <see cref="PriceLine.Show(int, long, bool)"/> gives them, or without a line.</param>
    public static void Offer(this Button button, string? end, params Price[] prices)
    {
        (button.Hindrance, button.Spends) = (end, prices.Any(price => price.Amount > 0));
        button.Detour = () => Shortage.LeadOn(prices);
        foreach (var price in prices) price.Line?.Node.Active = end == null;
    }
}
