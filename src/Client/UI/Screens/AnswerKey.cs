namespace Qingshi.Client.UI;

/// <summary>
/// Enter and the space bar click its node. That only leads on: no key pays, sells, gives up or chooses for good, whatever else stands
/// on a screen.
/// </summary>
public sealed class Shortcut : Component
{
    double _since;

    /// <summary>Seconds in which the player has yet to see what stands there: a key was meant for what came before.</summary>
    public float Delay { get; set; }

    internal bool IsReady => Clock.RealNow - _since >= Delay;

    protected override void Enabled() => _since = Clock.RealNow;
}

/// <summary>Enter and the space bar click the frontmost <see cref="Shortcut"/> that the mouse could click as well.</summary>
public sealed class AnswerKey : Component
{
    protected override void Enabled() => Input.KeyDown += Hear;

    protected override void Disabled() => Input.KeyDown -= Hear;

    void Hear(KeyPressed press)
    {
        if (press.Key is not (Key.Enter or Key.Space) || press.Repeated || Input.Mouse.IsDown) return;
        if (FrontmostAnswer() is { IsReady: true } answer) Input.Mouse.Click(answer.Node);
    }

    Shortcut? FrontmostAnswer() => Node.GetAll<Shortcut>().Where(mark => mark.Running && HitTester.Reaches(mark.Node))
        .OrderBy(mark => mark.Node.GetAbove<Canvas>() is { } canvas ? (canvas.Rank, canvas.Order) : default).LastOrDefault();
}
