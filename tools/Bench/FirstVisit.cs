using System.Diagnostics;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Tutorial;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Testing;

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

        static readonly string[] s_onward = ["知道了", "遊客入局", "進入遊戲", "跳過", "創建角色", "想好了", "聽天由命", "確定"];

        protected override void Play()
        {
            bool failed = false;
            Log.Written += line => failed |= line.Kind is LogKind.Error or LogKind.Exception;
            Until(() =>
            {
                if (failed) throw new PlayException("The game has logged an error.");
                Wait(Pause);
                if (Targets().Find(Reaches) is { } target)
                {
                    Log.Info($"click on {target.Path}");
                    Press(target);
                }
                return HasWon();
            }, Limit);
            Console.WriteLine(Won);
        }

        bool HasWon() => IsOpen(UIID.Match) && BattleMgr.Instance.GetSection(FirstStage) is { Completed: true };

        static List<Node> Targets()
        {
            var buttons = s_onward.SelectMany(Find).Select(label => label.Node.GetAbove<Button>()?.Node);
            var ways = NodeTree.Lasting.GetAll<Client.Tutorial.UIDialogView>().Select(talk => talk.Node)
                .Append(GuideBehaviour.Instance.Overlay?.Target);
            return [.. buttons.Concat(ways).OfType<Node>()];
        }
    }
}
