using System.Collections;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Bench;

/// <summary>Sits at the window of the real game, plays, and reports on the standard output. The window closes when he is done.</summary>
abstract class Visitor : Component
{
    /// <summary>The variable of the environment that names his class.</summary>
    public const string Setting = "QINGSHI_VISITOR";

    const double Patience = 30;

    Routine _visit = null!;

    protected abstract IEnumerator Play();

    protected override void Started() => _visit = Run(Visit());

    /// <summary>A visit that has broken off ends the program as a failure.</summary>
    protected override void Frame()
    {
        if (_visit.IsDone) Environment.Exit(1);
    }

    protected static IEnumerator Until(Func<bool> holds)
    {
        for (double end = Clock.RealNow + Patience; !holds();)
        {
            if (Clock.RealNow > end) throw new TimeoutException("What the visitor waits for doesn't come.");
            yield return null;
        }
    }

    /// <summary>The button with these words, once no loading bar covers it.</summary>
    protected static Button? Offered(string words) => CanvasView.Instance.IsLoading ? null
        : NodeTree.Lasting.GetAll<Button>().Find(button => button.Running && button.Node.GetBelow<Label>()?.Text == words);

    IEnumerator Visit()
    {
        yield return Play();
        GameWindow.Current!.Close();
    }
}
