using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Items;

/// <summary>Using things from the bag: provisions, boxes with a choice, and locked boxes, which cost something to open.</summary>
sealed class Usage : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_USE_ITEM, Use);

    /// <summary>Parameter 2 is how many, but for a box with a choice the thing that the player chose.</summary>
    static void Use(Call call)
    {
        var (player, id) = (call.Player, call.SubId);
        var row = call.World.Tables.GetItemConfigByID(id) ?? throw new Refusal(ErrorConst.當前物品不存在);
        bool chooses = row.type == (int)FuncType.BOX;
        int count = chooses ? 1 : call.Param2;
        Refusal.Unless(count > 0 && count <= row.max_number, "請選擇正確的數量。");
        Refusal.Unless(player.Count(id) >= count, ErrorConst.當前物品不存在);
        var gains = chooses ? [Chosen(call, row)] : Drawn(call, row, count);

        // The bag keeps its place when it hears of the used thing first.
        var left = new Item { ItemID = id, ItemNum = (int)player.Count(id) - count };
        call.Send(MsgId.SCMD_ITEM_CHANGE, new ItemCollect { Items = { left } });
        player.Take(id, count);
        if (row.type == (int)FuncType.PAYBOX)
            foreach (var price in row.param) player.Take(price.param, (long)price.num * count);
        foreach (var (item, amount) in gains)
        {
            player.NeedRoom(item, amount);
            player.Give(item, amount);
        }
        call.Send(MsgId.SCMD_BATTLE_TAKE_AWARD, new ItemCollect { Items = { gains.Select(Shown) } });
    }

    static (int Item, long Amount) Chosen(Call call, ItemConfig box) =>
        call.World.Tables.ChoicesOf(box).FirstOrDefault(choice => choice.item == call.Param2) is { } award
            ? (award.item, award.num) : throw new Refusal("匣中沒有這件東西。");

    static (int Item, long Amount)[] Drawn(Call call, ItemConfig row, int count)
    {
        var contents = call.World.Tables.GetDropGroup(row.ID) ?? throw new Refusal("這件物品不能直接使用。");
        return
        [
            .. Enumerable.Range(0, count).Select(_ => call.World.Random.Draw(contents))
                .GroupBy(drop => drop.item, (item, drops) => (item, drops.Sum(drop => (long)drop.num))),
        ];
    }

    static Item Shown((int Item, long Amount) gain) => new() { ItemID = gain.Item, ItemNum = (int)Math.Min(gain.Amount, int.MaxValue) };
}
