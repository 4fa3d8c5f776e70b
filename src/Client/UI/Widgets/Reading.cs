namespace Qingshi.Client.UI;

/// <summary>A window that is there to be read.</summary>
public static class Reading
{
    const float Lowest = 440, Tallest = 900;

    /// <summary>Makes the window as tall as the content of its scroll view needs; a long one scrolls.</summary>
    public static void Fit(Node window, ScrollView view, float content)
    {
        float frame = window.Box.Height - view.Node.Box.Height;
        window.Box.Height = Math.Clamp(MathF.Ceiling(frame + content), Lowest, Tallest);
    }
}
