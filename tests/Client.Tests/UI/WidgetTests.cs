using System.Numerics;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.UI;

public sealed class WidgetTests : IDisposable
{
    readonly GameWorld _game = new(1920, 1080);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_list_of_a_thousand_rows_keeps_only_the_visible_ones()
    {
        Sample.Open("long-list");
        _game.Driver.Frames(3);
        var list = NodeTree.Scene.GetBelow<ScrollRectView>()!;
        int alive = list.Cells.Count;
        Assert.InRange(alive, 7, 14);
        var scroll = list.Node.Get<ScrollView>()!;
        for (float share = 1; share >= 0; share -= .01f)
        {
            scroll.Share = new(0, share);
            _game.Driver.Frames();
        }
        scroll.Share = default;
        _game.Driver.Frames(2);
        Assert.InRange(list.Cells.Count, alive, alive + 2);
        Assert.Contains("1000", NodeTree.Scene.GetAll<Label>().Where(text => text.Node.Live).Select(text => text.Text));
    }

    [Fact]
    public void A_list_uses_the_cells_it_was_given_and_takes_them_only_once()
    {
        _game.Expect("buffer is not empty");
        var list = Layouts.Make<ListSample>(UISamples.Backdrop()).names_obj.Get<ScrollRectView>()!;
        _game.Driver.Frames(2);
        INodeView[] given = [list.NodePrefab.Copy(list.NodeList), list.NodePrefab.Copy(list.NodeList)];
        list.PreGenerate(given);
        list.AsyncData([7, 8, 9]);
        list.PreGenerate([list.NodePrefab]);
        Assert.Equal(given, list.Cells.Take(2));
        Assert.Equal(["7", "8", "9"], list.Cells.Select(cell => ((ListSampleRow)cell).number_txt.Text));
    }

    [Fact]
    public void A_cell_keeps_its_item_when_the_data_change_under_the_pointer()
    {
        var list = Layouts.Make<ListSample>(UISamples.Backdrop()).names_obj.Get<ScrollRectView>()!;
        _game.Driver.Frames(2);
        list.AsyncData([7, 8, 9]);
        var (seven, eight, nine) = (list.Cells[0], list.Cells[1], list.Cells[2]);
        list.AsyncData([6, 8, 7]);
        Assert.Equal(["7", "8", "6"], new[] { seven, eight, nine }.Select(cell => ((ListSampleRow)cell).number_txt.Text));
        Assert.True(nine.Node.Box.Position.Y > eight.Node.Box.Position.Y && eight.Node.Box.Position.Y > seven.Node.Box.Position.Y);
        list.AsyncData([8]);
        Assert.Equal([eight], list.Cells.Where(cell => cell.Node.Active));

        var pixel = ScreenDriver.MiddleOf(eight.Node);
        Input.Post(new PointerPressed(pixel.X, pixel.Y));
        _game.Driver.Frames();
        list.AsyncData([5]);
        Assert.False(eight.Node.Active); // what he presses becomes no other item
    }

    [Fact]
    public void A_sliding_picture_comes_round_in_both_directions()
    {
        var sliding = new Node("mist", NodeTree.Scene).Add(new UV_Anim { _Speed = new(1, -1) });
        NodeTree.Step(0);
        for (int i = 0; i < 10; i++) NodeTree.Step(.125);
        Assert.Equal(new Vector2(.25f, .75f), sliding.Offset);
    }

    [Fact]
    public void Red_dots_follow_their_checks_once_a_frame()
    {
        bool mail = false;
        NotifyLogic.Supply(NotifyCheckType.Mail, _ => mail);
        var root = NotifyMgr.Instance.CreateNotifyTree("Activity");
        var leaf = root.AddChild("MailBox").AddChild("7");
        leaf.SetCheck(NotifyCheckType.Mail, 7L);
        mail = true;
        int before = NotifyMgr.Instance.Evaluations;
        for (int i = 0; i < 50; i++) ZEventSystem.Dispatch(EventConst.NOTIFYCHECK, NotifyCheckType.Mail);
        Assert.False(root.NotifyState);
        _game.Driver.Frames();
        Assert.True(root.NotifyState);
        Assert.Equal(before + 1, NotifyMgr.Instance.Evaluations);
        var button = new Node("button", CanvasView.CanvasRoot);
        for (int i = 0; i < 2; i++) NotifyMgr.Instance.CreateNotify("Activity", button, new(40, 30));
        Assert.True(Assert.Single(button.Children)["point_obj"].Active);
        mail = false;
        ZEventSystem.Dispatch(EventConst.NOTIFYCHECK, NotifyCheckType.Mail);
        NotifyMgr.Instance.RemoveNode("Activity_MailBox_7");
        Assert.False(root.NotifyState);
    }

    [Fact]
    public void A_red_dot_is_lit_while_its_own_check_or_a_child_says_so()
    {
        bool isInvaded = false, hasAward = false;
        NotifyLogic.Supply(NotifyCheckType.isBeginInvade, _ => isInvaded);
        NotifyLogic.Supply(NotifyCheckType.WarAward, _ => hasAward);
        var war = NotifyMgr.Instance.Add("War", NotifyCheckType.isBeginInvade);
        NotifyMgr.Instance.Add("War/Tools/Award", NotifyCheckType.WarAward);
        var script = new Script();
        int before = NotifyMgr.Instance.Evaluations;
        ZEventSystem.Register(EventConst.NOTIFYCHECK, script, nameof(Script.Asked));
        ZEventSystem.Register(EventConst.ONNOTIFYCHANGE, script, nameof(Script.Changed));
        foreach (var (invasion, award) in new[] { (false, true), (true, true), (true, false), (false, false), (true, true) })
        {
            (isInvaded, hasAward) = (invasion, award);
            News.Touch();
            _game.Driver.Frames();
            Assert.Equal(invasion || award, war.NotifyState);
        }
        NotifyMgr.Instance.Clear();
        Assert.Equal([true, false, true, false], script.OfWar);
        Assert.Equal((5, 5), (script.Kinds.Count(kind => kind == NotifyCheckType.Mail), NotifyMgr.Instance.Evaluations - before));
    }

