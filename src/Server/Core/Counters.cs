using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>The items that the player record counts.</summary>
static class Counters
{
    public static bool Holds(int itemId) => Enum.IsDefined((ItemID)itemId) && itemId != (int)ItemID.PeakArena;

    public static long Get(Msg.RoleMsg role, ItemID item) => item switch
    {
        ItemID.Cash => (long)Math.Min(role.Coin, long.MaxValue),
        ItemID.Gold => role.Gold,
        ItemID.LockedGold => role.BindGold,
        ItemID.Power => role.Power,
        ItemID.Vigour => role.Vigour,
        ItemID.Medal => role.Feats,
        ItemID.Exp => role.Exp,
        ItemID.ExpPool => role.SaveExp,
        ItemID.Honor => role.Honor,
        ItemID.Contribution => role.Contribuion,
        ItemID.VIPExp => role.VipExp,
        ItemID.RecruitItem => role.RecruitItem,
        ItemID.GoldRecruitItem => role.GoldRecruitItem,
        ItemID.WashItem => role.WashItem,
        ItemID.RefreshItem => role.RefreshItem,
        ItemID.ReadTimes => role.Mind,
        ItemID.ReadFineTimes => role.Intellect,
        _ => throw new ArgumentOutOfRangeException(nameof(item), item, null),
    };

    /// <summary>Stops at the largest amount that a client can show, never turns round.</summary>
    public static void Add(Msg.RoleMsg role, ItemID item, long count)
    {
        long amount = (long)Int128.Clamp((Int128)Get(role, item) + count, 0, item == ItemID.Cash ? long.MaxValue : int.MaxValue);
        int small = (int)Math.Min(amount, int.MaxValue);
        switch (item)
        {
            case ItemID.Cash: role.Coin = (ulong)amount; break;
            case ItemID.Gold: role.Gold = small; break;
            case ItemID.LockedGold: role.BindGold = small; break;
            case ItemID.Power: role.Power = small; break;
            case ItemID.Vigour: role.Vigour = small; break;
            case ItemID.Medal: role.Feats = small; break;
            case ItemID.Exp: role.Exp = small; break;
            case ItemID.ExpPool: role.SaveExp = small; break;
            case ItemID.Honor: role.Honor = small; break;
            case ItemID.Contribution: role.Contribuion = small; break;
            case ItemID.VIPExp: role.VipExp = small; break;
            case ItemID.RecruitItem: role.RecruitItem = (uint)small; break;
            case ItemID.GoldRecruitItem: role.GoldRecruitItem = (uint)small; break;
            case ItemID.WashItem: role.WashItem = (uint)small; break;
            case ItemID.RefreshItem: role.RefreshItem = (uint)small; break;
            case ItemID.ReadTimes: role.Mind = small; break;
            case ItemID.ReadFineTimes: role.Intellect = small; break;
        }
    }

    /// <summary>Tells the client the new amount; copper has more than fits into the header.</summary>
    public static byte[] Message(Msg.RoleMsg role, ItemID item)
    {
        long amount = Get(role, item);
        return item == ItemID.Cash
            ? Frame.Build(MsgId.SCMD_ROLE_MONEY_CHANGE, new Msg.EquipCommon { Ul = amount }, (int)item)
            : Frame.Build(MsgId.SCMD_ROLE_MONEY_CHANGE, subId: (int)item, param2: (int)amount);
    }

    /// <summary>Says what the player has too little of.</summary>
    public static Refusal Lacks(JsonMgr tables, int itemId) => (ItemID)itemId switch
    {
        ItemID.Cash => new(ErrorConst.儲備銅錢不足),
        ItemID.Gold or ItemID.LockedGold => new(ErrorConst.金錠不足),
        ItemID.Power => new(ErrorConst.體力不足),
        ItemID.Vigour => new(ErrorConst.精力不足),
        ItemID.Medal => new(ErrorConst.榮譽不足),
        ItemID.ExpPool => new(ErrorConst.儲備經驗不足),
        _ => new($"{tables.GetItemConfigByID(itemId)?.name ?? "數量"}不足。"),
    };
}
