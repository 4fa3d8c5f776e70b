namespace Qingshi.Client.UI;

/// <summary>
/// Enter and the space bar click its node, which only leads on; the last of several. The one primary button of a window needs no mark.
/// </summary>
public sealed class Shortcut : Component;

/// <summary>
/// Enter and the space bar give the answer that lies in front, as long as the mouse could give it as well. Who hastens through a talk
/// doesn't pay for what comes after it: an answer that may cost something wants a rest before it, or a glance at it.
/// </summary>
public sealed class AnswerKey : Component
{
    const string PrimaryStyle = "button primary";
    const double Rest = 1, Glance = 2;

    Node? _offered;
    double _offeredAt, _pressedAt = double.NegativeInfinity;

    protected override void Enabled() => Input.KeyDown += Hear;

    protected override void Disabled() => Input.KeyDown -= Hear;

    void Hear(KeyPressed press)
    {
        if (press.Key is not (Key.Enter or Key.Space) || press.Repeated) return;
        double now = Clock.RealNow;
        bool isHasty = now - _pressedAt < Rest;
        _pressedAt = now;
        if (Input.Mouse.IsDown || FrontmostAnswer() is not { } answer) return;
        if (answer != _offered) (_offered, _offeredAt) = (answer, now);
        if (isHasty && now - _offeredAt < Glance && answer.Get<Shortcut>() == null) return;
        _offeredAt = now; // the same button may bear the next question
        Input.Mouse.Click(answer);
    }

    Node? FrontmostAnswer()
    {
        var front = Node.GetAll<Shortcut>().Where(mark => mark.Running).Select(mark => mark.Node)
            .Concat(Node.GetAll<Button>().Where(IsPrimary).Select(button => button.Node)).Distinct().Where(HitTester.Reaches)
            .GroupBy(node => node.GetAbove<Canvas>() is { } canvas ? (canvas.Rank, canvas.Order) : default).MaxBy(group => group.Key);
        return front?.Count() == 1 ? front.First() : front?.LastOrDefault(node => node.Get<Shortcut>() != null);
    }

    static bool IsPrimary(Button button) => button.Running && button.Node.Get<Surface>()?.Style?.Name.StartsWith(PrimaryStyle) == true
        && (button.Node.GetAbove<PanelOver>() != null || button.Node.GetAbove<UIViewBase>() is { mask: not null });
}
