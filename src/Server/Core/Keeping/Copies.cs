namespace Qingshi.Server.Core;

/// <summary>
/// The file of the saved games and its copies: one of the last start, of today's beginning or of the end, and the last one of each of the
/// days before it.
/// </summary>
sealed class Copies(string folder, IReadOnlyDictionary<string, Shape> shapes)
{
    const int Most = 4;

    /// <summary>What the database itself keeps beside a file while that is open.</summary>
    static readonly string[] s_besides = ["-wal", "-shm"];

    public string Original { get; } = Path.Combine(folder, "server.db");

    string Place(int age) => Path.Combine(folder, $"copy-{age}.db");

    /// <summary>Each part that is damaged or missing comes from the newest copy that has it whole.</summary>
    public Contents Complete(Contents contents)
    {
        for (int age = 1; age <= Most; age++) contents.Complete(new(Place(age), shapes));
        return contents;
    }

    /// <summary>So a copy never has less than those before it, whatever has happened to the original.</summary>
    public void Renew(Contents original)
    {
        string fresh = Write(Complete(original), "copy.new");
        if (File.Exists(Place(1)) && File.GetLastWriteTime(Place(1)).Date != DateTime.Today)
            for (int age = Most; age > 1; age--)
                if (File.Exists(Place(age - 1))) File.Move(Place(age - 1), Place(age), overwrite: true);
        File.Move(fresh, Place(1), overwrite: true);
    }

    /// <summary>Puts the contents into the place of the original, which is kept for good.</summary>
    /// <returns>Where.</returns>
    public string Replace(Contents contents)
    {
        string file = Write(contents, "server.new");
        string kept = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(folder, $"damaged-{number}.db"))
            .First(place => !File.Exists(place));
        if (File.Exists(Original)) File.Copy(Original, kept);
        foreach (string left in s_besides) File.Delete(Original + left);
        File.Move(file, Original, overwrite: true);
        return kept;
    }

    string Write(Contents contents, string name)
    {
        string file = Path.Combine(folder, name);
        foreach (string left in s_besides.Append("")) File.Delete(file + left);
        using var database = new Database(file);
        database.Save(contents);
        return file;
    }
}
