using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The compass of the hub and the wheel of eight gates: a ticket for each turn.</summary>
sealed class Wheels(JsonMgr tables) : Feature
{
    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_ACTIVITY_LOTTERY, TurnCompass);
        requests.On(MsgId.CCMD_COMPASS_LOTTERY, TurnEightGates);
    }

    void TurnCompass(Call call) => call.Send(MsgId.SCMD_ACTIVITY_LOTTERY, Draw(call, ActivityRules.CompassTicket));

    void TurnEightGates(Call call)
    {
        var wheel = tables.WheelOn(call.World.Date) ?? throw new Refusal("八門盤今日沒有開啟。");
        call.Send(MsgId.SCMD_COMPASS_LOTTERY, Draw(call, wheel.condition_item[0].item));
    }

    ItemCollect Draw(Call call, int ticket)
    {
        int turns = call.SubId switch
        {
            ActivityRules.OneDraw => 1,
            ActivityRules.TenDraws => ActivityRules.ManyTurns,
            _ => throw new Refusal("沒有這種轉法。"),
        };
        Refusal.Unless(call.Player.Count(ticket) >= turns, $"{tables.GetItemConfigByID(ticket)!.name}不足。");
        call.Player.Take(ticket, turns);
        var prizes = Enumerable.Range(0, turns).Select(_ => call.World.Random.Draw(tables.GetWheel(ticket)!)).ToArray();
        foreach (var prize in prizes) call.Player.Give(prize.item, prize.num);
        return new() { Items = { prizes.Select(prize => new Item { ItemID = prize.item, ItemNum = prize.num }) } };
    }
}
