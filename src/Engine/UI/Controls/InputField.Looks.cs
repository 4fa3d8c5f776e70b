using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

// How the text lies in the field: what is being composed stands at the caret, and a long text is moved until the caret is seen.
public sealed partial class InputField
{
    const float Margin = 16, CaretWidth = 2.5f, CaretHeight = 32;
    const double Blink = .53;

    /// <summary>Of the line under what is being composed: its distance from the middle of the letters, by their size.</summary>
    const float LineUnder = .62f, LineWidth = 2;

    static readonly Style s_caret = Styles.Get("caret"), s_marked = Styles.Get("marked");
    static readonly SKColor s_faint = Styles.Text("faint").Colour;

    Paragraph? _set;
    Paragraph? _hint;
    (string, TextStyle, float, string) _setFor;
    SKRect _room;
    Vector2 _shift;
    double _touched;

    /// <summary>With the line under what is being composed, in pixels of the window.</summary>
    internal SKRect CaretOnScreen
    {
        get
        {
            var place = CaretPlace(Flat.Area(Node.Box.Size, Node.Box.Pivot, 0, 0));
            float under = Math.Max(CaretHeight / 2, Letters.Size * LineUnder + LineWidth);
            return Display.PixelsOf(Flat.Matrix(Node.ToWorld)
                .MapRect(new(place.X, place.Y - CaretHeight / 2, place.X + CaretWidth, place.Y + under)));
        }
    }

    TextStyle Letters => Surface.LettersAt(Node) is var letters && ManyLines
        ? letters.Vertical == VerticalAlign.Top ? letters : _top ??= letters with { Vertical = VerticalAlign.Top } : letters;

    TextStyle? _top;

    /// <summary>What is being composed stands in the place of what is marked.</summary>
    string Shown => _composed == "" ? _text : _text[..First] + _composed + _text[Last..];

    void Paint(Painter painter, SKRect area)
    {
        var letters = Letters;
        Set(area, letters);
        var canvas = painter.Canvas;
        int saved = canvas.Save();
        canvas.ClipRect(new(_room.Left - 2, area.Top + 3, _room.Right + 4, area.Bottom - 3));
        var caret = CaretPlace(area);
        var shown = _room;
        shown.Offset(-_shift.X, -_shift.Y);
        if (HasFocus && First < Last && _composed == "") PaintSelection(painter, shown, letters);
        if (_text.Length + _composed.Length > 0) _set!.Paint(painter, shown);
        else _hint?.Paint(painter, _room, s_faint);
        if (_composed != "") PaintComposed(painter, shown, letters);
        if (HasFocus && (Clock.RealNow - _touched) % (2 * Blink) < Blink)
            s_caret.Draw(canvas, SKRect.Create(caret.X, caret.Y - CaretHeight / 2, CaretWidth, CaretHeight));
        canvas.RestoreToCount(saved);
    }

    void Set(SKRect area, TextStyle letters)
    {
        _room = SKRect.Create(area.Left + Margin, area.Top + (ManyLines ? Margin / 2 : 0), area.Width - 2 * Margin,
            area.Height - (ManyLines ? Margin : 0));
        var wanted = (Text: Shown, letters, Width: ManyLines ? _room.Width : float.PositiveInfinity, Hint);
        if (_set != null && _setFor == wanted) return;
        _setFor = wanted;
        _set = new(Kind == FieldKind.Password ? new('●', wanted.Text.Length) : wanted.Text, letters, wanted.Width, Marks);
        _hint = Hint == "" ? null : new(Hint, letters, wanted.Width, Markup.None);
    }

    SKPoint CaretPlace(SKRect area)
    {
        Set(area, Letters);
        var place = _set!.Caret(_composed == "" ? _caret : First + _composedCaret, _room);
        float across = ManyLines || _set.Width <= _room.Width ? 0
            : Math.Clamp(_shift.X, place.X - _room.Right + CaretWidth, place.X - _room.Left);
        float down = !ManyLines || _set.Height <= _room.Height ? 0
            : Math.Clamp(_shift.Y, place.Y - _room.Bottom + CaretHeight / 2, place.Y - _room.Top - CaretHeight / 2);
        _shift = new(across, down);
        return new(place.X - across, place.Y - down);
    }

    void PaintSelection(Painter painter, SKRect room, TextStyle letters)
    {
        var (from, to) = (_set!.Caret(First, room), _set.Caret(Last, room));
        for (float y = from.Y; y <= to.Y + 1; y += letters.Line)
        {
            float left = y == from.Y ? from.X : room.Left, right = y >= to.Y - 1 ? to.X : room.Right;
            s_marked.Draw(painter.Canvas, new(left, y - CaretHeight / 2, right, y + CaretHeight / 2));
        }
    }

    void PaintComposed(Painter painter, SKRect room, TextStyle letters)
    {
        var (from, to) = (_set!.Caret(First, room), _set.Caret(First + _composed.Length, room));
        float right = to.Y > from.Y ? room.Right : to.X, under = from.Y + letters.Size * LineUnder;
        painter.Fill(new(from.X, under, right, under + LineWidth), s_faint);
    }

    int IndexAt(Pointer pointer)
    {
        var point = pointer.In(Node);
        CaretPlace(Flat.Area(Node.Box.Size, Node.Box.Pivot, 0, 0));
        return Math.Min(_text.Length, _set!.IndexAt(new(point.X + _shift.X, _shift.Y - point.Y), _room));
    }

    int Vertically(int lines)
    {
        var caret = CaretPlace(Flat.Area(Node.Box.Size, Node.Box.Pivot, 0, 0));
        return _set!.IndexAt(new(caret.X + _shift.X, caret.Y + _shift.Y + lines * Letters.Line), _room);
    }

    /// <summary>Draws the field's text over its ground.</summary>
    sealed class FieldText : Visual
    {
        InputField? _field;

        public override bool TakesHits { get; set; }

        protected internal override bool HasCover => true;

        protected internal override void Paint(Painter painter, SKRect area) { }

        protected internal override void PaintCover(Painter painter, SKRect area) =>
            (_field ??= Node.Get<InputField>())?.Paint(painter, area);
    }
}
