using System.Collections;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;

namespace Qingshi.Client.Tests.Core;

public sealed class SceneMgrTests : IDisposable
{
    readonly GameWorld _game = new();

    public SceneMgrTests() => _game.Expect("SocketObj"); // the login looks for a server

    public void Dispose() => _game.Dispose();

    static SceneMgr Scenes => SceneMgr.Instance;

    void Finish()
    {
        for (int frame = 0; Scenes.IsLoadingScene || CanvasView.Instance.IsLoading; frame++)
        {
            Assert.True(frame < 2000, $"{Scenes.SceneName} is never ready");
            _game.Driver.Frames();
        }
    }

    [Fact]
    public void A_hundred_changes_leave_nothing_of_the_old_scene()
    {
        var order = new[] { Scene.Login, Scene.Main, Scene.Game };
        long level = 0;
        for (int i = 0; i < 100; i++)
        {
            var old = new Node("left over", NodeTree.Scene);
            ProcessCtrl.Instance.GoCoroutine("endless", Endless());
            if (order[i % 3] == Scene.Game) Fights.Instance.Start(SampleFights.Duel());
            else Scenes.LoadScene(order[i % 3]);
            Assert.True(CanvasView.Instance.IsLoading);
            Assert.False(ProcessCtrl.Instance.KillCoroutine("endless"));
            Finish();
            Assert.False(old.Exists());
            Assert.Equal((order[i % 3], true), (Scenes.SceneName, Scenes.SceneMusic != 0));
            if (i == 20) level = Memory();
        }
        Assert.InRange(Memory() - level, long.MinValue, 24 << 20);
        Assert.Equal("", _game.Failures);

        static long Memory() => GC.GetTotalMemory(forceFullCollection: true);
        static IEnumerator Endless()
        {
            while (true) yield return null;
        }
    }

    [Fact]
    public void A_second_change_is_refused_but_the_way_back_to_the_login_is_remembered()
    {
        Scenes.LoadScene(Scene.Main);
        Scenes.LoadScene(Scene.Game);
        Finish();
        Assert.Equal(Scene.Main, Scenes.SceneName);
        Scenes.LoadScene(Scene.Game);
        Scenes.LoadScene(Scene.Login);
        Finish();
        Assert.Equal(Scene.Login, Scenes.SceneName);
    }

    [Fact]
    public void Screens_asked_for_open_over_the_first_one()
    {
        (Scenes.UIToOpen, Scenes.UIToOpenobj, Scenes.UIToOpen2) = (UIID.ArenaRule, 1001, UIID.ArenaChange);
        Scenes.LoadScene(Scene.Main);
        Finish();
        _game.Driver.Frames(2);
        Assert.Equal([UIID.ArenaRule, UIID.ArenaChange], UIFace.GetSingleton().OpenList.TakeLast(2));
        Assert.Equal(UIID.None, Scenes.UIToOpen);

        (Scenes.UIToOpen, Scenes.UIToOpenobj) = (UIID.ArenaRule, 1001);
        Scenes.LoadScene(Scene.Login);
        Finish();
        _game.Driver.Frames(2);
        Assert.DoesNotContain(UIID.ArenaRule, UIFace.GetSingleton().OpenList);
    }
}
