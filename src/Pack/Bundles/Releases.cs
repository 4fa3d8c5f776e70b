using Qingshi.Engine;
using Qingshi.Engine.Assets;

namespace Qingshi.Pack.Bundles;

/// <summary>The folder from which running games update themselves: one folder for each version, and the name of the newest.</summary>
static class Releases
{
    /// <summary>Games in debug mode look into a folder of their own.</summary>
    static readonly string[] s_channels = ["android/release", "android/debug"];

    /// <returns>The version.</returns>
    public static string Add(string content, string folder)
    {
        string version = File.ReadAllText(Path.Combine(content, BundleManifest.VersionFile));
        foreach (string channel in s_channels) Add(content, Path.Combine(folder, channel), version);
        return version;
    }

    static void Add(string content, string channel, string version)
    {
        string target = Path.Combine(channel, version), published = Path.Combine(target, BundleManifest.DigestFile);
        byte[] manifest = File.ReadAllBytes(Path.Combine(content, BundleManifest.DigestFile));
        if (File.Exists(published) && !File.ReadAllBytes(published).SequenceEqual(manifest))
            throw new ContentException("version.txt", version, "this version is out already, with other bundles; raise the number");

        Directory.CreateDirectory(target);
        foreach (string line in File.ReadLines(Path.Combine(content, BundleManifest.DigestFile)))
        {
            string name = line.Split('|')[0];
            File.Copy(Path.Combine(content, name), Path.Combine(target, name), overwrite: true);
        }
        SafeFile.Write(published, manifest);
        SafeFile.Write(Path.Combine(channel, BundleManifest.VersionFile), version); // from now on games ask for it
    }
}
