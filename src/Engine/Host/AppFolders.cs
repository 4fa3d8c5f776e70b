namespace Qingshi.Engine;

/// <summary>Where the program keeps its files. The launcher and tests may choose other folders before first use.</summary>
public static class AppFolders
{
    /// <summary>What the player's machine keeps: preferences, bundles, records. <c>QINGSHI_DATA</c> names another folder.</summary>
    public static string Data
    {
        get => Directory.CreateDirectory(field ??= Environment.GetEnvironmentVariable("QINGSHI_DATA") ?? Default("Qingshi")).FullName;
        set;
    }

    /// <summary>What came with the program: the packed content of this version.</summary>
    public static string Package { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    static string Default(string name) =>
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), name);
}
