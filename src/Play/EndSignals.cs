using System.Runtime.InteropServices;

namespace Qingshi.Play;

/// <summary>Ctrl-C, or a system that shuts down, ends the program as its player would. Asked twice, it ends at once.</summary>
sealed class EndSignals : IDisposable
{
    readonly PosixSignalRegistration[] _signals;
    int _asked;

    public EndSignals(Action end) => _signals =
    [
        .. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM }.Select(kind => PosixSignalRegistration.Create(kind, signal =>
        {
            signal.Cancel = Interlocked.Increment(ref _asked) == 1;
            end();
        })),
    ];

    public void Dispose() => Array.ForEach(_signals, signal => signal.Dispose());
}
