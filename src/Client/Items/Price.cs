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

    /// <summary>
    /// So much that nobody should lose it by a single click: more than a third of a currency, or more than half of a stock.
    /// </summary>
    public bool IsMuch => Amount >= Trifle && Amount > Holdings.ToPay(Item, FromOnePurse) / (IsMoney ? 3 : 2);

    /// <summary>Saved up for many things, so that whatever takes it takes something else away.</summary>
    public bool IsMoney => (ItemID)Item is ItemID.Cash or ItemID.ExpPool or ItemID.Gold or ItemID.LockedGold
        or ItemID.Medal or ItemID.Honor or ItemID.Contribution;

    public bool TakesGold => Amount > 0 && Holdings.IsGold(Item);

    /// <summary>What pays it now: gold steps in for gift gold.</summary>
    public int PaidIn => (ItemID)Item == ItemID.LockedGold && !IsShort && Holdings.Of(Item) < Amount ? (int)ItemID.Gold : Item;

    /// <summary>The name of that.</summary>
    public string Currency => ItemData.ConfigOf(PaidIn).name;

    /// <summary>The work has a question of its own that names the price.</summary>
    public bool IsAsked { get; init; }

    /// <summary>Less than this is never much.</summary>
    int Trifle => (ItemID)Item is ItemID.Cash or ItemID.ExpPool ? 100_000 : IsMoney ? 1_000 : 10;

    /// <summary>Where the player reads it.</summary>
    public PriceLine? Line { get; init; }
}
