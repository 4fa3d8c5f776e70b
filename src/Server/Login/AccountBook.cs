using System.Net;
using System.Security.Cryptography;
using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Login;

/// <summary>Who may sign in. Only salted hashes of the passwords are kept.</summary>
sealed partial class AccountBook(World world)
{
    const int Rounds = 100_000;
    const int LongestName = 64, LongestPassword = 256, SaltLength = 16;

    const uint FirstId = 10_001, LastId = SignInNumber.SerialStep - 1;

    // By account and address: by one of them alone, anybody could lock a player out, or a friend all others behind his router.
    readonly Allowance<(uint, IPAddress)> _guesses = new(10, TimeSpan.FromSeconds(10), world.Options.Clock);
    readonly Allowance<IPAddress> _newAccounts = new(world.Options.NewAccountsAtOnce, TimeSpan.FromMinutes(10), world.Options.Clock);

    /// <summary>One at a time, so that a burst can't pass before its first failure is counted, nor take every processor.</summary>
    readonly SemaphoreSlim _turn = new(1);

    /// <summary>The account's id, which is the role id too, or else why not.</summary>
    public async Task<(uint? Id, Denial Why)> SignIn(Msg.EnterMsg enter, IPAddress from)
    {
        return await InTurn<(uint?, Denial)>(async () =>
        {
            if (!IsWellFormed(enter) || await Find(enter) is not { } account) return (null, Denial.Wrong);
            if (!_guesses.Take((account.Id, from))) return (null, Denial.TooOften);
            if (!IsOwnGuest(enter) && !Opens(enter.Passwd, account)) return (null, Denial.Wrong);
            _guesses.GiveBack((account.Id, from));
            return (account.Id, default);
        });
    }

    /// <summary>Opens an account; null when that was done.</summary>
    public Task<Denial?> Register(Msg.EnterMsg enter, IPAddress from) => InTurn<Denial?>(async () =>
    {
        if (!IsWellFormed(enter)) return Denial.Wrong;
        if (!world.Options.OpenRegistration) return Denial.Closed;
        if (await Find(enter) != null) return Denial.Taken;
        if (!_newAccounts.Take(from)) return Denial.TooOften;

        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        var hash = Hash(enter.Passwd, salt);
        return await world.Do(() => Open(enter.Name, salt, hash)) ? null : Denial.Closed;
    });

    static bool IsWellFormed(Msg.EnterMsg enter) =>
        enter.Name.Length is > 0 and <= LongestName && enter.Passwd.Length is > 0 and <= LongestPassword;

    async Task<T> InTurn<T>(Func<Task<T>> work)
    {
        await _turn.WaitAsync();
        try { return await work(); }
        finally { _turn.Release(); }
    }

    StoredAccount? Find(string name) =>
        world.Database.Query("SELECT * FROM account WHERE name = $1", StoredAccount.Read, name).SingleOrDefault();

    /// <summary>False when all ids are given away.</summary>
    bool Open(string name, byte[] salt, byte[] hash)
    {
        // Not even of a player whose account was damaged: whoever came next would play his game.
        uint last = world.Database.Query("SELECT max(id) FROM (SELECT id FROM account UNION SELECT owner FROM kept UNION SELECT 0)",
            row => (uint)row.GetInt64(0)).Single();
        if (last == LastId) return false;
        world.Database.Save(new StoredAccount(Math.Max(FirstId, last + 1), name, salt, hash));
        return true;
    }

    static bool Opens(string password, StoredAccount account) =>
        CryptographicOperations.FixedTimeEquals(Hash(password, account.Salt), account.Hash);

    static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, 32);
}
