/*
 * Turns records into JSON and back, with one Format for both directions so that they agree. The
 * serializer handles the record classes itself; vectors go through PairConverter and
 * TripleConverter, which swap them for Point and Angles to get the right key names. Read gives
 * null for bad text but does not judge the content.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Qingshi.Battle.Record;

/// <summary>The text in which records are stored and sent.</summary>
public static class RecordText
{
    /// <summary>No fight comes near this; longer texts are not even read.</summary>
    const int LongestText = 32 << 20;

    /// <summary>
    /// The record classes keep their data in public fields, which the serializer leaves out unless
    /// IncludeFields is set.
    /// </summary>
    static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        Converters = { new PairConverter(), new TripleConverter() }
    };

    /// <summary>
    /// Throws if a number is NaN or infinite, since JSON has no form for them.
    /// </summary>
    public static string Write(RecordData record) => JsonSerializer.Serialize(record, Format);

    /// <summary>Null for a text that is no record. <see cref="FightLogic.SetRecord"/> checks what it says.</summary>
    public static RecordData? Read(ReadOnlySpan<byte> text)
    {
        // The length counts bytes, and 32 << 20 is 33,554,432.
        if (text.Length > LongestText) return null;
        try
        {
            // A list missing from the text stays empty, but one given as null becomes null, which
            // RecordCheck refuses.
            return JsonSerializer.Deserialize<RecordData>(text, Format);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// The field names are the JSON keys, so they must stay in lower case.
    /// </summary>
    struct Point
    {
        public float x, y;

        public static implicit operator Point(Vector2 pair) => new() { x = pair.X, y = pair.Y };
        public static implicit operator Vector2(Point point) => new(point.x, point.y);
    }

    struct Angles
    {
        public float x, y, z;

        public static implicit operator Angles(Vector3 triple) => new() { x = triple.X, y = triple.Y, z = triple.Z };
        public static implicit operator Vector3(Angles angles) => new(angles.x, angles.y, angles.z);
    }

    sealed class PairConverter : JsonConverter<Vector2>
    {
        /// <summary>
        /// Goes by way of Point: asking for a Vector2 with the same options would call this
        /// converter again without end.
        /// </summary>
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<Point>(ref reader, options);

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<Point>(writer, value, options);
    }

    sealed class TripleConverter : JsonConverter<Vector3>
    {
        public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<Angles>(ref reader, options);

        public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<Angles>(writer, value, options);
    }
}
