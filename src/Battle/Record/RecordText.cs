using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Qingshi.Battle.Record;

/// <summary>The text in which records are stored and sent.</summary>
public static class RecordText
{
    /// <summary>No fight comes near this; longer texts are not even read.</summary>
    const int LongestText = 32 << 20;

    static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        Converters = { new PairConverter(), new TripleConverter() }
    };

    public static string Write(RecordData record) => JsonSerializer.Serialize(record, Format);

    /// <summary>Null for a text that is no record. <see cref="FightLogic.SetRecord"/> checks what it says.</summary>
    public static RecordData? Read(ReadOnlySpan<byte> text)
    {
        if (text.Length > LongestText)
            return null;
        try
        {
            return JsonSerializer.Deserialize<RecordData>(text, Format);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    struct Triple
    {
        public float x, y, z;
    }

    struct Pair
    {
        public float x, y;
    }

    sealed class PairConverter : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<Pair>(ref reader, options)

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new Pair { x = value.X, y = value.Y }, options);
    }

    sealed class TripleConverter : JsonConverter<Vector3>
    {
        public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<Triple>(ref reader, options) is var all ? new Vector3(all.x, all.y, all.z) : default;

        public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new Triple { x = value.X, y = value.Y, z = value.Z }, options);
    }
}
