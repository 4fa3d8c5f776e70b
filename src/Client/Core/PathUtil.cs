namespace Qingshi.Client.Core;

/// <summary>Where the game's files lie.</summary>
public static class PathUtil
{
    /// <summary>Of every bundle.</summary>
    public const string Extension = ".uab";

    /// <summary>The data folder's copy of a file when there is one, else the one that came with the program.</summary>
    public static string CheckPath(string fileName)
    {
        fileName = Path.GetFileName(fileName); // scripts can ask for bundles, but not for other folders
        string own = InData(fileName);
        return File.Exists(own) ? own : GetPackageAssetsPath(fileName);
    }

    public static string InData(string fileName) => Path.Combine(AppFolders.Data, fileName);

    public static string GetPackageAssetsPath(string fileName) => Path.Combine(AppFolders.Package, fileName);

    /// <summary>What follows the last slash.</summary>
    public static string GetName(string path) => path[(path.LastIndexOf('/') + 1)..];
}
