using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The growth fund is bought once. Rivals buy it too, some each day, so that a lone player gets its common gifts.</summary>
sealed class Fund(JsonMgr tables) : Feature
{
    const int RivalsADay = 2705;

    public static bool IsHeld(Player player) => player.World.Part<Ledger>().Buyers.Contains(player.Id);

    public static int Buyers(World world)
    {
        var ledger = world.Part<Ledger>();
        int days = Math.Max(0, world.Day.DayNumber - (ledger.Opened ??= world.Day).DayNumber) + 1;
        return ledger.Buyers.Count + Math.Min(world.Rivals.Count, days * (int)world.Tables.Number(RivalsADay));
    }

    protected internal override void Register(Requests requests) => requests.From(GameFunction.Activities).On(MsgId.CCMD_BUY_FUND, Buy);

    void Buy(Call call)
    {
        var (player, vip) = (call.Player, (int)tables.Number(ActivityRules.FundVip));
        Refusal.Unless(call.World.Part<Ledger>().Buyers.Add(player.Id), ActivityRules.FundOnce);
        Refusal.Unless(player.VipLevel >= vip, ActivityRules.FundNeedsVip(vip));
        player.Take(ItemID.Gold, (long)tables.Number(ActivityRules.FundPrice));
        call.Send(MsgId.SCMD_BUY_FUND);
        call.World.Broadcast(MsgId.SCMD_FUND_NUMBER_CHANGE, subId: Buyers(call.World));
    }

    [Kept("activities.fund")]
    sealed class Ledger
    {
        public DateOnly? Opened { get; set; }
        public HashSet<uint> Buyers { get; } = [];
    }
}
