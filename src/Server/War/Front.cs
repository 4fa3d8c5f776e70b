using JsonData;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>
/// The rules of the war. It knows no clock and no line: each <see cref="Step"/> plays one second, and orders that break a rule are
/// refused. Players and rivals give the same orders.
/// </summary>
sealed partial class Front(Theatre theatre, JsonMgr tables, Random random, IWarNews news)
{
    const ErrorConst AlreadyThere = (ErrorConst)WarRules.AlreadyThere, NoRoad = (ErrorConst)WarRules.NoRoad,
        ForeignHome = (ErrorConst)WarRules.ForeignHome;

    readonly WarPlan _plan = tables.GetWarPlan();

    /// <summary>A new round: the kingdoms hold their capitals, guards all else.</summary>
    public void Begin(long round, long time, IReadOnlyList<Troop> rivals)
    {
        (theatre.Round, theatre.Time, theatre.IsOver, theatre.GuardsRaised) = (round, time, false, 0);
        Warrior[] all = [.. rivals.SelectMany(troop => troop.Warriors)];
        theatre.Usual = new(0, 0,
            (int)all.Average(one => one.MaxHp), (int)all.Average(one => one.Attack), (int)all.Average(one => one.Defence));
        theatre.Teams.Clear();
        theatre.Cities.Clear();
        foreach (var row in tables.GetAllWarCity())
        {
            theatre.Cities.Add(new(row.ID) { Owner = row.camp > 0 ? row.camp : Theatre.Nobody });
            for (int i = 0; i < row.guards; i++) RaiseGuard(theatre.Cities[^1]);
        }
        foreach (var troop in rivals) Rest(Enlist(troop, Leader.Rival));
    }

    public void Step(long time)
    {
        theatre.Time = time;
        foreach (var team in theatre.Teams.ToArray())
        {
            if (team.Marches && team.ArrivesAt <= time) Arrive(team);
            else if (team.IsDown && team.RevivesAt <= time) Revive(team);
            else if (team.StandsIn(CityOf(team)) && !CityOf(team).Burns) Camp(team);
        }
        foreach (var city in theatre.Cities)
        {
            if (city.Burns) Besiege(city);
            else Garrison(city);
        }
    }

    /// <summary>The truce: the banners stay as they are and everybody goes home.</summary>
    public void End()
    {
        theatre.IsOver = true;
        foreach (var city in theatre.Cities.Where(city => city.Burns))
        {
            city.Bouts.Clear();
            Quiet(city);
        }
        theatre.Teams.RemoveAll(team => team.Leader == Leader.Guard);
        foreach (var team in theatre.Teams.ToArray())
        {
            Put(team, Capital(team));
            Revive(team);
        }
    }

    public Team Enlist(Troop troop, Leader leader)
    {
        theatre.Teams.Add(new(troop, leader, tables.GetCenterCity(troop.Camp)));
        return theatre.Teams[^1];
    }

    public bool IsAtHome(Team team) => team.StandsIn(theatre.Cities[Capital(team) - 1]);

    public void March(Team team, int to)
    {
        Refusal.Unless(!theatre.IsOver, WarRules.Truce);
        Refusal.Unless(!team.IsDown, WarRules.Regrouping);
        Refusal.Unless(!team.Marches, WarRules.Marching);
        Refusal.Unless(to != team.City, AlreadyThere);
        Refusal.Unless(tables.GetWarCityByID(to)?.IsClosedTo(team.Camp) != true, ForeignHome);
        Refusal.Unless(Row(team.City).city.Contains(to), NoRoad);
        Refusal.Unless(!CityOf(team).Burns, WarRules.Fighting);
        (team.ToCity, team.ArrivesAt) = (to, theatre.Time + WarRules.MarchSeconds);
        news.Marched(team);
    }

    public void Arrive(Team team)
    {
        Refusal.Unless(team.Marches, "部隊沒有在行軍。");
        Put(team, team.ToCity);
        var city = CityOf(team);
        if (city.Owner == team.Camp || city.Burns) return;
        city.Burns = true;
        news.MapChanged();
        news.Attacked(city);
    }

    public void Revive(Team team)
    {
        team.RevivesAt = 0;
        team.Troop.Heal();
        news.TeamChanged(team);
    }

    public void Retreat(Team team)
    {
        var city = CityOf(team);
        Refusal.Unless(team.StandsIn(city) && city.Burns, "部隊沒有在交戰。");
        if (city.Bouts.Find(bout => bout.Holds(team)) is { } duel)
        {
            Refusal.Unless(WinnerOf(duel) == null, "這一陣勝負已分。");
            Part(city, duel);
        }
        Put(team, tables.Refuge(team.Camp, team.City, team.LastCity, id => theatre.Cities[id - 1].Owner));
    }

    void Put(Team team, int city)
    {
        news.QueuesChanged(CityOf(team));
        (team.LastCity, team.City, team.ToCity, team.Tally) = (team.City, city, 0, default);
        theatre.Teams.Remove(team);
        theatre.Teams.Add(team);
        Rest(team);
        news.QueuesChanged(CityOf(team));
        news.TeamChanged(team);
    }

    /// <summary>A second in a quiet city: wounds close, and a rival may think of going on.</summary>
    void Camp(Team team)
    {
        if (team.Troop.IsWounded)
        {
            team.Troop.Heal(_plan.recovery / 100);
            news.TeamChanged(team);
        }
        if (team.Leader == Leader.Rival && team.RestsUntil <= theatre.Time) Command(team);
    }

    City CityOf(Team team) => theatre.Cities[team.City - 1];

    WarCity Row(int city) => tables.GetWarCityByID(city)!;

    int Capital(Team team) => tables.GetCenterCity(team.Camp);
}
