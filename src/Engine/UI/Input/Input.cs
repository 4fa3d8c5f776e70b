using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>The text that is shared with other programs.</summary>
public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>
/// The queue of what the player did. It is handled once a frame, event by event in order, so that nothing is lost on a slow
/// frame.
/// </summary>
public static class Input
{
    sealed class OwnClipboard : IClipboard
    {
        public string Text { get; set; } = "";
    }

    /// <summary>Seconds after which a hand no longer taps on and on.</summary>
    const double Breath = 1.2;

    static readonly Queue<InputEvent> s_queue = new();
    static readonly HashSet<Key> s_down = [];
    static readonly List<Pointer> s_pointers = [new(0)];

    static double s_lastTap = double.NegativeInfinity;
    static int s_taps;
    static bool s_isSurprised;

    static Input() => NodeTree.Emptied += Reset;

    /// <summary>The system's, once a window sets it.</summary>
    public static IClipboard Clipboard { get; set; } = new OwnClipboard();

    /// <summary>The mouse, or whatever the player points with.</summary>
    public static Pointer Mouse => s_pointers[0];

    public static KeyModifiers Modifiers { get; private set; }

    /// <summary>Shift and its like don't count: an input method may keep their release to itself.</summary>
    public static bool IsAnyKeyDown => s_down.Count > 0;

    /// <summary>Counts what the player did with the hand: whatever it has changed, it did so by then.</summary>
    public static long Deeds { get; private set; }

    /// <summary>Keys that no focused field has taken.</summary>
    public static event Action<KeyPressed>? KeyDown;

    /// <summary>What the player has clicked last, while his hand still rests there.</summary>
    public static Node? LastClicked => s_pointers.Find(static pointer => pointer.LastClicked != null)?.LastClicked;

    /// <summary>Whether any pointer <see cref="Pointer.Holds"/> the node.</summary>
    public static bool Holds(Node node)
    {
        foreach (var pointer in s_pointers)
            if (pointer.Holds(node)) return true;
        return false;
    }

    /// <summary>Whether the player points at the node, or <see cref="Holds"/> it.</summary>
    public static bool IsAt(Node node) => Holds(node) || s_pointers.Exists(pointer => pointer.Over?.IsWithin(node) == true);

    /// <summary>
    /// What shows now has come by itself. Whoever taps on and on, wherever, means what was there before: none of his taps counts until he
    /// has paused.
    /// </summary>
    public static void Surprise()
    {
        if (TapsOn && s_taps > 1) (s_isSurprised, s_taps, s_lastTap) = (true, 0, Clock.RealNow);
    }

    static bool TapsOn => Clock.RealNow - s_lastTap < Breath;

    public static void Post(InputEvent what) => s_queue.Enqueue(what);

    /// <summary>Handles what has come since the last frame. <see cref="Display.Frame"/> calls it.</summary>
    public static void Handle()
    {
        for (int left = s_queue.Count; left > 0; left--)
        {
            var next = s_queue.Dequeue();
            try { Handle(next); }
            catch (Exception failure) { Log.Failure(next.GetType().Name, failure); }
            if (next is not (PointerMoved or PointerLeft)) Deeds++;
        }
        for (int i = 0; i < s_pointers.Count; i++)
        {
            try { s_pointers[i].Rest(); }
            catch (Exception failure) { Log.Failure("pointer", failure); }
        }
        if (Focus.Current is { Node.Layer: Layers.HideUI }) Focus.Set(null);
    }

    /// <summary>Forgets everything that is pressed, focused or waiting.</summary>
    public static void Reset()
    {
        s_queue.Clear();
        Focus.Set(null);
        Release();
        s_pointers.Clear();
        s_pointers.Add(new(0));
        KeyDown = null;
        (s_lastTap, s_taps, s_isSurprised) = (double.NegativeInfinity, 0, false);
    }

    static void Handle(InputEvent what)
    {
        switch (what)
        {
            case PointerMoved e: PointerAt(new(e.X, e.Y), e.Touch).Move(new(e.X, e.Y)); break;
            case PointerPressed e:
                var pointer = PointerAt(new(e.X, e.Y), e.Touch);
                if (IsInVain()) break;
                // He hasn't seen yet what would count. But wherever he writes on, nothing counts yet.
                if (Focus.Current?.Finish() == false && !pointer.IsToWrite(new(e.X, e.Y))) break;
                pointer.Press(new(e.X, e.Y), e.Button);
                break;
            case PointerReleased e: PointerOf(e.Touch).Release(new(e.X, e.Y), e.Button); break;
            case PointerLeft e: PointerOf(e.Touch).Leave(); break;
            case WheelTurned e: Mouse.Wheel(new(e.X, e.Y), new(e.Right, e.Up)); break;
            case KeyPressed e:
                if (e.Key != Key.Other) s_down.Add(e.Key);
                Modifiers = e.Modifiers;
                if (!IsForSystem(e) && !EndsWord(e) && !Focus.Press(e)) KeyDown?.Invoke(e);
                break;
            case KeyReleased e: s_down.Remove(e.Key); break;
            case TextEntered e:
                Wish.End();
                Focus.Write(e.Text);
                break;
            case TextComposed e: Focus.Compose(e.Text, e.Caret < 0 ? e.Text.Length : Math.Min(e.Caret, e.Text.Length)); break;
            case FocusLost:
                Focus.Current?.Finish();
                Release();
                break;
            case WindowResized e: Display.Resize(e.Width, e.Height); break;
        }
    }

    /// <summary>A tap that was meant for what lay there before a <see cref="Surprise"/>.</summary>
    static bool IsInVain()
    {
        (s_taps, s_isSurprised) = TapsOn ? (s_taps + 1, s_isSurprised) : (1, false);
        s_lastTap = Clock.RealNow;
        if (s_isSurprised && s_taps % Control.ManyClicks == 0) Control.Hurried?.Invoke();
        return s_isSurprised;
    }

    /// <summary>They switch the input method, fill the screen or lead to another window, and mean nobody in the game.</summary>
    static bool IsForSystem(KeyPressed e) => e.Key is Key.Enter or Key.Escape or Key.Tab or Key.Space
        && (e.Modifiers & (KeyModifiers.Control | KeyModifiers.Alt)) != 0;

    /// <summary>Some systems tell also of the Enter by which a word was ended, just before the word itself.</summary>
    static bool EndsWord(KeyPressed e) => e.Key == Key.Enter && s_queue.TryPeek(out var next) && next is TextEntered;

    static void Release()
    {
        s_down.Clear();
        Modifiers = KeyModifiers.None;
        for (int i = 0; i < s_pointers.Count; i++) s_pointers[i].Cancel();
    }

    /// <summary>The player points there now, and so rests nowhere else.</summary>
    static Pointer PointerAt(Vector2 pixel, int touch)
    {
        var pointer = PointerOf(touch);
        for (int i = 0; i < s_pointers.Count; i++)
            if (s_pointers[i] != pointer && !s_pointers[i].IsDown && !s_pointers[i].IsNear(pixel)) s_pointers[i].Leave();
        return pointer;
    }

    /// <summary>A finger that was lifted rests where it was, as a mouse does, and the next touch goes on from there.</summary>
    static Pointer PointerOf(int touch)
    {
        var pointer = s_pointers.Find(known => known.Touch == touch) ?? s_pointers.Find(known => known is { Touch: not 0, IsDown: false });
        if (pointer == null) s_pointers.Add(pointer = new(touch));
        pointer.Touch = touch;
        return pointer;
    }
}
