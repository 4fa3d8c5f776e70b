using System.Net;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Engine;
using Qingshi.Engine.Assets;
using Qingshi.Server;
using Qingshi.Tables;

namespace Qingshi.Play;

/// <summary>The game server in this process. Its players are kept beside the game's own files.</summary>
sealed class LocalServer : IDisposable
{
    const string Welcome = "主公遠來，城裡備了一份薄禮。\n\n進城後到皇宮找司禮，在「兌換禮包」輸入 TAOYUAN，便可領取。";

    readonly AssetBundle _texts = new(Path.Combine(AppFolders.Package, "textasset.uab"));
    readonly Task<GameServer> _server;

    /// <summary>Begins to start it; the game's window opens meanwhile.</summary>
    public LocalServer(Func<ServerOptions, ServerOptions> settings) => _server = Task.Run(() => GameServer.Start(settings(new()
    {
        DataFolder = Path.Combine(AppFolders.Data, "server"),
        Tables = new JsonMgr(_texts.Load<string>) { Log = Log.Info },
        Log = Log.Info,
        LogError = Log.Error,
        Notice = Welcome,
        Guests = AccountSdk.GuestsOn,
    })));

    /// <summary>Players sign in here. Waits until the server runs.</summary>
    public IPEndPoint Game => _server.GetAwaiter().GetResult().Game;

    /// <summary>Who can play here, and how.</summary>
    string Invitation
    {
        get
        {
            bool isClosed = IPAddress.IsLoopback(Game.Address);
            IPAddress[] ways = [.. isClosed || Reachability.IsAny(Game.Address) ? Reachability.ForOthers : [Game.Address]];
            if (ways.Length == 0) return "Only this machine reaches it, for it is in no network.";
            return isClosed
                ? $"Only this machine reaches it. To let others in, name its address: --serve {string.Join(" or ", ways.AsEnumerable())}"
                : $"Others join with --server {string.Join(" or ", ways.Select(address => new IPEndPoint(address, Game.Port)))}; "
                    + "on this machine, start the game as always.";
        }
    }

    /// <summary>Returns when the program is asked to stop.</summary>
    public void WaitForEnd()
    {
        Log.Info(Invitation);
        using var end = new ManualResetEventSlim();
        using var signals = new EndSignals(end.Set);
        end.Wait();
    }

    public void Dispose()
    {
        if (!_server.IsFaulted) Task.Run(async () => await (await _server).DisposeAsync()).GetAwaiter().GetResult();
        _texts.Dispose();
    }
}
