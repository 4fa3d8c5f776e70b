using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>What the client hears of the currencies.</summary>
static class Counters
{
    /// <summary>Tells the client the new amount; copper has more than fits into the header.</summary>
    public static byte[] Message(Msg.RoleMsg role, ItemID item)
    {
        long amount = Purse.Get(role, item);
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
