using JsonData;
using Qingshi.Client.Items;
using Qingshi.Protocol;

namespace Qingshi.Client.Town;

/// <summary>One currency with its amount.</summary>
public sealed class NavigationItemView : NavigationItemViewBase
{
    const long Rental = 100_000_000;

    public int Item { get; private set; }

    public void SetView(ItemConfig row)
    {
        Item = row.ID;
        icon_img.Show(row.icon);
        name_txt.Text = row.name;
        var held = Num_txt.Node.GetOrAdd<Held>();
        (held.Form, held.Item) = (Transition, (ItemID)Item);
        dot.Node.Active = row.ID == (int)ItemID.Gold;
    }

    /// <summary>Whole up to a hundred million, then in units of it with one digit that isn't rounded.</summary>
    public static string Transition(long number) => number < Rental ? $"{number}" : TransitionCoin((ulong)number);

    public static string TransitionCoin(ulong number)
    {
        if (number < Rental) return $"{number}";
        ulong tenths = number / (Rental / 10);
        return tenths % 10 == 0 ? $"{tenths / 10}億" : $"{tenths / 10}.{tenths % 10}億";
    }
}
