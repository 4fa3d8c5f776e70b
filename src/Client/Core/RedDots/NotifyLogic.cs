namespace Qingshi.Client.Core;

/// <summary>
/// The questions behind the red dots. The feature that knows the answer supplies it; without one, or when it fails, a dot
/// stays dark.
/// </summary>
public static class NotifyLogic
{
    static readonly Func<long[], bool>?[] s_checks = new Func<long[], bool>[Enum.GetValues<NotifyCheckType>().Length];

    static NotifyLogic() => NodeTree.Emptied += static () => Array.Clear(s_checks);

    public static void Supply(NotifyCheckType type, Func<long[], bool> check) => s_checks[(int)type] = check;

    public static bool Check(NotifyCheckType type, long[] parameters)
    {
        if ((uint)type >= (uint)s_checks.Length || s_checks[(int)type] is not { } check) return false;
        try { return check(parameters); }
        catch (Exception failure)
        {
            Log.Failure($"red dot {type} {string.Join(',', parameters)}", failure);
            return false;
        }
    }
}
