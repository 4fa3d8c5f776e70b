using JsonData;
using Qingshi.Protocol;

namespace Qingshi.Client.Items;

/// <summary>So much of something that the player gives.</summary>
/// <param name="Item">A currency or goods.</param>
/// <param name="FromOnePurse">As in <see cref="Holdings.ToPay(int, bool)"/>.</param>
public readonly record struct Price(int Item, long Amount, bool FromOnePurse = false)
{
    public Price(ItemID currency, long amount) : this((int)currency, amount) { }

    public static implicit operator Price(MaterialSpend need) => new(need.material, need.num);

    public bool IsShort => Amount > 0 && Holdings.ToPay(Item, FromOnePurse) < Amount;

    /// <summary>Where the player reads it.</summary>
    public PriceLine? Line { get; init; }
}
