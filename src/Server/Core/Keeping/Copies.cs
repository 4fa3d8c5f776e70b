namespace Qingshi.Server.Core;

/// <summary>
/// The file of the saved games and its copies: one of the last start, of today's beginning or of the end, and the last one of each of the
/// days before it.
/// </summary>
sealed class Copies(string folder, IReadOnlyDictionary<string, Shape> shapes)
{
    const int Most = 4;

    /// <summary>What the database itself keeps beside a file while that is open.</summary>
    static readonly string[] s_besides = ["-wal", "-shm", "-journal"];

    public string Original { get; } = Path.Combine(folder, "server.db");

    string Place(int age) => Path.Combine(folder, $"copy-{age}.db");

    /// <summary>
    /// Each part that is damaged or missing comes from the newest copy that has it whole. A whole file stays as it is: it may be another
    /// game, which a friend has handed over, or an evening to which somebody has gone back.
    /// </summary>
    public Contents Complete(Contents contents)
    {
        for (int age = 1; age <= Most && contents.HasGaps; age++) contents.Complete(new(Place(age), shapes));
        return contents;
    }

    /// <summary>Of a damaged original, a copy has no less than those before it.</summary>
    public void Renew(Contents original) => Write(Complete(original), "copy.new", fresh =>
    {
        if (File.Exists(Place(1)) && File.GetLastWriteTime(Place(1)).Date != DateTime.Today)
            for (int age = Most; age > 1; age--)
                if (File.Exists(Place(age - 1))) File.Move(Place(age - 1), Place(age), overwrite: true);
        File.Move(fresh, Place(1), overwrite: true);
    });

    /// <summary>Puts the contents into the place of the original, which is kept for good.</summary>
    /// <returns>Where; null when there was none.</returns>
    public string? Replace(Contents contents)
    {
        Renew(contents); // from there it comes again if the machine goes off before the new file is in its place
        string kept = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(folder, $"damaged-{number}.db"))
            .First(place => !File.Exists(place));
        Write(contents, "server.new", fresh =>
        {
            foreach (string part in s_besides.Prepend(""))
                if (File.Exists(Original + part)) File.Move(Original + part, kept + part, overwrite: true);
            File.Move(fresh, Original);
        });
        return File.Exists(kept) ? kept : null;
    }

    /// <summary>Nothing takes its place before it is whole, and on a full disk nothing of it stays.</summary>
    void Write(Contents contents, string name, Action<string> place)
    {
        string file = Path.Combine(folder, name);
        foreach (string left in s_besides.Append("")) File.Delete(file + left); // older versions may have been interrupted
        try
        {
            using (var database = new Database(file, journal: "OFF")) database.Save(contents.Accounts, contents.Parts);
            place(file);
        }
        finally
        {
            File.Delete(file);
        }
    }
}
