namespace Qingshi.Client.UI;

/// <summary>On a page that needs its whole height: bands make way for it as they do for windows (<see cref="ClearOfWindows"/>).</summary>
public sealed class KeepsBandsAside : Component
{
    static int s_shown;

    public static bool IsShown => s_shown > 0;

    protected override void Enabled() => s_shown++;

    protected override void Disabled() => s_shown--;
}
