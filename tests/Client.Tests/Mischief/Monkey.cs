using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>Uses the game at random, but only as a player can. He prefers what he hasn't touched yet, and so gets deep.</summary>
sealed partial class Monkey(PlayWorld game, Random random)
{
    const int Remembered = 14, TriesToGetHome = 400;

    /// <summary>No sign may stand longer, in seconds: the server answers in the next frame.</summary>
    const double LongestWait = 5;

    static readonly string[] s_waysOut = ["回城", "離開", "退出", "跳過", "返回", "確定"];

    readonly Dictionary<string, int> _touched = [];
    readonly Queue<string> _trail = [];

    public int Actions { get; private set; }

    public HashSet<UIID> Seen { get; } = [];

    static UIFace Face => UIFace.GetSingleton();

    /// <summary>Without those that only go along with others.</summary>
    static IEnumerable<UIID> Open => Face.OpenList.Where(screen => screen is not (UIID.Navicat or UIID.Notice or UIID.Tips));

    static bool IsHome => SceneMgr.Instance.SceneName == Scene.Main && Open.SequenceEqual([UIID.Main]);

    public void Visit(UIID screen, int actions, params object?[] arguments)
    {
        try
        {
            Do($"is led to {screen}", () => Face.Open(screen, arguments));
            for (int i = 0; i < actions; i++) Act();
            FindHome();
            LeaveAndReturn();
        }
        catch (Exception failure)
        {
            throw new InvalidOperationException($"Open: {string.Join(' ', Face.OpenList)}. He\n{string.Join('\n', _trail)}", failure);
        }
    }

    /// <summary>By Escape and by what reads like a way out; where neither helps, by waiting and by any click.</summary>
    void FindHome()
    {
        for (int tries = 0; !IsHome; tries++)
        {
            Assert.True(tries < TriesToGetHome, "He finds no way out.");
            if (Reachable(target => s_waysOut.Contains(target.GetBelow<Label>()?.Text)) is { } way && random.Next(4) > 0) Click(way);
            else if (random.Next(3) > 0) Do("presses Escape", () => game.Driver.Press(Key.Escape));
            else if (tries > 10) ClickSomething();
            Do("looks round", () => game.Wait(.3));
        }
    }

    void Do(string what, Action action)
    {
        _trail.Enqueue($"{what} [{Open.LastOrDefault()}]");
        if (_trail.Count > Remembered) _trail.Dequeue();
        Actions++;
        action();
        game.Wait(random.Next(3) == 0 ? .02 : .15);
        game.Until(() => !SceneMgr.Instance.IsLoadingScene);
        game.Until(() => !CanvasView.Instance.IsWaiting, LongestWait);
        if (SceneMgr.Instance.SceneName == Scene.Login) game.SignInAgain();
        Seen.UnionWith(Face.OpenList);
        LookAgain();
    }

    /// <summary>Something that takes the pointer and lies in front, if there is any.</summary>
    Node? Reachable(Func<Node, bool> suits)
    {
        const int MostTries = 12;
        var front = Open.TakeLast(1).Append(UIID.Navicat).ToArray();
        var targets = NodeTree.Lasting.GetAll<Component>().Where(part => part is IPointerTarget and not ScrollView && part.Running)
            .Select(part => part.Node).Distinct().Where(node => node.Layer != Layers.HideUI && IsOnScreen(node) && suits(node))
            .OrderBy(node => node.GetAbove<UIViewBase>() is { } view && !front.Contains((UIID)view.config.ID))
            .ThenBy(node => (_touched.GetValueOrDefault(KindOf(node)) + 1) * Math.Sqrt(random.NextDouble()));
        return targets.Take(MostTries).ToArray().FirstOrDefault(Reaches);
    }

    bool Reaches(Node target)
    {
        if (!target.Exists()) return false;
        var pixel = ScreenDriver.MiddleOf(target);
        Input.Post(new PointerMoved(pixel.X, pixel.Y));
        Input.Handle();
        for (var over = Input.Mouse.Over; over != null; over = over.Parent)
            if (over == target) return true;
        Touch(target);
        return false;
    }

    void Touch(Node target) => _touched[KindOf(target)] = _touched.GetValueOrDefault(KindOf(target)) + 1;

    /// <summary>The cells of one list count as one thing.</summary>
    static string KindOf(Node node) => string.Concat(node.Path.Where(letter => !char.IsDigit(letter)));

    static bool IsOnScreen(Node node) =>
        ScreenDriver.MiddleOf(node) is { X: >= 0, Y: >= 0 } pixel && pixel.X < Display.Pixels.Width && pixel.Y < Display.Pixels.Height;
}
