namespace Qingshi.Sheets;

/// <summary>The folder "content" of the working copy, found from the current folder or the program upwards.</summary>
public static class ContentFolder
{
    public static string Path => field ??= Find(Environment.CurrentDirectory) ?? Find(AppContext.BaseDirectory)
        ?? throw new FileNotFoundException($"There is no folder \"content\" in {AppContext.BaseDirectory}");

    /// <summary>Where the bundles lie that are packed from it.</summary>
    public static string Packed => field ??= System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, "..", "artifacts", "content"));

    static string? Find(string? folder)
    {
        for (; folder != null; folder = System.IO.Path.GetDirectoryName(folder))
            if (File.Exists(System.IO.Path.Combine(folder, "Qingshi.slnx"))) return System.IO.Path.Combine(folder, "content");
        return null;
    }
}
