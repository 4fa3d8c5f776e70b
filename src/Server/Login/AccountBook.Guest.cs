using System.Security.Cryptography;
using Qingshi.Server.Core;

namespace Qingshi.Server.Login;

// The guest of this machine. His name and password lie with the game's own files; when those are gone, the saved games still know him.
partial class AccountBook
{
    const int SaltLength = 16;

    /// <summary>
    /// Says under which name the guest of this machine plays, and from now on this password opens his account. Only a game that runs the
    /// server in its own process can ask: whoever comes by a line has to know his password, or he could take a friend's role.
    /// </summary>
    /// <param name="name">Of the guest whom the game knows, or of a new one.</param>
    public Task<string> Lodge(string name, string password) => InTurn(async () =>
    {
        string own = await world.Do(() => world.Part<Host>().Guest ??= name);
        if (await Find(own) is not { } account || Opens(password, account)) return own;
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        await world.Do(() => world.Database.Save(account with { Salt = salt, Hash = Hash(password, salt) }));
        return own;
    });

    static bool Opens(string password, StoredAccount account) =>
        CryptographicOperations.FixedTimeEquals(Hash(password, account.Salt), account.Hash);

    [Kept("host")]
    sealed class Host
    {
        public string? Guest { get; set; }
    }
}
