namespace Qingshi.Server.Core;

/// <summary>
/// One part of the game: heroes, items, mail … Each has a folder of its own and is found by itself. Its constructor may ask for the
/// tables and the <see cref="ServerOptions"/>. docs/features.md shows a whole one.
/// <para>Requests run one at a time over the whole world, so a handler may read and change anybody's state.</para>
/// <para><b>State:</b> <c>player.Part&lt;T&gt;()</c> is the player's own T, kept on disk; <c>world.Part&lt;T&gt;()</c> belongs to
/// nobody. T is a class marked <see cref="KeptAttribute"/>. Change it in place; never hold it beyond the request, and put
/// into it only what was checked, never a client's message as it came.</para>
/// <para><b>All or nothing:</b> an answer leaves once everything it speaks of is on disk. Any exception takes back every
/// change and every message of the request.</para>
/// <para><b>Prices and rewards:</b> <c>Give</c>, <c>Take</c> and <c>Count</c> of <see cref="Player"/> know
/// currencies and goods alike and tell the client the new amounts, always before the answer.</para>
/// <para><b>Refusing:</b> throw a <see cref="Refusal"/>; the player reads it and no waiting sign stays. Send an answer of
/// the request's own module otherwise, or the player waits for ever.</para>
/// <para><b>The world around:</b> opponents are <see cref="IContender"/>s, fights need <see cref="Tickets"/>, mail goes by
/// <see cref="Post"/>, what comes again and again is a <see cref="Round"/>, and whoever counts what players do hears
/// <see cref="Deed"/>s.</para>
/// </summary>
public abstract class Feature
{
    /// <summary>Features are called phase by phase, and within one by their names.</summary>
    protected internal virtual Phase Phase => Phase.Usual;

    /// <summary>Names the requests that this feature answers.</summary>
    protected internal virtual void Register(Requests requests) { }

    /// <summary>A role was just created: its first belongings.</summary>
    protected internal virtual void NewRole(Player player) { }

    /// <summary>A new day of server time, also for a player who is away. <paramref name="last"/> may be long ago.</summary>
    protected internal virtual void NewDay(Player player, DateOnly last, DateOnly day) { }

    /// <summary>Fills the fields of the player record that this feature knows, before every time it is sent.</summary>
    protected internal virtual void Complete(Player player, Msg.RoleMsg record) { }

    /// <summary>Fills what this feature knows on the card of a player or a rival.</summary>
    protected internal virtual void Complete(IContender who, Msg.ArenaObj card) { }

    /// <summary>At sign-in, what the client must have before the player record.</summary>
    protected internal virtual void BeforeRecord(Player player) { }

    /// <summary>At sign-in, everything else.</summary>
    protected internal virtual void AfterRecord(Player player) { }

    /// <summary>The player's line is gone. Where another takes its place, from this machine or elsewhere, he is back at once.</summary>
    protected internal virtual void SignedOut(Player player) { }

    /// <summary>Any feature announced what the player did. It happens inside that request, and the player may be away.</summary>
    protected internal virtual void OnDeed(Player player, Deed deed) { }

    /// <summary>Before every request of the player and once a second: what recovers with time.</summary>
    protected internal virtual void Refresh(Player player) { }

    /// <summary>Once a second: what happens by itself.</summary>
    protected internal virtual void Tick(World world) { }
}

/// <summary>
/// A feature that keeps a kind of goods of its own (heroes, equipment, totems): rewards of these ids go to it, all others to the bag.
/// </summary>
public interface IGoods
{
    bool Holds(int itemId);
    long Count(Player player, int itemId);

    /// <summary>Changes the amount, by less than nothing too, and tells the client.</summary>
    void Add(Player player, int itemId, long count);

    /// <summary>Of goods of which a player can keep only so many: refuses the request unless so many more fit.</summary>
    void NeedRoom(Player player, long count) { }
}
