namespace Qingshi.Server.Core;

/// <summary>The numbers are kept with the tickets: new kinds go to the end.</summary>
public enum TicketKind { Stage = 1, Tower, SevenStar, Journey, Robbery, Arena, CrossArena, Mine, LegionBoss, Robber, Invader }

/// <summary>The right to report the end of one fight.</summary>
/// <param name="Subject">The stage or the opponent.</param>
/// <param name="Detail">Whatever else the feature must remember until the report.</param>
/// <param name="Until">Server time at which it lapses.</param>
public sealed record Ticket(long Id, TicketKind Kind, long Subject, long Detail, long Until);

/// <summary>
/// The client fights, the server grants. A player has one ticket at most, and it outlasts a lost line and a restart, so that a result
/// counts once or not at all. Who fights for what is there once for all keeps others away for a while: see <see cref="Fighting"/>.
/// </summary>
public static class Tickets
{
    /// <summary>A fight takes a few minutes, but it can be paused, and the machine may sleep meanwhile.</summary>
    static readonly TimeSpan s_usualTime = TimeSpan.FromDays(1);

    /// <summary>Seconds for which a player keeps others away, from the first shared fight that he hasn't reported.</summary>
    const int LongestHold = 180;

    /// <summary>Lets a fight begin. The player's earlier ticket ends.</summary>
    public static Ticket GrantFight(this Player player, TicketKind kind, long subject = 0, long detail = 0, TimeSpan? lasts = null)
    {
        var world = player.World;
        long until = world.Time + (long)(lasts ?? s_usualTime).TotalSeconds;
        var ticket = Held(world)[player.Id] = new(world.NextId(), kind, subject, detail, until);
        if (IsShared(kind)) Unreported(world).TryAdd(player.Id, world.Time);
        player.Connection?.Fight = ticket.Id;
        return ticket;
    }

    /// <summary>Uses the ticket up. Refuses unless the player has one of this kind, and of the subject and id if given.</summary>
    public static Ticket RedeemFight(this Player player, TicketKind kind, long? subject = null, long? id = null)
    {
        var ticket = player.Ticket();
        if (ticket?.Kind != kind || ticket.Subject != (subject ?? ticket.Subject) || ticket.Id != (id ?? ticket.Id))
            throw new Refusal("這場戰鬥已經結算或逾時，請重新挑戰。");
        player.CancelFight();
        if (IsShared(kind)) Unreported(player.World).Remove(player.Id);
        return ticket;
    }

    public static void CancelFight(this Player player) => Held(player.World).Remove(player.Id);

    /// <summary>The player's ticket, unless it has lapsed.</summary>
    public static Ticket? Ticket(this Player player) =>
        Held(player.World).GetValueOrDefault(player.Id) is { } ticket && ticket.Until > player.World.Time ? ticket : null;

    /// <summary>
    /// Who keeps others from the subject now, if anybody. He does so on the line on which he has begun, and for some minutes only, also
    /// by beginning again and again. His own result counts later too, whoever was faster.
    /// </summary>
    public static Player? Fighting(this World world, TicketKind kind, long subject) => world.Online.FirstOrDefault(player =>
        player.Ticket() is { } ticket && ticket.Kind == kind && ticket.Subject == subject && player.Connection!.Fight == ticket.Id
        && world.Time - Unreported(world).GetValueOrDefault(player.Id) is >= 0 and < LongestHold);

    /// <summary>The foe is there once for all players.</summary>
    static bool IsShared(TicketKind kind) => kind is TicketKind.LegionBoss or TicketKind.Robber;

    static Dictionary<uint, Ticket> Held(World world) => world.Part<State>().ByHolder;

    static Dictionary<uint, long> Unreported(World world) => world.Part<State>().Unreported;

    [Kept("tickets")]
    sealed class State
    {
        public Dictionary<uint, Ticket> ByHolder { get; } = [];

        /// <summary>When each player began the first shared fight that he hasn't reported.</summary>
        public Dictionary<uint, long> Unreported { get; } = [];
    }
}
