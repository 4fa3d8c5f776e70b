using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Banquets;

/// <summary>Heroes feast for some hours and come back with gifts and their own pieces. Now and then a guest follows one of them.</summary>
sealed class Banquet : Feature
{
    const int Recall = 0, GuestFeast = 5;

    [Kept("banquet")]
    sealed class State
    {
        public Dictionary<int, Seat> Seats { get; set; } = [];
    }

    sealed record Seat(int Hero, int Feast, long Ends);

    protected internal override void Register(Requests requests)
    {
        var open = requests.From(GameFunction.Banquet);
        open.On(MsgId.CCMD_BANQUET_CHANGE, Change);
        open.On(MsgId.CCMD_BANQUET_TAKE_AWARD, Collect);
    }

    protected internal override void AfterRecord(Player player) => Sync(player);

    static void Change(Call call)
    {
        try
        {
            if (call.SubId != Recall) Sit(call.Player, call.Param2, (int)call.Param1, call.SubId);
            else if (call.Param1 != 0) Leave(call.Player, call.Param2, (int)call.Param1);
        }
        catch (Refusal refusal)
        {
            // The client has seated him already.
            refusal.Correction = Sync;
            throw;
        }
        call.Send(MsgId.SCMD_BANQUET_CHANGE);
        Sync(call.Player);
    }

    static void Sit(Player player, int place, int hero, int kind)
    {
        var (seats, tables) = (player.Part<State>().Seats, player.World.Tables);
        var feast = kind != GuestFeast && tables.GetDinnerConfigValue(kind) is { } row ? row : throw new Refusal("沒有這種宴席。");
        Refusal.Unless(place is >= 0 and < BanquetRules.GuestSeat && player.Level >= BanquetRules.OpenLevel(tables, place), "這一席還沒有開啟。");
        Refusal.Unless(!seats.ContainsKey(place), "這一席已經有人了。");
        Refusal.Unless(!seats.Any(seat => seat.Key != BanquetRules.GuestSeat && seat.Value.Hero == hero), "這位武將已經在席上了。");
        if (feast.payfor is [var item, var price]) player.Take(item == (int)ItemID.LockedGold ? (int)ItemID.Gold : item, price);
        seats[place] = new(player.Hero(hero).Id, kind, player.World.Time + feast.time);
    }

    static void Leave(Player player, int place, int hero)
    {
        var seats = player.Part<State>().Seats;
        Refusal.Unless(place != BanquetRules.GuestSeat && seats.GetValueOrDefault(place)?.Hero == hero, "這位武將不在這一席。");
        Refusal.Unless(seats[place].Ends > player.World.Time, "宴席已經散了，請直接領取收穫。");
        seats.Remove(place);
    }

    static void Collect(Call call)
    {
        var (player, world, seats) = (call.Player, call.World, call.Player.Part<State>().Seats);
        Refusal.Unless(seats.Remove(call.SubId, out var seat), "這一席沒有人。");
        Refusal.Unless(seat!.Ends <= world.Time, "酒還沒有喝完呢。");
        var feast = world.Tables.GetDinnerConfigValue(seat.Feast)!;
        player.Reward(Gifts(feast, seat.Hero, world.Random));
        if (world.Random.Next(100) < feast.guest)
        {
            JsonData.Hero[] guests = [.. world.Tables.GetHeroArray(false).Where(hero => hero.MayServe(player.Camp))];
            seats.TryAdd(BanquetRules.GuestSeat, new(world.Random.GetItems(guests, 1)[0].ID, GuestFeast, 0));
        }
        Sync(player);
    }

    /// <summary>The amounts and chances of a row begin with those of the hero's pieces.</summary>
    static IEnumerable<(int, int)> Gifts(DinnerConfiginit feast, int hero, Random random) =>
        feast.drop.Prepend(hero).Zip(feast.amounts).Where((_, i) => random.Next(100) < feast.chances[i]);

    static void Sync(Player player)
    {
        var seats = Enumerable.Range(0, BanquetRules.GuestSeat + 1).Select(place => player.Part<State>().Seats.GetValueOrDefault(place))
            .Select(seat => seat == null ? new() : new BoozeData { HeroId = seat.Hero, Type = seat.Feast, StartTime = seat.Ends });
        player.Send(MsgId.SCMD_BANQUET_SYNC, new BoozeMsg { BoozeList = { seats } });
    }
}
