namespace Qingshi.Server.Core;

/// <summary>
/// The file of the saved games and its copies: one of the last start or of today's beginning, and the last one of each of the days
/// before it.
/// </summary>
sealed class Copies(string folder)
{
    const int Most = 4;

    /// <summary>What the database itself keeps beside a file while that is open.</summary>
    static readonly string[] s_besides = ["-wal", "-shm"];

    public string Original { get; } = Path.Combine(folder, "server.db");

    /// <summary>Those that there are, the newest first.</summary>
    public string[] All => [.. Enumerable.Range(1, Most).Select(Place).Where(File.Exists)];

    string Place(int age) => Path.Combine(folder, $"copy-{age}.db");

    /// <summary>Copies the file as it is at this moment, while the game goes on.</summary>
    public void Renew()
    {
        string fresh = Prepare("copy.new");
        using (var from = Database.Connect(Original))
        using (var to = Database.Connect(fresh))
        {
            from.Open();
            to.Open();
            using var hurry = to.CreateCommand();
            hurry.CommandText = "PRAGMA synchronous = OFF"; // a copy that a power cut spoils is known by its digests
            hurry.ExecuteNonQuery();
            from.BackupDatabase(to);
        }
        if (File.Exists(Place(1)) && File.GetLastWriteTime(Place(1)).Date != DateTime.Today)
            for (int age = Most; age > 1; age--)
                if (File.Exists(Place(age - 1))) File.Move(Place(age - 1), Place(age), overwrite: true);
        File.Move(fresh, Place(1), overwrite: true);
    }

    /// <summary>Where a new file can be written that will take the place of another.</summary>
    public string Prepare(string name)
    {
        string file = Path.Combine(folder, name);
        foreach (string left in s_besides.Append("")) File.Delete(file + left);
        return file;
    }

    /// <summary>Keeps the damaged file for good.</summary>
    /// <returns>Where it lies; null when there is none.</returns>
    public string? SetAside()
    {
        if (!File.Exists(Original)) return null;
        string kept = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(folder, $"damaged-{number}.db"))
            .First(place => !File.Exists(place));
        string copy = Prepare("damaged.new");
        File.Copy(Original, copy);
        if (File.Exists(Original + s_besides[0])) File.Copy(Original + s_besides[0], kept + s_besides[0], overwrite: true);
        File.Move(copy, kept);
        return kept;
    }

    public void Replace(string file)
    {
        foreach (string left in s_besides) File.Delete(Original + left);
        File.Move(file, Original, overwrite: true);
    }
}
