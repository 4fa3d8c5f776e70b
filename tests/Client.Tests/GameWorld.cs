using Qingshi.Client.Core;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Login;
using Qingshi.Client.Player;
using Qingshi.Client.Tasks;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Pack;

namespace Qingshi.Client.Tests;

/// <summary>The client with its packed content and no window, ready for any screen. Each one begins anew.</summary>
sealed class GameWorld : IDisposable
{
    static readonly Lazy<string> s_content = new(() =>
    {
        ContentPack.Pack();
        return ContentPack.DefaultFolder;
    });

    readonly StringWriter _failures = new();
    readonly TextWriter _log = Log.Output;
    readonly string _data;

    /// <param name="data">The files of the player's machine, from an earlier run of the game.</param>
    public GameWorld(int width = 1280, int height = 720, string? data = null)
    {
        Log.Output = _failures;
        _data = data ?? Directory.CreateTempSubdirectory("qingshi").FullName;
        World.Reset();
        ZEventSystem.ClearEvent();
        UIFace.Forget();
        NotifyMgr.Forget();
        SceneMgr.Forget();
        Role.Forget();
        Possessions.Forget();
        Fights.Forget();
        Client.Forget();
        LoginModule.Forget();
        MiscModule.Forget();
        SoundMgr.Forget();
        (AppFolders.Package, AppFolders.Data) = (s_content.Value, _data);
        Preferences.Forget();
        Driver = new(width, height);
        Game.Create();
        Game.Preload();
    }

    /// <summary>The program ends and starts again on the same machine.</summary>
    public GameWorld Again()
    {
        Log.Output = _log;
        return new(Display.Pixels.Width, Display.Pixels.Height, _data);
    }

    /// <summary>Plays as a player would.</summary>
    public ScreenDriver Driver { get; }

    /// <summary>The view of an open screen.</summary>
    public T View<T>() where T : UIViewBase =>
        CanvasView.CanvasRoot.GetAll<T>().Single(view => view.Node.Layer == Layers.UI);

    /// <summary>What the log holds of failures and errors.</summary>
    public string Failures => string.Join('\n', $"{_failures}".Split('\n').Where(line => line.StartsWith("Exception:") || line.StartsWith("Error:")));

    public void Dispose()
    {
        Log.Output = _log;
        World.Reset();
        Directory.Delete(_data, recursive: true);
    }
}
