namespace Qingshi.Engine;

/// <summary>Where the program keeps its files. The launcher and tests may choose other folders before first use.</summary>
public static class AppFolders
{
    /// <summary>The program's name for the system: the first word of its assemblies' names.</summary>
    public static string Product { get; } = typeof(AppFolders).Assembly.GetName().Name!.Split('.')[0];

    /// <summary>
    /// What the player's machine keeps: preferences, bundles, records. The variable <c>PRODUCT_DATA</c>, with the product's
    /// name in capitals, names another folder.
    /// </summary>
    public static string Data
    {
        get => Directory.CreateDirectory(field ??= Usual()).FullName;
        set;
    }

    /// <summary>What came with the program: the packed content of this version.</summary>
    public static string Package { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    static string Usual() => Environment.GetEnvironmentVariable($"{Product.ToUpperInvariant()}_DATA") is { Length: > 0 } named ? named
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Product);
}
