namespace Qingshi.Client.UI;

/// <summary>
/// For a box of 1920 by 1080 in the middle of a page: it grows with the picture of the place, which a wide screen enlarges, so
/// that what is in it keeps meeting the picture's tables and trees.
/// </summary>
public sealed class OnBackdrop : Component
{
    protected override void Frame() => Node.Scale = new(Math.Max(1, Node.Parent!.Box.Width / Node.Box.Width));
}
