/*
 * Carries shows through time and paints them, in the 3D world as EffectModel and in the interface
 * as EffectPicture. Both restart their ShowClock when enabled, advance it in Frame, hand its
 * progress to a ShowBrush shared by their kind, and paint nothing once it has finished.
 * EffectModel gets place, size and heading from its node and the camera. EffectPicture gets them
 * from its rectangle, and measures a show once to know how far it paints.
 */
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Art.Shows;

/// <summary>How far a show is; what carries it draws it. Each copy of its carrier goes on alone.</summary>
public struct ShowClock()
{
    double _second;

    public bool Loops { get; set; }

    /// <summary>
    /// The 1 is set by the constructor, so a clock made with default instead of new() has speed 0
    /// and stands still.
    /// </summary>
    public float Speed { get; set; } = 1;

    public bool Paused { get; set; }

    /// <summary>A show that doesn't loop is over and no longer seen.</summary>
    public bool Finished { get; private set; }

    /// <summary>
    /// Speed, Loops and Paused stay as they are, so a paused clock waits at the start.
    /// </summary>
    public void Restart() => (_second, Finished) = (0, false);

    internal readonly float Progress(Show show) => (float)(_second / show.Seconds);

    internal void Advance(Show show, float seconds)
    {
        if (Paused || Finished) return;
        _second += seconds * Speed;
        if (_second < show.Seconds) return;
        // The remainder keeps the time beyond the end, so loops don't drift: a show of 2 seconds
        // at 2.05 goes on at 0.05.
        if (Loops) _second %= show.Seconds;
        else Finished = true;
    }
}

/// <summary>An effect in the 3D world, painted over what the camera sees.</summary>
public sealed class EffectModel : Overlay
{
    static readonly ShowBrush s_brush = new();

    Vector3 _last, _way;

    public Show Show
    {
        get;
        // The clock takes over whether the show loops, so a different choice for Loops has to be
        // made after this. The time isn't set back; that is up to Restart.
        set => (field, Clock.Loops) = (value, value.Loops);
    } = SceneShows.Flash;

    /// <summary>
    /// A field and not a property, because a property would return a copy of the struct and Restart
    /// would act on that.
    /// </summary>
    public ShowClock Clock = new();

    public float Alpha { get; set; } = 1;

    protected override void Enabled()
    {
        base.Enabled();
        Clock.Restart();
        (_last, _way) = (Node.WorldPosition, default);
    }

    protected override void Frame()
    {
        Clock.Advance(Show, Engine.Nodes.Clock.Delta);
        var place = Node.WorldPosition;
        // A node at rest keeps its last way, so a flying show doesn't lose its heading when it
        // stops.
        if (place != _last) _way = place - _last;
        _last = place;
    }

    /// <summary>Where a part of the show is in a camera's picture, in pixels.</summary>
    public SKRect Find(SKRect part, SceneCamera camera, SKSizeI picture)
    {
        Vector3 place = Node.WorldPosition, right = Vector3.Transform(Vector3.UnitX, camera.Node.WorldRotation);
        var at = camera.ToPixel(place, picture);
        // Pixels per unit: how far apart two points one unit from each other, across the camera's
        // view, land in the picture, times the node's scale.
        float unit = Vector2.Distance(at, camera.ToPixel(place + right, picture)) * Node.Scale.X;
        bool mirrored = FacesAwayFrom(right);
        var fitted = Show.Fitted(part, RoomBehind(at, picture, mirrored) / unit);
        return SKMatrix.CreateScaleTranslation(mirrored ? -unit : unit, unit, at.X, at.Y).MapRect(fitted);
    }

    /// <summary>
    /// The back is on the left of a show that faces right. In a picture 1920 wide, with the show at
    /// 500, that leaves 500 pixels, or 1420 when mirrored.
    /// </summary>
    static float RoomBehind(Vector2 at, SKSizeI picture, bool mirrored) => mirrored ? picture.Width - at.X : at.X;

