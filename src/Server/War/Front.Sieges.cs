using Qingshi.Tables;

namespace Qingshi.Server.War;

partial class Front
{
    /// <summary>Seconds for which the fallen lie in sight before the next two step up.</summary>
    const int Aftermath = 2;

    /// <summary>Between the ids of accounts and those of rivals.</summary>
    const uint FirstGuardId = 900_000;

    static readonly int[] s_guardSeats = [53, 42, 34];

    /// <summary>Everybody of one side at the city, first come first. All who don't belong to the owner attack.</summary>
    public IEnumerable<Team> Side(City city, bool attack) =>
        theatre.Teams.Where(team => team.StandsIn(city) && team.Camp != city.Owner == attack);

    public IEnumerable<Team> Queue(City city, bool attack) =>
        Side(city, attack).Where(team => !city.Bouts.Exists(bout => bout.Holds(team)));

    public (Troop Attacker, Troop Defender) Troops(Bout bout) => (theatre.Find(bout.Attacker)!.Troop, theatre.Find(bout.Defender)!.Troop);

    void Besiege(City city)
    {
        foreach (var bout in city.Bouts.Where(bout => bout.NextAt <= theatre.Time).ToArray())
        {
            if (WinnerOf(bout) is { } winner) Conclude(city, bout, winner);
            else Exchange(city, bout);
        }
        if (!Side(city, attack: true).Any()) Lift(city);
        else if (!Side(city, attack: false).Any()) Capture(city);
        else Pair(city);
    }

    void Pair(City city)
    {
        for (int place = 1; place <= WarRules.Places; place++)
        {
            if (city.Bouts.Exists(bout => bout.Place == place)) continue;
            if (Queue(city, true).FirstOrDefault() is not { } attacker || Queue(city, false).FirstOrDefault() is not { } defender) return;
            city.Bouts.Add(new(place, attacker.Id, defender.Id) { NextAt = theatre.Time + Duel.Pace });
            news.Paired(city, city.Bouts[^1]);
            news.QueuesChanged(city);
        }
    }

    void Exchange(City city, Bout bout)
    {
        var (attacker, defender) = (theatre.Find(bout.Attacker)!, theatre.Find(bout.Defender)!);
        Duel.Exchange(attacker.Troop, defender.Troop, bout.Exchanges++, _plan, random);
        bout.NextAt = theatre.Time + (WinnerOf(bout) == null ? Duel.Pace : Aftermath);
        news.Exchanged(city, bout, isOver: false);
        news.TeamChanged(attacker);
        news.TeamChanged(defender);
    }

    void Conclude(City city, Bout bout, Team winner)
    {
        var loser = theatre.Find(winner.Id == bout.Attacker ? bout.Defender : bout.Attacker)!;
        Part(city, bout);
        Credit(winner, loser.Leader == Leader.Guard ? _plan.guardScore : _plan.teamScore, kills: 1);
        Credit(loser, _plan.lossScore);
        if (loser.Leader == Leader.Guard) theatre.Teams.Remove(loser);
        else SendHome(loser, Outcome.Beaten);
        if (winner.Leader != Leader.Guard && winner.Tally.Kills >= _plan.triumph) SendHome(winner, Outcome.Triumph);
    }

    void SendHome(Team team, Outcome outcome)
    {
        news.BattleEnded(team, outcome);
        if (outcome == Outcome.Beaten) team.RevivesAt = theatre.Time + _plan.revival;
        Put(team, Capital(team));
    }

    void Part(City city, Bout bout)
    {
        news.Exchanged(city, bout, isOver: true);
        city.Bouts.Remove(bout);
        news.QueuesChanged(city);
    }

    /// <summary>The city goes to the kingdom that did most for it. Attackers of the third one fight on against the new owner.</summary>
    void Capture(City city)
    {
        var takers = Side(city, attack: true).GroupBy(team => team.Camp).MaxBy(camp => camp.Sum(team => team.Tally.Score))!;
        city.Owner = takers.Key;
        news.MapChanged();
        news.QueuesChanged(city);
        if (Side(city, attack: true).Any()) news.Attacked(city);
        else Quiet(city);
        Celebrate(takers, Outcome.Taken, _plan.cityScore);
    }

    void Lift(City city)
    {
        Quiet(city);
        Celebrate(Side(city, attack: false).Where(team => team.Tally.Kills > 0), Outcome.Held, _plan.holdScore);
    }

    void Celebrate(IEnumerable<Team> teams, Outcome outcome, int score)
    {
        foreach (var team in teams)
        {
            Credit(team, score);
            news.BattleEnded(team, outcome);
            team.Tally = default;
            Rest(team);
        }
    }

    void Quiet(City city)
    {
        (city.Burns, city.NextGuardAt) = (false, theatre.Time + _plan.guardPause);
        news.Quieted(city);
        news.MapChanged();
    }

    void Credit(Team team, int score, int kills = 0)
    {
        (team.Score, team.Tally) = (team.Score + score, (team.Tally.Kills + kills, team.Tally.Score + score));
        news.TeamChanged(team);
    }

    Team? WinnerOf(Bout bout) =>
        Troops(bout) is var (attacker, defender) && Duel.Winner(attacker, defender) is { } winner ? theatre.Find(winner.Id) : null;

    /// <summary>In peace a city gets its guards back, one by one.</summary>
    void Garrison(City city)
    {
        if (city.NextGuardAt > theatre.Time) return;
        city.NextGuardAt = theatre.Time + _plan.guardPause;
        if (Side(city, attack: false).Count(team => team.Leader == Leader.Guard) < Row(city.Id).guards) RaiseGuard(city);
    }

    void RaiseGuard(City city)
    {
        var (usual, share) = (theatre.Usual, _plan.guardStrength / 100);
        Warrior[] soldiers =
        [
            .. s_guardSeats.Select((seat, rank) => new Warrior(
                WarRules.Soldier(city.Owner, rank), seat, (int)(usual.MaxHp * share), (int)(usual.Attack * share), usual.Defence)),
        ];
        int head = tables.GetWarSolider(soldiers[0].Id)!.headid;
        uint id = FirstGuardId + ++theatre.GuardsRaised;
        var troop = new Troop(id, $"{Row(city.Id).name}守軍", 1, city.Owner, head, Players.Looks.DefaultFrame, soldiers);
        theatre.Teams.Add(new(troop, Leader.Guard, city.Id));
    }
}
