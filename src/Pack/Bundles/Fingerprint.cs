using System.Reflection;
using System.Reflection.Metadata;
using System.Security.Cryptography;
using System.Text;

namespace Qingshi.Pack.Bundles;

/// <summary>Short texts that change with what they stand for.</summary>
static class Fingerprint
{
    public static string Of(params IEnumerable<string> parts) => Of(Encoding.UTF8.GetBytes(string.Join('\0', parts)));

    public static string Of(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 8));

    /// <summary>
    /// Changes with the source files below the folders from which the assembly was compiled, as its debug symbols list
    /// them: a new recipe for one kind of drawing leaves the other kinds as they are.
    /// </summary>
    /// <param name="places">Folders such as "src/Art/Icons", or files without their ending. "!" before one leaves it out.</param>
    public static string OfSource(Assembly assembly, params string[] places)
    {
        string symbols = Path.ChangeExtension(assembly.Location, ".pdb");
        if (!File.Exists(symbols)) return assembly.ManifestModule.ModuleVersionId.ToString("N");
        using var provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(symbols));
        var reader = provider.GetMetadataReader();
        return Of(reader.Documents.Select(reader.GetDocument)
            .Select(d => (Name: reader.GetString(d.Name).Replace('\\', '/'), Hash: Convert.ToHexString(reader.GetBlobBytes(d.Hash))))
            .Where(d => IsAmong(d.Name, places))
            .OrderBy(d => d.Name, StringComparer.Ordinal).Select(d => d.Hash));
    }

    internal static bool IsAmong(string file, string[] places) =>
        places.LastOrDefault(place => Holds(place.TrimStart('!'), file)) is [not '!', ..];

    static bool Holds(string place, string file) =>
        file.Contains($"/{place}/", StringComparison.Ordinal) || file.EndsWith($"/{place}.cs", StringComparison.Ordinal);
}
