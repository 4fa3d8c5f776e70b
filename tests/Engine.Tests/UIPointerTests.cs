using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class UIPointerTests : UITestBase
{
    readonly List<string> _calls = [];

    PointerEvents Witness(Node node, bool drags = false)
    {
        var events = node.GetOrAdd<PointerEvents>();
        (events.Press, events.Release, events.Click) = (_ => Note("press"), _ => Note("release"), _ => Note("click"));
        (events.Enter, events.Leave, events.LongPress) = (_ => Note("enter"), _ => Note("leave"), _ => Note("long"));
        if (drags) (events.BeginDrag, events.EndDrag) = (_ => Note("begin"), _ => Note("end"));
        return events;
        void Note(string what) => _calls.Add($"{node.Name}:{what}");
    }

    string Taken()
    {
        string calls = string.Join(' ', _calls);
        _calls.Clear();
        return calls;
    }

    [Fact]
    public void A_click_within_one_frame_reaches_the_nearest_node_that_takes_it()
    {
        var outer = Square(SKColors.Red, 0, 0, 200, name: "outer").Node;
        var inner = Square(SKColors.Blue, 0, 0, 60, outer, "inner").Node;
        Witness(outer);
        Driver.Click(inner);
        Assert.Equal("outer:enter outer:press outer:release outer:click", Taken());
        Witness(inner);
        Driver.Click(inner);
        Assert.Equal("inner:press inner:release inner:click", Taken());
        Driver.Point(new Vector2(5, 5));
        Assert.Equal("inner:leave outer:leave", Taken());
    }

    [Fact]
    public void Letting_go_elsewhere_or_losing_the_window_is_no_click_and_holding_is_another_event()
    {
        var node = Square(SKColors.Red, 0, 0, 100, name: "a").Node;
        Witness(node);
        Driver.Drag(node, new(300, 0));
        Assert.Equal("a:enter a:press a:leave a:release", Taken());
        Driver.Hold(node, .6);
        Assert.Equal("a:enter a:press a:long a:release", Taken());
        var pixel = ScreenDriver.MiddleOf(node);
        Input.Post(new PointerPressed(pixel.X, pixel.Y));
        Input.Post(new FocusLost());
        Input.Post(new PointerReleased(pixel.X, pixel.Y));
        Driver.Frames();
        Assert.Equal("a:press a:release", Taken());
    }

    [Fact]
    public void A_click_is_for_what_was_pressed_also_when_that_moves_away_under_a_resting_pointer()
    {
        var (_, content, taps) = List(rows: 4);
        var pixel = ScreenDriver.MiddleOf(content.Children[0]);
        Assert.Equal(1, TapsWhen(() => content.Children[0].Order = 2));
        Assert.Equal(1, TapsWhen(() => content.Children[0].Active = false));

        int TapsWhen(Action changes)
        {
            Input.Post(new PointerPressed(pixel.X, pixel.Y));
            Driver.Frames();
            changes();
            Driver.Frames();
            Input.Post(new PointerReleased(pixel.X, pixel.Y));
            Driver.Frames();
            return taps();
        }
    }

    [Fact]
    public void What_spends_takes_no_click_that_was_meant_for_what_lay_there_before()
    {
        int bought = 0;
        var buy = Square(SKColors.Red, 0, 0, 100).Node.Add<Button>();
        (buy.Spends, buy.Clicked) = (true, () => bought++);
        var result = Square(SKColors.Blue, 0, 0, 100).Node;
        result.Add<Button>().Clicked = () => result.Active = false;
        var pixel = ScreenDriver.MiddleOf(result);

        Assert.Equal(0, After(() => Driver.Click(pixel)));
        Assert.True(buy.State.Has(ControlState.Disabled));
        Assert.Equal(0, After(() => Driver.Wait(1.5)));
        Assert.Equal(2, After(() => Driver.Point(pixel + new Vector2(20, 0))));
        Assert.False(buy.State.Has(ControlState.Disabled));
        Driver.Wait(.4);
        result.Active = true;
        Driver.Click(pixel);
        Assert.Equal(4, After(() => Driver.Wait(2.1)));
        Driver.Wait(.4);
        result.Active = true;
        Driver.Click(pixel);
        Assert.Equal(6, After(() => Driver.Wheel(buy.Node, 1)));
        Assert.Equal(6, After(buy.StandAnew));

        int After(Action what)
        {
            what();
            for (int i = 0; i < 2; i++) Driver.Click(pixel);
            return bought;
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_double_click_reaches_nothing_that_its_first_half_has_uncovered(bool byFinger)
    {
        Action<Vector2> click = byFinger ? Driver.Tap : Driver.Click;
        int reached = 0;
        Square(SKColors.Red, 0, 0, 100).Node.Add<Button>().Clicked = () => reached++;
        var cover = Square(SKColors.Blue, 0, 0, 100).Node;
        cover.Add<Button>().Clicked = () => cover.Active = false;
        var pixel = ScreenDriver.MiddleOf(cover);
        for (int i = 0; i < 2; i++) click(pixel);
        Assert.Equal(0, reached);
        Driver.Wait(.4);
        for (int i = 0; i < 2; i++) click(pixel);
        Assert.Equal(2, reached);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_double_click_switches_once(bool byFinger)
    {
        Action<Vector2> click = byFinger ? Driver.Tap : Driver.Click;
        var toggle = Square(SKColors.Red, 0, 0, 100).Node.Add<Toggle>();
        foreach (bool on in new[] { true, false })
        {
            for (int i = 0; i < 2; i++) click(ScreenDriver.MiddleOf(toggle.Node));
            Assert.Equal(on, toggle.On);
            Driver.Wait(.4);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_asks_for_something_asks_once_until_the_answer_is_seen_or_something_else_is_done(bool byFinger)
    {
        Action<Vector2> click = byFinger ? Driver.Tap : Driver.Click;
        var (steps, wishes) = (0, 0);
        var (step, wish) = (Square(SKColors.Red, 0, 0, 100).Node, Square(SKColors.Blue, 200, 0, 100).Node);
        step.Add<Button>().Clicked = () => steps++;
        wish.Add<Button>().Clicked = () =>
        {
            wishes++;
            Wish.Ask();
        };
        foreach (var other in new Action[] { Wish.End, () => Input.Post(new TextEntered("再")), () => click(ScreenDriver.MiddleOf(step)) })
        {
            (steps, wishes) = (0, 0);
            for (int i = 0; i < 3; i++) click(ScreenDriver.MiddleOf(wish));
            Input.Mouse.Click(wish);
            Assert.Equal(1, wishes);
            other();
            Driver.Wait(.4);
            click(ScreenDriver.MiddleOf(wish));
            Assert.Equal(2, wishes);
            Driver.Wait(.4);
            for (int i = 0; i < 3; i++) click(ScreenDriver.MiddleOf(step));
            Wish.Ask(); // by itself, not for a click
            click(ScreenDriver.MiddleOf(step));
            Assert.True(steps >= 4);
        }
    }

    [Fact]
    public void A_second_finger_doesnt_tear_a_list_to_and_fro()
    {
        var (view, content, _) = List(rows: 20);
        var pixel = ScreenDriver.MiddleOf(view.Node);
        List<float> places = [];
        for (int i = 0; i <= 10; i++)
            for (int finger = 1; finger <= 2; finger++)
            {
                var at = pixel + new Vector2(0, finger * 60 - 5 * i);
                Input.Post(i == 0 ? new PointerPressed(at.X, at.Y, Touch: finger) : new PointerMoved(at.X, at.Y, finger));
                Driver.Frames();
                places.Add(content.Position.Y);
            }
        Assert.True(places[^1] > places[0]);
        Assert.Equal(places.Order(), places); // both go up, and so does the list
    }

    [Fact]
    public void A_drag_tells_everything_that_lies_under_the_place_where_it_ends()
    {
        var gem = Square(SKColors.Red, 0, 0, 50, name: "gem").Node;
        var slot = Square(SKColors.Blue, 300, 100, 80, name: "equip_img").Node;
        string[] under = [];
        var events = Witness(gem, drags: true);
        events.Drag = pointer => gem.Position = new(pointer.At, 0);
        events.EndDrag += pointer => under = [.. pointer.Under.Select(node => node.Name)];
        gem.ToFront();
        Driver.Drag(gem, new(300, 100), frames: 30);
        Assert.Equal("gem:enter gem:press gem:begin gem:release gem:end", Taken());
        Assert.Equal(["gem", "equip_img"], under);
        Assert.True(Vector3.Distance(slot.Position, gem.Position) < .01f);
    }

    [Fact]
    public void Taps_count_only_where_a_picture_is_opaque_enough_and_small_buttons_are_easy_to_hit()
    {
        using var surface = SKSurface.Create(new SKImageInfo(10, 10));
        surface.Canvas.DrawRect(0, 0, 5, 10, new SKPaint { Color = SKColors.Red });
        var half = Put<Picture>(0, 0, 100, 100);
        (half.Sprite, half.HitOpacity) = (new(surface.Snapshot()), .1f);
        int clicks = 0;
        half.Node.Add<Button>().Clicked = () => clicks++;
        Driver.Click(Display.ToPixel(new(20, 0)));
        Assert.Equal(0, clicks);
        Driver.Click(Display.ToPixel(new(-20, 0)));
        Assert.Equal(1, clicks);

        Square(SKColors.Red, 300, 0, 20).Node.Add<Button>().Clicked = () => clicks += 10;
        Driver.Click(Display.ToPixel(new(325, 0)));
        Assert.Equal(11, clicks);
    }

    [Fact]
    public void A_drag_on_a_cell_scrolls_the_list_and_is_no_tap()
    {
        var (view, content, taps) = List(rows: 20);
        Driver.Drag(content.Children[2], new(0, 100));
        Assert.Equal(0, taps());
        Assert.InRange(content.Position.Y, 150 + 60, 150 + 250);
        Driver.Wait(3);
        Driver.Click(content.Children[7]);
        Assert.Equal(1, taps());
        Driver.Wheel(view.Node, -100);
        Driver.Wait(1);
        Assert.Equal(0, view.Share.Y, .001f);
        Driver.Drag(view.Node, new(100, 3)); // sideways: not for this list
        Assert.Equal(0, view.Share.Y, .001f);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(2)]
    public void A_list_pulled_beyond_its_end_tells_so_and_springs_back(int rows)
    {
        var (view, content, _) = List(rows);
        view.Share = Vector2.Zero;
        float rest = content.Position.Y, lowest = 1;
        int pulled = 0;
        (view.Moved, view.PulledPastEnd) = (() => lowest = Math.Min(lowest, view.Share.Y), () => pulled++);
        Driver.Drag(view.Node, new(0, 100));
        Assert.Equal(1, pulled);
        Assert.True(lowest < 0);
        Driver.Wait(2);
        Assert.Equal(rest, content.Position.Y, .5f);
    }

    (ScrollView View, Node Content, Func<int> Taps) List(int rows)
    {
        int taps = 0;
        var view = Put<ScrollView>(0, 0, 400, 300);
        var content = Box("content", 0, 150, 400, 0, view.Node);
        content.Box.Pivot = new(.5f, 1);
        content.Box.Position = new(0, 150);
        content.Add<Column>();
        content.Add<Fit>();
        for (int i = 0; i < rows; i++) Square(SKColors.Red, 0, 0, 50, content, $"{i}").Node.Add<Button>().Clicked = () => taps++;
        Driver.Frames(2);
        Assert.Equal(rows * 50, content.Box.Height);
        return (view, content, () => taps);
    }

    [Fact]
    public void Toggles_of_a_group_take_turns_and_sliders_follow_the_pointer()
    {
        var group = Put<ToggleGroup>(0, 0, 500, 100);
        Toggle[] toggles = [.. Enumerable.Range(0, 3).Select(i => Put<Toggle>(i * 100 - 100, 0, 90, 90, group.Node, $"{i}"))];
        foreach (var toggle in toggles) toggle.Changed = on => _calls.Add($"{toggle.Node.Name}{(on ? '+' : '-')}");
        toggles[0].On = true;
        Driver.Click(toggles[1].Node);
        Driver.Click(toggles[1].Node);
        Assert.Equal("0+ 0- 1+", Taken());
        toggles[2].SetSilently(true);
        Assert.Equal("", Taken());
        Assert.Same(toggles[2], group.Chosen);

        var slider = Put<Slider>(0, 200, 240, 40);
        (slider.Most, slider.Whole) = (10, true);
        slider.Changed = value => _calls.Add($"{value}");
        Driver.Drag(slider.Node, new(60, 0), frames: 2);
        Assert.Equal("5 6 8", Taken());
        slider.Usable = false;
        Driver.Click(slider.Node);
        Assert.Equal(8, slider.Value);
    }
}
