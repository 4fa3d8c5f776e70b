using System.Security.Cryptography;
using System.Text;

namespace Qingshi.Client.Core;

/// <summary>Where the game's files lie.</summary>
public static class PathUtil
{
    /// <summary>Of every bundle.</summary>
    public const string Extension = ".uab";

    static string s_ownFolder = "";

    /// <summary>The bundles that the game runs with.</summary>
    public static string Bundles => s_ownFolder == "" ? AppFolders.Data
        : Directory.CreateDirectory(Path.Combine(AppFolders.Data, s_ownFolder)).FullName;

    /// <summary>A server that brings updates of its own has a folder for them: no other server runs with its content.</summary>
    public static void KeepApart(Uri? updates) => s_ownFolder =
        updates == null ? "" : "bundles-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(updates.AbsoluteUri)))[..12];

    public static string BundlePath(string fileName) => Path.Combine(Bundles, fileName);

    /// <summary>The copy of a file among those bundles when there is one, else the one that came with the program.</summary>
    public static string CheckPath(string fileName)
    {
        fileName = Path.GetFileName(fileName); // scripts can ask for bundles, but not for other folders
        string own = BundlePath(fileName);
        return File.Exists(own) ? own : GetPackageAssetsPath(fileName);
    }

    public static string InData(string fileName) => Path.Combine(AppFolders.Data, fileName);

    public static string GetPackageAssetsPath(string fileName) => Path.Combine(AppFolders.Package, fileName);

    /// <summary>What follows the last slash.</summary>
    public static string GetName(string path) => path[(path.LastIndexOf('/') + 1)..];
}
