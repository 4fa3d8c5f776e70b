using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using Google.Protobuf;

namespace Qingshi.Server.Core;

/// <summary>One kind of kept state: its name and version on disk, and the way there and back.</summary>
sealed class Shape
{
    static readonly ConcurrentDictionary<Type, Shape> s_shapes = [];

    readonly Type _type;

    Shape(Type type)
    {
        var kept = type == typeof(Msg.RoleMsg) ? new("role") : type.GetCustomAttribute<KeptAttribute>()
            ?? throw new InvalidOperationException($"{type} can't be kept: it needs a name, [Kept(\"…\")].");
        StateJson.Check(type);
        (_type, Name, Version) = (type, kept.Name, kept.Version);
    }

    public string Name { get; }

    public int Version { get; }

    public static Shape Of(Type type) => s_shapes.GetOrAdd(type, type => new(type));

    /// <summary>The player record and those of the types that are marked as kept, by name.</summary>
    public static Dictionary<string, Shape> Among(IEnumerable<Type> types)
    {
        var shapes = new Dictionary<string, Shape>();
        foreach (var shape in types.Where(type => type.IsDefined(typeof(KeptAttribute))).Append(typeof(Msg.RoleMsg)).Select(Of))
        {
            if (!shapes.TryAdd(shape.Name, shape))
                throw new InvalidOperationException($"{shape._type} and {shapes[shape.Name]._type} are both kept as \"{shape.Name}\".");
        }
        return shapes;
    }

    public byte[] Write(object value) =>
        value is IMessage message ? message.ToByteArray() : JsonSerializer.SerializeToUtf8Bytes(value, _type, StateJson.Exact);

    public object Read(Stored stored)
    {
        if (stored.Version > Version) throw new InvalidDataException($"a newer server wrote it (version {stored.Version}, not {Version})");
        if (_type == typeof(Msg.RoleMsg)) return Msg.RoleMsg.Parser.ParseFrom(stored.Data);
        var value = stored.Version == Version ? JsonSerializer.Deserialize(stored.Data, _type, StateJson.Exact) : Upgraded(stored);
        return value ?? throw new InvalidDataException("it is empty");
    }

    /// <summary>What can be read of a damaged value; null when that is nothing.</summary>
    public Stored? WithoutFaults(Stored stored)
    {
        if (_type == typeof(Msg.RoleMsg)) return null;
        try
        {
            var kept = JsonNode.Parse(stored.Data);
            StateJson.DropFaults(kept, _type);
            var rest = stored with { Data = JsonSerializer.SerializeToUtf8Bytes(kept) };
            Read(rest);
            return rest;
        }
        catch (Exception)
        {
            return null;
        }
    }

    object? Upgraded(Stored stored)
    {
        var kept = JsonNode.Parse(stored.Data)?.AsObject();
        _type.GetMethod("Upgrade", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            ?.CreateDelegate<Action<JsonObject?, int>>()(kept, stored.Version);
        return kept.Deserialize(_type, StateJson.Forgiving);
    }
}
