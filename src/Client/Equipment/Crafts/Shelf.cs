using Qingshi.Client.Items;

namespace Qingshi.Client.Equipment;

/// <summary>Something on a <see cref="Shelf"/>, and what a click on it does.</summary>
public sealed record ShelfEntry(int Item, bool IsChosen, Action Clicked)
{
    /// <summary>Tells it from others of its item; 0 where there is but one.</summary>
    public long Ul { get; init; }
    public EquipData? Piece { get; init; }
    public int Count { get; init; }
    public string Level { get; init; } = "";

    /// <summary>The piece carries the red dot that says that it can advance.</summary>
    public bool HasDot { get; init; }

    public static ShelfEntry Of(EquipData piece, bool isChosen, Action<EquipData> clicked) =>
        new(piece.EquipId, isChosen, () => clicked(piece)) { Ul = piece.Ul, Piece = piece };

    /// <summary>A list knows it by the thing, whatever has become of it.</summary>
    public bool Equals(ShelfEntry? other) => other != null && (Item, Ul) == (other.Item, other.Ul);

    public override int GetHashCode() => HashCode.Combine(Item, Ul);
}

/// <summary>The things among which a craft lets the player choose. Only the visible ones have cells.</summary>
public sealed class Shelf : ShelfBase
{
    const int Columns = 3;

    float Pitch => cell.Node.Box.Height + List.Space.Y;

    ScrollRectView List => list_sr.Node.Get<ScrollRectView>()!;

    /// <summary>The player keeps his place.</summary>
    /// <param name="entries">What there is.</param>
    /// <param name="none">What it says when there is nothing.</param>
    public void Show(IEnumerable<ShelfEntry> entries, string none)
    {
        ShelfEntry[] all = [.. entries];
        (none_obj.Active, none_txt.Text) = (all.Length == 0, none);
        Arrangement.Arrange(Node.GetAbove<UIViewBase>()!.Node);
        int rows = all.Length == 0 ? 0 : Math.Max((all.Length + Columns - 1) / Columns, (int)(list_sr.Node.Box.Height / Pitch));
        List.AsyncData(all.Concat(new ShelfEntry?[rows * Columns - all.Length]));
    }

    /// <summary>Scrolls to an entry by its place; without one, to the top.</summary>
    public void ScrollTo(int place = 0)
    {
        int row = place / Columns;
        bool inView = (row + 1) * Pitch <= list_sr.Node.Box.Height || row == 0;
        list_sr.Share = new(0, inView ? 1 : 1 - row / (List.Count / Columns - 1f));
    }
}

/// <summary>It is named after its item, so that the tutorial can point at it.</summary>
public sealed class ShelfCell : ShelfCellBase
{
    public ShelfEntry? Entry { get; private set; }

    public override void Init() => piece.Button.Clicked = OnClick;

    public override void OnClick() => Entry?.Clicked();

    public override void SetInfo(object? data)
    {
        Entry = (ShelfEntry?)data;
        if (Entry?.Piece is { } gear) piece.SetView(gear, Entry.HasDot);
        else piece.Clear();
        if (Entry is { Piece: null }) piece.icon.SetInfo(Entry.Item, Entry.Count);
        piece.SetSelectState(chosen_obj.Active = Entry is { IsChosen: true });
        (lv_txt.Text, name_txt.Text) = Entry == null ? ("", "") : (Entry.Level, ItemData.ConfigOf(Entry.Item).name);
        Node.Name = Entry == null ? "empty" : $"{Entry.Item}";
    }
}
