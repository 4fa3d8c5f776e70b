using Qingshi.Engine.Nodes;

namespace Qingshi.Engine;

/// <summary>Small settings of this machine, kept by name. A broken file counts as empty.</summary>
public static class Preferences
{
    static Dictionary<string, string>? s_values;

    static Preferences() => NodeTree.Emptied += Forget;

    static string File => Path.Combine(AppFolders.Data, "preferences.json");

    static Dictionary<string, string> Values => s_values ??= TextStore.Load(File);

    public static string GetText(string name, string otherwise = "") => Values.GetValueOrDefault(name, otherwise);

    public static int GetInt(string name, int otherwise = 0) =>
        int.TryParse(Values.GetValueOrDefault(name), out int value) ? value : otherwise;

    public static void Set(string name, int value) => Set(name, value.ToString());

    public static void Set(string name, string value)
    {
        if (Values.TryGetValue(name, out string? old) && old == value) return;
        Values[name] = value;
        Save();
    }

    /// <summary>Reads the file again at the next use; for tests that change the data folder.</summary>
    public static void Forget() => s_values = null;

    static void Save() => TextStore.Save(File, Values);
}
