using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The terms of the pot's next sale.</summary>
static class PotOffer
{
    static Role Me => Role.Instance;
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public static int Bought => Me.GetRoleTimes(RoleTimes.BuyCopper);
    public static int Left => Math.Max(0, (Tables.GetVipById(Me.Vip)?.moneytimes ?? 0) - Bought);
    public static int Copper => Tables.GetExpByID(Me.Level)?.MoneyBase ?? 0;

    /// <summary>Past the end of the player's own list the next VIP level's holds, and past that one's end its last price.</summary>
    public static int Price
    {
        get
        {
            int[] own = Tables.GetVipById(Me.Vip)?.moneycost ?? [];
            int[] prices = Bought < own.Length ? own : Tables.GetVipById(Me.Vip + 1)?.moneycost ?? own;
            return prices.Take(Bought + 1).LastOrDefault();
        }
    }
}
