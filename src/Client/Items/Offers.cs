namespace Qingshi.Client.Items;

/// <summary>Joins a button with what its work costs.</summary>
public static class Offers
{
    /// <summary>What a bar says, and why a button is off, where a level is the highest.</summary>
    public const string TopLevel = "已達最高等級";

    const int AskMuch = 67, AskSudden = 75;

    /// <summary>
    /// Told in each Redraw. At the end the button is off and says why, and its price lines are gone. Otherwise a click does its work,
    /// or leads to more of what is missing. Before it takes much, a question names the price, unless the button's own window does.
    /// One comes as well before gold for which he isn't prepared: see <see cref="Habit"/>.
    /// </summary>
    /// <param name="end">Why there is nothing more to have here, in words for the player; null while there is.</param>
    /// <param name="prices">As <see cref="PriceLine.Show(int, long, bool)"/> gives them, or without a line.</param>
    public static void Offer(this Button button, string? end, params Price[] prices)
    {
        (button.Hindrance, button.Spends) = (end, prices.Any(price => price.Amount > 0));
        long gold = prices.Where(price => price.TakesGold).Sum(price => price.Amount);
        bool isSpared = end == null && !prices.Any(price => price is { IsMoney: true, Amount: > 0 });
        button.Node.GetOrAdd<Habit>().See(gold, isSpared, Input.LastClicked == button.Node || Wish.Awaits(button.Node));
        button.Detour = () => Shortage.LeadOn(prices) || AsksFirst(button, prices);
        foreach (var price in prices) price.Line?.Node.Active = end == null;
    }

    /// <summary>Goods aren't asked about: what a recipe takes is there for it.</summary>
    static bool AsksFirst(Button button, Price[] prices)
    {
        var habit = button.Node.GetOrAdd<Habit>();
        bool isInWindow = button.Node.GetAbove<UIViewBase>()?.mask != null;
        var much = Array.Find(prices, price =>
            price is { IsMoney: true, IsMuch: true, IsAsked: false } && !(isInWindow && price.Line != null));
        var sudden = Array.Find(prices, price => habit.ExpectsLess && price is { TakesGold: true, IsAsked: false });
        if (much.Amount > 0) Ask(AskMuch, much);
        else if (sudden.Amount > 0) Ask(AskSudden, sudden);
        else Learn();
        return much.Amount + sudden.Amount > 0;

        void Ask(int question, Price price) => TipCtrl.Ask(question, Agree, null, button.Node.GetBelow<Label>()?.Text,
            Util.Amount(price.Amount), price.Currency, Util.Amount(Holdings.ToPay(price.Item, price.FromOnePurse)));

        void Agree()
        {
            Learn();
            Wish.Click(button.Node, () => button.Clicked?.Invoke());
        }

        void Learn() => habit.ExpectsLess = !prices.Any(price => price.TakesGold);
    }

    /// <summary>What the player is used to at a button.</summary>
    sealed class Habit : Component
    {
        long _gold;

        /// <summary>
        /// Since he last agreed to a price here, it was free or paid in goods, or his click has doubled the gold; or what he agreed to was
        /// no gold.
        /// </summary>
        public bool ExpectsLess { get; set; }

        /// <param name="isSpared">It takes no money at all.</param>
        /// <param name="isClicked">His hand still rests there after a click, or he awaits the answer: that has changed the price.</param>
        public void See(long gold, bool isSpared, bool isClicked)
        {
            ExpectsLess |= isSpared || isClicked && _gold > 0 && gold >= 2 * _gold;
            _gold = gold;
        }
    }
}
