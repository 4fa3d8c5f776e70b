using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>Turns the news of a request or a second into messages for those at the map, most of them at <see cref="Flush"/>.</summary>
sealed class Herald : IWarNews
{
    const int OnlyRemoves = 2;
    const string Letter = "國戰軍報";

    readonly World _world;
    readonly Theatre _theatre;
    readonly Dictionary<uint, int> _present;
    readonly List<Team> _marches = [];
    readonly HashSet<Team> _changed = [];
    readonly HashSet<int> _queues = [], _quiet = [];
    readonly List<(Player Player, MsgId Id, int SubId, (int Kills, int Score) Tally)> _results = [];
    bool _mapChanged;

    /// <param name="present">The players at the map, each with the city that he watches, or 0.</param>
    public Herald(World world, Theatre theatre, Dictionary<uint, int> present) =>
        (_world, _theatre, _present, Front) = (world, theatre, present, new(theatre, world.Tables, world.Random, this));

    public Front Front { get; }

    public Theatre Theatre => _theatre;

    public void Marched(Team team) => _marches.Add(team);

    public void MapChanged() => _mapChanged = true;

    public void Attacked(City city) => Warn(city, _present.Keys);

    /// <summary>A fire is small on the map: whose army defends the city hears of it while he can still retreat.</summary>
    public void Warn(City city, ICollection<uint> players)
    {
        if (!city.Burns) return;
        foreach (var team in Front.Side(city, attack: false).Where(team => players.Contains(team.Id)))
            _world.Find(team.Id)?.Tell($"部隊在{NameOf(city.Id)}遭到攻打，觀戰時可鳴金收兵。");
    }

    public void TeamChanged(Team team) => _changed.Add(team);

    public void QueuesChanged(City city) => _queues.Add(city.Id);

    public void Paired(City city, Bout bout)
    {
        foreach (var player in Watchers(city.Id)) ShowDuels(player, [bout]);
    }

    public void Exchanged(City city, Bout bout, bool isOver)
    {
        foreach (var player in Watchers(city.Id)) player.Send(MsgId.SCMD_WAR_BATTLE, RoundOf(bout, isOver));
    }

    public void Quieted(City city)
    {
        foreach (var player in Watchers(city.Id)) player.Send(MsgId.SCMD_WAR_OVER);
        _quiet.Add(city.Id);
    }

    public void BattleEnded(Team team, Outcome outcome)
    {
        if (team.Leader != Leader.Player || _world.Find(team.Id) is not { } player) return;
        if (outcome == Outcome.Taken) player.Did(DeedKind.CityTaken, team.City);
        if (!_present.ContainsKey(player.Id))
        {
            player.Report(Letter, $"{Verdict(team, outcome)}這一輪已得戰功 {team.Score}。", Senders.Scout);
            return;
        }
        bool attacks = _theatre.Cities[team.City - 1].Owner != team.Camp;
        _results.Add(outcome == Outcome.Triumph
            ? (player, MsgId.SCMD_WAR_COMBOL_OVER, attacks ? 1 : 0, team.Tally)
            : (player, MsgId.SCMD_WAR_BATTLE_RESULT, outcome == Outcome.Beaten ? 0 : 1, team.Tally));
    }

    string Verdict(Team team, Outcome outcome) => outcome switch
    {
        Outcome.Taken => $"部隊攻下了{NameOf(team.City)}，就地駐守。",
        Outcome.Held => $"部隊守住了{NameOf(team.City)}。",
        Outcome.Triumph => $"部隊在{NameOf(team.City)}連勝 {team.Tally.Kills} 陣，凱旋回到{HomeOf(team)}。",
        _ => $"部隊在{NameOf(team.City)}戰敗，退回{HomeOf(team)}重整。",
    };

