using System.Security.Cryptography;
using Qingshi.Engine;
using Qingshi.Pack;

namespace Qingshi.Play;

/// <summary>The bundles that belong to this working copy.</summary>
static class Content
{
    const string ListOfBundles = "md5file.uab", Known = "Package";

    /// <summary>Packs what has changed, and lets the game take over the new bundles at its start.</summary>
    public static void Prepare()
    {
        AppFolders.Package = Path.GetFullPath(ContentPack.DefaultFolder);
        if (!File.Exists(Path.Combine(AppFolders.Package, ListOfBundles))) Console.WriteLine("Packing the content; this takes a while the first time.");
        ContentPack.Pack();
        string now = Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(Path.Combine(AppFolders.Package, ListOfBundles))));
        if (Preferences.GetText(Known) == now) return;
        File.Delete(Path.Combine(AppFolders.Data, ListOfBundles));
        Preferences.Set(Known, now);
    }
}
