namespace Qingshi.Client.Equipment;

/// <summary>Of tips with two panels, one alone stands in the middle.</summary>
static class Panels
{
    const float Gap = 24, SlideTime = .22f;

    /// <summary>Moves both from the middle until they stand side by side.</summary>
    public static Routine SlideApart(this Component view, Node left, Node right)
    {
        float leftWay = (right.Box.Width + Gap) / 2, rightWay = (left.Box.Width + Gap) / 2;
        return view.Tweened(SlideTime, share =>
            (left.Box.Position, right.Box.Position) = (new(-leftWay * share, 0), new(rightWay * share, 0)));
    }
}
