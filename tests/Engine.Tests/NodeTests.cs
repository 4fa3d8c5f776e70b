/*
 * Tests the node tree: the order of component calls, copying, boxes, places in the world, and
 * routines. Witness writes each of its calls into _calls, and Taken returns them as one string and
 * empties the list, so an assertion sees only what happened since the last one. NodeTree.Step
 * moves the world on by the given seconds. Tree, clock and log are shared by the process, so the
 * constructor resets the tree and swaps the log, and Dispose puts the log back.
 */
using System.Collections;
using System.Numerics;
using System.Text;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Tests;

public sealed class NodeTests : IDisposable
{
    readonly List<string> _calls = [];
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the earlier output and
    /// not the StringWriter.
    /// </summary>
    readonly TextWriter _log = Log.Output;

    public NodeTests()
    {
        NodeTree.Reset();
        Log.Output = new StringWriter();
    }

    public void Dispose() => Log.Output = _log;

    /// <summary>
    /// The fields besides Calls are there for the copy tests: collections, a reference to another
    /// component and a handler, which copying treats differently.
    /// </summary>
    class Witness : Component
    {
        public List<string> Calls = null!;
        public readonly Queue<int> Waiting = [];
        public readonly HashSet<int> Known = [1];
        public readonly StringBuilder Notes = new();
        public Witness? Friend;
        public Action? Clicked;
        protected override void Created() => Calls.Add("created");
        protected override void Enabled() => Calls.Add("enabled");
        protected override void Started() => Calls.Add("started");
        protected override void Frame() => Calls.Add("frame");
        protected override void Disabled() => Calls.Add("disabled");
        protected override void Destroyed() => Calls.Add("destroyed");
    }

    sealed class Broken : Component
    {
        protected override void Frame() => throw new InvalidOperationException("broken");
    }

    /// <summary>
    /// Calls is set before the component is added, because in a live node Created and Enabled run
    /// within Add.
    /// </summary>
    Witness Witnessed(Node node) => node.Add(new Witness { Calls = _calls });

    string Taken()
    {
        string calls = string.Join(' ', _calls);
        _calls.Clear();
        return calls;
    }

    [Fact]
    public void A_component_lives_through_its_calls_in_order()
    {
        // As long as the node is inactive, even Created waits, though the node already stands in
        // the scene.
        var node = new Node("a") { Active = false };
        Witnessed(node);
        node.Parent = NodeTree.Scene;
        Assert.Equal("", Taken());
        node.Active = true;
        Assert.Equal("created enabled", Taken());
        NodeTree.Step(.1);
        NodeTree.Step(.1);
        Assert.Equal("started frame frame", Taken());
        node.Active = false;
        NodeTree.Step(.1);
        node.Active = true;
        NodeTree.Step(.1);
        // Started came with the first step and isn't repeated after the node was switched off and
        // on.
        Assert.Equal("disabled enabled frame", Taken());
        // Destroy only marks the node: it exists until the next step, which still gives it a frame
        // before Disabled and Destroyed.
        node.Destroy();
        Assert.True(node.Exists());
        NodeTree.Step(.1);
        Assert.False(node.Exists());
        Assert.Equal("frame disabled destroyed", Taken());
    }

    /// <summary>
    /// Removes its node either while the tree wakes it or while the tree puts it to sleep, so the
    /// list of siblings changes during the walk over it.
    /// </summary>
    sealed class Fleeting : Component
    {
        public bool GoesAtOnce;

        protected override void Created()
        {
            if (GoesAtOnce) Node.DestroyNow();
        }

        protected override void Disabled() => Node.DestroyNow();
    }

    [Fact]
    public void Nodes_that_destroy_themselves_keep_no_sibling_from_waking_and_sleeping()
    {
        var parent = new Node("parent");
        foreach (bool goesAtOnce in (bool[])[true, false])
        {
            new Node("fleeting", parent).Add(new Fleeting { GoesAtOnce = goesAtOnce });
            Witnessed(new Node("sibling", parent));
        }
        // The branch is built outside the scene, so this one assignment wakes all four children in
        // turn. Skipping a child after a removal would lose a sibling's calls.
        parent.Parent = NodeTree.Scene;
        Assert.Equal("created enabled created enabled", Taken());
        parent.Active = false;
        Assert.Equal("disabled disabled", Taken());
    }

    [Fact]
    public void A_failing_component_neither_stops_the_frame_nor_its_own_next_one()
    {
        // Broken is added before the witness, so its exception comes before the witness has its
        // turn in the frame.
        NodeTree.Scene.Add<Broken>();
        Witnessed(NodeTree.Scene);
        NodeTree.Step(.1);
        NodeTree.Step(.1);
        Assert.Equal("created enabled started frame frame", Taken());
    }

    [Fact]
    public void A_component_switched_off_and_on_within_a_frame_is_stepped_once()
    {
        var witness = Witnessed(NodeTree.Scene);
        NodeTree.Step(.1);
        Taken();
        witness.IsOn = false;
        NodeTree.Step(.1);
        witness.IsOn = true;
        NodeTree.Step(.1);
        // A second "frame" here would mean that switching on had entered the component twice for
        // stepping.
        Assert.Equal("disabled enabled frame", Taken());
    }

