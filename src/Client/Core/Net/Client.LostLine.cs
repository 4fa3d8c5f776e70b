using Qingshi.Protocol;

namespace Qingshi.Client;

// What the client does when the server is gone or says nothing.
partial class Client
{
    const int MostFailures = 3;
    const double FailureSpan = 10;

    /// <summary>Seconds in which a server has said something to a sign-in, or it never will.</summary>
    const double SignInPatience = 15;

    /// <summary>Seconds between two looks whether a lost server is back.</summary>
    const double LookPause = 2;

    /// <summary>Why a server opens no account: it opens none.</summary>
    const uint ClosedToNew = 2;

    readonly Queue<double> _failures = [];
    bool _shouldOpenConnect;
    string? _unreachable;

    /// <summary>When the sign-in was sent to which nothing has been said yet.</summary>
    double? _askedAt;

    /// <summary>Whether the lost server answers again. It is asked anew after the pause, and never on the game's own thread.</summary>
    Task<bool> _isBack = Task.FromResult(false);
    double _nextLook;

    /// <summary>
    /// The line broke: what was asked on it is lost. Connects again at once; a server that keeps breaking the line, or that lets nobody
    /// in however slowly it says so, is left to the player, for each attempt stops the game.
    /// </summary>
    public void onSocketExcetption(bool byServer)
    {
        if (IsLogin) Signs?.LoseWaiting();
        else Signs?.ClearWaiting();
        _openWaitCache.Clear();
        _failures.Enqueue(Clock.RealNow);
        while (IsLogin && Clock.RealNow - _failures.Peek() > FailureSpan) _failures.Dequeue();
        IsLogin = false;
        if (_failures.Count < MostFailures) Login();
        else
        {
            _failures.Clear();
            if (HasErrand) LeaveToPlayer(null);
        }
    }

    /// <summary>He is told, and may try again or leave. Meanwhile the game looks by itself.</summary>
    void LeaveToPlayer(string? unreachable)
    {
        (_shouldOpenConnect, _unreachable) = (true, unreachable);
        (_isBack, _nextLook) = (Task.FromResult(false), Clock.RealNow + LookPause);
    }

    void LookForServer()
    {
        if (Signs is not { IsOpenConnect: true } || _remote is { IsUsing: true } || !_isBack.IsCompleted) return;
        if (_isBack.Result) Login();
        else if (Clock.RealNow >= _nextLook)
        {
            _nextLook = Clock.RealNow + LookPause;
            var (host, port) = Target;
            _isBack = Task.Run(() => RemoteObj.Answers(host, port));
        }
    }

    /// <summary>A server that takes the line and stays silent is as good as none.</summary>
    void WatchSignIn()
    {
        if (IsLogin || _askedAt is not { } asked || Clock.RealNow - asked < SignInPatience) return;
        Log.Error($"{_address} doesn't answer a sign-in");
        Disconnect();
        Signs?.ClearWaiting();
        LeaveToPlayer(_address);
    }

    /// <summary>
    /// The game's own servers say which one they are, and open accounts. Another may have no answer to that: then the player goes on to the
    /// sign-in without.
    /// </summary>
    void GoOnUnanswered()
    {
        if (Met != null) Dispatch(new(MsgId.RCMD_LOGIN_NOTIFY_RESP, 0, 0, 0, null));
        else if (ShouldRegister) Dispatch(new(MsgId.ECMD_REG_FAILED, ClosedToNew, 0, 0, null));
    }

    void TellOfLostLine()
    {
        if (!_shouldOpenConnect) return;
        _shouldOpenConnect = false;
        if (Signs is { IsOpenConnect: false }) Signs.OpenConnect(true, _unreachable);
    }
}
