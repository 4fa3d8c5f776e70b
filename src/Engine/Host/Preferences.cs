using System.Text.Json;

namespace Qingshi.Engine;

/// <summary>Small settings of this machine, kept by name. A broken file counts as empty.</summary>
public static class Preferences
{
    static Dictionary<string, string>? s_values;

    static string File => Path.Combine(AppFolders.Data, "preferences.json");

    static Dictionary<string, string> Values => s_values ??= Load();

    public static bool Has(string name) => Values.ContainsKey(name);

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

    public static void Remove(string name)
    {
        if (Values.Remove(name)) Save();
    }

    /// <summary>Reads the file again at the next use; for tests that change the data folder.</summary>
    public static void Forget() => s_values = null;

    static Dictionary<string, string> Load()
    {
        try
        {
            if (!System.IO.File.Exists(File)) return [];
            using var json = JsonDocument.Parse(System.IO.File.ReadAllText(File)); // at a start several times as fast as a serializer
            return json.RootElement.EnumerateObject().ToDictionary(value => value.Name, value => value.Value.GetString() ?? "");
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.Failure("preferences", failure);
            return [];
        }
    }

    static void Save()
    {
        try { SafeFile.Write(File, JsonSerializer.Serialize(Values)); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { Log.Failure("preferences", failure); }
    }
}
