namespace Qingshi.Server.Core;

/// <summary>
/// One part of the game: heroes, items, mail … Each has a folder of its own and one line in <see cref="Features"/>.
/// <example>
/// <code>
/// sealed class Mailbox : Feature
/// {
///     sealed class State { public List&lt;mail_data&gt; Mails { get; set; } = []; }
///
///     protected internal override void Register(Requests requests) =&gt; requests.On(MsgId.CCMD_MAIL_DELETE, Delete);
///
///     protected internal override void AfterRecord(Player player) =&gt;
///         player.Send(MsgId.SCMD_MAIL_SYNC, new mail_list { Items = { player.Part&lt;State&gt;().Mails } });
///
///     static void Delete(Call call)
///     {
///         var mails = call.Player.Part&lt;State&gt;().Mails;
///         var mail = mails.Find(m =&gt; m.MailId == call.SubId) ?? throw new Refusal("這封信已經不在了。");
///         mails.Remove(mail);
///         foreach (var item in mail.Items) call.Player.Give(item.Id, item.Number);
///         call.Send(MsgId.SCMD_MAIL_DELETE);
///     }
/// }
/// </code>
/// </example>
/// <para>Requests run one at a time over the whole world, so a handler may read and change anybody's state.</para>
/// <para><b>State:</b> <c>player.Part&lt;T&gt;()</c> is the player's own T, kept on disk; <c>world.Part&lt;T&gt;()</c> belongs to
/// nobody. T is a message or a plain class with settable properties, messages among them. Change it in place; never keep
/// it beyond the request. On disk it goes by the type's full name, so renaming T loses it.</para>
/// <para><b>All or nothing:</b> an answer leaves once everything it speaks of is on disk. Any exception takes back every
/// change and every message of the request.</para>
/// <para><b>Prices and rewards:</b> <c>Give</c>, <c>Take</c> and <c>Count</c> of <see cref="Player"/> know
/// currencies and goods alike and tell the client the new amounts, always before the answer.</para>
/// <para><b>Refusing:</b> throw a <see cref="Refusal"/>; the player reads it and no waiting sign stays. Send an answer of
/// the request's own module otherwise, or the player waits for ever.</para>
/// </summary>
public abstract class Feature
{
    /// <summary>Names the requests that this feature answers.</summary>
    protected internal virtual void Register(Requests requests) { }

    /// <summary>A role was just created: its first belongings.</summary>
    protected internal virtual void NewRole(Player player) { }

    /// <summary>The first visit or midnight of a new day, in server time. <paramref name="last"/> may be long ago.</summary>
    protected internal virtual void NewDay(Player player, DateOnly last, DateOnly today) { }

    /// <summary>Fills the fields of the player record that this feature knows, before every time it is sent.</summary>
    protected internal virtual void Complete(Player player, Msg.RoleMsg record) { }

    /// <summary>At sign-in, what the client must have before the player record.</summary>
    protected internal virtual void BeforeRecord(Player player) { }

    /// <summary>At sign-in, everything else. Features send in the order of their registration.</summary>
    protected internal virtual void AfterRecord(Player player) { }

    /// <summary>Before every request of the player and once a second: what recovers with time.</summary>
    protected internal virtual void Refresh(Player player) { }

    /// <summary>Once a second: what happens by itself.</summary>
    protected internal virtual void Tick(World world) { }
}

/// <summary>A feature that keeps a kind of goods of its own (heroes, equipment, totems): rewards of these ids go to it, all others to the bag.</summary>
public interface IGoods
{
    bool Holds(int itemId);
    long Count(Player player, int itemId);

    /// <summary>Changes the amount, by less than nothing too, and tells the client.</summary>
    void Add(Player player, int itemId, long count);
}
