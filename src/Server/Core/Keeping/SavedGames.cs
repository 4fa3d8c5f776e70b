namespace Qingshi.Server.Core;

/// <summary>The folder with the saved games. It keeps copies of them, and takes from these what the disk has damaged.</summary>
sealed class SavedGames : IDisposable
{
    readonly Copies _copies;
    readonly IReadOnlyDictionary<string, Shape> _shapes;
    readonly Action<string> _complain;

    /// <exception cref="OtherVersionException"/>
    public SavedGames(string folder, IReadOnlyDictionary<string, Shape> shapes, Action<string> complain)
    {
        (_shapes, _complain) = (shapes, complain);
        Directory.CreateDirectory(folder);
        _copies = new(folder, shapes);
        Database.DropForeignJournal(_copies.Original);
        var contents = _copies.Complete(new(_copies.Original, shapes));
        foreach (var part in contents.Parts)
        {
            if (part.Fault(shapes) is { } fault)
                throw new OtherVersionException($"Another version has saved {part}. It was left as it is. {fault}");
        }
        if (!contents.IsWhole)
        {
            string? kept = _copies.Replace(contents);
            complain($"The saved games are damaged.{(kept == null ? "" : $" As they were, they are kept in {kept}")}");
            // With the time, as clients show each text once.
            Damage = $"{DateTime.Now:M月d日 HH:mm:ss}，存檔有損壞。能從備份補回的都已補回，有些可能停在較早的時候，或沒能保住，十分抱歉。";
        }
        Database = new(_copies.Original);
        // What is older than the digests gets them now.
        Database.Save(contents.Accounts.Where(account => account.IsWhole == null), contents.Parts.Where(part => part.IsWhole == null));
        Owners = [.. contents.Parts.Select(part => part.Owner).Distinct()];
    }

    public Database Database { get; }

    /// <summary>The ids of all who have state.</summary>
    public uint[] Owners { get; }

    /// <summary>What the players have to know of damage that was found at this start; null for none.</summary>
    public string? Damage { get; }

    /// <summary>Makes the copy of a start, a new day or the end. The game goes on while it is written.</summary>
    /// <param name="read">Runs the reading while nothing changes.</param>
    public async Task Copy(Func<Func<Contents>, Task<Contents>> read)
    {
        try
        {
            var contents = await read(Read);
            _copies.Renew(contents);
            if (!contents.IsWhole) _complain("The saved games are damaged. The next start mends them from their copies.");
        }
        catch (Exception e)
        {
            _complain($"The saved games couldn't be copied: {e.Message}");
        }
    }

    public void Dispose() => Database.Dispose();

    Contents Read()
    {
        Database.Gather(); // or a copy might be newer than the original, whose other half can be lost
        return Database.Read(_shapes);
    }
}
