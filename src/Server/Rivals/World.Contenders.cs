using Qingshi.Server.Competition;
using Qingshi.Server.Heroes;
using Qingshi.Server.Legions;
using Qingshi.Server.Players;
using Qingshi.Server.Rivals;

namespace Qingshi.Server.Core;

partial class World
{
    readonly IReadOnlyList<IContender>?[] _rivals = new IReadOnlyList<IContender>?[Population.Servers];

    /// <summary>The computer's players of this server, lowest level first. They are computed from the seed and never change.</summary>
    public IReadOnlyList<IContender> Rivals => RivalsOf(0);

    /// <summary>Everybody on this server: the players, then the rivals.</summary>
    public IEnumerable<IContender> Contenders => Players.Concat(Rivals);

    /// <summary>The rivals of the neighbouring servers 1 to 9, who only appear where servers meet.</summary>
    public IReadOnlyList<IContender> RivalsOf(int server) => _rivals[server] ??= Population.Make(this, server);

    /// <summary>The player, or the rival of any server, who has the id.</summary>
    public IContender? Contender(uint id) => Population.PlaceOf(id) is var (server, index) ? RivalsOf(server)[index] : Find(id);

    /// <summary>Whom a legion or a ladder names.</summary>
    public IContender Known(uint id) => Contender(id)!;

    /// <summary>
    /// Damage to the saved games can cost a player any part of his state, or bring back an older one. At each start, what is left is made
    /// to fit together: whom a legion or a ladder names has a role, everybody with a role has a hero, and the city's attacker is there.
    /// </summary>
    void Mend()
    {
        var legions = Part<Roll.State>().All;
        CityContest.Mend(this, legions);
        var named = legions.SelectMany(legion => legion.Members.Select(member => member.Id).Concat(legion.Applicants))
            .Concat(Features.OfType<Tournament>().SelectMany(arena => arena.Kept(this).Holders));
        foreach (uint id in named.ToHashSet())
            if (Population.PlaceOf(id) == null && !Player(id).HasRole) Roles.Make(Player(id), $"主公{id}", Looks.First);
        foreach (var player in _players.Values.Where(player => player.HasRole && !player.Heroes().Owned.Any()))
            Feature<Barracks>().NewRole(player);
    }
}