    sealed class Script
    {
        public List<NotifyCheckType> Kinds { get; } = [];
        public List<bool> OfWar { get; } = [];

        public void Asked(NotifyCheckType kind) => Kinds.Add(kind);

        public void Changed(string name, bool lit)
        {
            if (name == "War") OfWar.Add(lit);
        }
    }

    [Theory]
    [InlineData(ITweener.Style.Once, 1.25f, 1f, false)]
    [InlineData(ITweener.Style.Loop, 1.25f, .25f, true)]
    [InlineData(ITweener.Style.PingPong, 1.25f, .75f, true)]
    public void Tweens_end_repeat_or_turn_back(ITweener.Style style, float seconds, float expected, bool runs)
    {
        var node = new Node("moved", NodeTree.Scene);
        var tween = ITweener.Begin<ScaleTween>(node, 1);
        (tween.style, tween.from, tween.to) = (style, Vector3.Zero, Vector3.One);
        int finished = 0;
        tween.AddOnFinished(() => finished++);
        NodeTree.Step(0);
        for (float at = 0; at < seconds - .01f; at += .125f) NodeTree.Step(.125);
        Assert.Equal(expected, node.Scale.X, .001f);
        Assert.Equal((runs, runs ? 0 : 1), (tween.IsOn, finished));
    }

    [Fact]
    public void A_step_button_acts_at_once_then_waits_and_repeats_at_most_sixty_times_a_second()
    {
        var node = new Node("plus", CanvasView.CanvasRoot);
        node.Box.Size = new(80, 80);
        node.Add<HitArea>();
        int steps = 0;
        var listener = EventListener.Get(node);
        (listener.Ping, listener.PointerDown) = (1, _ => steps++);
        _game.Driver.Frames(2);
        var middle = ScreenDriver.MiddleOf(node);
        Input.Post(new PointerPressed(middle.X, middle.Y));
        for (int i = 0; i < 180; i++) Display.Frame(.005);
        Assert.Equal(1, steps);
        for (int i = 0; i < 220; i++) Display.Frame(.005);
        Assert.InRange(steps, 45, 61);
        Input.Post(new PointerReleased(middle.X, middle.Y));
        _game.Driver.Frames(5);
        Assert.InRange(steps, 45, 62);
    }

    [Fact]
    public void Emoticons_stand_in_a_text_whatever_number_a_player_writes()
    {
        Assert.All(JsonMgr.GetSingleton().GetExpressionArray(), face => Assert.NotNull(Paragraph.PictureOf($"{face.ExpressionID}")));
        Assert.All(["", "x", "-1", "99999999999"], name => Assert.Null(Paragraph.PictureOf(name)));
        Assert.Equal("", _game.Failures);
    }

    [Fact]
    public void The_tip_of_a_held_icon_goes_with_the_icon()
    {
        var icon = new Node("icon", CanvasView.CanvasRoot);
        icon.Box.Size = new(96, 96);
        icon.Add<HitArea>();
        EventListener.Get(icon).Press = () => new(TipsType.ItemTip, Alignment.LT, 60124, default);
        _game.Driver.Frames(2);
        var middle = ScreenDriver.MiddleOf(icon);
        Input.Post(new PointerPressed(middle.X, middle.Y));
        _game.Driver.Frames(3);
        var tip = _game.View<TipsView>().itemtips_rect;
        Assert.True(tip.Active);
        icon.DestroyNow();
        Assert.False(tip.Active);
        Input.Post(new PointerReleased(middle.X, middle.Y));
        _game.Driver.Frames();
    }

    [Fact]
    public void What_comes_under_a_resting_mouse_waits_with_its_tip_until_that_moves()
    {
        var place = new Vector2(400, 300);
        _game.Driver.Point(place);
        _game.Driver.Frames(2);
        var icon = new Node("icon", CanvasView.CanvasRoot);
        icon.Box.Size = new(4000, 4000);
        icon.Add<HitArea>();
        EventListener.Get(icon).Press = () => new(TipsType.ItemTip, Alignment.LT, 60124, default);
        int before = TipsMgr.Opened;
        _game.Driver.Frames(5);
        Assert.Equal(before, TipsMgr.Opened);
        _game.Driver.Point(place + new Vector2(20));
        _game.Driver.Frames(2);
        Assert.Equal(before + 1, TipsMgr.Opened);
    }

    [Fact]
    public void A_module_that_has_answered_hides_the_waiting_sign()
    {
        var canvas = CanvasView.Instance;
        canvas.OpenWaiting(4);
        canvas.OpenWaiting(4);
        canvas.OpenWaiting(9);
        canvas.CloseWaiting(7);
        canvas.CloseWaiting(4);
        Assert.True(canvas.IsWaiting);
        canvas.CloseWaiting(4);
        Assert.False(canvas.IsWaiting);
        canvas.OpenWaiting(9);
        canvas.CloseWaiting(9);
        Assert.True(canvas.IsWaiting);
        canvas.CloseWaiting(9);
        Assert.False(canvas.IsWaiting);
    }
}
