using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Items;

/// <summary>Selling stacks for copper. Gear is sold piece by piece, in the armoury.</summary>
sealed class Sale : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_SALE_ITEM, Sell);

    static void Sell(Call call)
    {
        var (player, id, count) = (call.Player, call.SubId, call.Param2);
        if (call.World.Tables.GetItemConfigByID(id) is not { price: > 0, type: not (int)FuncType.EQUIP } row)
            throw new Refusal("這件物品不能出售。");
        Refusal.Unless(count > 0, "請選擇正確的數量。");
        player.Take(id, count);
        player.Give(ItemID.Cash, (long)row.price * count);
        call.Send(MsgId.SCMD_SALE_ITEM, new ItemCollect { Items = { new Item { ItemID = id, ItemNum = (int)player.Count(id) } } });
    }
}
