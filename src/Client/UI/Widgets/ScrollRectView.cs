using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>A cell of a list: its class fills the cell with one item of the data.</summary>
public abstract class INodeView : Component
{
    /// <summary>Once, when the cell was made.</summary>
    public virtual void Init() { }
    public virtual void OnClick() { }
    public virtual void SetInfo(object? data) { }
}

/// <summary>Compares two items of a list's data.</summary>
public delegate int ScrollViewCompare(object? a, object? b);

/// <summary>
/// A list or grid that scrolls. It makes cells only for what its window shows and fills them again while they move, so
/// that a list of a thousand items costs as much as one of ten.
/// </summary>
public sealed class ScrollRectView : Component
{
    readonly List<INodeView> _cells = [];
    readonly List<object?> _items = [];
    readonly List<int> _shown = []; // the item that each cell holds, -1 for none
    int _columns = 1;

    public Node ViewPort { get; set; } = null!;
    public Node NodeList { get; set; } = null!;
    public INodeView NodePrefab { get; set; } = null!;

    /// <summary>True scrolls sideways.</summary>
    public bool HorizontalOrVertical { get; set; } = true;

    /// <summary>Whether the window's own ground is drawn; it cuts the cells either way.</summary>
    public bool ShowMask { get; set; } = true;

    /// <summary>Columns of a grid; below 1 the cells stand in one line along the scroll direction.</summary>
    public int XMax { get; set; }
    public Vector2 Space { get; set; }
    public ScrollViewCompare? Comparer { get; set; }

    /// <summary>The cells that are alive now.</summary>
    public IReadOnlyList<INodeView> Cells => _cells;
    public int Count => _items.Count;

    Vector2 CellSize => NodePrefab.Node.Box.Size;

    protected override void Created()
    {
        if (ViewPort == null || NodeList == null || NodePrefab == null)
        {
            Log.Error("ScrollRectView check failed");
            return;
        }
        var scroll = Node.GetOrAdd<ScrollView>();
        (scroll.Content, scroll.Sideways, scroll.Upright) = (NodeList, HorizontalOrVertical, !HorizontalOrVertical);
        NodeList.Box.Pivot = new(.5f, 1);
        if (!ShowMask) ViewPort.Get<Visual>()?.Alpha = 0;
    }

    /// <summary>Takes over cells that stand in the list already; they are used before any is made.</summary>
    public void PreGenerate(IEnumerable<INodeView>? cells)
    {
        if (cells == null) Log.Error("ScrollRectView.PreGenerate, param is null");
        else if (_cells.Count > 0) Log.Error("ScrollRectView.PreGenerate, buffer is not empty");
        else
            foreach (var cell in cells) Adopt(cell);
    }

    /// <summary>
    /// Shows other data. The list stays scrolled as far as it was, and each cell keeps its item: a click does what the player saw when
    /// he pressed, or nothing.
    /// </summary>
    public void AsyncData(IEnumerable<object?> data)
    {
        object?[] before = [.. _items];
        _items.Clear();
        _items.AddRange(data);
        if (Comparer != null) _items.Sort((a, b) => Comparer(a, b));
        int count = _items.Count;
        _columns = XMax >= 1 ? Math.Min(count, XMax) : HorizontalOrVertical ? count : 1;
        int rows = _columns == 0 ? 0 : (count + _columns - 1) / _columns;
        NodeList.Box.Size = Space + new Vector2(_columns, rows) * (CellSize + Space);
        Keep(before);
        Fill();
    }

    /// <summary>A cell whose item is gone stays at its place, where that is free, unless the player has his hand on it.</summary>
    void Keep(object?[] before)
    {
        int[] places = [.. _shown];
        for (int i = 0; i < places.Length; i++)
        {
            int item = places[i] < 0 ? -1 : IsAt(places[i], before[places[i]]) ? places[i] : _items.IndexOf(before[places[i]]);
            _shown[i] = _shown.IndexOf(item, 0, i) < 0 ? item : -1;
        }
        for (int i = 0; i < places.Length; i++)
        {
            if (IsFree(i) && places[i] < _items.Count && !_shown.Contains(places[i])) _shown[i] = places[i];
            if (_shown[i] >= 0) Place(i);
        }
    }

    bool IsAt(int place, object? item) => place < _items.Count && Equals(_items[place], item);

    protected override void Frame()
    {
        if (_items.Count > 0) Fill();
    }

    // Cells whose place has left the window go to the places that have entered it.
    void Fill()
    {
        var (from, to) = Visible();
        for (int i = 0; i < _cells.Count; i++)
        {
            if (_shown[i] < 0 || _shown[i] >= from && _shown[i] < to) continue;
            _shown[i] = -1;
        }
        int free = 0;
        for (int item = from; item < to; item++)
        {
            if (_shown.Contains(item)) continue;
            while (free < _cells.Count && !IsFree(free)) free++;
            if (free == _cells.Count) Make();
            _shown[free] = item;
            Place(free);
        }
        for (int i = 0; i < _cells.Count; i++)
            if (_shown[i] < 0) _cells[i].Node.Active = false;
    }

    bool IsFree(int i) => _shown[i] < 0 && !Input.Holds(_cells[i].Node);

    void Place(int i)
    {
        var cell = _cells[i];
        cell.Node.Active = true;
        cell.Node.Box.Position = PlaceOf(_shown[i]);
        cell.SetInfo(_items[_shown[i]]);
    }

    // One line more on either side, so that nothing appears late.
    (int From, int To) Visible()
    {
        if (HorizontalOrVertical && XMax >= 1) return (0, _items.Count);
        var window = ViewPort.Box.Size;
        var moved = NodeList.Box.Position;
        var pitch = CellSize + Space;
        bool sideways = HorizontalOrVertical;
        float offset = sideways ? -moved.X - (window.X - NodeList.Box.Width) / 2 : moved.Y;
        float step = sideways ? pitch.X : pitch.Y;
        int perLine = sideways ? 1 : Math.Max(1, _columns);
        int first = Math.Max(0, (int)(offset / step) - 1);
        int lines = (int)MathF.Ceiling((sideways ? window.X : window.Y) / step) + 3;
        return (Math.Min(_items.Count, first * perLine), Math.Min(_items.Count, (first + lines) * perLine));
    }

    /// <summary>The middle of a cell, seen from the middle of the content.</summary>
    Vector2 PlaceOf(int item)
    {
        var at = new Vector2(item % _columns, item / _columns);
        var place = (at + Vector2.One) * Space + (at + new Vector2(.5f)) * CellSize - NodeList.Box.Size / 2;
        return place with { Y = -place.Y };
    }

    void Make()
    {
        var cell = NodePrefab.Node.Clone(NodeList).Get<INodeView>()!;
        cell.Init();
        Adopt(cell);
    }

    void Adopt(INodeView cell)
    {
        EventListener.Get(cell).OnClick = _ => cell.OnClick();
        _cells.Add(cell);
        _shown.Add(-1);
    }
}
