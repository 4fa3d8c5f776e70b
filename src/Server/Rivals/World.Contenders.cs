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

    /// <summary>Whom a legion or a ladder names. Where damage to the saved games has cost him his role, he has a plain one again.</summary>
    public IContender Known(uint id) => Contender(id) ?? Roles.Make(Player(id), $"主公{id}", Looks.First);
}
