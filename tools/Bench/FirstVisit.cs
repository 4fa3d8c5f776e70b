using System.Collections;
using System.Diagnostics;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Bench;

/// <summary>The real game on a new machine, played by mouse from its first start to a won stage. An error in its log fails it.</summary>
static class FirstVisit
{
    const string Won = "won";
    const int FirstStage = 10101;

    public static void Run()
    {
        Launch.Prepare();
        using var machine = new Launch();
        var watch = Stopwatch.StartNew();
        bool won = machine.Game<Newcomer>().ToList().Contains(Won);
        Report.Line("from the first start to a won stage, by mouse", $"{watch.Elapsed.TotalSeconds:F0} s",
            "without an error in the log", won);
    }

    /// <summary>Hurries through the story as an impatient player does, and from the city on clicks where the finger points.</summary>
    sealed class Newcomer : Visitor
    {
        const double Limit = 300, Pause = .4;

        static readonly string[] s_onward = ["知道了", "遊客入局", "進入遊戲", "跳過", "創建角色", "想好了", "投效", "確定"];

        protected override IEnumerator Play()
        {
            bool failed = false;
            Log.Written += line => failed |= line.Kind is LogKind.Error or LogKind.Exception;
            for (double end = Clock.RealNow + Limit; !HasWon();)
            {
                if (failed) throw new InvalidOperationException("The game has logged an error.");
                if (Clock.RealNow > end) throw new TimeoutException($"He is stuck at {string.Join(", ", UIFace.GetSingleton().OpenList)}.");
                yield return new RealWait(Pause);
                yield return ClickOne();
            }
            Console.WriteLine(Won);
        }

        static bool HasWon() =>
            UIFace.GetSingleton().OpenList.Contains(UIID.Match) && BattleMgr.GetBattle().GetSection(FirstStage) is { Completed: true };

        static IEnumerator ClickOne()
        {
            foreach (var target in Targets().ToList())
            {
                if (!target.Exists()) continue;
                var middle = ScreenDriver.MiddleOf(target);
                Input.Post(new PointerMoved(middle.X, middle.Y));
                yield return null;
                if (!IsUnderMouse(target)) continue;
                Log.Info($"click on {target.Path}");
                Input.Post(new PointerPressed(middle.X, middle.Y));
                Input.Post(new PointerReleased(middle.X, middle.Y));
                yield break;
            }
        }

        static IEnumerable<Node> Targets()
        {
            var screens = NodeTree.Lasting;
            var words = screens.GetAll<Label>().Where(label => IsShown(label.Node)).ToLookup(label => label.Text);
            var buttons = s_onward.SelectMany(text => words[text].Reverse()).Select(label => label.Node.GetAbove<Button>()?.Node);
            var ways = screens.GetAll<Client.Tasks.UIDialogView>().Select(talk => talk.Node)
                .Append(GuideBehaviour.Instance.Overlay?.Target);
            return buttons.Concat(ways).OfType<Node>().Where(IsShown);
        }

        static bool IsShown(Node node) => node.Live && node.Layer != Layers.HideUI;

        static bool IsUnderMouse(Node target)
        {
            var over = Input.Mouse.Over;
            while (over != null && over != target) over = over.Parent;
            return over != null;
        }
    }
}
