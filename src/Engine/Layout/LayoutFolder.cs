namespace Qingshi.Engine;

/// <summary>Folders, with those in them, where each layout is a file of its own name.</summary>
public sealed class LayoutFolder(params string[] paths)
{
    Dictionary<string, string> _files = Find(paths);
    DateTime _newest = Newest(paths);

    public IEnumerable<string> Names => _files.Keys;

    public string? Read(string name) => _files.TryGetValue(name, out string? file) && File.Exists(file) ? File.ReadAllText(file) : null;

    /// <summary>Whether a file was written, added or removed since the last call.</summary>
    public bool HasChanged()
    {
        var (found, time) = (Find(paths), Newest(paths));
        if (time == _newest && found.Count == _files.Count) return false;
        (_files, _newest) = (found, time);
        return true;
    }

    static Dictionary<string, string> Find(string[] paths)
    {
        var found = new Dictionary<string, string>();
        foreach (string file in Files(paths))
            found[Path.GetFileNameWithoutExtension(file)] = file;
        return found;
    }

    static DateTime Newest(string[] paths) =>
        Files(paths).Select(File.GetLastWriteTimeUtc).DefaultIfEmpty().Max();

    static IEnumerable<string> Files(string[] paths) =>
        paths.SelectMany(path => Directory.EnumerateFiles(path, "*.xml", SearchOption.AllDirectories));
}
