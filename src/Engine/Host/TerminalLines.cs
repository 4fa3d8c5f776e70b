using System.Threading.Channels;

namespace Qingshi.Engine;

/// <summary>
/// Lines for the terminal. On Windows a click into it stops whoever writes there, until the next key: only the one who writes from
/// here waits then, and what finds no more room is left out.
/// </summary>
sealed class TerminalLines : IDisposable
{
    const int MostWaiting = 1000;

    static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(1);

    readonly Channel<string> _waiting = Channel.CreateBounded<string>(MostWaiting);
    readonly Task _writing;

    public TerminalLines()
    {
        _writing = Task.Run(Write);
        AppDomain.CurrentDomain.ProcessExit += End;
    }

    public void Add(string line) => _waiting.Writer.TryWrite(line);

    public void Dispose()
    {
        AppDomain.CurrentDomain.ProcessExit -= End;
        End(null, EventArgs.Empty);
    }

    async Task Write()
    {
        await foreach (string line in _waiting.Reader.ReadAllAsync()) Console.Error.WriteLine(line);
    }

    void End(object? sender, EventArgs reason)
    {
        _waiting.Writer.TryComplete();
        _writing.Wait(s_farewell);
    }
}
