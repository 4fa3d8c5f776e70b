using System.Security.Cryptography;
using Qingshi.Engine;
using Qingshi.Engine.Assets;
using Qingshi.Sheets;

namespace Qingshi.Play;

/// <summary>The bundles that lie beside a published program, or else those of this working copy.</summary>
static class Content
{
    const string Known = "Package";

    /// <summary>Lets the game take over new bundles at its start.</summary>
    public static void Prepare()
    {
        if (!File.Exists(Path.Combine(AppFolders.Package, BundleManifest.DigestFile))) AppFolders.Package = ContentFolder.Packed;
        string now = Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(Path.Combine(AppFolders.Package, BundleManifest.DigestFile))));
        if (Preferences.GetText(Known) == now) return;
        foreach (string taken in Directory.GetFiles(AppFolders.Data, BundleManifest.DigestFile, SearchOption.AllDirectories))
            File.Delete(taken);
        Preferences.Set(Known, now);
    }
}
