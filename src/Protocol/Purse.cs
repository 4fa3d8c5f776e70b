using Qingshi.Msg;

namespace Qingshi.Protocol;

/// <summary>
/// The currencies, which the player record holds in fields of its own. A new one is such a field, a name in <see cref="ItemID"/>, a line
/// here and a row of the items.
/// </summary>
public static class Purse
{
    static readonly Dictionary<ItemID, (Func<RoleMsg, long> Get, Action<RoleMsg, long> Set)> s_fields = new()
    {
        [ItemID.Cash] = (role => (long)Math.Min(role.Coin, long.MaxValue), (role, amount) => role.Coin = (ulong)amount),
        [ItemID.Gold] = (role => role.Gold, (role, amount) => role.Gold = (int)amount),
        [ItemID.LockedGold] = (role => role.BindGold, (role, amount) => role.BindGold = (int)amount),
        [ItemID.Power] = (role => role.Power, (role, amount) => role.Power = (int)amount),
        [ItemID.Vigour] = (role => role.Vigour, (role, amount) => role.Vigour = (int)amount),
        [ItemID.Medal] = (role => role.Feats, (role, amount) => role.Feats = (int)amount),
        [ItemID.Exp] = (role => role.Exp, (role, amount) => role.Exp = (int)amount),
        [ItemID.ExpPool] = (role => role.SaveExp, (role, amount) => role.SaveExp = (int)amount),
        [ItemID.Honor] = (role => role.Honor, (role, amount) => role.Honor = (int)amount),
        [ItemID.Contribution] = (role => role.Contribuion, (role, amount) => role.Contribuion = (int)amount),
        [ItemID.VIPExp] = (role => role.VipExp, (role, amount) => role.VipExp = (int)amount),
        [ItemID.RecruitItem] = (role => role.RecruitItem, (role, amount) => role.RecruitItem = (uint)amount),
        [ItemID.GoldRecruitItem] = (role => role.GoldRecruitItem, (role, amount) => role.GoldRecruitItem = (uint)amount),
        [ItemID.WashItem] = (role => role.WashItem, (role, amount) => role.WashItem = (uint)amount),
        [ItemID.RefreshItem] = (role => role.RefreshItem, (role, amount) => role.RefreshItem = (uint)amount),
        [ItemID.ReadTimes] = (role => role.Mind, (role, amount) => role.Mind = (int)amount),
        [ItemID.ReadFineTimes] = (role => role.Intellect, (role, amount) => role.Intellect = (int)amount),
    };

    public static IReadOnlyCollection<ItemID> Currencies => s_fields.Keys;

    public static bool Holds(int itemId) => s_fields.ContainsKey((ItemID)itemId);

    public static long Get(RoleMsg role, ItemID currency) => s_fields[currency].Get(role);

    /// <summary>Stops at the largest amount that a client can show, never turns round.</summary>
    public static void Add(RoleMsg role, ItemID currency, long count)
    {
        var (get, set) = s_fields[currency];
        set(role, (long)Int128.Clamp((Int128)get(role) + count, 0, currency == ItemID.Cash ? long.MaxValue : int.MaxValue));
    }
}
