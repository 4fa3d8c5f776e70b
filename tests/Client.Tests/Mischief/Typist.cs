using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>
/// Presses keys on every screen, to go on, to leave and while he writes. None of them may do anything for good.
/// </summary>
/// <param name="comeBack">Leads him to the screen that he is trying, from wherever a key has led him.</param>
sealed class Typist(PlayWorld game, Func<bool> comeBack)
{
    const double Moment = 1.5;

    const string Written = "12";

    /// <summary>The pairs switch the input method on, write wide letters, fill the screen in other games and leave this one.</summary>
    static readonly (KeyModifiers With, Key Key)[] s_whileWriting =
    [
        (KeyModifiers.Control, Key.Space), (KeyModifiers.Shift, Key.Space), (KeyModifiers.Alt, Key.Enter), (KeyModifiers.Alt, Key.Escape),
        (KeyModifiers.None, Key.Tab), (KeyModifiers.None, Key.Escape),
    ];

    readonly HashSet<string> _known = [];
    string _name = "", _here = "", _gone = "";

    public int Screens => _known.Count;

    /// <summary>What a key has done unasked, by the way to the screen.</summary>
    public SortedSet<string> Unasked { get; } = new(StringComparer.Ordinal);

    static UIFace Face => UIFace.GetSingleton();

    static UIViewBase Front =>
        Face.GetCtrl(Face.OpenList.Last(screen => screen is not (UIID.Navicat or UIID.Notice or UIID.Tips)))!.GetView()!;

    static string Title => Front is TipView question ? question.content_txt.Text.ReplaceLineEndings(" ") : Front.config.Title;

    /// <summary>Without those in lists.</summary>
    static IEnumerable<Node> Buttons => Front.Node.GetAll<Button>()
        .Where(button => button.Running && button.Node.GetAbove<ScrollView>() == null).Select(button => button.Node);

    static InputField[] Fields =>
        [.. Front.Node.GetAll<InputField>().Where(line => line is { Running: true, Usable: true } && HitTester.Reaches(line.Node))];

    /// <summary>What can be answered here, whatever the numbers are.</summary>
    static string Here =>
        string.Concat(Buttons.Select(button => button.Path).Distinct().Prepend(Title).SelectMany(words => words.Where(char.IsLetter)));

    /// <summary>Grows with whatever the server writes down. A mere question adds nothing.</summary>
    long Kept => game.OnWorld(world => world.Database.Query("SELECT total_changes()", row => row.GetInt64(0)).Single());

    public void Try(string way)
    {
        string here = Here;
        if (!_known.Add(here)) return;
        (_name, _here) = ($"{way} ({Title})", here);
        Leave();
        GoOn();
        Write();
        Return();
    }

    void Leave()
    {
        bool left = false;
        foreach (var key in new[] { Key.Tab, Key.Escape, Key.Escape })
        {
            if (Does(key)) Note($"{key} does something for good.");
            left |= Here != _here;
        }
        if (left) return;
        game.Wait(2 * Moment); // some shows end by themselves
        Does(Key.Escape);
        if (Here == _here) Note("Escape doesn't lead out.");
    }

    /// <summary>As one who turns the pages of a talk, and doesn't see at once what has come after it.</summary>
    void GoOn()
    {
        foreach (var key in new[] { Key.Space, Key.Enter })
        {
            if (!Return()) return;
            for (int i = 0; i < 3; i++, game.Wait(Moment))
                if (Does(key)) Note($"{key} does something for good.");
        }
    }

    /// <summary>What he writes stays, whatever key he uses for it; but one line is soon written again after an Escape.</summary>
    void Write()
    {
        for (int i = 0; Return() && i < Fields.Length; i++)
        {
            game.Wait(Moment);
            foreach (var (with, key) in s_whileWriting)
            {
                if (!Return()) return;
                var fields = Fields;
                foreach (var line in fields) line.Text = Written;
                fields[i].Select();
                bool closes = (with, key) == (KeyModifiers.None, Key.Escape);
                int[] kept = [.. fields.Index().Where(line => line.Item.ManyLines || !closes).Select(line => line.Index)];
                string name = with == KeyModifiers.None ? $"{key}" : $"{with}+{key}";
                if (Does(key, with) || closes && Does(key)) Note($"{name} answers while he writes.");
                if (Return() && kept.Any(line => !Fields[line].Text.Contains(Written))) Note($"{name} takes away what he has written.");
            }
        }
    }

    /// <summary>Whether that does something for good. Time stands still meanwhile, so that nothing else does.</summary>
    bool Does(Key key, KeyModifiers with = KeyModifiers.None)
    {
        game.StandStill();
        long before = Kept;
        Input.Post(new KeyPressed(key, with));
        Input.Post(new KeyReleased(key));
        game.StandStill();
        game.StandStill();
        bool does = Kept > before;
        game.Wait(.2);
        game.Until(() => !SceneMgr.Instance.IsLoadingScene && !CanvasView.Instance.IsWaiting);
        return does;
    }

    /// <summary>What he has used up is there again if he doesn't find his way without it.</summary>
    bool Return()
    {
        if (Here == _here) return true;
        if (_gone == _here) return false;
        if (comeBack() && Here == _here) return true;
        game.GoBack();
        if (comeBack() && Here == _here) return true;
        _gone = _here;
        return false;
    }

    void Note(string what) => Unasked.Add($"{_name}: {what}");
}
