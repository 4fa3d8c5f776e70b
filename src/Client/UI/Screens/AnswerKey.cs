namespace Qingshi.Client.UI;

/// <summary>
/// Enter and the space bar click its node. That only leads on: no key pays, sells, gives up or chooses for good, whatever else stands
/// on a screen.
/// </summary>
public sealed class Shortcut : Component;

/// <summary>Enter and the space bar click the frontmost <see cref="Shortcut"/> that the mouse could click as well.</summary>
public sealed class AnswerKey : Component
{
    protected override void Enabled() => Input.KeyDown += Hear;

    protected override void Disabled() => Input.KeyDown -= Hear;

    void Hear(KeyPressed press)
    {
        if (press.Key is not (Key.Enter or Key.Space) || press.Repeated || Input.Mouse.IsDown) return;
        if (FrontmostAnswer() is { } answer) Input.Mouse.Click(answer);
    }

    Node? FrontmostAnswer() => Node.GetAll<Shortcut>().Where(mark => mark.Running).Select(mark => mark.Node).Where(HitTester.Reaches)
        .OrderBy(node => node.GetAbove<Canvas>() is { } canvas ? (canvas.Rank, canvas.Order) : default).LastOrDefault();
}
