using System.Runtime.CompilerServices;

namespace Qingshi.Testing;

/// <summary>Waits in real time for what other threads and the server do.</summary>
public static class Patience
{
    /// <summary>What even a busy machine needs for an answer.</summary>
    public static readonly TimeSpan Limit = TimeSpan.FromSeconds(30);

    /// <param name="meanwhile">Called again and again until then.</param>
    public static void Until(Func<bool> holds, Action meanwhile, [CallerArgumentExpression(nameof(holds))] string what = "") => Until(() =>
    {
        if (holds()) return true;
        meanwhile();
        return false;
    }, what);

    public static void Until(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        if (!SpinWait.SpinUntil(holds, Limit)) throw PlayException.Missing(what);
    }
}
