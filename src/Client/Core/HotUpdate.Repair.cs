namespace Qingshi.Client.Core;

public sealed partial class HotUpdate
{
    /// <summary>A set with a bundle that is cut short or gone counts as none: the program's own take its place.</summary>
    static void DropDamagedSet()
    {
        string list = PathUtil.BundlePath(ManifestFile);
        if (!File.Exists(list) || Attempt(() => CheckSizes(list)) is not { } damage) return;
        Log.Warning($"The bundles in {PathUtil.Bundles} are put back as they came with the program: {damage}");
        File.Delete(list);
    }

    static void CheckSizes(string list)
    {
        var bundles = getResList(File.ReadAllText(list)).Values;
        if (bundles.Count == 0) throw new InvalidDataException("their list is empty"); // the machine stopped before it was on the disk
        foreach (var bundle in bundles)
        {
            long size = new FileInfo(PathUtil.BundlePath(bundle.ABName)).Length;
            if (size != bundle.Size) throw new InvalidDataException($"{bundle.ABName} has {size} of {bundle.Size} bytes");
        }
    }
}
