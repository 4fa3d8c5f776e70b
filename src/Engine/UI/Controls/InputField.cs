using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

public enum FieldKind { Any, Digits, Password }

/// <summary>A field for writing. While it has the <see cref="Focus"/> it gets the keyboard and what an input method composes.</summary>
public sealed partial class InputField : Control
{
    string _text = "";
    string _proposal = "";

    /// <summary>Nothing was pressed since the field was chosen.</summary>
    bool _isFresh;

    /// <summary>The press has chosen a place, from which the pointer marks on.</summary>
    bool _marksOn;

    /// <summary>What was written so far, without what is still being composed. An unchanged text is no change.</summary>
    public string Text
    {
        get => _text;
        set
        {
            if (value != _text) Replace(value, value.Length, tells: true);
        }
    }

    /// <summary>Nothing stands in it, nor is anything being composed.</summary>
    public bool IsEmpty => Shown == "";

    /// <summary>Shown while the field is empty.</summary>
    public string Hint { get; set; } = "";

    /// <summary>The most characters; a picture counts as one. 0: no limit.</summary>
    public int Limit { get; set; }

    /// <summary>How the game tells that not all was written, because the field takes no more than so many characters.</summary>
    public static Action<int>? Overfilled { get; set; }

    public FieldKind Kind { get; set; }

    /// <summary>Enter begins a new line.</summary>
    public bool ManyLines { get; set; }

    /// <summary>Marks for pictures are shown as pictures.</summary>
    public bool ShowsPictures { get; set; }

    /// <summary>After each change, by the player or by code.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>The player has left the field.</summary>
    public Action<string>? Ended { get; set; }

    /// <summary>Enter in a field of one line. The field keeps the keyboard; without a handler it is left.</summary>
    public Action<string>? Submitted { get; set; }

    public bool HasFocus => Focus.Current == this;

    public override Takes Takes => Takes.Press | Takes.Drag;

    internal override bool Covers(SKRect grown, SKPoint point) => grown.Contains(point);

    protected override ControlState Own => HasFocus ? ControlState.Focused : ControlState.Normal;

    public void SetSilently(string text)
    {
        if (text != _text) Replace(text, text.Length, tells: false);
    }

    /// <summary>Shows a text that isn't the player's own. It is marked when he chooses the field: who types means another one.</summary>
    public void Propose(string text) => Text = _proposal = text;

    /// <summary>The player has written nothing of his own.</summary>
    public bool IsProposal => _text == _proposal;

    /// <summary>
    /// Takes the keyboard, with the caret behind the last character. A number is marked, as a proposal is.
    /// </summary>
    public void Select()
    {
        Focus.Set(this);
        Finish();
        CaretToEnd();
        if (Kind == FieldKind.Digits || IsProposal) _anchor = 0;
    }

    public void CaretToEnd() => _caret = _anchor = _text.Length;

    protected override void Enabled()
    {
        if (Node.Get<FieldText>() == null) Node.Add<FieldText>();
    }

    protected override void Disabled()
    {
        base.Disabled();
        if (HasFocus) Focus.Set(null);
    }

    protected override void StateChanged()
    {
        if (!Usable && HasFocus) Focus.Set(null);
    }

    protected override void Press(Pointer pointer)
    {
        Focus.Set(this);
        bool marksAll = Kind == FieldKind.Digits || _isFresh && IsProposal;
        (_isFresh, _marksOn) = (false, !marksAll && !pointer.IsSecondPress);
        if (marksAll) Select();
        else _caret = _anchor = IndexAt(pointer);
        if (!marksAll && pointer.IsSecondPress) MarkWord();
    }

    protected override void Drag(Pointer pointer)
    {
        if (HasFocus && _marksOn) _caret = IndexAt(pointer);
    }

    internal void Enter() => (_touched, _isFresh) = (Clock.RealNow, true);

    internal void Leave()
    {
        Finish();
        _anchor = _caret;
        Ended?.Invoke(_text);
    }

    void Replace(string text, int caret, bool tells)
    {
        _text = text;
        _caret = _anchor = Math.Clamp(caret, 0, text.Length);
        _touched = Clock.RealNow;
        _set = null;
        if (tells) Changed?.Invoke(text);
    }
}