    /// <summary>The round is over. Those at the map see it; who looks elsewhere gets word if his army was out.</summary>
    /// <param name="prospect">What is next for this player.</param>
    public void CallHome(Func<Player, string> prospect)
    {
        string holdings = $"魏 {_theatre.Holdings(1)} 城、蜀 {_theatre.Holdings(2)} 城、吳 {_theatre.Holdings(3)} 城。";
        foreach (var team in _theatre.Teams.Where(team => team.Leader == Leader.Player && !team.IsDown && !Front.IsAtHome(team)))
            if (!_present.ContainsKey(team.Id) && _world.Find(team.Id) is { } player)
                player.Report(Letter, $"休戰了，部隊收兵回到{HomeOf(team)}。{holdings}{prospect(player)}", Senders.Scout);
    }

    string HomeOf(Team team) => NameOf(_world.Tables.GetCenterCity(team.Camp));

    string NameOf(int city) => _world.Tables.GetWarCityByID(city)!.name;

    public void Flush()
    {
        var map = _mapChanged || _marches.Count > 0 ? Map(_marches) : null;
        foreach (var (id, watched) in _present)
        {
            if (_world.Find(id) is not { } player) continue;
            if (_theatre.Find(id) is { } team && _changed.Contains(team)) ShowTeam(player, team);
            if (map != null) player.Send(MsgId.SCMD_WAR_STATE, map);
            if (_queues.Contains(watched)) ShowQueues(player, _theatre.Cities[watched - 1]);
        }
        foreach (var (player, id, subId, tally) in _results)
            player.Send(id, subId: subId, param1: (uint)tally.Kills, param2: tally.Score);
        foreach (var (id, _) in _present.Where(seat => _quiet.Contains(seat.Value)).ToArray()) _present[id] = 0;
    }

    public void ShowMap(Player player) => player.Send(MsgId.SCMD_WAR_STATE, Map(_theatre.Teams));

    public static void ShowTeam(Player player, Team team) => player.Send(MsgId.SCMD_WAR_PLAYER_HP, new Msg.WarPlayerState
    {
        Hp = (uint)team.Troop.Hp, MaxHp = (uint)team.Troop.MaxHp, Score = (uint)team.Score,
        CurCity = (uint)team.City, LastCity = (uint)team.LastCity, Revivecd = team.RevivesAt,
    });

    public void ShowQueues(Player player, City city) => player.Send(MsgId.SCMD_WAR_INTO_LIST, new Msg.CityQueue
    {
        Attack = { Front.Queue(city, attack: true).Select(team => team.Troop.Show()) },
        Defense = { Front.Queue(city, attack: false).Select(team => team.Troop.Show()) },
    }, param1: 1);

    public void ShowDuels(Player player, IReadOnlyList<Bout> bouts) => player.Send(MsgId.SCMD_WAR_BATTLE, new Msg.WarFight
    {
        Play = { bouts.Select(Front.Troops).Select(pair => Duel.Pair(pair.Attacker, pair.Defender)) },
        Roundlist = { bouts.Select(bout => RoundOf(bout, isOver: false)) },
    }, subId: OnlyRemoves);

    Msg.WarRound RoundOf(Bout bout, bool isOver)
    {
        var (attacker, defender) = Front.Troops(bout);
        return Duel.Show(attacker, defender, bout.Place, isOver);
    }

    Msg.WarState Map(IEnumerable<Team> teams) => new()
    {
        City = { _theatre.Cities.Select(city => (uint)city.Owner) },
        Fight = { _theatre.Cities.Select(city => city.Burns) },
        Player =
        {
            teams.Where(team => team.Marches).Select(team => new Msg.WarTeamState
            {
                Uid = team.Id, Camp = (uint)team.Camp, StartCity = (uint)team.City, ArriveCity = (uint)team.ToCity,
                Time = (ulong)team.ArrivesAt,
            }),
        },
    };

    IEnumerable<Player> Watchers(int city) =>
        _present.Where(seat => seat.Value == city).Select(seat => _world.Find(seat.Key)).OfType<Player>();
}
