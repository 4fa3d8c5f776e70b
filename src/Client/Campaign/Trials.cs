using Qingshi.Protocol;

namespace Qingshi.Client.Campaign;

/// <summary>What one more encouragement or weakening changes, and its price in gold.</summary>
public sealed class BoostTable : BoostTableBase
{
    RowPool<BoostLine>? _lines;

    public void Show(IEnumerable<(string Name, string Now, string Next)> changes, long cost)
    {
        (_lines ??= new(line)).Show(changes, (row, change) => row.Show(change.Name, change.Now, change.Next));
        price.Show((int)ItemID.Gold, cost);
    }
}

public sealed class BoostLine : BoostLineBase
{
    public void Show(string name, string now, string next) => (name_txt.Text, now_txt.Text, next_txt.Text) = (name, now, next);
}

static class BoostTip
{
    const int Attributes = 5;

    /// <summary>The tip beside a mark that tells of one percentage for all five attributes.</summary>
    public static TipsParam Beside(Node mark, int tip, int percent) => new(TipsType.SimpleTip, Alignment.LT, tip,
        new(mark.WorldPosition.X, mark.WorldPosition.Y), new(50, -40), [.. Enumerable.Repeat<object?>(percent, Attributes)]);
}
