using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>
/// A file with accounts and state. Used by one thread at a time. A committed transaction survives the end of the
/// process at any moment.
/// </summary>
sealed class Database : IDisposable
{
    /// <summary>In seconds. Other programs look at the file for a moment, or hold it until somebody closes them.</summary>
    const int Patience = 3;

    readonly SqliteConnection _connection;
    readonly SqliteCommand _load, _save;
    SqliteTransaction? _transaction;

    /// <param name="file">Made if it is missing.</param>
    /// <param name="journal">What makes a transaction whole or undone. A new file that is used only once it is finished needs none.</param>
    public Database(string file, string journal = "WAL")
    {
        _connection = Connect(file);
        _load = Command("SELECT version, data FROM kept WHERE owner = $1 AND name = $2");
        _save = Command("INSERT OR REPLACE INTO kept (owner, name, version, data, digest) VALUES ($1, $2, $3, $4, $5)");
        try
        {
            _connection.Open();
            MakeTables(journal);
        }
        catch
        {
            _connection.Dispose();
            throw;
        }
    }

    public static SqliteConnection Connect(string file) =>
        new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = Patience }.ToString());

    /// <summary>
    /// A file that was closed says so and needs no journal. One beside it is left of a killed game, over which somebody has copied the
    /// file: read with it, two games would be mixed.
    /// </summary>
    public static void DropForeignJournal(string file)
    {
        const int version = 18, closed = 1;
        if (!File.Exists(file) || !File.Exists(file + "-wal")) return;
        using (var head = File.Open(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite))
        {
            head.Position = version;
            if (head.ReadByte() != closed) return;
        }
        File.Delete(file + "-wal");
    }

    public Contents Read(IReadOnlyDictionary<string, Shape> shapes) => new(_connection, shapes);

    /// <summary>Brings into the file itself what lies beside it.</summary>
    public void Gather() => Run("PRAGMA wal_checkpoint");

    void MakeTables(string journal)
    {
        Run($"""
            PRAGMA journal_mode = {journal};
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

    /// <summary>All of it at once.</summary>
    public void Save(IEnumerable<StoredAccount> accounts, IEnumerable<StoredPart> parts)
    {
        foreach (var account in accounts) Save(account);
        foreach (var part in parts) Save(part.Owner, part.Name, part.Part);
        Commit();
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

    /// <summary>From then on the file needs nothing that lies beside it, and says so.</summary>
    public void Dispose()
    {
        _transaction?.Dispose();
        try { Run("PRAGMA journal_mode = DELETE"); }
        catch (SqliteException) { } // another program has it open, or the disk is full
        _connection.Dispose();
    }
}
