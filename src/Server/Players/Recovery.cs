using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Players;

/// <summary>Stamina, vigour and readings come back with time. The first two are also sold, and stamina is a gift at meal times.</summary>
sealed class Recovery : Feature
{
    protected internal override Phase Phase => Phase.Role;

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_BUY_POWER, BuyPower);
        requests.On(MsgId.CCMD_BUY_VIGOUR, BuyVigour);
        requests.On(MsgId.CCMD_BUY_COINS, BuyCoins);
        requests.On(MsgId.CCMD_RECOVER_POWER, TakeMeal);
    }

    protected internal override void NewRole(Player player)
    {
        var vip = Vip(player);
        player.Give(ItemID.Power, vip.powermax);
        player.Give(ItemID.Vigour, vip.energymax);
        player.Give(ItemID.ReadTimes, (long)player.World.Tables.Number(PlayerRules.MostReadings));
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        var role = player.Role;
        role.PowerNum = role.VigourNum = role.CoinsNum = role.ConsumePower = role.ConsumeVigour = 0;
    }

    /// <summary>Only the record tells what was spent today, and since when the next point is coming back.</summary>
    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed is not { Kind: DeedKind.ItemSpent, Subject: (long)ItemID.Power or (long)ItemID.Vigour }) return;
        var role = player.Role;
        if (deed.Subject == (long)ItemID.Power) role.ConsumePower = int.CreateSaturating(role.ConsumePower + deed.Amount);
        else role.ConsumeVigour = int.CreateSaturating(role.ConsumeVigour + deed.Amount);
        player.SendRecordOnce();
    }

    protected internal override void Refresh(Player player)
    {
        var (role, vip, now, tables) = (player.Role, Vip(player), player.World.Time, player.World.Tables);
        role.PowerCountdown = Recover(ItemID.Power, role.PowerCountdown, PlayerRules.PowerPeriod, vip.powermax);
        role.VigourCountdown = Recover(ItemID.Vigour, role.VigourCountdown, PlayerRules.VigourPeriod, vip.energymax);
        int readings = (int)tables.Number(PlayerRules.MostReadings);
        role.MindCountdown = Recover(ItemID.ReadTimes, role.MindCountdown, (int)tables.Number(PlayerRules.ReadingPeriod), readings);
        Serve(player);

        // Full stores start no period; a moved clock never takes anything away.
        long Recover(ItemID item, long since, int period, int most)
        {
            long missing = most - player.Count(item);
            if (missing <= 0 || since == 0 || since > now) return now;
            long points = (now - since) / period;
            if (points == 0) return since;
            player.Give(item, Math.Min(points, missing));
            player.SendRecordOnce();
            return points >= missing ? now : since + points * period;
        }
    }

    /// <summary>Opens and closes the meals, each taken once.</summary>
    static void Serve(Player player)
    {
        int state = MealNow(player.World) is not { } meal ? MealState.None
            : player.HasDoneToday(meal) ? MealState.Eaten : MealState.Served;
        if (state == player.Role.IsRecover) return;
        player.Role.IsRecover = state;
        player.Send(state == MealState.Served ? MsgId.SCMD_RECOVER_BEGIN : MsgId.SCMD_RECOVER_END);
    }

    static string? MealNow(World world) =>
        world.Tables.OpenAt(DailyHours.Meal, world.Now.DateTime) is { } hours ? $"meal.{hours.from}" : null;

    static void TakeMeal(Call call)
    {
        Refusal.Unless(MealNow(call.World) is { } meal && call.Player.FirstToday(meal), "現在不是開飯的時候。");
        call.Player.Role.IsRecover = MealState.Eaten;
        call.Player.Give(ItemID.Power, (long)call.World.Tables.Number(ActivityRules.MealPower));
        call.Player.Did(DeedKind.MealTaken);
        call.Send(MsgId.SCMD_RECOVER_POWER);
    }

    static void BuyPower(Call call)
    {
        var (role, vip) = (call.Player.Role, Vip(call.Player));
        call.Player.Take(ItemID.Gold, Price(role.PowerNum++, vip.powertimes, vip.powercost));
        call.Player.Give(ItemID.Power, (long)call.World.Tables.Number(PlayerRules.PowerPortion));
        call.Player.Did(DeedKind.StaminaBought);
        call.Send(MsgId.SCMD_BUY_POWER, subId: role.PowerNum);
    }

    static void BuyVigour(Call call)
    {
        var (role, vip) = (call.Player.Role, Vip(call.Player));
        call.Player.TakeGoldAtOnce(Price(role.VigourNum++, vip.energytimes, vip.energycost));
        call.Player.Give(ItemID.Vigour, (long)call.World.Tables.Number(PlayerRules.VigourPortion));
        call.Send(MsgId.SCMD_BUY_VIGOUR, subId: role.VigourNum);
    }

    /// <summary>The treasure pot pays a little luck on top.</summary>
    static void BuyCoins(Call call)
    {
        var (role, vip) = (call.Player.Role, Vip(call.Player));
        call.Player.TakeGoldAtOnce(Price(role.CoinsNum++, vip.moneytimes, vip.moneycost));
        int copper = (call.World.Tables.GetExpByID(role.Level)?.MoneyBase ?? 0) * call.World.Luck();
        call.Player.Give(ItemID.Cash, copper);
        call.Player.Did(DeedKind.CopperBought);
        call.Send(MsgId.SCMD_BUY_COINS, subId: role.CoinsNum, param2: copper);
    }

    static int Price(int bought, int most, int[] prices)
    {
        Refusal.Unless(bought < most && prices.Length > 0, ErrorConst.今日購買次數已用完);
        return prices[Math.Min(bought, prices.Length - 1)];
    }

    static JsonData.Vip Vip(Player player) => player.World.Tables.GetVipById(player.Role.Viplevel) ?? new();
}
