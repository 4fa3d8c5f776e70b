using System.Security.Cryptography;
using Qingshi.Server.Core;

namespace Qingshi.Server.Accounts;

/// <summary>Who may sign in. Only salted hashes of the passwords are kept.</summary>
sealed class AccountBook(World world, bool openRegistration)
{
    const int Rounds = 100_000;
    const int LongestName = 64;

    /// <summary>Clients pack the account id and the server number into one number and leave it five digits.</summary>
    const uint FirstId = 10_001, LastId = 99_999;

    /// <summary>The account's id, which is the role id too; null when name and password don't fit together.</summary>
    public async Task<uint?> SignIn(Msg.EnterMsg enter)
    {
        if (enter.Name.Length is 0 or > LongestName || enter.Passwd.Length == 0) return null;

        Account? account = null;
        await world.Do(() => account = Find(enter.Name));
        if (account == null && openRegistration)
        {
            var salt = RandomNumberGenerator.GetBytes(16);
            var hash = Hash(enter.Passwd, salt);
            await world.Do(() => account = Find(enter.Name) ?? Open(enter.Name, salt, hash));
        }
        return account != null && CryptographicOperations.FixedTimeEquals(Hash(enter.Passwd, account.Salt), account.Hash) ? account.Id : null;
    }

    Account? Find(string name) => world.Database.Query(
        "SELECT id, salt, hash FROM account WHERE name = $1",
        row => new Account((uint)row.GetInt64(0), row.GetFieldValue<byte[]>(1), row.GetFieldValue<byte[]>(2)),
        name).SingleOrDefault();

    Account? Open(string name, byte[] salt, byte[] hash)
    {
        uint last = world.Database.Query("SELECT ifnull(max(id), 0) FROM account", row => (uint)row.GetInt64(0)).Single();
        if (last == LastId) return null;

        var account = new Account(Math.Max(FirstId, last + 1), salt, hash);
        world.Database.Run("INSERT INTO account VALUES ($1, $2, $3, $4)", account.Id, name, salt, hash);
        return account;
    }

    static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, 32);

    sealed record Account(uint Id, byte[] Salt, byte[] Hash);
}
