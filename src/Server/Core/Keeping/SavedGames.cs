using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>The folder with the saved games. It keeps copies of them, and takes from these what the disk has damaged.</summary>
sealed class SavedGames : IDisposable
{
    readonly Copies _copies;
    readonly IReadOnlyDictionary<string, Shape> _shapes;
    readonly Action<string> _complain;
    DateOnly _copiedOn;

    /// <exception cref="OtherVersionException"/>
    public SavedGames(string folder, IReadOnlyDictionary<string, Shape> shapes, Action<string> complain)
    {
        (_shapes, _complain) = (shapes, complain);
        Directory.CreateDirectory(folder);
        _copies = new(folder, shapes);
        var contents = _copies.Complete(new(_copies.Original, shapes));
        foreach (var part in contents.Parts)
        {
            if (part.Fault(shapes) is { } fault)
                throw new OtherVersionException($"Another version has saved {part}. It was left as it is. {fault}");
        }
        if (!contents.IsWhole)
        {
            complain($"The saved games are damaged. As they were, they are kept in {_copies.Replace(contents)}");
            // With the time, as clients show each text once.
            Damage = $"{DateTime.Now:M月d日 HH:mm:ss}，存檔有損壞。能從備份補回的都已補回，有些可能停在較早的時候，或沒能保住，十分抱歉。";
        }
        Database = new(_copies.Original);
        Database.Save(contents, onlyNew: true);
        Owners = [.. contents.Parts.Select(part => part.Owner).Distinct()];
    }

    public Database Database { get; }

    /// <summary>The ids of all who have state.</summary>
    public uint[] Owners { get; }

    /// <summary>What the players have to know of damage that was found at this start; null for none.</summary>
    public string? Damage { get; }

    /// <summary>Makes the copy of a start or a new day.</summary>
    public void Copy(DateOnly today)
    {
        if (_copiedOn == today) return;
        _copiedOn = today;
        try
        {
            Database.Gather(); // so that the original is never older than a copy, whatever happens to the file beside it
            var contents = Database.Read(_shapes);
            _copies.Renew(contents);
            if (!contents.IsWhole) _complain("The saved games are damaged. The next start mends them from their copies.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            _complain($"The saved games couldn't be copied: {e.Message}");
        }
    }

    /// <summary>The last copy is of the end, so that damage which comes while nobody plays costs nothing.</summary>
    public void Dispose()
    {
        if (_copiedOn != default) Copy(default);
        Database.Dispose();
    }
}
