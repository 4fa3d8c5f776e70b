using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tower;

/// <summary>The tower is climbed tier by tier, each won once. What has been won can be swept once a day.</summary>
sealed class BeaconTower : Feature
{
    /// <summary>No tier that a screen draws is further from the player's.</summary>
    const int WindowReach = 10;

    const string SweepADay = "tower.sweep";

    [Kept("tower")]
    internal sealed class State
    {
        public int Cleared { get; set; }

        /// <summary>The tiers that the player's screen drew last.</summary>
        public List<int> Window { get; set; } = [];
    }

    protected internal override void Register(Requests requests)
    {
        var tower = requests.From(GameFunction.Tower);
        tower.On(MsgId.CCMD_TOWER_CHALLENGE, Challenge);
        tower.On<TierList>(MsgId.CCMD_TOWER_CHALLENGE_END, Report);
        tower.On(MsgId.CCMD_TOWER_SWEEP, Sweep);
    }

    protected internal override void AfterRecord(Player player)
    {
        var state = player.Part<State>();
        player.Send(MsgId.SCMD_TOWER_ECTYPE, new TierList { Level = state.Cleared + 1, Datas = { state.Window } });
        TellSweep(player);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day) => TellSweep(player);

    static void TellSweep(Player player) => player.Send(MsgId.SCMD_TOWER_ECTYPE, subId: player.HasDoneToday(SweepADay) ? 1 : 0);

    static void Challenge(Call call)
    {
        int tier = call.Player.Part<State>().Cleared + 1, check = call.World.Random.Next(1, int.MaxValue);
        Refusal.Unless(call.World.Tables.GetTowerValue(tier) != null, "已經登上烽火臺的頂層了。");
        call.Player.GrantFight(TicketKind.Tower, tier, check);
        call.Send(MsgId.SCMD_TOWER_ECTYPE, param2: check);
    }

    static void Report(Call call, TierList fought)
    {
        var (player, spoils) = (call.Player, new Msg.PVEFightResponse());
        Refusal.Unless(player.RedeemFight(TicketKind.Tower, fought.Level).Detail == call.Param2, "戰報有誤，請重新挑戰。");
        player.Part<State>().Window = [.. fought.Datas.Where(tier => tier > 0 && Math.Abs(tier - fought.Level) <= WindowReach).Distinct()];
        bool won = call.SubId == 1;
        if (won)
        {
            player.Part<State>().Cleared = fought.Level;
            spoils.Items.Add(call.World.Tables.GetTowerValue(fought.Level)!.first_reward.Select(AsItem));
            Spoils.Pay(player, spoils);
            player.Did(DeedKind.TowerTierWon, fought.Level);
        }
        call.Send(MsgId.SCMD_TOWER_CHALLENGE, spoils, won ? 1 : 0, param2: fought.Level);
    }

    static void Sweep(Call call)
    {
        var (player, sweeps) = (call.Player, new Msg.sweep_list());
        int cleared = player.Part<State>().Cleared;
        Refusal.Unless(cleared > 0, ErrorConst.還沒有打贏烽火臺);
        Refusal.Unless(player.FirstToday(SweepADay), TowerRules.SweptToday);
        foreach (var tier in call.World.Tables.GetTowers().Where(tier => tier.id <= cleared))
        {
            var entry = new Msg.PVEFightResponse();
            foreach (var award in tier.repeat_reward)
            {
                player.Give(award.item, award.num);
                if (award.item == (int)ItemID.Cash) entry.Cash += award.num;
                else if (award.item == (int)ItemID.ExpPool) entry.HeroExp += award.num;
                else entry.Items.Add(AsItem(award));
            }
            sweeps.Objs.Add(entry);
        }
        TellSweep(player);
        call.Send(MsgId.SCMD_BATTLE_SWEEP, sweeps);
    }

    static Item AsItem(JsonData.BattleAward award) => new() { ItemID = award.item, ItemNum = award.num };
}
