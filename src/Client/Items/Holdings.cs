using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>How much the player has of anything, wherever it is kept.</summary>
public static class Holdings
{
    /// <summary>Money, a hero's pieces, totems, gear, or what lies in the bag.</summary>
    public static long Of(int item) => (FuncType)ItemData.ConfigOf(item).type switch
    {
        _ when item == (int)ItemID.Cash => (long)Math.Min(Role.Instance.Cash, long.MaxValue),
        FuncType.CURRENCY when Enum.IsDefined((ItemID)item) => Role.Instance.GetItemNum((ItemID)item),
        FuncType.PIECES => HeroMgr.GetSingleton().GetHeroData(item)?.Piece ?? 0,
        FuncType.ITEMS => TotemMgr.GetSingleton().GetTotemNum(ItemData.ConfigOf(item).name),
        _ => ItemMgr.Instance.GetItemNum(item),
    };

    public static long Of(ItemID currency) => Of((int)currency);

    /// <summary>What a price in this currency can be paid from: bound gold pays like any other.</summary>
    public static long ToPay(int currency) => IsGold(currency) ? Role.Instance.AllGold : Of(currency);

    public static long ToPay(ItemID currency) => ToPay((int)currency);

    public static bool IsGold(int currency) => (ItemID)currency is ItemID.Gold or ItemID.LockedGold;
}
