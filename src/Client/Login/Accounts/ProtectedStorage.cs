using System.Text.Json;

namespace Qingshi.Client.Login;

/// <summary>Secrets of this machine by name, in a file that only this user may read. A broken file counts as empty.</summary>
public static class ProtectedStorage
{
    static string File => Path.Combine(AppFolders.Data, "secrets.json");

    public static string Get(string name) => Load().GetValueOrDefault(name, "");

    public static void Set(string name, string value)
    {
        var values = Load();
        if (values.GetValueOrDefault(name) == value) return;
        values[name] = value;
        try { SafeFile.Write(File, JsonSerializer.Serialize(values), secret: true); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { Log.Failure("secrets", failure); }
    }

    static Dictionary<string, string> Load()
    {
        try { return System.IO.File.Exists(File) ? JsonSerializer.Deserialize<Dictionary<string, string>>(System.IO.File.ReadAllText(File)) ?? [] : []; }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Failure("secrets", failure);
            return [];
        }
    }
}
