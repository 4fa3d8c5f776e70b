using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.War;

partial class CountryWar
{
    const int RankingRows = 50;

    void Answer(Call call)
    {
        var player = call.Player;
        Refusal.Unless(player.Camp > 0, "請先選擇效力的國家。");
        var herald = Present(call.World);
        switch ((WarRequest)call.SubId)
        {
            case WarRequest.Award: TakeAward(player, herald.Theatre); break;
            case WarRequest.Enter: Enter(player, herald); break;
            case WarRequest.Leave: _present.Remove(player.Id); break;
            case WarRequest.March: March(player, herald, (int)call.Param1); break;
            case WarRequest.Retreat: Retreat(player, herald); break;
            case WarRequest.Ranking: Rank(call, herald.Theatre); break;
            case WarRequest.Revive: Revive(player, herald); break;
            case WarRequest.Watch: Watch(player, herald, call.Param2); break;
            case WarRequest.SpeedUp: SpeedUp(player, herald); break;
            case WarRequest.City: Count(player, herald, call.Param2); break;
            default: throw new Refusal("沒有這道軍令。");
        }
        herald.Flush();
    }

    void Enter(Player player, Herald herald)
    {
        Announce(player);
        Show(player, herald);
        player.Send(MsgId.SCMD_WAR_OPEN);
        herald.Warn(CityOf(herald, TeamOf(player, herald).City), [player.Id]);
        _present[player.Id] = 0;
    }

    static void March(Player player, Herald herald, int city)
    {
        var team = TeamOf(player, herald);
        herald.Front.March(team, city);
        herald.TeamChanged(team);
    }

    static void Retreat(Player player, Herald herald)
    {
        herald.Front.Retreat(TeamOf(player, herald));
        Pay(player, WarRules.RetreatPrice);
        player.Send(MsgId.SCMD_WAR_OUT_LIST);
    }

    static void Revive(Player player, Herald herald)
    {
        var team = TeamOf(player, herald);
        Refusal.Unless(team.IsDown, "部隊不需要重整。");
        Pay(player, WarRules.RevivalPrice);
        herald.Front.Revive(team);
        player.Send(MsgId.SCMD_WAR_RESUSCITATE);
    }

    void SpeedUp(Player player, Herald herald)
    {
        herald.Front.Arrive(TeamOf(player, herald));
        Pay(player, WarRules.SpeedUpPrice);
        player.Send(MsgId.SCMD_WAR_SPEED_UP);
        foreach (uint id in _present.Keys) player.World.Find(id)?.Send(MsgId.SCMD_WAR_REMOVE_TEAM, subId: (int)player.Id);
    }

    void Watch(Player player, Herald herald, int id)
    {
        if (id != 0)
        {
            var city = CityOf(herald, id);
            if (!city.Burns) throw new Refusal("這座城眼下沒有戰事。") { Correction = watcher => watcher.Send(MsgId.SCMD_WAR_WATCH) };
            herald.ShowQueues(player, city);
            herald.ShowDuels(player, city.Bouts);
        }
        player.Send(MsgId.SCMD_WAR_WATCH, param1: (uint)id);
        _present[player.Id] = id;
    }

    static void Count(Player player, Herald herald, int id)
    {
        var city = CityOf(herald, id);
        player.Send(MsgId.SCMD_WAR_CITY_A_D_NUM, subId: id,
            param1: (uint)herald.Front.Side(city, attack: true).Count(), param2: herald.Front.Side(city, attack: false).Count());
    }

    static void TakeAward(Player player, Theatre theatre)
    {
        Refusal.Unless(theatre.IsOver, WarRules.NotOver);
        Refusal.Unless(player.FirstToday(Award), "今天的封賞已經領過了。");
        Announce(player);
        var held = theatre.Cities.Where(city => city.Owner == player.Camp).Select(city => city.Id);
        player.Reward(player.World.Tables.WarAward(held).Select(thing => (thing.item, thing.num)));
    }

    /// <summary>The first places, and below them the player's own.</summary>
    static void Rank(Call call, Theatre theatre)
    {
        var best = theatre.Teams.Where(team => team.Leader != Leader.Guard && team.Score > 0)
            .OrderByDescending(team => team.Score).ThenBy(team => team.Id);
        call.Send(MsgId.SCMD_WAR_HURT_LIST, new war_rank
        {
            RankList =
            {
                best.Select((team, place) => new rank_item
                {
                    RankId = place + 1, Uid = team.Id, Name = team.Troop.Name, Country = team.Camp, Lv = team.Troop.Level, Num = team.Score,
                    HeadId = team.Troop.HeadId, FrameId = team.Troop.FrameId,
                    Power = call.World.Contender(team.Id)?.Power(LineUpKind.War) ?? 0,
                }).Where(row => row.RankId <= RankingRows || row.Uid == call.Player.Id),
            },
        });
    }

    static City CityOf(Herald herald, int id) => herald.Theatre.Cities.Find(city => city.Id == id) ?? throw new Refusal("沒有這座城。");

    static void Pay(Player player, int price) => player.Take(ItemID.Gold, (int)player.World.Tables.Number(price));
}
