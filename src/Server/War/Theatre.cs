using Qingshi.Server.Core;

namespace Qingshi.Server.War;

/// <summary>All that is kept of one round of the war. <see cref="Front"/> moves it on.</summary>
[Kept("war")]
sealed class Theatre
{
    /// <summary>The owner of what no kingdom holds.</summary>
    public const int Nobody = 4;

    public long Round { get; set; } = -1;
    public bool IsOver { get; set; }

    /// <summary>The last second that was played.</summary>
    public long Time { get; set; }

    /// <summary>The usual warrior of this round's rivals; guards are measured by him.</summary>
    public Warrior Usual { get; set; } = new(0, 0, 1, 1, 1);

    /// <summary>In the order of their ids, from 1.</summary>
    public List<City> Cities { get; } = [];

    /// <summary>Who comes to a city goes to the end, so this is also the order of every queue.</summary>
    public List<Team> Teams { get; } = [];

    public uint GuardsRaised { get; set; }

    public Team? Find(uint id) => Teams.Find(team => team.Id == id);

    public int Holdings(int camp) => Cities.Count(city => city.Owner == camp);
}

sealed record City(int Id)
{
    public int Owner { get; set; }
    public bool Burns { get; set; }
    public long NextGuardAt { get; set; }
    public List<Bout> Bouts { get; } = [];
}

/// <summary>A duel at one of a city's three places.</summary>
sealed record Bout(int Place, uint Attacker, uint Defender)
{
    public int Exchanges { get; set; }
    public long NextAt { get; set; }

    public bool Holds(Team team) => team.Id == Attacker || team.Id == Defender;
}

enum Leader { Player, Rival, Guard }

sealed class Team(Troop troop, Leader leader, int city)
{
    public Troop Troop { get; set; } = troop;
    public Leader Leader { get; } = leader;

    /// <summary>Where it stands, or where its march began.</summary>
    public int City { get; set; } = city;
    public int LastCity { get; set; } = city;

    /// <summary>Where it marches to; 0 while it stands.</summary>
    public int ToCity { get; set; }
    public long ArrivesAt { get; set; }

    /// <summary>When it stands up again after a defeat; 0 while it is on its feet.</summary>
    public long RevivesAt { get; set; }

    /// <summary>When a rival next thinks of marching.</summary>
    public long RestsUntil { get; set; }

    public int Score { get; set; }

    /// <summary>Duels won and score gained in the battle that it is in.</summary>
    public (int Kills, int Score) Tally { get; set; }

    public uint Id => Troop.Id;
    public int Camp => Troop.Camp;
    public bool Marches => ToCity != 0;
    public bool IsDown => RevivesAt != 0;

    public bool StandsIn(City city) => City == city.Id && !Marches && !IsDown;
}
