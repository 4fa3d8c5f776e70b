using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>The field that gets the keyboard.</summary>
public static class Focus
{
    static readonly List<InputField> s_fields = [];

    /// <summary>The word that a field has finished before the input method did, until that has told what it makes of it.</summary>
    static string? s_finished;

    public static InputField? Current { get; private set; }

    /// <summary>
    /// Where the present field has its caret, in pixels of the window; none when nobody writes. The host places the candidate window there.
    /// </summary>
    public static SKRect? Caret => Current?.CaretOnScreen;

    /// <summary>Counts the words that a field has finished before the input method did. The host ends them there as well.</summary>
    public static int WordsFinished { get; private set; }

    public static void Set(InputField? field)
    {
        if (field == Current) return;
        var before = Current;
        Current = null;
        before?.Leave();
        if (Current != null || field is not { Running: true, Usable: true }) return; // the field left may have chosen another
        Current = field;
        field.Enter();
    }

    internal static void Finished(string word) => (s_finished, WordsFinished) = (word, WordsFinished + 1);

    internal static void Write(string text)
    {
        // When it is told to end a word, one system forgets it and another enters it. The field has it already.
        if (text != s_finished) Current?.Write(text);
        s_finished = null;
    }

    internal static void Compose(string text, int caret)
    {
        if (text != "") s_finished = null;
        Current?.Compose(text, caret);
    }

    internal static bool Press(KeyPressed e)
    {
        s_finished = null;
        if (e.Key != Key.Tab) return Current?.Press(e) ?? false;
        if (Current == null) First()?.Select();
        else Next(e.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        return Current != null;
    }

    /// <summary>Of those that the mouse could choose, in front.</summary>
    static InputField? First() => NodeTree.Lasting.GetAll<InputField>()
        .Where(field => field is { Running: true, Usable: true } && HitTester.Reaches(field.Node))
        .GroupBy(field => field.Node.GetAbove<Canvas>()).MaxBy(fields => (fields.Key?.Rank, fields.Key?.Order))?.First();

    // The fields of one canvas in the order of the tree.
    static void Next(int step)
    {
        s_fields.Clear();
        foreach (var field in (Current!.Node.GetAbove<Canvas>()?.Node ?? Current.Node).GetAll<InputField>())
            if (field is { Running: true, Usable: true } && field.Node.Layer != Layers.HideUI) s_fields.Add(field);
        int at = s_fields.IndexOf(Current);
        if (at >= 0) s_fields[(at + step + s_fields.Count) % s_fields.Count].Select();
    }
}
