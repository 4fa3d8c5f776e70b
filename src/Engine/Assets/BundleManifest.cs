namespace Qingshi.Engine.Assets;

/// <summary>
/// Which bundles there are and what each needs loaded before it. As text: a line for each bundle, its name and the
/// names of those it needs, split by blanks.
/// </summary>
public sealed class BundleManifest
{
    /// <summary>The bundle that holds the manifest, and its name in there.</summary>
    public const string File = "BundleIndex", Asset = "BundleManifest";

    /// <summary>Beside the bundles lie a list of them with their digests, written last, and the version of the set.</summary>
    public const string DigestFile = "md5file.uab", VersionFile = "ver.uab";

    readonly Dictionary<string, string[]> _needs;

    public BundleManifest(string text)
    {
        var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split(' ')).ToArray();
        AllBundles = [.. lines.Select(names => names[0])];
        _needs = lines.ToDictionary(names => names[0], names => names[1..]);
    }

    /// <summary>In the order of the text.</summary>
    public IReadOnlyList<string> AllBundles { get; }

    /// <summary>All that the bundle needs, directly or not, each after what it needs itself.</summary>
    public IReadOnlyList<string> DependenciesOf(string bundle)
    {
        var found = new List<string>();
        Collect(bundle, found, [bundle]);
        return found;
    }

    void Collect(string bundle, List<string> found, HashSet<string> seen)
    {
        foreach (string need in _needs.GetValueOrDefault(bundle, []))
        {
            if (!seen.Add(need)) continue;
            Collect(need, found, seen);
            found.Add(need);
        }
    }

    public static string Write(IEnumerable<(string Bundle, IEnumerable<string> Needs)> bundles) =>
        string.Concat(bundles.Select(b => string.Join(' ', b.Needs.Prepend(b.Bundle)) + "\n"));
}
