using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>
/// The file with accounts and state. Used by one thread at a time. A committed transaction survives the end of the
/// process at any moment.
/// </summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection _connection;
    readonly SqliteCommand _load, _save;
    SqliteTransaction? _transaction;

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        var source = new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, "server.db"), Pooling = false };
        _connection = new SqliteConnection(source.ToString());
        _connection.Open();
        Run("""
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = NORMAL;
            CREATE TABLE IF NOT EXISTS account (id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE, salt BLOB NOT NULL, hash BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS part (owner INTEGER, name TEXT, data BLOB NOT NULL, PRIMARY KEY (owner, name)) WITHOUT ROWID;
            """);
        _load = Command("SELECT data FROM part WHERE owner = $1 AND name = $2");
        _save = Command("INSERT INTO part VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET data = excluded.data");
    }

    public byte[]? Load(uint owner, string name) => (byte[]?)Bind(_load, owner, name).ExecuteScalar();

    /// <summary>The first save opens the transaction that <see cref="Commit"/> closes.</summary>
    public void Save(uint owner, string name, byte[] data)
    {
        _transaction ??= _connection.BeginTransaction();
        Bind(_save, owner, name, data).ExecuteNonQuery();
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
