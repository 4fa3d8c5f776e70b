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

    readonly Queue<double> _failures = [];
    bool _shouldOpenConnect;
    string? _unreachable;

    /// <summary>When the sign-in was sent to which nothing has been said yet.</summary>
    double? _askedAt;

    /// <summary>Goes on as soon as the server has said which one it is; null while nobody asks that.</summary>
    Action? _met;

    /// <summary>The number of the server that is looked for; null when there is none. Never on the game's own thread.</summary>
    Task<uint?>? _look;
    double _nextLook;

    /// <summary>The look that is under way, for tests that keep in step with their server.</summary>
    internal Task Looking => _look ?? Task.CompletedTask;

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
        (_look, _nextLook) = (null, Clock.RealNow + LookPause);
    }

    /// <summary>Asks a server which one it is, before anybody signs in.</summary>
    public void Meet(Action met)
    {
        if (_met == null) Signs?.OpenWaiting((int)ModuleId.MODULE_LOGIN);
        Disconnect();
        Reset();
        (_met, _look, _nextLook) = (met, null, 0);
    }

    void LookForServer()
    {
        bool isLost = Signs is { IsOpenConnect: true } && _remote is not { IsUsing: true };
        if (_met == null && !isLost) return;
        if (_look == null && Clock.RealNow >= _nextLook)
        {
            _nextLook = Clock.RealNow + LookPause;
            var (host, port) = Target;
            _look = Task.Run(() => RemoteObj.Meet(host, port));
        }
        if (_look is not { IsCompleted: true, Result: var number }) return;
        _look = null;
        Signs?.CloseWaiting((int)ModuleId.MODULE_LOGIN);
        if (number == null)
        {
            if (!isLost) LeaveToPlayer(Address);
        }
        else if (_met is { } met)
        {
            (_met, ServerNumber) = (null, number.Value);
            Signs?.OpenConnect(false);
            met();
        }
        else Login();
    }

    /// <summary>A server that takes the line and stays silent is as good as none.</summary>
    void WatchSignIn()
    {
        if (IsLogin || _askedAt is not { } asked || Clock.RealNow - asked < SignInPatience) return;
        Log.Error($"{Address} doesn't answer a sign-in");
        Disconnect();
        Signs?.ClearWaiting();
        LeaveToPlayer(Address);
    }

    void TellOfLostLine()
    {
        if (!_shouldOpenConnect) return;
        _shouldOpenConnect = false;
        if (Signs is { IsOpenConnect: false }) Signs.OpenConnect(true, _unreachable);
    }
}
