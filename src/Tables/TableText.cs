using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Qingshi.Tables;

/// <summary>The form in which tables are written: {"Array": [rows]}, with the fields' own names as keys.</summary>
public static class TableText
{
    static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping
    };

    public sealed class Holder<T>
    {
        public T[] Array = [];
    }

    public static string Write<T>(IEnumerable<T> rows) =>
        JsonSerializer.Serialize(new Holder<T> { Array = [.. rows] }, Format);

    /// <summary>Keys without a field are skipped, fields without a key keep their value.</summary>
    public static T Parse<T>(TextSource texts, string name)
    {
        string text = texts(name) ?? throw new KeyNotFoundException($"The configuration has no asset \"{name}\".");
        try
        {
            var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(text));
            reader.Read();
            return (T)RowReader.Read(ref reader, typeof(T))!;
        }
        catch (Exception error) when (error is JsonException or FormatException or ArgumentException or InvalidOperationException)
        {
            throw new InvalidDataException($"The asset \"{name}\" can't be read: {error.Message}", error);
        }
    }
}

/// <summary>
/// Fills rows by plain reflection. The library's own serializer compiles code for each of the hundred row types first,
/// which takes three times as long as reading all tables.
/// </summary>
sealed class RowReader
{
    static readonly Dictionary<Type, RowReader> Readers = [];

    readonly (byte[] Name, FieldInfo Field)[] _fields;
    int _next;

    RowReader(Type type) => _fields = [.. type.GetFields().Select(field => (Encoding.UTF8.GetBytes(field.Name), field))];

    public static object? Read(ref Utf8JsonReader json, Type type) => json.TokenType switch
    {
        JsonTokenType.Number when type == typeof(int) => json.GetInt32(),
        JsonTokenType.Number when type == typeof(float) => json.GetSingle(),
        JsonTokenType.Number when type == typeof(long) => json.GetInt64(),
        JsonTokenType.String => json.GetString(),
        JsonTokenType.True or JsonTokenType.False => json.GetBoolean(),
        JsonTokenType.StartArray when type.GetElementType() is { } element => List(ref json, element),
        JsonTokenType.StartObject => Row(ref json, type),
        _ => throw new JsonException($"{json.TokenType} stands where {type.Name} belongs.")
    };

    static Array List(ref Utf8JsonReader json, Type element)
    {
        var items = new List<object?>();
        while (json.Read() && json.TokenType != JsonTokenType.EndArray) items.Add(Read(ref json, element));
        var list = Array.CreateInstance(element, items.Count);
        for (int i = 0; i < items.Count; i++) list.SetValue(items[i], i);
        return list;
    }

    static object Row(ref Utf8JsonReader json, Type type)
    {
        RowReader? reader;
        lock (Readers)
            if (!Readers.TryGetValue(type, out reader)) Readers.Add(type, reader = new RowReader(type));
        var row = Activator.CreateInstance(type)!;
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var field = reader.Find(ref json);
            json.Read();
            if (field == null) json.Skip();
            else if (json.TokenType != JsonTokenType.Null) field.SetValue(row, Read(ref json, field.FieldType));
        }
        return row;
    }

    /// <summary>
    /// Rows mostly name their fields in order, so the search begins where the last one ended. Other threads move that
    /// place meanwhile; from a fixed start every field is still tried.
    /// </summary>
    FieldInfo? Find(ref Utf8JsonReader json)
    {
        int start = _next;
        for (int tried = 0; tried < _fields.Length; tried++)
        {
            var (name, field) = _fields[(start + tried) % _fields.Length];
            if (!json.ValueTextEquals(name)) continue;
            _next = (start + tried + 1) % _fields.Length;
            return field;
        }
        return null;
    }
}
