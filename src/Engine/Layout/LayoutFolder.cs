namespace Qingshi.Engine;

/// <summary>A folder, with those in it, where each layout is a file of its own name.</summary>
public sealed class LayoutFolder(string path)
{
    Dictionary<string, string> _files = Find(path);
    DateTime _newest = Newest(path);

    public IEnumerable<string> Names => _files.Keys;

    public string? Read(string name) => _files.TryGetValue(name, out string? file) && File.Exists(file) ? File.ReadAllText(file) : null;

    /// <summary>Whether a file was written, added or removed since the last call.</summary>
    public bool HasChanged()
    {
        var (found, time) = (Find(path), Newest(path));
        if (time == _newest && found.Count == _files.Count) return false;
        (_files, _newest) = (found, time);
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
