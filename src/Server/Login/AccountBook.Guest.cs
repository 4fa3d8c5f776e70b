using Qingshi.Server.Core;

namespace Qingshi.Server.Login;

// The guest of this machine. His name and password lie with the game's own files; when those are gone, the saved games still know him.
partial class AccountBook
{
    /// <summary>Whoever else comes has to know these, or he could take a friend's role.</summary>
    (string Name, string Password)[] OwnGuests => [.. world.Options.Guests(world.Number)];

    bool IsOwnGuest(Msg.EnterMsg enter) => OwnGuests.Contains((enter.Name, enter.Passwd));

    /// <summary>
    /// The account of this name. The machine's guest has that of any of his names, or else that of the guest before him, who has lost his.
    /// </summary>
    Task<StoredAccount?> Find(Msg.EnterMsg enter) => world.Do(() =>
    {
        var account = Find(enter.Name);
        if (!IsOwnGuest(enter)) return account;
        var host = world.Part<Host>();
        account ??= OwnGuests.Select(own => Find(own.Name)).FirstOrDefault(own => own != null)
            ?? (host.Guest is { } before ? Find(before) : null);
        host.Guest = account?.Name;
        return account;
    });

    [Kept("host")]
    sealed class Host
    {
        public string? Guest { get; set; }
    }
}
