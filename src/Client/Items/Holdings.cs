using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>
/// How much the player has of anything, wherever it is kept. What his heroes wear is his as well: a worn weapon counts, and so does
/// a totem. Gems that are set into gear don't, for they are a part of it.
/// </summary>
public static class Holdings
{
    public static long Of(int item) => (FuncType)ItemData.ConfigOf(item).type switch
    {
        FuncType.CURRENCY when Enum.IsDefined((ItemID)item) => Role.Instance.GetItemNum((ItemID)item),
        FuncType.PIECES => HeroMgr.Instance.GetHeroData(item)?.Piece ?? 0,
        FuncType.EQUIP => EquipMgr.Instance.CountOf(item),
        FuncType.ITEMS => TotemMgr.Instance.GetTotemNum(ItemData.ConfigOf(item).name),
        _ => ItemMgr.Instance.GetItemNum(item),
    };

    public static long Of(ItemID currency) => Of((int)currency);

    /// <summary>What a price in this currency can be paid from. Gold and bound gold pay together.</summary>
    /// <param name="fromOnePurse">Some prices in gold are taken from one of the two alone.</param>
    public static long ToPay(int currency, bool fromOnePurse = false) =>
        !IsGold(currency) ? Of(currency)
        : fromOnePurse ? Math.Max(Role.Instance.Gold, Role.Instance.LockedGold)
        : Role.Instance.AllGold;

    public static long ToPay(ItemID currency, bool fromOnePurse = false) => ToPay((int)currency, fromOnePurse);

    public static bool IsGold(int currency) => (ItemID)currency is ItemID.Gold or ItemID.LockedGold;
}
