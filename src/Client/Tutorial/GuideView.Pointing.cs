using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

// The veil, what is lifted out of it, and the finger.
partial class GuideView
{
    /// <summary>Between the veil and the finger, whose orders stand in the layout.</summary>
    const int LiftedOrder = -20;

    /// <summary>Where a screen shows the chat. It stays in light: friends may be waiting for an answer.</summary>
    const string Chat = "chat";

    /// <summary>The room that the hand needs below its target.</summary>
    const float HandHeight = 140;

    /// <summary>All that was added to the screen's own nodes.</summary>
    readonly List<Component> _added = [];

    /// <summary>What the finger asks the player to click, or to drag; null while it is out of sight.</summary>
    public Node? Target { get; private set; }

    /// <summary>Where the target is to be dropped; null for a click.</summary>
    public Node? Goal { get; private set; }

    public static void AddTweener(Node node, TweenConfig[] tweens)
    {
        foreach (var config in tweens)
        {
            if (config.tween == "TT") node.Add<TransformTween>().PlayForward();
            VectorTween? tween = config.tween switch { "PT" => new PositionTween(), "ST" => new ScaleTween(), _ => null };
            if (tween == null) continue;
            (tween.from, tween.to) = (new(config.from), new(config.to));
            (tween.style, tween.method) = (ITweener.Style.PingPong, ITweener.Method.EaseInOut);
            node.Add(tween).PlayForward();
        }
    }

    public void ClearTween()
    {
        foreach (var tween in hand_obj.GetAll<ITweener>()) tween.Remove();
        sphere_img.Node.Position = finger_img.Node.Position = default;
    }

    /// <summary>False when a drag has nowhere to go.</summary>
    bool Show(Node target)
    {
        bool drags = gc.clickItem.Length > 1;
        if (drags && (Goal = Find(gc.clickItem[1])) == null) return false;
        foreach (string path in IsVeiled ? gc.layerItem : []) Lift(GuidePaths.Around(target, PathRoot, Named(path)), path);
        if (IsVeiled && uvb.Node.Find(Chat) is { } chat) Lift(chat, Chat);
        (Target, item_trf.Active, hand_obj.Active) = (target, IsVeiled, true);
        BringIntoSight(target);
        (sphere_img.Node.Active, finger_obj.Active) = (!drags, gc.fingerTc.Length > 0);
        if (drags) Steps();
        else AwaitClick(target);
        return true;
    }

    Node? Find(string path) => GuidePaths.Target(PathRoot, Named(path));

    string Named(string path) => path.Replace("{hero}", _hero).Replace("{place}", $"{group.Place}");

    void Steps()
    {
        ZEventSystem.Register(EventConst.ONSTUBUP, this, nameof(OnStubUp));
        finger_img.Node.Add(new PositionTween { style = ITweener.Style.Loop, duration = gc.fingerTc[0].duration }).PlayForward();
    }

    void AwaitClick(Node target)
    {
        AddTweener(finger_img.Node, gc.fingerTc);
        AddTweener(sphere_img.Node, gc.sphereTc);
        foreach (var node in target.GetAll<Control>().Select(control => control.Node).Append(target).Distinct())
            _added.Add(node.Add(new ClickWitness(() => _ending = Ending.Advanced)));
    }

    /// <summary>A canvas of its own draws it over the veil. It never leaves its place in the screen, so it can't get lost.</summary>
    void Lift(Node? item, string path)
    {
        if (item == null) Log.Error("layer is null __" + path);
        else _added.Add(item.Add(new Canvas { Layer = CanvasLayer.Guide, Order = LiftedOrder }));
    }

    static void BringIntoSight(Node target) => target.Parent?.GetAbove<ScrollView>()?.Show(target);

    /// <summary>
    /// Lists scroll, windows grow and the window may be pulled: the finger stays on the target, and under the veil that stays in sight.
    /// </summary>
    void Follow(Node target)
    {
        if (IsVeiled) BringIntoSight(target);
        hand_obj.Active = IsVeiled || HitTester.Reaches(target); // the screen may open a panel over it
        hand_obj.WorldPosition = MiddleOf(target);
        bool fromAbove = Goal == null && hand_obj.Position.Y + Node.Box.Pivot.Y * Node.Box.Size.Y < HandHeight;
        hand_obj.Scale = new(1, fromAbove ? -1 : 1, 1);
        if (Goal.Exists()) finger_img.Node.Get<PositionTween>()!.to = MiddleOf(Goal) - MiddleOf(target);
    }

    void PutBack()
    {
        foreach (var component in _added) component.Remove();
        _added.Clear();
        ZEventSystem.DeRegister(EventConst.ONSTUBUP, this);
        ClearTween();
        Target = Goal = null;
        item_trf.Active = hand_obj.Active = false;
    }

    static Vector3 MiddleOf(Node node) =>
        Vector3.Transform(new Vector3((new Vector2(.5f) - node.Box.Pivot) * node.Box.Size, 0), node.ToWorld);

    /// <summary>Hears a click beside the node's own handlers, which may take the node away before its turn comes.</summary>
    sealed class ClickWitness(Action clicked) : Component, IPointerTarget
    {
        double _released = double.NaN;

        Takes IPointerTarget.Takes => Takes.Click;

        void IPointerTarget.Released(Pointer pointer) => _released = Clock.RealNow;

        void IPointerTarget.Clicked(Pointer pointer) => clicked();

        protected override void Disabled()
        {
            if (_released == Clock.RealNow && !Node.Live) clicked();
        }
    }
}
