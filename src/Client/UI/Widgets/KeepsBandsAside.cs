namespace Qingshi.Client.UI;

/// <summary>On a page that needs its whole height: bands make way for it as they do for windows (<see cref="ClearOfWindows"/>).</summary>
public sealed class KeepsBandsAside : Component
{
    public static bool IsShown => UIFace.GetSingleton().Page?.Node.Get<KeepsBandsAside>() != null;
}