    protected override void Draw(SKCanvas canvas, SceneCamera camera, SKSizeI picture)
    {
        if (Clock.Finished) return;
        if (Show.Covers)
        {
            var middle = new Vector2(picture.Width, picture.Height) / 2;
            s_brush.Paint(Show, Clock.Progress(Show), canvas, middle, picture.Height / Show.PictureHeight, Alpha);
            return;
        }
        Vector3 place = Node.WorldPosition, right = Vector3.Transform(Vector3.UnitX, camera.Node.WorldRotation);
        Vector2 at = camera.ToPixel(place, picture), aside = camera.ToPixel(place + right, picture);
        float angle = 0;
        if (Show.Flies && _way != default)
        {
            var ahead = camera.ToPixel(place + _way, picture) - at;
            angle = MathF.Atan2(ahead.Y, ahead.X);
        }
        float unit = Vector2.Distance(at, aside) * Node.Scale.X;
        bool mirrored = Show.Flies ? MathF.Abs(angle) > MathF.PI / 2 : FacesAwayFrom(right);
        // The brush is shared, so this has to be set anew before each such Paint, and in the
        // show's units, not pixels.
        s_brush.RoomBehind = RoomBehind(at, picture, mirrored) / unit;
        s_brush.Paint(Show, Clock.Progress(Show), canvas, at, unit, Alpha, angle, mirrored);
    }

    /// <summary>On a figure it faces as the figure does. By itself it faces right until it is turned half round.</summary>
    bool FacesAwayFrom(Vector3 right)
    {
        // The node's forward axis decides unless it points within about 3 degrees of straight
        // towards or away from the camera. Its sign would tell little there, so the node's own x
        // axis decides instead.
        float ahead = Vector3.Dot(Vector3.Transform(Vector3.UnitZ, Node.WorldRotation), right);
        return (MathF.Abs(ahead) > 0.05f ? ahead : Vector3.Dot(Vector3.Transform(Vector3.UnitX, Node.WorldRotation), right)) < 0;
    }
}

/// <summary>An effect in the interface, in the middle of its rectangle; one unit is half its height.</summary>
public sealed class EffectPicture : Visual
{
    static readonly ShowBrush s_brush = new();
    static readonly Dictionary<Show, SKRect> s_extents = new(ReferenceEqualityComparer.Instance);

    public Show Show
    {
        get;
        set => (field, Clock.Loops) = (value, value.Loops);
    } = SceneShows.Flash;

    public ShowClock Clock = new();

    public override bool TakesHits { get; set; }

    protected override SKRect Extent(SKRect area)
    {
        if (Clock.Finished) return SKRect.Empty;
        if (!s_extents.TryGetValue(Show, out var extent)) s_extents[Show] = extent = Measure(Show);
        return SKMatrix.CreateScaleTranslation(area.Height / 2, area.Height / 2, area.MidX, area.MidY).MapRect(extent);
    }

    /// <summary>All that a show paints on in its time, in its own units.</summary>
    static SKRect Measure(Show show)
    {
        const int Moments = 24;
        const float Unit = 100, Farthest = 20 * Unit, Spare = .15f;
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new(-Farthest, -Farthest, Farthest, Farthest), useRTree: true);
        for (int i = 0; i < Moments; i++) s_brush.Paint(show, (i + .5f) / Moments, canvas, default, Unit, 1);
        // With the R-tree the picture's CullRect shrinks to what was painted, instead of the large
        // rectangle given above. Paint reaching 250 pixels to a side becomes 2.5 units and, with
        // the spare for what lies between the 24 moments, 2.65.
        using var all = recorder.EndRecording();
        return SKRect.Inflate(SKMatrix.CreateScale(1 / Unit, 1 / Unit).MapRect(all.CullRect), Spare, Spare);
    }

    protected override void Enabled() => Clock.Restart();

    /// <summary>
    /// Only a looping show may stop while veiled; one that plays once has to go on so that it
    /// finishes.
    /// </summary>
    bool Rests => IsVeiled && Clock.Loops;

    protected override int? Look(SKRect area) => Rests ? 0 : null;

    protected override void Frame()
    {
        if (!Rests) Clock.Advance(Show, Engine.Nodes.Clock.RealDelta);
    }

    protected override void Paint(Painter painter, SKRect area)
    {
        if (!Clock.Finished)
            s_brush.Paint(Show, Clock.Progress(Show), painter.Canvas, new(area.MidX, area.MidY), area.Height / 2, painter.Alpha);
    }
}
