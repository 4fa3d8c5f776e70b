namespace Qingshi.Server.Core;

/// <summary>The kept state of one owner, a player or the world: one record per type, loaded on first use.</summary>
public abstract class Parts
{
    readonly Database _database;
    readonly uint _owner;
    readonly Dictionary<Type, Record> _records = [];
    readonly HashSet<Record> _used;

    private protected Parts(Database database, uint owner, HashSet<Record> used) => (_database, _owner, _used) = (database, owner, used);

    /// <summary>
    /// The owner's T, a class marked <see cref="KeptAttribute"/>, made new when there is none. Changes are kept when the request succeeds.
    /// </summary>
    public T Part<T>() where T : class, new()
    {
        var record = Find<T>();
        var value = (T)record.Value;
        _used.Add(record);
        return value;
    }

    /// <summary>As <see cref="Part{T}"/>, for questions that are asked of everybody: a change to it wouldn't be kept.</summary>
    private protected T Look<T>() where T : class, new() => (T)Find<T>().Value;

    Record Find<T>() where T : class, new()
    {
        if (!_records.TryGetValue(typeof(T), out var record))
            _records[typeof(T)] = record = new(_database, _owner, Shape.Of(typeof(T)), () => new T());
        return record;
    }

    internal sealed class Record(Database database, uint owner, Shape shape, Func<object> make)
    {
        Stored? _saved = database.Load(owner, shape.Name);
        Stored? _saving;
        object? _value;

        public object Value => _value ??= _saved == null ? make() : shape.Read(_saved);

        /// <summary>Writes the value if it differs from what is on disk, and says whether it did.</summary>
        public bool Save()
        {
            _saving = new(shape.Version, shape.Write(Value));
            if (_saved?.Version == shape.Version && _saving.Data.AsSpan().SequenceEqual(_saved.Data)) return false;
            database.Save(owner, shape.Name, _saving);
            return true;
        }

        /// <summary>The value is on disk now.</summary>
        public void Saved() => _saved = _saving;

        /// <summary>Back to what is on disk.</summary>
        public void Restore() => _value = null;
    }
}
