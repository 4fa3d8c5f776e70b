namespace Qingshi.Client.UI;

/// <summary>Falls by a curve, and begins again at its place once it is far below.</summary>
public sealed class CharactersMove : Component
{
    const float Lowest = -800;

    float TimeCount;

    public float Duration { get; set; } = 1;
    public float MaxDis { get; set; } = 1;

    /// <summary>The way fallen in one frame.</summary>
    public Curve AnimY { get; set; } = Curve.Straight;
    public System.Numerics.Vector2 curPosition { get; set; }

    protected override void Frame()
    {
        TimeCount += Clock.Delta;
        var box = Node.Box;
        if (box.Position.Y < Lowest) (box.Position, TimeCount) = (curPosition, 0);
        else box.Position -= new System.Numerics.Vector2(0, AnimY.At(TimeCount / (Duration == 0 ? 1 : Duration)) * MaxDis);
    }
}

/// <summary>Shows its picture only in one state of the toggle on the same node.</summary>
public sealed class ToggleExpand : Component
{
    public bool which { get; set; } = true;

    protected override void Created()
    {
        var toggle = Node.Get<Toggle>();
        if (toggle == null) return;
        toggle.Changed += ChangeValue;
        ChangeValue(toggle.On);
    }

    public void ChangeValue(bool isOn)
    {
        if (Node.Get<Visual>() is { } picture) picture.Alpha = isOn == which ? 1 : 0;
    }
}

/// <summary>Folds its panel away and out again by the position tween on the same node.</summary>
public sealed class RoleElectView : Component
{
    public void Folding(bool unfold) => Node.Get<PositionTween>()?.Play(unfold);
}

/// <summary>Turns about its own axes.</summary>
public sealed class AutoRotate : Component
{
    public bool RotateX { get; set; }
    public bool RotateY { get; set; }
    public bool RotateZ { get; set; }

    /// <summary>Degrees in a second.</summary>
    public float Speed { get; set; } = 1;

    protected override void Frame()
    {
        float step = Speed * Clock.Delta;
        Node.Rotation *= Angles.ToRotation(new(RotateX ? step : 0, RotateY ? step : 0, RotateZ ? step : 0));
    }
}

/// <summary>Shows a part of a figure only in the midst of one of its movements.</summary>
public sealed class ShowOBJ_Bool : Component
{
    public string AnimatorPath_Name { get; set; } = "";
    public bool NeedHidenOBJ { get; set; }
    public Node? NeedToHiden { get; set; }

    protected override void Frame()
    {
        if (NeedHidenOBJ && NeedToHiden != null && Node.Get<Art.Figures.FigureModel>()?.Actor is { } actor
            && actor.Playing == AnimatorPath_Name)
            NeedToHiden.Active = actor.Progress is > .1 and < .8;
    }

    /// <summary>Hides it, whatever the name says: movements of figures call it so.</summary>
    public void ShowOBJ() => NeedToHiden!.Active = false;

    public void HideOBJ() => NeedToHiden!.Active = true;
}

/// <summary>Goes some seconds after it has appeared.</summary>
public sealed class DelayDestroy : Component
{
    double _startTime;

    public float Delay { get; set; }

    /// <summary>False hides the node, which may then appear again.</summary>
    public bool DestroyOrDisable { get; set; } = true;

    protected override void Enabled() => _startTime = Clock.Now;

    protected override void Frame()
    {
        if (Clock.Now - _startTime <= Delay) return;
        if (DestroyOrDisable) Node.DestroyNow();
        else Node.Active = false;
    }
}

/// <summary>Walks across and begins again at its place.</summary>
public sealed class Walking_Frame_Prefab : Component
{
    const float End = -15;

    System.Numerics.Vector3 InitPos;

    /// <summary>Units in a second to the right.</summary>
    public float _MoveSpeed { get; set; }

    protected override void Started() => InitPos = Node.Position;

    protected override void Frame()
    {
        if (Node.Position.X < End) Node.Position = InitPos;
        Node.Position += new System.Numerics.Vector3(_MoveSpeed * Clock.Delta, 0, 0);
    }
}

/// <summary>The particles of a node and all below it, as one effect.</summary>
public sealed class ParticleItem : Component
{
    List<Particles>? partcleCache;
    float time;

    List<Particles> All => partcleCache ??= Node.GetAll<Particles>();

    /// <summary>Windows narrower than the screens were laid out for show the interface smaller.</summary>
    protected override void Started()
    {
        if (AppMgr.Aspect < AppMgr.DesignAspect) All.ForEach(particles => particles.Node.Scale *= AppMgr.Aspect / AppMgr.DesignAspect);
    }

    /// <summary>Seconds until the last one is gone; -1 for an effect that never ends.</summary>
    public float Time
    {
        get
        {
            if (time != 0) return time;
            if (All.Exists(particles => particles.Loops)) return -1;
            return time = All.Select(p => p.Delay + (p.Rate > 0 ? MathF.Max(p.Duration, p.Life) : p.Life)).DefaultIfEmpty().Max();
        }
    }

    public void Play() => All.ForEach(particles => particles.Play());

    public void Stop() => All.ForEach(particles => particles.Clear());
}
