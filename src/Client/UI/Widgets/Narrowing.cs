namespace Qingshi.Client.UI;

/// <summary>Shrinks its node with all that is on it where the parent is narrower.</summary>
public sealed class Narrowing : Component
{
    protected override void Frame() => Node.Scale = new(Math.Clamp(Node.Parent!.Box.Width / Node.Box.Width, .1f, 1));
}
