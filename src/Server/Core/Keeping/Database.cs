using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>One part as it lies on disk.</summary>
sealed record Stored(int Version, byte[] Data);

/// <summary>
/// The file with accounts and state. Used by one thread at a time. A committed transaction survives the end of the
/// process at any moment.
/// </summary>
sealed class Database : IDisposable
{
    readonly string _path;
    readonly SqliteConnection _connection;
    readonly SqliteCommand _load, _save;
    SqliteTransaction? _transaction;

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        _path = Path.Combine(folder, "server.db");
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _path, Pooling = false }.ToString());
        _load = Command("SELECT version, data FROM kept WHERE owner = $1 AND name = $2");
        _save = Command("INSERT OR REPLACE INTO kept VALUES ($1, $2, $3, $4)");
    }

    /// <summary>Opens the file and reads all of it once, so that damage shows now and not in the middle of somebody's game.</summary>
    /// <returns>The ids of all who have state.</returns>
    /// <exception cref="InvalidDataException">Says what is damaged and where. The file stays as it is.</exception>
    public uint[] Open(IReadOnlyDictionary<string, Shape> shapes)
    {
        try
        {
            _connection.Open();
            if (Query("PRAGMA quick_check(1)", row => row.GetString(0)) is [not "ok" and var fault]) throw Damaged(fault);
            MakeTables();
            return [.. Query("SELECT version, data, owner, name FROM kept", row => Checked(row, shapes)).Distinct()];
        }
        catch (SqliteException e)
        {
            throw Damaged(e.Message);
        }
    }

    /// <summary>A part that no class claims is left alone.</summary>
    uint Checked(SqliteDataReader row, IReadOnlyDictionary<string, Shape> shapes)
    {
        var (owner, name) = ((uint)row.GetInt64(2), row.GetString(3));
        try
        {
            shapes.GetValueOrDefault(name)?.Read(Read(row));
            return owner;
        }
        catch (Exception e)
        {
            throw Damaged($"\"{name}\" of {(owner == 0 ? "the world" : $"player {owner}")}: {e.Message}");
        }
    }

    InvalidDataException Damaged(string what) => new($"The saved games in {_path} can't be read and were left as they are. {what}");

    static Stored Read(SqliteDataReader row) => new(row.GetInt32(0), row.GetFieldValue<byte[]>(1));

    void MakeTables()
    {
        Run("""
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = NORMAL;
            CREATE TABLE IF NOT EXISTS account (id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE, salt BLOB NOT NULL, hash BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS kept (
                owner INTEGER, name TEXT, version INTEGER NOT NULL, data BLOB NOT NULL, PRIMARY KEY (owner, name)) WITHOUT ROWID;
            """);
    }

    public Stored? Load(uint owner, string name)
    {
        using var row = Bind(_load, owner, name).ExecuteReader();
        return row.Read() ? Read(row) : null;
    }

    /// <summary>The first save opens the transaction that <see cref="Commit"/> closes.</summary>
    public void Save(uint owner, string name, Stored part)
    {
        _transaction ??= _connection.BeginTransaction();
        Bind(_save, owner, name, part.Version, part.Data).ExecuteNonQuery();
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
