using System.Text;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

// Caret, selection and keys. Places are indices into the text; a mark for a picture is stepped over as one character.
public sealed partial class InputField
{
    int _caret;
    int _anchor;
    string _composed = "";
    int _composedCaret;

    int First => Math.Min(_caret, _anchor);
    int Last => Math.Max(_caret, _anchor);

    public string Selected => _text[First..Last];

    internal void Write(string text)
    {
        _composed = "";
        if (!Usable) return;
        var fitting = new StringBuilder();
        foreach (var letter in text.ReplaceLineEndings("\n").EnumerateRunes())
            if (Accepts(letter)) fitting.Append(letter);
        if (fitting.Length == 0) return;
        string kept = _text[..First], rest = _text[Last..];
        string wanted = fitting.ToString();
        if (Limit > 0) wanted = Shortened(wanted, Limit - Count(kept + rest));
        if (wanted.Length < fitting.Length) Overfilled?.Invoke(Limit);
        if (wanted == "" && First == Last) return;
        Replace(kept + wanted + rest, kept.Length + wanted.Length, tells: true);
    }

    internal void Compose(string text, int caret) => (_composed, _composedCaret, _touched) = (text, caret, Clock.RealNow);

    /// <summary>Whatever the player does next, he means the text that he sees: what is being composed becomes part of it.</summary>
    /// <returns>False when the field can't take all of it, so that he sees another text now.</returns>
    internal bool Finish()
    {
        if (_composed == "") return true;
        string seen = Shown;
        Focus.Finished(_composed);
        Write(_composed);
        return _text == seen;
    }

    internal bool Press(KeyPressed e)
    {
        if (_composed != "") return true; // the keys belong to the input method
        bool control = e.Modifiers.HasFlag(KeyModifiers.Control), selects = e.Modifiers.HasFlag(KeyModifiers.Shift);
        _touched = Clock.RealNow;
        switch (e.Key)
        {
            case Key.Left: GoTo(control ? 0 : First < Last && !selects ? First : Step(_caret, -1), selects); break;
            case Key.Right: GoTo(control ? _text.Length : First < Last && !selects ? Last : Step(_caret, 1), selects); break;
            case Key.Up when ManyLines: GoTo(Vertically(-1), selects); break;
            case Key.Down when ManyLines: GoTo(Vertically(1), selects); break;
            case Key.Home: GoTo(0, selects); break;
            case Key.End: GoTo(_text.Length, selects); break;
            case Key.Backspace: Erase(-1); break;
            case Key.Delete: Erase(1); break;
            case Key.Enter when ManyLines: Write("\n"); break;
            case Key.Enter when Submitted != null: Submitted(_text); break;
            case Key.Escape when !ManyLines: // one line is soon typed again: the key closes what the field belongs to
                Focus.Set(null);
                return false;
            case Key.Enter or Key.Escape: Focus.Set(null); break;
            case Key.A when control: (_anchor, _caret) = (0, _text.Length); break;
            case Key.C when control: Copy(); break;
            case Key.X when control:
                if (Copy()) Erase(0);
                break;
            case Key.V when control: Write(Input.Clipboard.Text); break;
            // Letters arrive as text; keys like F12 are for the game.
            default: return e.Key is Key.Space or >= Key.A and <= Key.D9 && !control;
        }
        return true;
    }

    bool Accepts(Rune letter) => letter.Value == '\n' ? ManyLines
        : Kind == FieldKind.Digits ? letter.Value is >= '0' and <= '9'
        : !Rune.IsControl(letter);

    bool Copy()
    {
        if (First == Last || Kind == FieldKind.Password) return false;
        Input.Clipboard.Text = Selected;
        return true;
    }

    void GoTo(int place, bool selects)
    {
        _caret = place;
        if (!selects) _anchor = place;
    }

    /// <summary>The letters around the caret, up to the next sign or gap. A hidden text has neither.</summary>
    void MarkWord()
    {
        var marked = new MarkedText(_text, Marks);
        int first = marked.PlainOf(_caret), last = first;
        while (first > 0 && IsOfWord(marked.Plain[first - 1])) first--;
        while (last < marked.Plain.Length && IsOfWord(marked.Plain[last])) last++;
        (_anchor, _caret) = (marked.SourceOf(first), marked.SourceOf(last));
    }

    bool IsOfWord(char letter) => Kind == FieldKind.Password
        || letter != MarkedText.Picture && !char.IsPunctuation(letter) && !char.IsWhiteSpace(letter);

    void Erase(int way)
    {
        if (First == Last) _anchor = Step(_caret, way);
        if (First < Last) Replace(_text[..First] + _text[Last..], First, tells: true);
    }

    int Step(int place, int way)
    {
        var marked = new MarkedText(_text, Marks);
        int at = marked.PlainOf(place) + way;
        if (at > 0 && at < marked.Plain.Length && char.IsLowSurrogate(marked.Plain[at])) at += way;
        return marked.SourceOf(Math.Clamp(at, 0, marked.Plain.Length));
    }

    Markup Marks => ShowsPictures ? Markup.Pictures : Markup.None;

    int Count(string text) => new MarkedText(text, Marks).Plain.EnumerateRunes().Count();

    string Shortened(string text, int most)
    {
        var marked = new MarkedText(text, Marks);
        int at = 0;
        foreach (var letter in marked.Plain.EnumerateRunes())
        {
            if (most-- <= 0) break;
            at += letter.Utf16SequenceLength;
        }
        return text[..marked.SourceOf(at)];
    }
}
