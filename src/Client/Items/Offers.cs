namespace Qingshi.Client.Items;

/// <summary>Joins a button with what its work costs.</summary>
public static class Offers
{
    /// <summary>What a bar says, and why a button is off, where a level is the highest.</summary>
    public const string TopLevel = "已達最高等級";

    const int AskMuch = 67;

    /// <summary>
    /// Told in each Redraw. At the end the button is off and says why, and its price lines are gone. Otherwise a click does its work,
    /// or leads to more of what is missing. Before it takes much, a question names the price, unless the button's own window does.
    /// </summary>
    /// <param name="end">Why there is nothing more to have here, in words for the player; null while there is.</param>
    /// <param name="prices">As <see cref="PriceLine.Show(int, long, bool)"/> gives them, or without a line.</param>
    public static void Offer(this Button button, string? end, params Price[] prices)
    {
        (button.Hindrance, button.Spends) = (end, prices.Any(price => price.Amount > 0));
        button.Detour = () => Shortage.LeadOn(prices) || AsksFirst(button, prices);
        foreach (var price in prices) price.Line?.Node.Active = end == null;
    }

    /// <summary>Goods aren't asked about: what a recipe takes is there for it.</summary>
    static bool AsksFirst(Button button, Price[] prices)
    {
        bool isInWindow = button.Node.GetAbove<UIViewBase>()?.mask != null;
        int much = Array.FindIndex(prices, price =>
            price is { IsMoney: true, IsMuch: true, IsAsked: false } && !(isInWindow && price.Line != null));
        if (much < 0) return false;
        var (item, amount, fromOnePurse) = prices[much];
        TipCtrl.Ask(AskMuch, () => button.Clicked?.Invoke(), null, button.Node.GetBelow<Label>()?.Text,
            Util.Amount(amount), ItemData.ConfigOf(item).name, Util.Amount(Holdings.ToPay(item, fromOnePurse)));
        return true;
    }
}
