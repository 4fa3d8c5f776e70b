using System.Buffers;
using System.Text.Json;

namespace Qingshi.Engine;

/// <summary>
/// Texts by name in one JSON file; a broken file counts as empty and is set aside. No serializer is asked: its first use takes longer than
/// all else that a start does with these files.
/// </summary>
public static class TextStore
{
    public static Dictionary<string, string> Load(string file)
    {
        try
        {
            if (!File.Exists(file)) return [];
            using var json = JsonDocument.Parse(File.ReadAllText(file));
            var values = new Dictionary<string, string>();
            foreach (var value in json.RootElement.EnumerateObject()) values[value.Name] = value.Value.GetString() ?? "";
            return values;
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.Failure(Path.GetFileNameWithoutExtension(file), failure);
            if (failure is JsonException or InvalidOperationException) SetAside(file);
            return [];
        }
    }

    /// <summary>What a broken file still says may be all that is left of something, so it isn't overwritten.</summary>
    static void SetAside(string file)
    {
        try
        {
            SafeFile.Move(file, SafeFile.NameForDamaged(file));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Failure(Path.GetFileName(file), failure);
        }
    }

    /// <param name="secret">Only this user may read the file.</param>
    public static void Save(string file, Dictionary<string, string> values, bool secret = false)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(bytes))
        {
            json.WriteStartObject();
            foreach (var (name, value) in values) json.WriteString(name, value);
            json.WriteEndObject();
        }
        try { SafeFile.Write(file, bytes.WrittenSpan, secret); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Failure(Path.GetFileNameWithoutExtension(file), failure);
        }
    }
}
