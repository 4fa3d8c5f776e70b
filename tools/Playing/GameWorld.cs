using Google.Protobuf;
using Qingshi.Client;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.UI;
using Qingshi.Pack;
using Qingshi.Protocol;
using Qingshi.Sheets;

namespace Qingshi.Playing;

/// <summary>
/// The client with its packed content, without window and server, ready for any screen. Its time stands still. Each one begins anew,
/// with the same luck in its fights, and an error in its log fails the test unless it was expected.
/// <see cref="PlayWorld"/> adds the server.
/// </summary>
public sealed class GameWorld : IDisposable
{
    static readonly Lazy<string> s_content = new(() =>
    {
        ContentPack.Pack();
        return ContentFolder.Packed;
    });

    /// <summary>Where nobody listens, whatever game is played on this machine meanwhile.</summary>
    const int Nowhere = 1;

    readonly TextWriter _output = Log.Output;
    readonly string _folder = Directory.CreateTempSubdirectory("qingshi").FullName;
    int _machine;

    public GameWorld(int width = 1280, int height = 720)
    {
        Log.Output = Errors;
        Start(width, height);
    }

    /// <summary>Plays as a player would.</summary>
    public ScreenDriver Driver { get; private set; } = null!;

    public ErrorLog Errors { get; } = new();

    /// <summary>The errors that nobody has expected.</summary>
    public string Failures => string.Join('\n', Errors.Unexpected);

    /// <inheritdoc cref="ErrorLog.Expect"/>
    public void Expect(string part) => Errors.Expect(part);

    /// <summary>The program ends and starts again, with the files that it has left or on a machine without any.</summary>
    public void Restart(bool otherMachine = false)
    {
        if (otherMachine) _machine++;
        Start(Display.Pixels.Width, Display.Pixels.Height);
    }

    void Start(int width, int height)
    {
        NodeTree.Reset();
        Studio.LookAway();
        (AppFolders.Package, AppFolders.Data) = (s_content.Value, Directory.CreateDirectory(Path.Combine(_folder, $"{_machine}")).FullName);
        TimeMgr.Device = new MovedClock();
        Driver = new(width, height);
        Game.Create();
        Client.Client.GetSiongleton().LoginServer = ("127.0.0.1", Nowhere);
        Game.Preload();
        Fights.Instance.Logic.Random = new(1);
    }

    /// <summary>Hands a message to its module at once, as if the server had sent it.</summary>
    public static void Receive(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        ServerModules.Instance.All.Single(module => module.Messages.Contains(id))
            .OnMsg(new(id, (uint)subId, param1, (uint)param2, body?.ToByteArray() is { Length: > 0 } bytes ? bytes : null));
        News.Touch();
    }

    /// <summary>The view of an open screen.</summary>
    public T View<T>() where T : UIViewBase =>
        CanvasView.CanvasRoot.GetAll<T>().Find(view => view.Node.Layer == Layers.UI)
        ?? throw new PlayException($"{typeof(T).Name} isn't open.");

    public void Dispose()
    {
        NodeTree.Reset();
        Log.Output = _output;
        Directory.Delete(_folder, recursive: true);
        Errors.Check();
    }
}
