using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Limits;

/// <summary>What was pressed, whether it looked usable, what the player was told, and whether a screen came.</summary>
/// <param name="Way">How he had come there.</param>
sealed record Press(string Button, bool Usable, string Told, bool Leads, string Way);

/// <summary>Presses each kind of thing on a screen, and then on those behind it.</summary>
/// <param name="game">The player stands in his city.</param>
/// <param name="begin">Called whenever he sets out from there.</param>
/// <param name="look">Called for each state of a screen, with the way to it.</param>
/// <param name="judge">Called for each press.</param>
sealed class Walk(PlayWorld game, Action begin, Action<string> look, Action<Press> judge)
{
    const int Deepest = 3, MostOfAKind = 5;

    /// <summary>These would end the walk.</summary>
    static readonly string[] s_never = ["登出", "解散軍團", "吹響號角"];

    /// <summary>What they show depends on who has opened them.</summary>
    static readonly UIID[] s_questions = [UIID.Tip, UIID.UseItem, UIID.SaleItem];

    readonly HashSet<string> _pressed = [], _found = [];
    readonly Dictionary<string, int> _kinds = [];
    (Action Open, Step[] Way) _here = (() => { }, []);

    readonly record struct Step(string Path, string Label);

    static UIFace Face => UIFace.GetSingleton();

    static UIID[] Open => [.. Face.OpenList.Where(screen => screen is not (UIID.Navicat or UIID.Notice))];

    public static UIViewBase Front => Face.GetCtrl(Open[^1])!.GetView()!;

    static bool IsInCity => SceneMgr.Instance.SceneName == Scene.Main;

    /// <summary>Tabs come last: what one of them shows is tried before the next.</summary>
    static IEnumerable<Control> Controls =>
        Front.Node.GetAll<Control>().Where(control => control.Running).OrderBy(control => control is Toggle);

    static IEnumerable<Label> Notices => CanvasView.Instance.Node.GetAll<PopTextMgr>().SelectMany(notices => notices.Node.GetAll<Label>());

    public void Through(string start, Action open)
    {
        var ways = new Queue<Step[]>([[]]);
        while (ways.TryDequeue(out var way))
        {
            string told = string.Join(" > ", way.Select(NameOf).Prepend(start));
            while (Explore(open, way, told, ways)) { }
        }
    }

    /// <summary>Whoever has left a state while he looked at it comes back to it by the same way.</summary>
    public bool Return() => SetOut(_here.Open, _here.Way);

    /// <summary>Until nothing new is left, or a press has led elsewhere. False when there was nothing new.</summary>
    bool Explore(Action open, Step[] way, string told, Queue<Step[]> ways)
    {
        if (!SetOut(open, way)) return false;
        var (here, tabs, presses) = (Open, way.ToList(), 0);
        string opener = s_questions.Contains(here[^1]) ? way[^1].Path : "";
        _here = (open, way);
        look(told);
        if (!IsInCity || !Open.SequenceEqual(here)) return true;
        for (; Next(opener) is { } target; presses++)
        {
            var (step, usable, isTab) = (StepTo(target), target.Usable, target is Toggle);
            foreach (var old in Notices) old.Text = "";
            Click(target);
            UIID[] opened = [.. Open.Except(here)];
            judge(new(NameOf(step), usable, string.Concat(Notices.Select(notice => notice.Text)), opened.Length > 0 || !IsInCity, told));
            if (isTab) tabs.Add(step);
            if (opened.Length == 0)
            {
                _here = (open, isTab ? [.. tabs] : [.. tabs, step]);
                look($"{told} > {NameOf(step)}");
            }
            else
            {
                string goal = $"{opened[^1]} {(s_questions.Contains(opened[^1]) ? step.Path : "")}";
                if (way.Length < Deepest && _found.Add(goal)) ways.Enqueue([.. tabs, step]);
                foreach (var screen in opened.Reverse()) Face.Close(screen);
                game.Wait(.3);
            }
            if (!IsInCity || !Open.SequenceEqual(here)) return true;
        }
        return presses > 0;
    }

    bool SetOut(Action open, Step[] way)
    {
        if (!IsInCity)
        {
            SceneMgr.Instance.LoadScene(Scene.Main);
            game.WaitForScene(Scene.Main);
        }
        Face.GoHome();
        Face.RelsaseUI(); // a page would show the tab that he has left
        begin();
        open();
        game.Wait(.5);
        foreach (var step in way)
        {
            if (Controls.FirstOrDefault(control => StepTo(control) == step && Reaches(control.Node)) is not { } target) return false;
            Click(target);
        }
        return IsInCity;
    }

    void Click(Control target)
    {
        game.Driver.Click(target.Node);
        game.Wait(.3);
        game.Until(() => !SceneMgr.Instance.IsLoadingScene && !CanvasView.Instance.IsWaiting && !game.IsOpen(UIID.RecruitEffect));
    }

    /// <summary>Something of a kind that wasn't pressed yet. The cells of a list are of one kind.</summary>
    Control? Next(string opener)
    {
        foreach (var target in Controls.ToArray())
        {
            var (path, label) = StepTo(target);
            string kind = WithoutDigits($"{Open[^1]} {path} {opener}");
            if (s_never.Contains(label) || path.Contains("close") || _kinds.GetValueOrDefault(kind) == MostOfAKind) continue;
            if (_pressed.Contains(kind + WithoutDigits(label) + target.Usable) || !Reaches(target.Node)) continue;
            _pressed.Add(kind + WithoutDigits(label) + target.Usable);
            _kinds[kind] = _kinds.GetValueOrDefault(kind) + 1;
            return target;
        }
        return null;
    }

    static Step StepTo(Control control) => new(control.Node.Path, control.Node.GetBelow<Label>()?.Text ?? "");

    static string NameOf(Step step) => step.Label == "" ? step.Path[(step.Path.LastIndexOf('/') + 1)..] : step.Label;

    static string WithoutDigits(string text) => string.Concat(text.Where(letter => !char.IsDigit(letter)));

    bool Reaches(Node widget)
    {
        if (!widget.Exists() || !widget.Live) return false;
        widget.Parent?.GetAbove<ScrollView>()?.Show(widget);
        game.Driver.Point(widget);
        for (var over = Input.Mouse.Over; over != null; over = over.Parent)
            if (over == widget) return widget.Exists();
        return false;
    }
}
