using Qingshi.Client.Items;
using Qingshi.Protocol;

namespace Qingshi.Client.Campaign;

/// <summary>What one more encouragement or weakening changes, and its price in gold.</summary>
public sealed class BoostTable : BoostTableBase
{
    RowPool<BoostLine>? _lines;

    /// <param name="end">Why it can't go on, which stands in place of the price; null while it can.</param>
    /// <param name="changes">What it changes.</param>
    /// <param name="cost">In gold.</param>
    /// <param name="button">Buys it.</param>
    public void Offer(string? end, IEnumerable<(string Name, string Now, string Next)> changes, long cost, Button button)
    {
        (_lines ??= new(line)).Show(changes, (row, change) => row.Show(change.Name, change.Now, end == null ? change.Next : ""));
        end_txt.Text = end ?? "";
        button.Offer(end, price.Show(ItemID.Gold, cost));
    }
}

public sealed class BoostLine : BoostLineBase
{
    public void Show(string name, string now, string next) =>
        (name_txt.Text, now_txt.Text, next_txt.Text, arrow_txt.Node.Active) = (name, now, next, next != "");
}

static class BoostTip
{
    const int Attributes = 5;

    /// <summary>The tip beside a mark that tells of one percentage for all five attributes.</summary>
    public static TipsParam Beside(Node mark, int tip, int percent) => new(TipsType.SimpleTip, Alignment.LT, tip,
        new(mark.WorldPosition.X, mark.WorldPosition.Y), new(50, -40), [.. Enumerable.Repeat<object?>(percent, Attributes)]);
}
