using System.Security.Cryptography;

namespace Qingshi.Client.Core;

public sealed partial class HotUpdate
{
    static Task<string?>? s_checking;

    /// <summary>A set with a bundle that isn't as its list says counts as none: the program's own take its place.</summary>
    static void DropDamagedSet()
    {
        string list = PathUtil.BundlePath(ManifestFile);
        if (!File.Exists(list) || (Interlocked.Exchange(ref s_checking, null) ?? CheckSet()).Result is not { } damage) return;
        Log.Warning($"The bundles in {PathUtil.Bundles} are put back as they came with the program: {damage}");
        File.Delete(list);
    }

    /// <summary>Other processors read all bundles; only their digests tell of a few wrong bits.</summary>
    /// <returns>What is damaged, or null.</returns>
    static Task<string?> CheckSet() => Task.Run(() => Attempt(static () =>
    {
        string list = File.ReadAllText(PathUtil.BundlePath(ManifestFile)), version = File.ReadAllText(PathUtil.BundlePath(VersionFile));
        var bundles = getResList(list).Values;
        if (bundles.Count == 0) throw new InvalidDataException("their list is empty"); // the machine stopped before it was on the disk
        if (version != $"{string.Join('.', getVerArr(version))}") throw new InvalidDataException($"\"{version}\" is no version");
        if (IsPackaged(ManifestFile, list) && !IsPackaged(VersionFile, version)) throw new InvalidDataException("their version is wrong");
        if (bundles.AsParallel().FirstOrDefault(bundle => !IsWhole(PathUtil.BundlePath(bundle.ABName), bundle)) is { } damaged)
            throw new InvalidDataException($"{damaged.ABName} is damaged");
    }));

    static bool IsPackaged(string file, string text) => IsSame(text, PathUtil.GetPackageAssetsPath(file));

    static bool IsSame(string text, string file) => File.Exists(file) && File.ReadAllText(file) == text;

    static bool IsWhole(string file, ResData bundle)
    {
        if (new FileInfo(file) is not { Exists: true, Length: var size } || size != bundle.Size) return false;
        bool same = false;
        return Attempt(() =>
        {
            using var content = File.OpenRead(file);
            same = HasDigest(MD5.HashData(content), bundle);
        }) == null && same;
    }
}
