using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Competition;

/// <summary>Every player has the points of the mine to himself. Those that he garrisons yield gems, also while he is away.</summary>
sealed class Mines(JsonMgr tables) : Feature
{
    const int LongestLog = 30;

    protected internal override void Register(Requests requests)
    {
        var mines = requests.From(GameFunction.Mines);
        mines.On<mineralVeinObj>(MsgId.CCMD_MINING_POINTS_OCCUPY, Occupy);
        mines.On<mineralVeinObj>(MsgId.CCMD_MINING_POINTS_STUB, ChangeGarrison);
        mines.On(MsgId.CCMD_MINING_POINTS_RECEIVE, Collect);
        mines.On(MsgId.CCMD_MINING_DESCEND_STUB, Withdraw);
        mines.On(MsgId.CCMD_MINING_POINTS_SEE, ShowHolder);
    }

    protected internal override void AfterRecord(Player player)
    {
        if (!player.HasOpen(GameFunction.Mines)) return;
        player.Send(MsgId.SCMD_MINING_POINTS_DATA, new mineralVeinList { Obj = { player.Part<State>().Held } });
        SendLog(player);
    }

    void Occupy(Call call, mineralVeinObj wish)
    {
        var (player, held, row) = (call.Player, call.Player.Part<State>().Held, Row(call.Param1));
        Refusal.Unless(!held.Exists(point => point.MineralId == row.id), "這處礦脈已經由我軍駐守。");
        Refusal.Unless(held.Count < MineRules.MostHeld, ErrorConst.佔領礦脈已達上限);
        var point = new mineralVeinObj { MineralId = call.Param1, Uid = player.Id, TimeReceive = (ulong)call.World.Time };
        Garrison(player, point, wish);
        held.Add(point);
        Note(player, $"我軍進駐{row.name}，開始開採。");
        call.Send(MsgId.SCMD_MINING_POINTS_OCCUPY, point);
    }

    void ChangeGarrison(Call call, mineralVeinObj wish)
    {
        var point = Held(call.Player, wish.MineralId);
        Garrison(call.Player, point, wish);
        Note(call.Player, $"{Row(point.MineralId).name}換防，現有 {point.Stub.Count} 名武將駐守。");
        call.Send(MsgId.SCMD_MINING_POINTS_STUB, point);
    }

    void Collect(Call call)
    {
        var point = Held(call.Player, call.Param1);
        Refusal.Unless(PayOutput(call.Player, point), ErrorConst.礦石還在開採);
        call.Send(MsgId.SCMD_MINING_POINTS_RECEIVE, point);
    }

    /// <summary>The garrison brings along what has been dug.</summary>
    void Withdraw(Call call)
    {
        var (player, point) = (call.Player, Held(call.Player, call.Param1));
        call.Send(MsgId.SCMD_MINING_DESCEND_STUB);
        PayOutput(player, point);
        player.Part<State>().Held.Remove(point);
        Note(player, $"我軍撤出{Row(point.MineralId).name}。");
    }

    static void ShowHolder(Call call)
    {
        var (player, point) = (call.Player, Held(call.Player, call.Param1));
        var card = player.Card();
        card.Pvpdefend.Clear();
        card.Heros.Clear();
        card.Pvpdefend.Add(point.Stub);
        card.Heros.Add(point.Stub.Select(seat => Fighters.Card(player, player.Hero(seat.Heroid))));
        call.Send(MsgId.SCMD_MINING_POINTS_SEE, card);
    }

    static void Garrison(Player player, mineralVeinObj point, mineralVeinObj wish)
    {
        var seats = Formation.Checked(player, wish.Stub);
        var elsewhere = player.Part<State>().Held.Where(other => other.MineralId != point.MineralId).SelectMany(other => other.Stub);
        Refusal.Unless(seats.Count > 0, "至少要有一名武將駐守礦脈。");
        Refusal.Unless(!elsewhere.IntersectBy(seats.Select(seat => seat.Heroid), seat => seat.Heroid).Any(), "一名武將只能駐守一處礦脈。");
        point.Stub.Clear();
        point.Stub.Add(seats);
    }

    /// <summary>The work on the next unit isn't lost by collecting, unless the point was full and stood still.</summary>
    bool PayOutput(Player player, mineralVeinObj point)
    {
        var (row, now) = (Row(point.MineralId), player.World.Time);
        int units = tables.MineOutput(row, now - (long)point.TimeReceive), gems = units * row.production;
        if (units == 0) return false;
        point.TimeReceive = units == tables.MineCapacity() ? (ulong)now : point.TimeReceive + (ulong)(units * row.per);
        player.Reward([(row.gemstone, gems)]);
        Note(player, $"從{row.name}收得 {gems} 顆{tables.GetItemConfigByID(row.gemstone)?.name}。");
        return true;
    }

    MineData Row(uint id) => tables.GetMineDataByID((int)id) ?? throw new Refusal("沒有這處礦脈。");

    static mineralVeinObj Held(Player player, uint id) =>
        player.Part<State>().Held.Find(point => point.MineralId == id) ?? throw new Refusal("這處礦脈沒有我軍駐守。");

    static void Note(Player player, string line)
    {
        var log = player.Part<State>().Log;
        log.Insert(0, $"{player.World.Now:M月d日 HH:mm}　{line}");
        if (log.Count > LongestLog) log.RemoveAt(LongestLog);
        SendLog(player);
    }

    static void SendLog(Player player) =>
        player.Send(MsgId.SCMD_MINING_POINTS_LOG, new mineralVeinLog { Log = { player.Part<State>().Log } });

    [Kept("mines")]
    sealed class State
    {
        public List<mineralVeinObj> Held { get; } = [];

        /// <summary>The newest line first.</summary>
        public List<string> Log { get; } = [];
    }
}
