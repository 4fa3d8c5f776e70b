namespace Qingshi.Client.UI;

/// <summary>As many stars as something has, on a surface of the style "stars".</summary>
public sealed class StarView : Component
{
    public int Star { get; private set; }

    public void SetStar(int star)
    {
        Star = star;
        if (Node.Get<Surface>() is { } row) row.Traits = row.Traits with { Count = star };
    }
}
