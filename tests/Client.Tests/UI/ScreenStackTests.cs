using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.UI;

public sealed class ScreenStackTests : IDisposable
{
    readonly GameWorld _game = new();
    readonly UIFace _face = UIFace.GetSingleton();

    public void Dispose() => _game.Dispose();

    /// <summary>Opens, closes, jumps, goes home, runs short of memory and changes scenes, two hundred times over.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_the_player_does_the_stack_stays_in_order(int seed)
    {
        _game.Expect("dialog id");
        _game.Expect("SocketObj"); // the login looks for a server
        PlayerSamples.SignIn();
        SceneMgr.Instance.LoadScene(Scene.Main);
        _game.Driver.Wait(2);
        Assert.Contains(UIID.Main, _face.OpenList);
        var random = new Random(seed);
        for (int step = 0; step < 200; step++)
        {
            var id = s_anywhere[random.Next(s_anywhere.Length)];
            switch (random.Next(12))
            {
                case < 6: _face.Open(id); break;
                case < 8: _face.Close(id); break;
                case 8: _face.CallBack(); break;
                case 9: _face.GoToPanel(random.Next(4)); break;
                case 10: _face.RelsaseUI(); break;
                case 11 when random.Next(2) == 0:
                    _face.GoHome();
                    Assert.Equal([UIID.Main], _face.OpenList.Where(open => open != UIID.Navicat));
                    break;
                default: _face.DestroyUI(); break;
            }
            _game.Driver.Frames();
            Check();
        }
        _face.DestroyUI();
        _game.Driver.Frames(2);
        Assert.Empty(CanvasView.CanvasRoot.GetAll<UIViewBase>());
        Assert.Equal("", _game.Failures);
    }

    /// <summary>Screens of every kind that can be opened anywhere. Most others need their arguments, their scene or the server.</summary>
    static readonly UIID[] s_anywhere =
    [
        UIID.Movie, UIID.Login, UIID.Precinct, UIID.CreateRole, UIID.SelectCountry, UIID.VersionNotice, UIID.Main, UIID.Majesty,
        UIID.CustomerService, UIID.MainFunction, UIID.PurchaseEnergy, UIID.Stronger, UIID.TeamUpgrade, UIID.VIP, UIID.Dialog,
        UIID.ArenaChange, UIID.ArenaRule, UIID.JourneySuccess, UIID.Tip, UIID.Tips, UIID.Task, UIID.ExchangeCode,
    ];

    void Check()
    {
        Assert.Equal(_face.OpenList.Distinct(), _face.OpenList);
        Assert.Equal(_face.BackList.Distinct(), _face.BackList);
        foreach (var (id, screen) in _face.Screens)
        {
            if (id == UIID.Navicat) continue; // it follows the others
            bool open = screen.IsOpen();
            Assert.Equal(open, _face.OpenList.Contains(id));
            if (screen.GetView() is not { } view) continue;
            Assert.Equal(open ? Layers.UI : Layers.HideUI, view.Node.Layer);
            Assert.Equal(open, view.canvas!.TakesHits);
            if (view.mask is { } mask) Assert.Equal(view.canvas.Order - 1, mask.Canvas.Order);
        }
    }

    [Fact]
    public void A_click_beside_a_window_reaches_nothing_behind_it_at_any_width()
    {
        Display.Resize(2560, 1080);
        int clicks = 0;
        var behind = new Node("behind", CanvasView.CanvasRoot);
        behind.Box.Fill();
        behind.Add<HitArea>();
        EventListener.Get(behind).OnClick = _ => clicks++;
        _game.Driver.Frames(2);
        _game.Driver.Click(new System.Numerics.Vector2(20, 540));
        TipCtrl.Ask(37, ok: null);
        _game.Driver.Wait(.5);
        _game.Driver.Click(new System.Numerics.Vector2(20, 540));
        _game.Driver.Click(new System.Numerics.Vector2(2540, 540));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Every_number_has_its_screen_but_the_tutorial_and_the_awakening() =>
        Assert.Equal([UIID.None, UIID.Guide, UIID.WakeUp], Enum.GetValues<UIID>().Except(_face.Screens.Keys));

    [Fact]
    public void A_screen_that_is_not_built_says_so_and_a_closed_function_names_its_level()
    {
        Assert.Null(_face.Open(UIID.Guide));
        UIFace.IsOpened = _ => false;
        try { Assert.Null(_face.Open(UIID.Award)); }
        finally { UIFace.IsOpened = _ => true; }
        _game.Driver.Frames();
        var texts = CanvasView.Instance.notice_pop.GetAll<Label>().Where(text => text.Node.Live).Select(text => text.Text);
        Assert.Contains(UIFace.Coming, texts);
        Assert.Equal(2, texts.Count());
    }
}
