using Qingshi.Art.Models;
using Qingshi.Engine.Nodes;

namespace Qingshi.Art.Figures;

/// <summary>
/// A figure that acts. Below another figure's node, a horse carries that figure and both are drawn as one; game code may
/// go on telling both what to do.
/// </summary>
public sealed class FigureModel : Solid
{
    const float FineFrom = 110; // pixels for one unit from which on patterns and faces are seen

    FigureModel? _rider;
    Figure? _figure, _fine;
    FigureSpec? _shown;

    public FigureSpec? Spec { get; set; }

    /// <summary>Plays its movements by name.</summary>
    public Actor Actor
    {
        get
        {
            if (_actor == null || _actorOf != this) (_actor, _actorOf) = (new(Shown ?? Cast.Find(0)), this);
            return _actor;
        }
    }

    Actor? _actor;
    object? _actorOf; // copies of a node's components begin with the same fields

    /// <summary>Follows the game's time; off for figures that move while the game is paused.</summary>
    public bool GameTime { get; set; } = true;

    /// <summary>White light, 0 to 1, for the moment of a blow.</summary>
    public float Flash { get; set; }

    /// <summary>Shown with patterns and face however far away it stands: all eyes are on it.</summary>
    public bool Fine { get; set; }

    protected override (Vector3 Low, Vector3 High) Box =>
        Shown is { Mounted: true } ? (new(-0.6f, 0, -1.1f), new(0.6f, 2.7f, 1.2f)) : (new(-0.5f, 0, -0.4f), new(0.5f, 2.3f, 0.4f));

    /// <summary>What is drawn: the rider with his horse.</summary>
    FigureSpec? Shown => _shown ??= Spec;

    /// <summary>
    /// Begins to build its body on another processor, so that no frame waits for it. Nothing is built where nothing is drawn.
    /// </summary>
    public void Prepare(bool fine = false)
    {
        if (Shown is { } spec && Studio.Opened is { } studio) FigureBodies.Get(spec, fine ? Detail.Scene : Figure.CrowdDetail(studio));
    }

    /// <summary>Takes a seat on a horse, or gets off without one.</summary>
    public void Ride(FigureSpec? horse)
    {
        if (Spec == null) return;
        _shown = horse == null ? Spec.OnFoot : Spec.On(horse);
        _figure = _fine = null;
        var before = Actor;
        _actor = new(_shown) { OnGuard = before.OnGuard, Speed = before.Speed };
        if (before.Playing != "") _actor.Play(before.Playing);
    }

    protected override void Created() => _figure = _fine = null;

    protected override void Enabled()
    {
        base.Enabled();
        if (Spec is not { Riderless: true } || Node.Parent?.Get<FigureModel>() is not { Spec.Riderless: false } rider) return;
        _rider = rider;
        rider.Ride(Spec);
    }

    protected override void Disabled()
    {
        base.Disabled();
        if (_rider is { Gone: false } rider) rider.Ride(null);
        _rider = null;
    }

    protected override void Frame() => Actor.Advance(GameTime ? Clock.Delta : Clock.RealDelta);

    protected override void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio)
    {
        if (_rider != null || Shown is not { } spec) return;
        _figure ??= new(spec, sharpness > FineFrom ? Detail.Scene : Figure.CrowdDetail(studio));
        var figure = Fine ? _fine ??= new(spec, Detail.Scene) : _figure;
        figure.Flash = Flash;
        figure.Take(Actor.Pose, place);
        scene.Figures.Add(figure);
    }
}
