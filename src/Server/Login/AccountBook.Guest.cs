using Qingshi.Server.Core;

namespace Qingshi.Server.Login;

// The guest of this machine. His name and password lie with the game's own files; when those are gone, the saved games still know him.
partial class AccountBook
{
    /// <summary>Whoever else comes has to know these, or he could take a friend's role.</summary>
    bool IsOwnGuest(Msg.EnterMsg enter) => world.Options.Guest == (enter.Name, enter.Passwd);

    /// <summary>The account of this name. The machine's guest of today has that of the one before, unless he has one himself.</summary>
    Task<StoredAccount?> Find(Msg.EnterMsg enter) => world.Do(() =>
    {
        var account = Find(enter.Name);
        if (!IsOwnGuest(enter)) return account;
        var host = world.Part<Host>();
        if (account != null) host.Guest = enter.Name;
        return host.Guest is { } before ? Find(before) : null;
    });

    [Kept("host")]
    sealed class Host
    {
        public string? Guest { get; set; }
    }
}
