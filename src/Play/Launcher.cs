using System.Runtime;
using Qingshi.Art.Icons;
using Qingshi.Client;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.Tasks;
using Qingshi.Engine;
using Qingshi.Engine.UI;
using Qingshi.Server;

namespace Qingshi.Play;

/// <summary>Starts the game, its server or both, and returns when they have ended.</summary>
static class Launcher
{
    public const string Title = "青史餘墨";

    /// <summary>The game with a server of its own: with the one that lets others in already, or else with a new one.</summary>
    public static int Play(bool gm = false, bool lessons = true)
    {
        using IDisposable oneGame = FolderLock.Take("game", "another game");
        using var oneServer = FolderLock.TryTake("server");
        LogFile.Begin("game");
        CompileAhead();
        Content.Prepare();
        using var server = oneServer == null ? null : new LocalServer(options =>
            options with { Port = 0, GmCommands = gm, TestPayments = true, Lessons = lessons });
        Open(AccountSdk.OwnServer, () => server?.Game.Port ?? ServerOptions.UsualPort, null, gm);
        return 0;
    }

    /// <summary>The game against another server.</summary>
    public static int Join(string host, ushort port, Uri? updates, bool gm)
    {
        using var oneGame = FolderLock.Take("game", "another game");
        LogFile.Begin("game");
        CompileAhead();
        Content.Prepare();
        Open(host, () => port, updates, gm);
        return 0;
    }

    /// <summary>A server without a game.</summary>
    public static int Serve(Func<ServerOptions, ServerOptions> settings)
    {
        Trouble.HasPlayer = false;
        Terminal.Open();
        using var oneServer = FolderLock.Take("server", "an open game or another server");
        LogFile.Begin("server");
        Content.Prepare();
        using var server = new LocalServer(settings);
        server.WaitForEnd();
        return 0;
    }

    // Another processor compiles what the last start has needed, before this one asks for it.
    static void CompileAhead()
    {
        ProfileOptimization.SetProfileRoot(AppFolders.Data);
        ProfileOptimization.StartProfile("start.profile");
    }

    static void Open(string host, Func<int> port, Uri? updates, bool gm)
    {
        Game.Prepare(updates);
        var icon = Task.Run(() => IconPainter.Draw("虎符", 128));
        using var window = new GameWindow(Title);
        Game.Create();
        if (gm) GMCtrl.OpenWith(Key.F1);
        window.Icon = icon.Result;
        ProcessCtrl.Instance.QuitAsked += window.Close;
        Game.Start(updates, (host, port()));
        using (new EndSignals(window.Close)) window.Run();
        ProcessCtrl.Instance.OnQuit();
    }
}
