using Qingshi.Engine;

namespace Qingshi.Pack.Bundles;

/// <summary>
/// Files that took long to make, kept for all working copies of this machine. What nobody has asked for in a month is
/// dropped. Of two copies that want the same file, one makes it and the other waits.
/// </summary>
static class MadeFiles
{
    static readonly string Folder = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Qingshi.Pack");

    public static byte[] Get(BundleFile file)
    {
        if (Path.GetExtension(file.Name) is not (".png" or ".jpg" or ".webp" or ".wav" or ".music")) return file.Make();
        string kept = Path.Combine(Folder, Fingerprint.Of(file.Name, file.Stamp));
        using var alone = LockFile.Hold(kept + ".turn");
        try
        {
            var bytes = File.ReadAllBytes(kept);
            File.SetLastWriteTimeUtc(kept, DateTime.UtcNow);
            return bytes;
        }
        catch (IOException) { } // not there yet
        var made = file.Make();
        try { SafeFile.Write(kept, made); }
        // Another copy writes the same, or no room.
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { }
        return made;
    }

    public static void DropOld()
    {
        if (!Directory.Exists(Folder)) return;
        foreach (var file in new DirectoryInfo(Folder).EnumerateFiles().Where(f => f.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-30)))
            file.Delete();
    }
}
