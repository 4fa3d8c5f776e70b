using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>A picture that a sprite id stands for, and how it is drawn: a kind of drawing and its words.</summary>
public sealed record Picture(int Id, string Bundle, string Drawing)
{
    public string Name => "s" + Id;
}

/// <summary>A figure, view, map or effect that a resource id stands for. The height is that of a figure.</summary>
public sealed record Asset(int Id, string Bundle, string Path, float Height = 0);

/// <summary>The tables while they are being made, with the pictures and assets that their rows name.</summary>
public sealed class TableSet
{
    const int FirstIcon = 29000, FirstPage = 95000;

    readonly Dictionary<string, string> _texts = [];
    readonly Dictionary<int, Picture> _pictures = [];
    readonly Dictionary<int, Asset> _assets = [];
    readonly Dictionary<string, int> _icons = [], _pages = [];

    public IReadOnlyDictionary<string, string> Texts => _texts;

    /// <summary>Serves a store straight from the sheets: new JsonMgr(GameTables.Make().Read).</summary>
    public string? Read(string name) => _texts.GetValueOrDefault(name);

    public IReadOnlyCollection<Picture> Pictures => _pictures.Values;
    public IReadOnlyCollection<Asset> Assets => _assets.Values;

    public void Add<T>(string table, IEnumerable<T> rows) => AddText(table, TableText.Write(rows));

    public void AddText(string name, string text)
    {
        if (!_texts.TryAdd(name, text)) throw new ArgumentException($"The table {name} is made twice.");
    }

    /// <summary>Names a picture and gives its id back. It may be named again, but only as the same.</summary>
    /// <exception cref="ContentException">The id stands for another picture already.</exception>
    public int Picture(int id, string bundle, string drawing)
    {
        if (!_pictures.TryAdd(id, new Picture(id, $"sprite_ui_{bundle}.uab", drawing)) && _pictures[id].Drawing != drawing)
            throw new ContentException("pictures", $"id {id}", $"stands for both \"{_pictures[id].Drawing}\" and \"{drawing}\"");
        return id;
    }

    /// <summary>An icon that nobody knows by number: each name gets the next free id.</summary>
    public int Icon(string name)
    {
        if (!_icons.TryGetValue(name, out int id)) _icons.Add(name, id = Picture(FirstIcon + _icons.Count, "icon_common", $"icon {name}"));
        return id;
    }

    /// <summary>A page that is shown inside a screen, by the name of its view.</summary>
    public int Page(string view)
    {
        if (!_pages.TryGetValue(view, out int id)) _pages.Add(view, id = Asset(FirstPage + _pages.Count, "view", view));
        return id;
    }

    /// <summary>Names an asset and gives its id back. It may be named again, but only as the same.</summary>
    /// <exception cref="ContentException">The id stands for another asset already.</exception>
    public int Asset(int id, string bundle, string path, float height = 0)
    {
        if (!_assets.TryAdd(id, new Asset(id, bundle + ".uab", path, height)) && _assets[id].Path != path)
            throw new ContentException("resources", $"id {id}", $"stands for both {_assets[id].Path} and {path}");
        return id;
    }
}
