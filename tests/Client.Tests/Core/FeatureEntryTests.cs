using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Core;

/// <summary>What features rely on when they join the game.</summary>
public sealed class FeatureEntryTests : IDisposable
{
    readonly GameWorld _game = new();

    public void Dispose()
    {
        EDebug.EnableDebug = false;
        _game.Dispose();
    }

    [Fact]
    public void A_message_goes_to_whoever_takes_its_whole_id_and_only_one_may()
    {
        Taker mail = new(), guide = new Guide();
        var client = new Client([mail, guide]);
        client.OnReceiveMsg(new(MsgId.SCMD_GUIDE_SYNC, 0, 0, 0, null));
        client.Update();
        Assert.Equal((0, 1), (mail.Taken, guide.Taken));
        Assert.Contains("SCMD_MAIL_SYNC", Assert.Throws<InvalidOperationException>(() => new Client([mail, new Taker()])).Message);
    }

    [Fact]
    public void A_handler_that_throws_leaves_its_trace_in_the_players_log_and_floods_nothing()
    {
        var client = new Client([new Clumsy()]);
        using (LogFile.Begin("game"))
        {
            for (int i = 0; i < 100; i++) client.OnReceiveMsg(new(MsgId.SCMD_MAIL_SYNC, 7, 0, 0, null));
            client.Update();
            Log.Output = _game.Errors;
        }
        string log = File.ReadAllText(Path.Combine(AppFolders.Data, "game.log"));
        Assert.Contains($"--msgid = {(uint)MsgId.SCMD_MAIL_SYNC:X} --subid = 7 -- error is the letter is torn\n   at ", log);
        Assert.Contains("(64 times by now)", log);
        Assert.Equal(7, log.Split("Client handle msg error").Length - 1);
    }

    /// <summary>As on Windows after a click into it.</summary>
    [Fact]
    public void A_terminal_that_takes_no_line_holds_up_nobody()
    {
        var usual = Console.Error;
        using var key = new ManualResetEventSlim();
        Console.SetError(new Held(key));
        using (LogFile.Begin("game"))
        {
            for (int i = 0; i < 5000; i++) Log.Info($"line {i}");
            Log.Output = _game.Errors;
            key.Set();
        }
        Console.SetError(usual);
        Assert.Contains("line 4999", File.ReadAllText(Path.Combine(AppFolders.Data, "game.log")));
    }

    sealed class Held(ManualResetEventSlim key) : StringWriter
    {
        public override void WriteLine(string? value) => key.Wait();
    }

    [Fact]
    public void A_module_that_fails_at_the_log_out_keeps_no_other_from_forgetting()
    {
        _game.Expect("Breaks.SignedOut");
        ItemMgr.Instance.UpdateItem(new(60401, 3));
        ServerModules.Instance.All[0] = new Breaks();
        Role.Instance.Clear();
        Assert.Equal(0, ItemMgr.Instance.GetItemNum(60401));
        Assert.Single(_game.Errors.All);
    }

    [Fact]
    public void Listeners_end_with_their_screen_and_with_their_component()
    {
        PlayerSamples.SignIn();
        var face = UIFace.GetSingleton();
        var kept = face.ForceOpen(UIID.Main)!.GetView()!;
        Ear screen = new(), cell = new Node("cell", NodeTree.Scene).Add<Ear>();
        kept.Listen(EventConst.BUYPOWER, screen, nameof(Ear.Hear));
        ZEventSystem.Register(EventConst.BUYPOWER, cell, nameof(Ear.Hear));
        ZEventSystem.Dispatch(EventConst.BUYPOWER);

        face.Close(UIID.Main);
        cell.Node.DestroyNow();
        ZEventSystem.Dispatch(EventConst.BUYPOWER);
        Assert.True(kept.Exists());
        Assert.Equal((1, 1), (screen.Heard, cell.Heard));
    }

    [Fact]
    public void A_shortage_of_memory_cleans_up_once_and_the_console_tells_of_it()
    {
        EDebug.EnableDebug = true;
        bool isShort = false;
        int cleanUps = 0;
        ProcessCtrl.Instance.MemoryLow += () => cleanUps++;
        ProcessCtrl.Instance.Node.Add(new MemoryWatch { IsShort = () => isShort });
        foreach (var (shortage, expected) in new[] { (false, 0), (true, 1), (true, 1), (false, 1), (true, 2) })
        {
            isShort = shortage;
            GC.Collect(0);
            _game.Driver.Wait(6);
            Assert.Equal(expected, cleanUps);
        }
        Assert.Contains(CanvasView.Instance.Logs, line => line.Kind == LogKind.Warning && line.Line.StartsWith("Low Memory"));
    }

    class Taker : ModuleBase
    {
        public int Taken { get; private set; }

        protected override void Register() => RegistEvent(MsgId.SCMD_MAIL_SYNC, Take);

        protected void Take() => Taken++;
    }

    sealed class Guide : Taker
    {
        protected override void Register() => RegistEvent(MsgId.SCMD_GUIDE_SYNC, Take);
    }

    sealed class Clumsy : ModuleBase
    {
        protected override void Register() => RegistEvent(MsgId.SCMD_MAIL_SYNC, Tear);

        static void Tear() => throw new InvalidOperationException("the letter is torn");
    }

    sealed class Breaks : ModuleBase
    {
        protected override void SignedOut() => throw new InvalidOperationException();
    }

    sealed class Ear : Component
    {
        public int Heard { get; private set; }

        public void Hear() => Heard++;
    }
}
