using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>
/// A file with accounts and state. Used by one thread at a time. A committed transaction survives the end of the
/// process at any moment.
/// </summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection _connection;
    readonly SqliteCommand _load, _save;
    SqliteTransaction? _transaction;

    /// <exception cref="DamagedException"/>
    public Database(string file)
    {
        _connection = Connect(file);
        _load = Command("SELECT version, data FROM kept WHERE owner = $1 AND name = $2");
        _save = Command("INSERT OR REPLACE INTO kept (owner, name, version, data, digest) VALUES ($1, $2, $3, $4, $5)");
        try
        {
            _connection.Open();
            MakeTables();
        }
        catch (Exception e)
        {
            _connection.Dispose();
            if (e is SqliteException fault && IsDamage(fault)) throw new DamagedException(e.Message);
            throw;
        }
    }

    public static SqliteConnection Connect(string file) =>
        new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());

    /// <summary>Whether the file itself is at fault and not the disk around it, such as a full one.</summary>
    static bool IsDamage(SqliteException e)
    {
        const int error = 1, corrupt = 11, format = 24, noDatabase = 26, unreadable = 10 | 1 << 8, cutShort = 10 | 2 << 8;
        return e.SqliteErrorCode is error or corrupt or format or noDatabase || e.SqliteExtendedErrorCode is unreadable or cutShort;
    }

    /// <summary>Reads all of it once, so that damage shows now and not in the middle of somebody's game.</summary>
    /// <returns>The ids of all who have state.</returns>
    /// <exception cref="DamagedException"/>
    /// <exception cref="OtherVersionException"/>
    public uint[] Check(IReadOnlyDictionary<string, Shape> shapes)
    {
        try
        {
            if (Query("PRAGMA quick_check(1)", row => row.GetString(0)) is [not "ok" and var fault]) throw new DamagedException(fault);
            var accounts = Query("SELECT * FROM account", StoredAccount.Read);
            if (accounts.Find(account => account.IsWhole == false) is { } damaged) throw new DamagedException($"account {damaged.Id}");
            var parts = Query("SELECT * FROM kept", row =>
            {
                var part = StoredPart.Read(row);
                part.Check(shapes);
                return (part.Owner, Undigested: part.IsWhole == null ? part : null);
            });
            foreach (var account in accounts.Where(account => account.IsWhole == null)) Save(account);
            foreach (var part in parts.Select(part => part.Undigested).OfType<StoredPart>()) Save(part.Owner, part.Name, part.Part);
            Commit();
            return [.. parts.Select(part => part.Owner).Distinct()];
        }
        catch (Exception e) when (e is SqliteException fault && IsDamage(fault) || e is InvalidCastException or InvalidOperationException)
        {
            throw new DamagedException(e.Message); // a column may even hold another type than was written
        }
    }

    void MakeTables()
    {
        if (Columns("kept").Length == 0 && Query("SELECT name FROM sqlite_master", row => row.GetString(0)).Count > 0)
            throw new DamagedException("another program wrote it");
        Run("""
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = NORMAL;
            CREATE TABLE IF NOT EXISTS account (
                id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE, salt BLOB NOT NULL, hash BLOB NOT NULL, digest INTEGER);
            CREATE TABLE IF NOT EXISTS kept (
                owner INTEGER, name TEXT, version INTEGER NOT NULL, data BLOB NOT NULL, digest INTEGER,
                PRIMARY KEY (owner, name)) WITHOUT ROWID;
            """);
        foreach (string table in new[] { "account", "kept" })
            if (!Columns(table).Contains("digest")) Run($"ALTER TABLE {table} ADD COLUMN digest INTEGER");

        string[] Columns(string table) => [.. Query($"PRAGMA table_info({table})", row => row.GetString(1))];
    }

    public Stored? Load(uint owner, string name)
    {
        using var row = Bind(_load, owner, name).ExecuteReader();
        return row.Read() ? new(row.GetInt32(0), row.GetFieldValue<byte[]>(1)) : null;
    }

    /// <summary>The first save opens the transaction that <see cref="Commit"/> closes.</summary>
    public void Save(uint owner, string name, Stored part)
    {
        _transaction ??= _connection.BeginTransaction();
        Bind(_save, owner, name, part.Version, part.Data, StoredPart.DigestOf(owner, name, part)).ExecuteNonQuery();
    }

    /// <inheritdoc cref="Save(uint, string, Stored)"/>
    public void Save(StoredAccount account)
    {
        _transaction ??= _connection.BeginTransaction();
        Run("INSERT OR REPLACE INTO account (id, name, salt, hash, digest) VALUES ($1, $2, $3, $4, $5)",
            account.Id, account.Name, account.Salt, account.Hash, account.Digest);
    }

    public void Commit()
    {
        _transaction?.Commit();
        EndTransaction();
    }

    public void Rollback()
    {
        _transaction?.Rollback();
        EndTransaction();
    }

    void EndTransaction()
    {
        _transaction?.Dispose();
        _transaction = null;
    }

    public int Run(string sql, params object[] values)
    {
        using var command = Bind(Command(sql), values);
        return command.ExecuteNonQuery();
    }

    /// <summary>Every row that the query finds, read by <paramref name="read"/>.</summary>
    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params object[] values)
    {
        using var command = Bind(Command(sql), values);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    SqliteCommand Command(string sql)
    {
        var command = _connection.CreateCommand();
        command.CommandText = sql;
        return command;
    }

    SqliteCommand Bind(SqliteCommand command, params object[] values)
    {
        command.Transaction = _transaction;
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i]);
        return command;
    }

    public void Dispose()
    {
        _transaction?.Dispose();
        _connection.Dispose();
    }
}
