using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>All that a file of saved games has as it was written. It may be damaged anywhere.</summary>
sealed class Contents
{
    readonly Dictionary<uint, StoredAccount> _accounts = [];
    readonly Dictionary<(uint Owner, string Name), StoredPart> _parts = [];
    readonly IReadOnlyDictionary<string, Shape> _shapes;

    public Contents(string file, IReadOnlyDictionary<string, Shape> shapes)
    {
        _shapes = shapes;
        if (!File.Exists(file)) return;
        using var connection = Database.Connect(file);
        Try(connection.Open);
        if (IsWhole) Read(connection);
    }

    public Contents(SqliteConnection file, IReadOnlyDictionary<string, Shape> shapes)
    {
        _shapes = shapes;
        Read(file);
    }

    public IEnumerable<StoredAccount> Accounts => _accounts.Values;

    public IEnumerable<StoredPart> Parts => _parts.Values;

    /// <summary>Whether nothing is damaged.</summary>
    public bool IsWhole { get; private set; } = true;

    /// <summary>Whether a copy may have what is lost here: after damage, or when there is nothing.</summary>
    public bool HasGaps => !IsWhole || _accounts.Count + _parts.Count == 0;

    /// <summary>Takes what is missing from an older file. Nothing is ever deleted from the saved games, so that is damage.</summary>
    public void Complete(Contents older)
    {
        int count = _accounts.Count + _parts.Count;
        foreach (var account in older.Accounts)
            if (!_accounts.Values.Any(other => other.Name == account.Name)) _accounts.TryAdd(account.Id, account);
        foreach (var (place, part) in older._parts) _parts.TryAdd(place, part);
        IsWhole &= _accounts.Count + _parts.Count == count;
    }

    void Read(SqliteConnection file)
    {
        bool isNew = true;
        Read(file, "SELECT 1 FROM sqlite_master", _ => isNew = false);
        if (isNew) return;
        Read(file, "PRAGMA integrity_check(1)", row => IsWhole &= row.GetString(0) == "ok");
        Read(file, "SELECT * FROM account", TakeAccount);
        Read(file, "SELECT * FROM kept", TakePart);
        if (IsWhole) return;

        // That went up to the damage. Then from the other end, and what lies between, one by one.
        Read(file, "SELECT * FROM account ORDER BY id DESC", TakeAccount);
        Read(file, "SELECT * FROM kept ORDER BY owner DESC, name DESC", TakePart);
        foreach (uint owner in _accounts.Keys.Concat(_parts.Keys.Select(part => part.Owner)).Append(0u).ToHashSet())
        {
            Read(file, $"SELECT * FROM account WHERE id = {owner}", TakeAccount);
            foreach (string name in _shapes.Keys.Where(name => !_parts.ContainsKey((owner, name))))
                Read(file, $"SELECT * FROM kept WHERE owner = {owner} AND name = '{name}'", TakePart);
        }
    }

    void Read(SqliteConnection file, string query, Action<SqliteDataReader> take) => Try(() =>
    {
        using var command = new SqliteCommand(query, file);
        using var row = command.ExecuteReader();
        while (row.Read()) take(row);
    });

    void Try(Action read)
    {
        // Whatever else fails is no damage: a file that somebody holds, a full disk, a missing right.
        const int error = 1, corrupt = 11, format = 24, noDatabase = 26,
            unreadable = 10 | 1 << 8, cutShort = 10 | 2 << 8, badDisk = 10 | 33 << 8;
        try
        {
            read();
        }
        catch (Exception e) when (e is InvalidCastException or InvalidOperationException // a column may hold another type than was written
            or SqliteException { SqliteErrorCode: error or corrupt or format or noDatabase }
            or SqliteException { SqliteExtendedErrorCode: unreadable or cutShort or badDisk })
        {
            IsWhole = false;
        }
    }

    void TakeAccount(SqliteDataReader row)
    {
        var account = StoredAccount.Read(row);
        if (account.IsWhole != false) _accounts[account.Id] = account;
        else IsWhole = false;
    }

    void TakePart(SqliteDataReader row)
    {
        var part = StoredPart.Read(row);
        if (part.IsWhole ?? part.Fault(_shapes) == null)
        {
            _parts[(part.Owner, part.Name)] = part;
            return;
        }
        IsWhole = false;
        // What is older than the digests is older than the copies, so nothing else has it.
        if (part.IsWhole == null && part.WithoutFaults(_shapes) is { } rest) _parts[(part.Owner, part.Name)] = rest;
    }
}
