using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Google.Protobuf;

namespace Qingshi.Server.Core;

/// <summary>Kept state as JSON. Objects are written by their fields, not by their properties, so that nothing is left out.</summary>
static class StateJson
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Type[] s_plain =
        [typeof(string), typeof(decimal), typeof(DateOnly), typeof(TimeOnly), typeof(DateTimeOffset), typeof(TimeSpan), typeof(Guid)];

    static readonly Type[] s_holders = [typeof(List<>), typeof(HashSet<>), typeof(SortedSet<>), typeof(Queue<>), typeof(Nullable<>)];
    static readonly Type[] s_maps = [typeof(Dictionary<,>), typeof(SortedDictionary<,>)];

    /// <summary>Fails on a field that the class no longer has, since its data would be lost without a word.</summary>
    public static JsonSerializerOptions Exact { get; } = Options(JsonUnmappedMemberHandling.Disallow);

    public static JsonSerializerOptions Forgiving { get; } = Options(JsonUnmappedMemberHandling.Skip);

    /// <summary>Throws when something in the type would not come back as it was, and names the way to it.</summary>
    public static void Check(Type type) => Check(type, $"{type}", []);

    static void Check(Type type, string path, HashSet<Type> seen)
    {
        if (IsPlain(type) || type.IsSealed && type.IsAssignableTo(typeof(IMessage)) || !seen.Add(type)) return;
        var generic = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (type.IsSZArray) Check(type.GetElementType()!, path, seen);
        else if (s_holders.Contains(generic)) Check(type.GenericTypeArguments[0], path, seen);
        else if (s_maps.Contains(generic) && IsPlain(type.GenericTypeArguments[0])) Check(type.GenericTypeArguments[1], path, seen);
        else if (IsMadeOfFields(type))
            foreach (var field in type.GetFields(Own)) Check(field.FieldType, $"{path}.{NameOf(field)}", seen);
        else throw new InvalidOperationException($"{path} can't be kept: a {type} would not come back as it was.");
    }

    static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || s_plain.Contains(type);

    /// <summary>Tuples, and the game's own types that nothing derives from and that derive from nothing.</summary>
    static bool IsMadeOfFields(Type type) =>
        type.IsValueType && type.IsAssignableTo(typeof(ITuple))
        || type.IsSealed && (type.IsValueType || type.BaseType == typeof(object)) && type.Assembly.FullName!.StartsWith("Qingshi.")
            && !type.IsAssignableTo(typeof(System.Collections.IEnumerable));

    /// <summary>The compiler calls the field behind a property "&lt;Name&gt;k__BackingField".</summary>
    static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    /// <summary>A property that was renamed may name the key that saved games have.</summary>
    static string KeyOf(FieldInfo field)
    {
        string name = NameOf(field);
        MemberInfo? declared = name == field.Name ? field : field.DeclaringType!.GetProperty(name, Own);
        return declared?.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name ?? name;
    }

    /// <summary>Takes out the entries and fields that can't be read, and as little around them as possible.</summary>
    public static void DropFaults(JsonNode? kept, Type type)
    {
        if (CanBeRead(kept, type)) return;
        var form = Forgiving.GetTypeInfo(type);
        if (kept is JsonArray list)
        {
            for (int i = list.Count - 1; i >= 0; i--)
            {
                DropFaults(list[i], form.ElementType ?? typeof(object));
                if (!CanBeRead(new JsonArray(list[i]?.DeepClone()), type)) list.RemoveAt(i);
            }
        }
        if (kept is JsonObject entries)
        {
            foreach (var (key, value) in entries.ToArray())
            {
                var field = form.Properties.FirstOrDefault(field => field.Name == key);
                DropFaults(value, form.ElementType ?? field?.PropertyType ?? typeof(object));
                if (!CanBeRead(new JsonObject { [key] = value?.DeepClone() }, type)) entries.Remove(key);
            }
        }
    }

    static bool CanBeRead(JsonNode? kept, Type type)
    {
        try
        {
            kept.Deserialize(type, Forgiving);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    static JsonSerializerOptions Options(JsonUnmappedMemberHandling unknown) => new()
    {
        TypeInfoResolver = new ByFields(),
        UnmappedMemberHandling = unknown,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new MessageConverters() },
    };

    sealed class ByFields : IJsonTypeInfoResolver
    {
        public JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
        {
            var info = JsonTypeInfo.CreateJsonTypeInfo(type, options);
            if (info.Kind != JsonTypeInfoKind.Object || Nullable.GetUnderlyingType(type) != null)
                return new DefaultJsonTypeInfoResolver().GetTypeInfo(type, options);

            // A field that is newer than the data keeps what the constructor gave it.
            info.CreateObject = type.GetConstructor(Own, []) is { } constructor
                ? () => constructor.Invoke(null)
                : () => RuntimeHelpers.GetUninitializedObject(type);
            foreach (var field in type.GetFields(Own))
            {
                var property = info.CreateJsonPropertyInfo(field.FieldType, KeyOf(field));
                (property.Get, property.Set) = (field.GetValue, field.SetValue);
                info.Properties.Add(property);
            }
            return info;
        }
    }

    /// <summary>Messages are kept as their own bytes.</summary>
    sealed class MessageConverters : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(IMessage));

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(MessageConverter<>).MakeGenericType(type))!;
    }

    sealed class MessageConverter<T> : JsonConverter<T> where T : IMessage, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var message = new T();
            message.MergeFrom(reader.GetBytesFromBase64());
            return message;
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteBase64StringValue(value.ToByteArray());
    }
}
