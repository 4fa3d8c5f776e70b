using System.Text.Json;
using System.Text.Json.Serialization;
using Google.Protobuf;

namespace Qingshi.Server.Core;

/// <summary>The kept state of one owner, a player or the world: one record per type, loaded on first use.</summary>
public abstract class Parts
{
    readonly Database _database;
    readonly uint _owner;
    readonly Dictionary<Type, Record> _records = [];
    readonly HashSet<Record> _used;

    private protected Parts(Database database, uint owner, HashSet<Record> used) => (_database, _owner, _used) = (database, owner, used);

    /// <summary>The owner's T, made new when there is none. Changes are kept when the request succeeds.</summary>
    public T Part<T>() where T : class, new()
    {
        if (!_records.TryGetValue(typeof(T), out var record))
        {
            string name = typeof(T).FullName!;
            _records[typeof(T)] = record = new Record<T>(_database, _owner, name, _database.Load(_owner, name));
        }
        _used.Add(record);
        return ((Record<T>)record).Value;
    }

    internal abstract class Record
    {
        /// <summary>Writes the value if it differs from what is on disk.</summary>
        public abstract void Save();

        /// <summary>The value is on disk now.</summary>
        public abstract void Saved();

        /// <summary>Back to what is on disk.</summary>
        public abstract void Restore();
    }

    sealed class Record<T>(Database database, uint owner, string name, byte[]? saved) : Record where T : class, new()
    {
        byte[]? _saved = saved;
        byte[]? _saving;
        T? _value;

        public T Value => _value ??= _saved == null ? new T() : Read(_saved);

        public override void Save()
        {
            _saving = Write(Value);
            if (_saved == null || !_saving.AsSpan().SequenceEqual(_saved)) database.Save(owner, name, _saving);
        }

        public override void Saved() => _saved = _saving;

        public override void Restore() => _value = null;

        static byte[] Write(T value) =>
            value is IMessage message ? message.ToByteArray() : JsonSerializer.SerializeToUtf8Bytes(value, Json);

        static T Read(byte[] bytes)
        {
            var value = new T();
            if (value is not IMessage message) return JsonSerializer.Deserialize<T>(bytes, Json)!;
            message.MergeFrom(bytes);
            return value;
        }
    }

    static readonly JsonSerializerOptions Json = new()
    {
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        Converters = { new MessageConverters() },
    };

    /// <summary>Messages inside a plain class are kept as their own bytes.</summary>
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
