using Qingshi.Server;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>A new server as a player's own would be, without commands or payments, on a clock that the play moves.</summary>
sealed class Realm : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("qingshi").FullName;
    readonly MovedClock _clock = new();
    readonly GameServer _server;

    public Realm(JsonMgr tables, int seed, Action<string> logError)
    {
        _server = GameServer.Start(new()
        {
            DataFolder = _folder, Tables = tables, Port = 0, Clock = _clock, Seed = seed,
            Log = _ => { }, LogError = logError,
        }).Result;
    }

    public DateTimeOffset Now => _clock.Now;

    public TestClient Connect() => TestClient.Connect(_server.Game).Result;

    /// <summary>Moves the clock in one step, after which the server does its work of each second.</summary>
    public void Pass(TimeSpan time)
    {
        _clock.Now += time;
        _server.Tick().Wait();
    }

    public void Dispose()
    {
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, true);
    }
}
