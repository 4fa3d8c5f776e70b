using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Engine.Rendering;

/// <summary>How far a show is; what carries it draws it. Each copy of its carrier goes on alone.</summary>
public struct ShowClock()
{
    double _second;

    public bool Loops { get; set; }

    public float Speed { get; set; } = 1;

    public bool Paused { get; set; }

    /// <summary>A show that doesn't loop is over and no longer seen.</summary>
    public bool Finished { get; private set; }

    public void Restart() => (_second, Finished) = (0, false);

    internal readonly float Progress(Show show) => (float)(_second / show.Seconds);

    internal void Advance(Show show, float seconds)
    {
        if (Paused || Finished) return;
        _second += seconds * Speed;
        if (_second < show.Seconds) return;
        if (Loops) _second %= show.Seconds;
        else Finished = true;
    }
}

/// <summary>An effect in the 3D world, painted over what the camera sees.</summary>
public sealed class EffectModel : Component
{
    static readonly List<EffectModel> s_all = [];
    static readonly ShowBrush s_brush = new();

    Vector3 _last, _way;

    internal static List<EffectModel> All => s_all; // a list, so that walking it every frame takes no memory

    public Show Show
    {
        get;
        set => (field, Clock.Loops) = (value, value.Loops);
    } = SceneShows.Flash;

    public ShowClock Clock = new();

    protected override void Enabled()
    {
        s_all.Add(this);
        Clock.Restart();
        (_last, _way) = (Node.WorldPosition, default);
    }

    protected override void Disabled() => s_all.Remove(this);

    protected override void Frame()
    {
        Clock.Advance(Show, Nodes.Clock.Delta);
        var place = Node.WorldPosition;
        if (place != _last) _way = place - _last;
        _last = place;
    }

    internal void Draw(SKCanvas canvas, SceneCamera camera, SKSizeI picture)
    {
        if (Clock.Finished) return;
        var place = Node.WorldPosition;
        Vector2 at = camera.ToPixel(place, picture), aside = camera.ToPixel(place + Vector3.Transform(Vector3.UnitX, camera.Node.WorldRotation), picture);
        float angle = 0;
        if (Show.Flies && _way != default)
        {
            var ahead = camera.ToPixel(place + _way, picture) - at;
            angle = MathF.Atan2(ahead.Y, ahead.X);
        }
        s_brush.Paint(Show, Clock.Progress(Show), canvas, at, Vector2.Distance(at, aside) * Node.Scale.X, angle: angle);
    }
}

/// <summary>An effect in the interface, in the middle of its rectangle; one unit is half its height.</summary>
public sealed class EffectPicture : Visual
{
    static readonly ShowBrush s_brush = new();

    public Show Show
    {
        get;
        set => (field, Clock.Loops) = (value, value.Loops);
    } = SceneShows.Flash;

    public ShowClock Clock = new();

    public override bool TakesHits { get; set; }

    protected internal override float Reach => 200;

    protected override void Enabled() => Clock.Restart();

    protected override void Frame() => Clock.Advance(Show, Nodes.Clock.RealDelta);

    protected internal override void Paint(UI.Painter painter, SKRect area)
    {
        if (!Clock.Finished) s_brush.Paint(Show, Clock.Progress(Show), painter.Canvas, new(area.MidX, area.MidY), area.Height / 2, painter.Alpha);
    }
}
