namespace Qingshi.Pack.Bundles;

/// <summary>A file of a bundle.</summary>
/// <param name="Name">Its last extension says what it is, the rest is the name by which the game asks for it.</param>
/// <param name="Stamp">Names what it is made from: while the stamp stays, so do the bytes.</param>
/// <param name="Make">Called from any thread.</param>
/// <param name="Missing">What should be seen and nobody has drawn yet; its name stands in its place.</param>
public sealed record BundleFile(string Name, string Stamp, Func<byte[]> Make, string? Missing = null);

/// <param name="Needs">Bundles that must be loaded before this one.</param>
public sealed record Bundle(string Name, IReadOnlyList<BundleFile> Files, params string[] Needs);
