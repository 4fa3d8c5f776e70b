using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Items;

/// <summary>Using things from the bag: provisions, boxes with a choice, and locked boxes, which cost something to open.</summary>
sealed class Usage : Feature
{
    const int MostAtOnce = 9999;

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_USE_ITEM, Use);

    /// <summary>Parameter 2 is how many, but for a box with a choice the thing that the player chose.</summary>
    static void Use(Call call)
    {
        var (player, tables, id) = (call.Player, call.World.Tables, call.SubId);
        var row = tables.GetItemConfigByID(id) ?? throw new Refusal(ErrorConst.當前物品不存在);
        bool chooses = row.type == (int)FuncType.BOX;
        int count = chooses ? 1 : call.Param2;
        Refusal.Unless(count is > 0 and <= MostAtOnce && player.Count(id) >= count, ErrorConst.當前物品不存在);

        // The bag keeps its place when it hears of the used thing first.
        call.Send(MsgId.SCMD_ITEM_CHANGE, new ItemCollect { Items = { new Item { ItemID = id, ItemNum = (int)player.Count(id) - count } } });
        player.Take(id, count);
        if (chooses)
        {
            var choice = tables.GetSelectBoxById(id)?.item_id.FirstOrDefault(choice => choice.item == call.Param2) ?? throw new Refusal("匣中沒有這件東西。");
            player.Give(choice.item, choice.num);
            return;
        }
        var contents = tables.GetDropGroup(id) ?? throw new Refusal("這件物品不能直接使用。");
        if (row.type == (int)FuncType.PAYBOX)
            foreach (var price in row.param) player.Take(price.param, (long)price.num * count);
        foreach (var gain in Enumerable.Range(0, count).Select(_ => call.World.Random.Draw(contents)).GroupBy(gain => gain.item))
            player.Give(gain.Key, gain.Sum(drop => (long)drop.num));
    }
}
