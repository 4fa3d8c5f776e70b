using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SDL;

namespace Qingshi.Engine.Tests;

/// <summary>The whole way from the player's devices through the window system to the widgets.</summary>
public sealed class WindowTests : IDisposable
{
    const int MostFrames = 200;

    readonly string _data = Directory.CreateTempSubdirectory().FullName;
    readonly GameWindow _window;
    readonly XScreen _player;
    readonly Node _view;
    int _clicks;

    public WindowTests()
    {
        NodeTree.Reset();
        Input.Reset();
        AppFolders.Data = _data;
        Preferences.Forget();
        Layouts.Add("WindowTest", """
            <view name="WindowTest">
              <button name="corner_btn" style="close" at="top right 16 16"/>
              <button name="other_btn" style="primary" at="bottom left 16 16"><text>確定</text></button>
              <input name="name_input" at="centre 0 -200" size="400 56"/>
              <scroll name="list_sr" at="centre 0 100" size="400 300"><column>
                <box name="cell" size="400 400" style="sheet"/>
                <box size="400 400" style="sheet"/>
              </column></scroll>
            </view>
            """);
        _window = new("test");
        _view = Layouts.Make("WindowTest", new Node("ui", NodeTree.Scene).Add<Canvas>().Node);
        _player = new(_window);
        foreach (string name in new[] { "corner_btn", "other_btn" }) _view[name].Get<Button>()!.Clicked += () => _clicks++;
        _player.Resize(1280, 720);
        FramesUntil(() => Display.Pixels == new SkiaSharp.SKSizeI(1280, 720));
    }

    public void Dispose()
    {
        _player.Dispose();
        _window.Dispose();
        NodeTree.Reset();
        Directory.Delete(_data, true);
    }

    [ScreenFact]
    public void The_window_hears_the_player_and_keeps_everything_in_its_place()
    {
        Click("corner_btn");

        Click("name_input");
        var field = _view["name_input"].Get<InputField>()!;
        Assert.True(field.HasFocus);
        _player.Type("劉備");
        FramesUntil(() => field.Text == "劉備");

        var cell = _view["list_sr/cell"];
        var (start, before) = (ScreenDriver.MiddleOf(_view["list_sr"]), cell.WorldPosition.Y);
        _player.Point(start);
        _player.Press();
        for (int y = 20; y <= 100; y += 20)
        {
            _player.Point(start with { Y = start.Y - y });
            _window.Frame();
        }
        // The list takes hold once the pointer has clearly moved, and then follows it.
        FramesUntil(() => (cell.WorldPosition.Y - before) * Display.Scale is > 75 and < 101);
        _player.Press(false);

        foreach (var (width, height) in new[] { (1440, 1080), (2560, 1080) })
        {
            _player.Resize(width, height);
            FramesUntil(() => Display.Pixels == new SkiaSharp.SKSizeI(width, height));
            Assert.Equal(width / (float)height, Display.Units.X / Display.Units.Y, .001f);
            var corner = ScreenDriver.MiddleOf(_view["corner_btn"]);
            float inset = (16 + 56 / 2) * Display.Scale;
            Assert.True(Vector2.Distance(new(width - inset, inset), corner) < 1, $"{corner}");
            Click("corner_btn");
            Click("other_btn");
        }
        Assert.Equal(5, _clicks);

        for (int i = 0; i < 60; i++) _window.Frame(); // everything comes to rest
        Assert.Equal(0, Allocation.Of(_window.Frame));
    }

    [ScreenFact]
    public void A_click_that_is_over_before_the_window_manager_has_let_it_through_counts_once()
    {
        _player.HoldBack();
        for (int clicks = 1; clicks <= 3; clicks++)
        {
            Click("corner_btn");
            _player.LetThrough();
            for (int i = 0; i < 10; i++) _window.Frame();
            Assert.Equal(clicks, _clicks);
        }
    }

    /// <summary>SDL tells more of them than the game may take for a click.</summary>
    [ScreenFact]
    public void Fingers_and_pens_click_when_the_mouse_would()
    {
        var button = ScreenDriver.MiddleOf(_view["corner_btn"]);
        for (int i = 0; i < 10; i++) _window.Frame(); // it has been in front for a while
        (string What, int Clicks, Action Happens)[] cases =
        [
            ("a finger taps", 1, () => Tap(SDL_EventType.SDL_EVENT_FINGER_UP)),
            ("a pen taps", 1, TapWithPen),
            ("the system takes a finger for a gesture of its own", 0, () => Tap(SDL_EventType.SDL_EVENT_FINGER_CANCELED)),
            ("a finger or a pen brings the window to the front", 0, () =>
            {
                TouchScreen.Finger(button, SDL_EventType.SDL_EVENT_FINGER_DOWN); // which of the two comes first depends on the system
                TouchScreen.Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED } });
                TouchScreen.Finger(button, SDL_EventType.SDL_EVENT_FINGER_UP);
                Tap(SDL_EventType.SDL_EVENT_FINGER_UP);
                TapWithPen();
            }),
        ];
        List<string> faults = [];
        foreach (var (what, clicks, happens) in cases)
        {
            int before = _clicks;
            happens();
            _window.Frame();
            if (_clicks - before != clicks) faults.Add($"When {what}, that is {_clicks - before} clicks instead of {clicks}.");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Tap(SDL_EventType end)
        {
            TouchScreen.Finger(button, SDL_EventType.SDL_EVENT_FINGER_DOWN);
            TouchScreen.Finger(button, end);
        }

        void TapWithPen()
        {
            TouchScreen.Pen(button, down: true);
            TouchScreen.Pen(button, down: false);
        }
    }

    // Press and release reach the window between two frames.
    void Click(string name)
    {
        int before = _clicks;
        _window.Frame();
        _player.Point(ScreenDriver.MiddleOf(_view[name]));
        _player.Press();
        _player.Press(false);
        FramesUntil(() => _clicks > before || Focus.Current?.Node == _view[name]);
    }

    void FramesUntil(Func<bool> reached)
    {
        for (int i = 0; i < MostFrames && !reached(); i++) _window.Frame();
        Assert.True(reached());
    }
}
