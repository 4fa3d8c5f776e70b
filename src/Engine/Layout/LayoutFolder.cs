namespace Qingshi.Engine;

/// <summary>A folder, with those in it, where each layout is a file of its own name.</summary>
public sealed class LayoutFolder(string path)
{
    Dictionary<string, string> files = Find(path);
    DateTime newest = Newest(path);

    public IEnumerable<string> Names => files.Keys;

    public string? Read(string name) => files.TryGetValue(name, out string? file) && File.Exists(file) ? File.ReadAllText(file) : null;

    /// <summary>Whether a file was written, added or removed since the last call.</summary>
    public bool HasChanged()
    {
        var (found, time) = (Find(path), Newest(path));
        if (time == newest && found.Count == files.Count) return false;
        (files, newest) = (found, time);
        return true;
    }

    static Dictionary<string, string> Find(string path)
    {
        var found = new Dictionary<string, string>();
        foreach (string file in Directory.EnumerateFiles(path, "*.xml", SearchOption.AllDirectories))
            found[Path.GetFileNameWithoutExtension(file)] = file;
        return found;
    }

    static DateTime Newest(string path) =>
        Directory.EnumerateFiles(path, "*.xml", SearchOption.AllDirectories).Select(File.GetLastWriteTimeUtc).DefaultIfEmpty().Max();
}
