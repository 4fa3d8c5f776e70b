using System.Globalization;
using Qingshi.Engine.Assets;

namespace Qingshi.Client.Core;

// The version file, the list of bundles, and the addresses of both.
public sealed partial class HotUpdate
{
    public const string VersionFile = BundleManifest.VersionFile, ManifestFile = BundleManifest.DigestFile;

    /// <summary>A line of the list of bundles.</summary>
    public sealed record ResData(string ABName, string MD5, uint Size);

    public sealed record PackageData(int Id, string Url, string Size);

    public sealed record PackageDatas(PackageData[]? Datas);

    /// <summary>The folder of all updates, ending with a slash; empty when nothing is updated.</summary>
    public static string RemoteRes { get; private set; } = "";

    /// <summary>The address of a file of the version that the update moves to, or of the top folder while there is none.</summary>
    public string getRemotePath(string fileName) =>
        $"{RemoteRes}{(_updateVer == "" ? "" : _updateVer + "/")}{fileName}?timestamp={TimeMgr.GetUtcClientTime()}";

    /// <summary>What is fetched runs as part of the game: only a safe line will do, or this machine.</summary>
    static bool IsSafe(Uri address) => address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback;

    static string CheckedRoot(Uri? server)
    {
        if (server == null) return "";
        if (IsSafe(server)) return server.AbsoluteUri.TrimEnd('/') + (EDebug.EnableDebug ? "/android/debug/" : "/android/release/");
        Log.Warning($"No updates from {server}: the address must begin with https");
        return "";
    }

    /// <summary>Reads a list of bundles.</summary>
    /// <exception cref="FormatException">One line is wrong, so none can be trusted.</exception>
    public static Dictionary<string, ResData> getResList(string text)
    {
        var list = new Dictionary<string, ResData>();
        foreach (string line in text.Split('\n'))
        {
            if (line.Length == 0) continue;
            string[] fields = line.Split('|');
            if (fields.Length < 3 || !uint.TryParse(fields[2], NumberStyles.Integer, CultureInfo.InvariantCulture, out uint size))
                throw new FormatException($"unreadable line \"{line}\"");
            if (!IsBundleName(fields[0])) throw new FormatException($"\"{fields[0]}\" is no name of a bundle");
            if (!list.TryAdd(fields[0], new(fields[0], fields[1], size))) throw new FormatException($"{fields[0]} stands there twice");
        }
        return list;
    }

    /// <summary>Names become files of the data folder, which holds other things, too.</summary>
    static bool IsBundleName(string name) =>
        name == BundleManifest.File
        || name.EndsWith(PathUtil.Extension, StringComparison.Ordinal) && name is not (VersionFile or ManifestFile)
            && name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '.') && name[0] != '.';

    public static string resData2Line(ResData data) => $"{data.ABName}|{data.MD5}|{data.Size}\n";

    /// <summary>Major, minor and patch; what can't be read counts as 0.</summary>
    public static int[] getVerArr(string? ver)
    {
        var parts = new int[3];
        if (ver == null) return parts;
        string[] pieces = ver.Split('.');
        for (int i = 0; i < Math.Min(3, pieces.Length); i++)
        {
            if (int.TryParse(pieces[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out parts[i])) continue;
            Log.Error($"HotUpdate.getVerArr failed, invalid ver {ver}");
            break;
        }
        return parts;
    }

    static int Number(int[] ver) => unchecked(ver[0] * 1000000 + ver[1] * 1000 + ver[2]);

    /// <summary>The number of the bundles' version, which the servers are told at login.</summary>
    public int GetClientVerInt() => Number(getVerArr(_clientVer));

    /// <summary>0: nothing to do. 1: changed bundles can be fetched. -1: this needs a new program.</summary>
    /// <param name="updateVer">The version to move to.</param>
    public static int checkVer(string? clientVer, string? serverVer, out string updateVer)
    {
        int[] own = getVerArr(clientVer), remote = getVerArr(serverVer);
        updateVer = clientVer ?? "";
        if (Number(own) >= Number(remote)) return 0;
        bool samePackage = own[0] == remote[0] && own[1] == remote[1] && remote[2] != 0;
        // Built from the numbers: the text becomes part of addresses.
        updateVer = $"{remote[0]}.{remote[1]}.{(samePackage ? remote[2] : 0)}";
        return samePackage ? 1 : -1;
    }

    public static PackageData? GetPackageDataById(PackageDatas? list, int id) => list?.Datas?.FirstOrDefault(data => data.Id == id);
}