    [Fact]
    public void A_copy_refers_to_its_own_parts_and_has_no_handlers()
    {
        var template = new Node("cell");
        var inner = new Node("Image (1)", template);
        var first = Witnessed(template);
        first.Friend = Witnessed(inner);
        first.Clicked = () => { };
        inner.Box.Size = new(30, 20);
        var copy = template.Clone(NodeTree.Scene, "cell 1").Get<Witness>()!;
        // Friend points into the template's own branch, so the copy must point to the matching
        // node in its own. The handler is dropped instead, as it would still act for the template.
        Assert.Same(copy.Node["Image (1)"].Get<Witness>(), copy.Friend);
        Assert.NotSame(first.Friend, copy.Friend);
        Assert.Null(copy.Clicked);
        Assert.Equal(new(30, 20), copy.Node["Image (1)"].Box.Size);
        Assert.False(template.Live);
    }

    [Fact]
    public void A_copy_has_queues_sets_and_notes_of_its_own()
    {
        var template = new Node("cell");
        var first = Witnessed(template);
        var copy = template.Clone().Get<Witness>()!;
        copy.Waiting.Enqueue(2);
        copy.Notes.Append("mine");
        // A further copy shows that the appended note didn't reach the template.
        Assert.Equal(0, template.Clone().Get<Witness>()!.Notes.Length);
        copy.Known.Add(2);
        Assert.Empty(first.Waiting);
        Assert.Equal([1], first.Known);
        Assert.Equal([1, 2], copy.Known);
    }

    [Fact]
    public void Boxes_follow_their_anchors_offsets_and_insets()
    {
        var parent = new Node("parent");
        parent.Box.Size = new(400, 200);
        var child = new Node("child", parent).Box;
        child.Fill(10, 20, 30, 40);
        // Fill takes left, top, right and bottom: 400 - 10 - 30 = 360 and 200 - 20 - 40 = 140. The
        // box's middle is then at (190, 110), which is (-10, 10) from the parent's middle.
        Assert.Equal(new(360, 140), child.Size);
        Assert.Equal((new Vector2(10, 40), new Vector2(-30, -20)), (child.LowerOffset, child.UpperOffset));
        Assert.Equal(new(-10, 10), child.LocalPoint);
        parent.Box.Size = new(500, 200);
        Assert.Equal(new(460, 140), child.Size);
        child.Inset(Edge.Top, 5, 50);
        // Only the height is fixed by an inset from the top: the middle lies at 200 - 5 - 25 =
        // 170, which is 70 above the parent's middle.
        Assert.Equal((460, 50, 70), (child.Width, child.Height, child.LocalPoint.Y));
        child.Pivot = new(0, 1);
        child.Inset(Edge.Right, 8, 100);
        // With the pivot on the left edge the point is 500 - 8 - 100 = 392, less the parent's half
        // of 250.
        Assert.Equal(142, child.LocalPoint.X);
    }

    [Fact]
    public void A_node_keeps_its_place_in_the_world_below_another_parent()
    {
        var a = new Node("a", NodeTree.Scene) { Position = new(1, 2, 3), Turn = new(0, 90, 0) };
        var b = new Node("b", NodeTree.Scene) { Scale = new(2) };
        var child = new Node("child", a) { Position = new(0, 0, 1) };
        // The quarter turn about y carries the child's z of 1 to x, so 1 + 1 gives 2.
        Close(new(2, 2, 3), child.WorldPosition);
        child.MoveTo(b, keepPlace: true);
        Close(new(2, 2, 3), child.WorldPosition);
        Close(new(0, 90, 0), child.Turn);

        static void Close(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < .001f, $"{expected} {actual}");
    }

    [Fact]
    public void Routines_run_to_their_first_wait_at_once_and_nest()
    {
        // Both routines yield the same Wait, so the time that has passed must be kept per routine
        // and not in the Wait.
        var half = new Wait(.5);
        var (first, second) = (Routines.Start(Steps("a")), Routines.Start(Steps("b")));
        Assert.Equal("a1 b1", Taken());
        NodeTree.Step(.25);
        NodeTree.Step(.25);
        Assert.Equal("a2 b2", Taken());
        second.Stop();
        NodeTree.Step(.1);
        // The null in Inner costs one step, after which Steps goes on. The stopped routine adds
        // nothing.
        Assert.Equal("a3", Taken());
        Assert.True(first.IsDone);
        Assert.Equal(0, Routines.Count);

        IEnumerator Steps(string name)
        {
            _calls.Add(name + 1);
            yield return Inner(name);
            _calls.Add(name + 3);
        }
        IEnumerator Inner(string name)
        {
            yield return half;
            _calls.Add(name + 2);
            yield return null;
        }
    }

    [Fact]
    public void A_components_routine_ends_with_its_node_and_waits_while_the_game_is_paused()
    {
        var node = new Node("a", NodeTree.Scene);
        Witnessed(node).After(.2, () => _calls.Add("first"));
        Witnessed(NodeTree.Scene).After(.2, () => _calls.Add("second"));
        Taken();
        // The clock is shared too, so the scale goes back to 1 before the test ends.
        Clock.Scale = 0;
        NodeTree.Step(.25);
        Clock.Scale = 1;
        node.Active = false;
        NodeTree.Step(.25);
        // Witness calls such as "frame" land in the same string, so only a part of it is looked
        // for.
        Assert.Contains("second", Taken());
        node.Active = true;
        NodeTree.Step(.25);
        Assert.DoesNotContain("first", Taken());
    }
}
