using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.Sound;

namespace Qingshi.Client.Login;

/// <summary>A film as a resource: the node by which it is asked for.</summary>
public sealed class FilmClip : Component
{
    public required Film Film { get; init; }

    /// <summary>An unknown film gives an empty node.</summary>
    public static Node Make(string name) =>
        Films.All.TryGetValue(name, out var film) ? Templates.With(new FilmClip { Film = film }) : new Node();
}

/// <summary>Plays films on the board of its node: it prepares one, and then plays it once.</summary>
public sealed class FilmPlayer : Component
{
    const float FadeSeconds = .45f;
    const string OwnLayer = "Film";

    /// <summary>Without a graphics card, a film has no more pictures a second than others have, and the interface keeps its pace.</summary>
    const double PictureSeconds = 1 / 30.0;

    readonly List<(Node Node, Extra Part)> _cast = [];
    UIBillboard _board = null!;
    Node? _stage;
    Shot? _shot;
    double _shotBegan, _nextPicture;

    public Film? Clip { get; set; }

    /// <summary>Plays the film's own sound, which pauses and ends with the picture.</summary>
    public required SoundSource Sound { get; init; }

    public bool IsPrepared { get; private set; }
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds from the beginning of the film.</summary>
    public double Time { get; private set; }

    /// <summary>The line to be read now.</summary>
    public string Words { get; private set; } = "";

    /// <summary>0 at each cut, 1 between them.</summary>
    public float Brightness { get; private set; }

    public bool Burns => _shot is { Burns: true };

    public Action? Prepared { get; set; }
    public Action? Ended { get; set; }

    public void Prepare()
    {
        Strike();
        _board = Node.Get<UIBillboard>()!;
        (_board.Fov, _board.Layer) = (21.3f, Layers.Named(OwnLayer));
        _stage = new Node("film", NodeTree.Scene) { Position = _board.GetCamPos() };
        _stage.Add(new SceneryModel { Scenery = Clip!.Place() });
        Show(Clip.Shots[0], 0);
        Run(Ready());

        System.Collections.IEnumerator Ready()
        {
            yield return null;
            IsPrepared = true;
            Prepared?.Invoke();
        }
    }

    public void Play()
    {
        IsPlaying = IsPrepared;
        if (Time > 0) Sound.Resume();
        else if (IsPlaying) Sound.Play();
    }

    public void Pause()
    {
        IsPlaying = false;
        Sound.Pause();
    }

    public void Stop()
    {
        Strike();
        (Clip, Words, Brightness) = (null, "", 0);
    }

    protected override void Frame()
    {
        if (Clip is not { } film) return;
        if (IsPlaying) Time = Math.Max(Time + Clock.Delta, Sound.Heard); // a slow machine leaves out pictures
        _board.Cam.Holds = IsPlaying && Time < _nextPicture && Studio.Opened is { Software: true };
        if (!IsPlaying || _board.Cam.Holds) return;
        _nextPicture = Time + PictureSeconds * .9; // frames come a little early and late
        double began = 0;
        foreach (var shot in film.Shots)
        {
            if (Time < began + shot.Seconds)
            {
                Show(shot, began);
                return;
            }
            began += shot.Seconds;
        }
        IsPlaying = false;
        Ended?.Invoke();
    }

    protected override void Destroyed() => Strike();

    void Show(Shot shot, double began)
    {
        if (shot != _shot) Begin(shot, began);
        float passed = (float)(Time - _shotBegan), share = passed / (float)shot.Seconds;
        Brightness = Math.Clamp(Math.Min(passed, (float)shot.Seconds - passed) / FadeSeconds, 0, 1);
        Words = shot.Words.ElementAtOrDefault((int)(share * shot.Words.Length)) ?? "";
        var (eye, target) = Look.Between(shot.From, shot.To, share * share * (3 - 2 * share));
        var camera = _board.Cam.Node;
        camera.WorldPosition = _stage!.WorldPosition + eye;
        var way = target - eye;
        float rise = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()), turn = MathF.Atan2(way.X, way.Z);
        camera.Rotation = Angles.ToRotation(new(-float.RadiansToDegrees(rise), float.RadiansToDegrees(turn), 0));
        foreach (var (figure, part) in _cast)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(part.Turn));
            figure.Position = new Vector3(part.X, 0, part.Z) + part.Pace * passed * new Vector3(sin, 0, cos);
        }
    }

    void Begin(Shot shot, double began)
    {
        (_shot, _shotBegan) = (shot, began);
        foreach (var (figure, _) in _cast) figure.DestroyNow();
        _cast.Clear();
        int own = Role.Instance.Imageid is var chosen and > 0 ? chosen : (int)RoleSort.ManSecond;
        foreach (var part in shot.Cast)
        {
            var figure = new Node($"{part.Figure}", _stage) { Turn = new(0, part.Turn, 0) };
            // The camera may begin far off and come close to those who aren't one of a crowd.
            bool stars = shot.Cast.Count(other => other.Figure == part.Figure) == 1;
            figure.Add(new FigureModel { Spec = Cast.Find(part.Figure == 0 ? own : part.Figure), Fine = stars }).Actor.Play(part.Acts, 0);
            _cast.Add((figure, part));
        }
        _stage!.SetLayer(Layers.Named(OwnLayer));
    }

    /// <summary>Clears the stage for the next film.</summary>
    void Strike()
    {
        Sound.Stop();
        if (_stage.Exists()) _stage.DestroyNow();
        _cast.Clear();
        (_stage, _shot, Time, _nextPicture, IsPrepared, IsPlaying) = (null, null, 0, 0, false, false);
    }
}
