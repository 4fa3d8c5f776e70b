using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;
using Qingshi.Engine.Sound;
using Qingshi.Engine.UI;

namespace Qingshi.Engine.Assets;

/// <summary>
/// A zip file of assets. The last extension of a file in it says what the asset is, the rest is its name: "coin.png" is
/// the picture "coin", "main.lua.txt" the text "main.lua". For one thread at a time.
/// </summary>
public sealed class AssetBundle : IDisposable
{
    static readonly ConcurrentDictionary<string, Func<string, byte[], object>> Kinds = new()
    {
        [".txt"] = static (_, bytes) => Encoding.UTF8.GetString(bytes),
        [".wav"] = static (name, bytes) => SoundClip.Read(name, bytes),
        // Unpacked when it is first drawn.
        [".png"] = static (name, bytes) => new Sprite(SKImage.FromEncodedData(bytes) ?? throw new InvalidDataException($"Picture {name}: unreadable")) { Name = name },
        // A font file may hold several fonts: the first byte says which.
        [".font"] = static (name, bytes) => SKTypeface.FromData(SKData.CreateCopy(bytes.AsSpan(1)), bytes[0]) ?? throw new InvalidDataException($"Font {name}: unreadable"),
    };

    readonly ZipArchive _zip;
    readonly Dictionary<string, ZipArchiveEntry> _entries;
    readonly Dictionary<string, object> _taken = [];

    /// <summary>Adds a kind of asset: its extension, and what makes it of its name and bytes.</summary>
    public static void AddKind(string extension, Func<string, byte[], object> read) => Kinds[extension] = read;

    /// <exception cref="InvalidDataException">The file is no bundle.</exception>
    public AssetBundle(string path) : this(File.OpenRead(path)) { }

    public AssetBundle(Stream file)
    {
        try
        {
            _zip = new(file);
            _entries = _zip.Entries.ToDictionary(entry => Path.GetFileNameWithoutExtension(entry.Name));
        }
        catch (Exception failure)
        {
            file.Dispose();
            throw failure is ArgumentException ? new InvalidDataException("The bundle holds two assets of one name.", failure) : failure;
        }
    }

    public IEnumerable<string> Names => _entries.Keys;

    /// <summary>What the asset is made of; null when there is none of that name.</summary>
    public byte[]? Read(string name)
    {
        if (!_entries.TryGetValue(name, out var entry)) return null;
        var bytes = new byte[entry.Length];
        using var content = entry.Open();
        content.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>The asset of that name, the same object each time; null when there is none.</summary>
    public object? Load(string name)
    {
        if (_taken.TryGetValue(name, out var asset)) return asset;
        if (Read(name) is not { } bytes) return null;
        var entry = _entries[name];
        string extension = Path.GetExtension(entry.Name);
        return _taken[name] = Kinds.TryGetValue(extension, out var read) ? read(name, bytes) : throw new InvalidDataException($"Asset {entry.Name}: nothing reads {extension}");
    }

    public T? Load<T>(string name) where T : class => Load(name) as T;

    public IEnumerable<(string Name, T Asset)> LoadAll<T>() where T : class
    {
        foreach (string name in _entries.Keys)
            if (Load(name) is T asset) yield return (name, asset);
    }

    /// <summary>Closes the file. What was taken from it lives as long as somebody uses it.</summary>
    public void Dispose() => _zip.Dispose();
}
