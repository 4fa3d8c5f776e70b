namespace JsonData;

/// <summary>An item for one kingdom, or for all when <see cref="camp"/> is 0.</summary>
public sealed class Reward
{
    public int camp, item, num;
}

public sealed class RewardPoint
{
    public int item, num;
}

/// <summary>A recharge offer; its cost is in hundredths.</summary>
public sealed class Charge
{
    public int id;
    public string name = "";
    public int type, cost, golds;
    public RewardPoint[] award = [];
    public int exp;
    public string shopid = "";
    /// <summary>Of a card: how long it pays its award, -1 for ever.</summary>
    public int days;
    public int icon;
}

/// <summary>The offer of the first recharge.</summary>
public sealed class First
{
    public int id;
    public string name = "";
    public int cost;
    public FirstAward[] award = [];
}

public sealed class FirstAward
{
    public int item, num;
}

/// <summary>Rights of a VIP level. Price lists hold one entry per purchase.</summary>
public sealed class Vip
{
    public int ID, level, cost, exp;
    public Reward[] reward = [];
    public int powertimes;
    public int[] powercost = [];
    public int powermax, energytimes;
    public int[] energycost = [];
    public int energymax, moneytimes;
    public int[] moneycost = [], resid = [];
    public string[] privilege = [];
    public int battlecount;
    public int[] battlecost = [];
    public int journey_count;
    public int[] journey_cost = [];
    public int mall_times;
}

/// <summary>Refresh prices of a shop: one before the first refresh, then one per bracket of refreshes.</summary>
public sealed class ShopRefresh
{
    public int id, currency;
    public int[] min_num = [], max_num = [], cost = [];
}
