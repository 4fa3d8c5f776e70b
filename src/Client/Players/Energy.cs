using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>Something that comes back with time, a point each period.</summary>
/// <param name="Since">The second at which the present period began; the server may have said so long ago.</param>
public readonly record struct Recovery(long Since, int Period, int Amount, int Most)
{
    public bool IsFull => Amount >= Most;

    /// <summary>Seconds until the next point.</summary>
    public long UntilNext(long now) => Period - ((now - Since) % Period + Period) % Period;

    public long UntilFull(long now) => UntilNext(now) + (Most - Amount - 1L) * Period;
}

/// <summary>Stamina and vigour, which are alike in all but their numbers: what the player has, and what his VIP level allows.</summary>
public sealed class Energy
{
    const int PowerBought = 2062, VigourBought = 2063;

    public static readonly Energy Power = new()
    {
        Item = ItemID.Power, Name = "體力", Period = PlayerRules.PowerPeriod, Gain = PlayerRules.PowerPortion, Thanks = PowerBought,
        Request = MsgId.CCMD_BUY_POWER, Purchase = RoleTimes.BuyPower,
        _now = role => (role.Power, role.PowerCountDown, role.ConsumePower),
        _rule = vip => (vip.powermax, vip.powertimes, vip.powercost),
    };

    public static readonly Energy Vigour = new()
    {
        Item = ItemID.Vigour, Name = "精力", Period = PlayerRules.VigourPeriod, Gain = PlayerRules.VigourPortion, Thanks = VigourBought,
        Request = MsgId.CCMD_BUY_VIGOUR, Purchase = RoleTimes.BuyVigour,
        _now = role => (role.Vigour, role.VigourCountDown, role.ConsumeVigour),
        _rule = vip => (vip.energymax, vip.energytimes, vip.energycost),
    };

    Func<Role, (int Amount, long Since, int Spent)> _now = null!;
    Func<Vip, (int Most, int MayBuy, int[] Prices)> _rule = null!;

    public static Energy? Of(int item) => (ItemID)item switch { ItemID.Power => Power, ItemID.Vigour => Vigour, _ => null };

    public ItemID Item { get; private init; }
    public string Name { get; private init; } = "";

    /// <summary>Seconds for one point.</summary>
    public int Period { get; private init; }

    /// <summary>The number that says what one purchase gives, and the text of thanks for it.</summary>
    public int Gain { get; private init; }
    public int Thanks { get; private init; }

    public MsgId Request { get; private init; }
    public RoleTimes Purchase { get; private init; }

    public int Bought => Role.Instance.GetRoleTimes(Purchase);
    public int Spent => _now(Role.Instance).Spent;
    public int Most => Rule(VipLevel).Most;
    public int MayBuy => Rule(VipLevel).MayBuy;

    public Recovery Clock => new(_now(Role.Instance).Since, Period, _now(Role.Instance).Amount, Most);

    /// <summary>What the next purchase costs. Once today's are used up it is what the next VIP level would pay for one more.</summary>
    public int Price
    {
        get
        {
            int bought = Bought;
            var own = Rule(VipLevel).Prices;
            if (bought < own.Length) return own[bought];
            var next = Rule(VipLevel + 1).Prices;
            return Role.Instance.IsHighestVip || next.Length == 0 ? own.LastOrDefault() : next[Math.Min(bought, next.Length - 1)];
        }
    }

    /// <summary>Whether one of the two purses of gold must hold the price.</summary>
    public bool FromOnePurse => this == Vigour;

    static int VipLevel => Math.Max(0, Role.Instance.Vip);

    (int Most, int MayBuy, int[] Prices) Rule(int vip) => _rule(JsonMgr.GetSingleton().GetVipById(vip) ?? new());
}
