using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>What can still be read, whole, from a file of saved games that may be damaged anywhere.</summary>
sealed class Remains
{
    readonly IReadOnlyDictionary<string, Shape> _shapes;

    public Remains(string file, IReadOnlyDictionary<string, Shape> shapes)
    {
        (File, _shapes) = (file, shapes);
        using var connection = Database.Connect(file);
        try
        {
            connection.Open();
        }
        catch (SqliteException)
        {
            return;
        }

        // From both ends up to the damage, and then what lies behind it, one by one.
        Read(connection, "account ORDER BY id", TakeAccount);
        Read(connection, "account ORDER BY id DESC", TakeAccount);
        Read(connection, "kept ORDER BY owner, name", TakePart);
        Read(connection, "kept ORDER BY owner DESC, name DESC", TakePart);
        foreach (uint owner in Accounts.Keys.Concat(Parts.Keys.Select(part => part.Owner)).Append(0u).ToHashSet())
        {
            Read(connection, $"account WHERE id = {owner}", TakeAccount);
            foreach (string name in shapes.Keys.Where(name => !Parts.ContainsKey((owner, name))))
                if (!Read(connection, $"kept WHERE owner = {owner} AND name = '{name}'", TakePart)) Damaged.Add((owner, name));
        }
    }

    public string File { get; }

    public Dictionary<uint, StoredAccount> Accounts { get; } = [];

    public Dictionary<(uint Owner, string Name), Stored> Parts { get; } = [];

    /// <summary>What is there, but not as it was written, or what can't be looked for.</summary>
    public HashSet<(uint Owner, string Name)> Damaged { get; } = [];

    /// <returns>Whether it came to the end.</returns>
    static bool Read(SqliteConnection connection, string rows, Action<SqliteDataReader> take)
    {
        try
        {
            using var command = connection.CreateCommand();
            command.CommandText = $"SELECT * FROM {rows}";
            using var row = command.ExecuteReader();
            while (row.Read()) take(row);
            return true;
        }
        catch (Exception e) when (e is SqliteException or InvalidCastException or InvalidOperationException)
        {
            return false;
        }
    }

    void TakeAccount(SqliteDataReader row)
    {
        var account = StoredAccount.Read(row);
        if (account.IsWhole != false) Accounts[account.Id] = account;
    }

    void TakePart(SqliteDataReader row)
    {
        var part = StoredPart.Read(row);
        try
        {
            part.Check(_shapes);
            Parts[(part.Owner, part.Name)] = part.Part;
        }
        catch (DamagedException)
        {
            Damaged.Add((part.Owner, part.Name));
        }
    }
}
