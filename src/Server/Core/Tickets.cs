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
/// counts once or not at all. What a fight locks is read from the tickets with <see cref="Fighting"/>, and so ends with them.
/// </summary>
public static class Tickets
{
    /// <summary>A fight takes a few minutes, but it can be paused.</summary>
    static readonly TimeSpan s_usualTime = TimeSpan.FromMinutes(30);

    /// <summary>Lets a fight begin. The player's earlier ticket ends.</summary>
    public static Ticket GrantFight(this Player player, TicketKind kind, long subject = 0, long detail = 0, TimeSpan? lasts = null)
    {
        var world = player.World;
        long until = world.Time + (long)(lasts ?? s_usualTime).TotalSeconds;
        return Held(world)[player.Id] = new(world.NextId(), kind, subject, detail, until);
    }

    /// <summary>Uses the ticket up. Refuses unless the player has one of this kind, and of the subject and id if given.</summary>
    public static Ticket RedeemFight(this Player player, TicketKind kind, long? subject = null, long? id = null)
    {
        var ticket = player.Ticket();
        if (ticket?.Kind != kind || ticket.Subject != (subject ?? ticket.Subject) || ticket.Id != (id ?? ticket.Id))
            throw new Refusal("這場戰鬥已經結算或逾時，請重新挑戰。");
        player.CancelFight();
        return ticket;
    }

    public static void CancelFight(this Player player) => Held(player.World).Remove(player.Id);

    /// <summary>The player's ticket, unless it has lapsed.</summary>
    public static Ticket? Ticket(this Player player) =>
        Held(player.World).GetValueOrDefault(player.Id) is { } ticket && ticket.Until > player.World.Time ? ticket : null;

    /// <summary>Who is fighting against the subject now, if anybody.</summary>
    public static Player? Fighting(this World world, TicketKind kind, long subject)
    {
        long now = world.Time;
        foreach (var (holder, ticket) in Held(world))
            if (ticket.Kind == kind && ticket.Subject == subject && ticket.Until > now) return world.Find(holder);
        return null;
    }

    static Dictionary<uint, Ticket> Held(World world) => world.Part<State>().ByHolder;

    [Kept("tickets")]
    sealed class State
    {
        public Dictionary<uint, Ticket> ByHolder { get; } = [];
    }
}
