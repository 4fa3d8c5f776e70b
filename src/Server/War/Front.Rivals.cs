using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>How rivals choose their way: to their kingdom's cities that burn, and against the border, most of all the leader's.</summary>
partial class Front
{
    const int ShortestRest = 2, LongestRest = 12, Kingdoms = 3, EnoughFriends = 4;
    const double FitToMarch = 0.7;

    // What draws a rival to a city, in marches that he would go further for it.
    const double Relief = 2.5, AgainstLeader = 2, PerFriend = 0.5, PerDefender = -0.2, Whim = 2.5;

    void Rest(Team team) => team.RestsUntil = theatre.Time + random.Next(ShortestRest, LongestRest + 1);

    void Command(Team team)
    {
        Rest(team);
        if (team.Troop.Hp < team.Troop.MaxHp * FitToMarch) return;
        int leader = Enumerable.Range(1, Kingdoms).MaxBy(theatre.Holdings);
        var goals = Goals(team).ToArray();
        if (goals.Length > 0) March(team, goals.MaxBy(goal => Appeal(team, goal.City, leader) - goal.Marches).FirstStep);
    }

    double Appeal(Team team, City city, int leader)
    {
        int friends = theatre.Teams.Count(other => other.Camp == team.Camp && (other.ToCity == city.Id || other.StandsIn(city)));
        double company = PerFriend * (friends <= EnoughFriends ? friends : 2 * EnoughFriends - friends);
        double reason = city.Owner == team.Camp ? Relief
            : (city.Owner == leader ? AgainstLeader : 0) + PerDefender * Side(city, attack: false).Count();
        return reason + company + Whim * random.NextDouble();
    }

    /// <summary>The cities with something to do that the team reaches through quiet ones of its own kingdom.</summary>
    IEnumerable<(City City, int FirstStep, int Marches)> Goals(Team team)
    {
        HashSet<int> seen = [team.City];
        Queue<(int City, int FirstStep, int Marches)> open = new([(team.City, 0, 0)]);
        while (open.TryDequeue(out var from))
        {
            foreach (int next in Row(from.City).city.Where(next => !Row(next).IsClosedTo(team.Camp) && seen.Add(next)))
            {
                var (city, first) = (theatre.Cities[next - 1], from.Marches == 0 ? next : from.FirstStep);
                if (city.Owner == team.Camp && !city.Burns) open.Enqueue((next, first, from.Marches + 1));
                else yield return (city, first, from.Marches + 1);
            }
        }
    }
}
