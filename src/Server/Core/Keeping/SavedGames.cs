using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>The folder with the saved games. It keeps copies of them, and takes these when the disk has damaged the file.</summary>
sealed class SavedGames : IDisposable
{
    readonly Copies _copies;
    readonly Action<string> _complain;
    Task _copying = Task.CompletedTask;
    DateOnly _copiedOn;

    /// <exception cref="OtherVersionException"/>
    public SavedGames(string folder, IReadOnlyDictionary<string, Shape> shapes, Action<string> complain)
    {
        _complain = complain;
        Directory.CreateDirectory(folder);
        _copies = new(folder);
        try
        {
            Open(shapes);
        }
        catch (DamagedException damage)
        {
            complain($"The saved games in {folder} are damaged: {damage.Message}");
            Damage = new Rescue(_copies, shapes).Run();
            Open(shapes);
        }
    }

    public Database Database { get; private set; } = null!;

    /// <summary>The ids of all who have state.</summary>
    public uint[] Owners { get; private set; } = [];

    /// <summary>What the players have to know of damage that was found at this start; null for none.</summary>
    public string? Damage { get; }

    void Open(IReadOnlyDictionary<string, Shape> shapes)
    {
        if (new FileInfo(_copies.Original) is not { Exists: true, Length: > 0 } && _copies.All.Length > 0)
            throw new DamagedException("the file is gone");
        var database = new Database(_copies.Original);
        try
        {
            (Owners, Database) = (database.Check(shapes), database);
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>Makes the copy of a start or a new day, beside whatever the server does.</summary>
    public void Copy(DateOnly today)
    {
        if (_copiedOn == today || !_copying.IsCompleted) return;
        _copiedOn = today;
        _copying = Task.Run(Copy);
    }

    void Copy()
    {
        try
        {
            _copies.Renew();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            _complain($"The saved games couldn't be copied: {e.Message}");
        }
    }

    /// <summary>The last copy is of the end, so that damage which comes while nobody plays costs nothing.</summary>
    public void Dispose()
    {
        _copying.Wait();
        if (_copiedOn != default) Copy();
        Database.Dispose();
    }
}
