using Qingshi.Engine;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack.Bundles;

/// <summary>The folder from which running games update themselves: one folder for each version, and the name of the newest.</summary>
static class Releases
{
    const string Channel = "android/release", Manifest = "md5file.uab", Version = "ver.uab";

    /// <returns>The version.</returns>
    public static string Publish(string content, string folder)
    {
        string version = File.ReadAllText(Path.Combine(content, Version)), channel = Path.Combine(folder, Channel), target = Path.Combine(channel, version);
        byte[] manifest = File.ReadAllBytes(Path.Combine(content, Manifest));
        string published = Path.Combine(target, Manifest);
        if (File.Exists(published) && !File.ReadAllBytes(published).SequenceEqual(manifest))
            throw new ContentException("version.txt", version, "this version is out already, with other bundles; raise the number");

        Directory.CreateDirectory(target);
        foreach (string line in File.ReadLines(Path.Combine(content, Manifest)))
        {
            string name = line.Split('|')[0];
            File.Copy(Path.Combine(content, name), Path.Combine(target, name), overwrite: true);
        }
        SafeFile.Write(published, manifest);
        SafeFile.Write(Path.Combine(channel, Version), version); // from now on games ask for it
        return version;
    }
}
