using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Qingshi.Server.Core;
using Qingshi.Sheets;

namespace Qingshi.Server.Tests.Core;

/// <summary>
/// What players have saved can always be read. saved.tsv has an example of each form that kept state ever had on disk, and the enums
/// and messages in it, whose members are saved by name or by number.
/// </summary>
public class SavedGamesTests
{
    const string Enumeration = "enum", Message = "message";

    static readonly Dictionary<string, Type> s_kept = typeof(World).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(KeptAttribute), false)).ToDictionary(type => Shape.Of(type).Name);

    readonly Dictionary<string, Type> _enums = [];
    readonly Dictionary<string, MessageDescriptor> _messages = [];

    [Fact]
    public void Saved_games_of_every_version_can_be_read()
    {
        string[] saved = [.. File.ReadLines(Path.Combine(ContentFolder.Path, "../tests/Server.Tests/Core/saved.tsv")).Skip(1)];
        Note(Msg.RoleMsg.Descriptor);
        string[] now =
        [
            .. s_kept.Select(kept => $"{kept.Key}\t{Shape.Of(kept.Value).Version}\t{Example(kept.Value)!.ToJsonString()}").ToArray(),
            .. _enums.Select(kind => $"{kind.Key}\t{Enumeration}\t{string.Join(' ', Members(kind.Value))}"),
            .. _messages.Select(kind => $"{kind.Key}\t{Message}\t{string.Join(' ', Members(kind.Value))}"),
        ];
        Faults.None(saved.Select(row => row.Split('\t')).Select(cells => Fault(cells[0], cells[1], cells[2])).OfType<string>());
        Faults.None(now.Except(saved).Order(StringComparer.Ordinal),
            "There is more to save: put this into saved.tsv, for what has the same name and version there.");
    }

    string? Fault(string name, string version, string example)
    {
        if (version is Enumeration or Message)
        {
            var members = _enums.TryGetValue(name, out var kind) ? Members(kind)
                : _messages.TryGetValue(name, out var message) ? Members(message) : example.Split(' ');
            string[] lost = [.. example.Split(' ').Except(members)];
            return lost.Length == 0 ? null
                : $"Saved games have {name}.{string.Join(", ", lost)}. Keep names and numbers, and put new members at the end.";
        }
        if (!s_kept.TryGetValue(name, out var type))
        {
            return $"What players have saved as \"{name}\" is lost to them: give its class back its [Kept(\"{name}\")]. "
                + "If nobody needs it any more, take its rows out of saved.tsv.";
        }
        try
        {
            Shape.Of(type).Read(new(int.Parse(version), Encoding.UTF8.GetBytes(example)));
            return null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or InvalidDataException)
        {
            return $"""
                Saved games are refused over their "{name}": {e.Message}
                - Renamed? Say what it is called on disk: [JsonPropertyName("OldName")], and in the head of a record
                  [property: JsonPropertyName("OldName")].
                - Gone, or of another type? Raise the version, [Kept("{name}", Version = {Shape.Of(type).Version + 1})]. If the old value
                  still counts, a static void Upgrade(JsonObject kept, int version) in {type.Name} puts it where it belongs now.
                """;
        }
    }

    static IEnumerable<string> Members(Type kind) => Enum.GetNames(kind).Select(name => $"{name}={Enum.Parse(kind, name):D}");

    static IEnumerable<string> Members(MessageDescriptor kind) =>
        from field in kind.Fields.InFieldNumberOrder()
        let type = field.FieldType == FieldType.Message ? field.MessageType.Name : $"{field.FieldType}"
        select $"{field.Name}={field.FieldNumber}:{type}{(field.IsRepeated ? "[]" : "")}";

    void Note(MessageDescriptor kind)
    {
        if (!_messages.TryAdd(kind.Name, kind)) return;
        foreach (var field in kind.Fields.InFieldNumberOrder())
            if (field.FieldType == FieldType.Message) Note(field.MessageType);
    }

    /// <summary>As it lies on disk, with one entry in each list.</summary>
    JsonNode? Example(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum) _enums[type.Name] = type;
        if (type.IsAssignableTo(typeof(IMessage))) Note(((IMessage)Activator.CreateInstance(type)!).Descriptor);
        return StateJson.Exact.GetTypeInfo(type) switch
        {
            { Kind: JsonTypeInfoKind.Object } form =>
                new JsonObject(form.Properties.Select(field => KeyValuePair.Create(field.Name, Example(field.PropertyType)))),
            { Kind: JsonTypeInfoKind.Enumerable } form => new JsonArray(Example(form.ElementType!)),
            { Kind: JsonTypeInfoKind.Dictionary } form => new JsonObject { [Key(form.KeyType!)] = Example(form.ElementType!) },
            _ => JsonSerializer.SerializeToNode(Largest(type), type, StateJson.Exact),
        };
    }

    string Key(Type type) => type.IsEnum ? Enum.GetNames(_enums[type.Name] = type)[0] : "1";

    /// <summary>A value that no smaller type can hold.</summary>
    static object? Largest(Type type) =>
        type == typeof(string) ? "" : type.IsArray ? new byte[1]
        : type.GetField("MaxValue")?.GetValue(null) ?? Activator.CreateInstance(type);
}
