namespace Qingshi.Server.Core;

/// <summary>
/// Where faults are written. Neither a hostile client nor a fault that returns every second can fill the disk, and the first can't
/// drown the server's own faults.
/// </summary>
sealed class ErrorLog(ServerOptions options)
{
    const int AtOnce = 50;

    readonly Allowance<bool> _lines = new(AtOnce, TimeSpan.FromSeconds(10), options.Clock);
    int _leftOut;

    /// <summary>The server did something wrong.</summary>
    public void Failure(string line) => Write(line, byClient: false);

    /// <summary>A client sent what none should.</summary>
    public void Nonsense(string line) => Write(line, byClient: true);

    void Write(string line, bool byClient)
    {
        if (!_lines.Take(byClient))
        {
            Interlocked.Increment(ref _leftOut);
            return;
        }
        int leftOut = Interlocked.Exchange(ref _leftOut, 0);
        (options.LogError ?? options.Log)(leftOut == 0 ? line : $"{line} ({leftOut} lines before this one were left out)");
    }
}
