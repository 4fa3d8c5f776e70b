using System.Numerics;
using Qingshi.Art.Models;
using Qingshi.Art.Shows;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Client.Battle;

/// <summary>
/// The battle's camera. It overlooks the formations while they march in, glides closer when the fighting begins and back
/// when a wave has fallen. A second camera in the same place draws whoever casts an active skill over the darkened field.
/// </summary>
public sealed class CamMgr : Component
{
    public const float ChangeTime = 1.2f;

    const int FightCamEffect = 10514;
    const float DissolveSpeed = 1;
    const float StartDistance = 31.5f, FightDistance = 26.5f, NearDistance = 22;
    const float ShakeTime = .32f, ShakeReach = .014f, ShakesASecond = 14;

    /// <summary>From a point that is watched closely to the camera.</summary>
    public static readonly Vector3 CloseUpOffset = new(-2, 5, -9);

    static readonly Vector3 s_start = EyeAt(StartDistance), s_fight = EyeAt(FightDistance), s_near = EyeAt(NearDistance);

    Framing _framing = null!;
    SceneCamera _camera = null!, _activeSkillCamera = null!;
    ScreenDissolve? _dissolve;
    Node? _camEffect;
    CameraState _state;
    Quaternion _usualTurn;
    Vector3 _closeUpPos;
    float _lerp, _shakeLeft;
    int _round = 1;

    enum CameraState { Inverse = -1, None, Forward }

    /// <summary>The layer of the second camera.</summary>
    public static int ActiveSkillLayer => Layers.Named("ActiveSkill");

    /// <summary>How near the player has drawn the fight, 0 to 1; the next fight begins the same.</summary>
    public static float UserLerp
    {
        get => Fights.Instance.Zoom;
        set => Fights.Instance.Zoom = Math.Clamp(value, 0, 1);
    }

    protected override void Created()
    {
        _framing = new(FightDistance, NearDistance);
        _camera = Lens(Node, new());
        _activeSkillCamera = Lens(new("ActiveSkillCamera", Node), new() { Shows = Layers.Mask(ActiveSkillLayer), Order = 1 });
        _activeSkillCamera.Node.Position = default;
        _usualTurn = Node.Rotation;
        Place();
        // It draws its first picture, which takes long, behind the loading bar.
        After(0, () => OnUnitPause(false));
    }

    static SceneCamera Lens(Node node, SceneCamera camera)
    {
        node.Add(camera).Take(Cameras.Battle((int)Display.DesignWidth, (int)Display.DesignHeight));
        node.Add<CamScale>();
        return camera;
    }

    static Vector3 EyeAt(float distance) => Cameras.Battle(1, 1, distance).Eye * new Vector3(1, 1, -1);

    public void ChangeCam(bool forward) => (_state, _lerp) = forward ? (CameraState.Forward, 0) : (CameraState.Inverse, 1);

    /// <summary>Jumps to the start of a round.</summary>
    public void ChangeRound(int round)
    {
        (_round, _state, _lerp) = (round, CameraState.None, 0);
        _framing.Reset();
        Place();
    }

    /// <summary>Others than before are in the light of the second camera, or nobody.</summary>
    public void OnUnitPause(bool pause)
    {
        _activeSkillCamera.IsOn = pause;
        _activeSkillCamera.Refresh();
    }

    /// <summary>All between these places of the strip are to stay in the picture.</summary>
    public void Hold(float left, float right)
    {
        float middle = MapMgr.MiddleOf(_round).X;
        _framing.Hold(left - middle, right - middle, UserLerp, Clock.Delta);
    }

    /// <summary>The field stands still and need not be drawn again.</summary>
    public bool Holds { set => _camera.Holds = value; }

    public void Shake() => _shakeLeft = ShakeTime;

    public void PlayStartEffect() => _camEffect = ResourceMgr.Instance.Place(FightCamEffect, Node);

    internal void DestroyStartEffect() => _camEffect?.Destroy();

    /// <summary>Lets the field dissolve for good.</summary>
    public void StartDissolve() => _dissolve ??= new Node("FrontCamera", Node).Add<ScreenDissolve>();

    /// <summary>Stands on this place and looks against <see cref="CloseUpOffset"/>, until it is given zero.</summary>
    public void SetCloseUp(Vector3 pos)
    {
        var ahead = Vector3.Normalize(-CloseUpOffset);
        var turn = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), -MathF.Asin(ahead.Y), 0);
        (_closeUpPos, Node.Rotation) = (pos, pos == default ? _usualTurn : turn);
        Place();
    }

    public Vector3 GetCameraPos() => Node.Position;

    /// <summary>Where a part of an effect is seen, in the same units as a point.</summary>
    public SKRect ToScreen(EffectModel effect, SKRect part)
    {
        var pixels = effect.Find(part, _camera, Display.Pixels);
        Vector2 low = Display.ToUnits(new(pixels.Left, pixels.Bottom)), high = Display.ToUnits(new(pixels.Right, pixels.Top));
        return new(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>Where a point of the field is seen, in units of the interface from the middle of the screen.</summary>
    public Vector2 ToScreen(Vector3 point) => Display.ToUnits(_camera.ToPixel(point, Display.Pixels));

    protected override void Frame()
    {
        _shakeLeft = Math.Max(0, _shakeLeft - Clock.Delta);
        float turn = MathF.Tau * ShakesASecond * _shakeLeft;
        var way = new Vector2(MathF.Sin(.7f * turn), MathF.Cos(turn));
        _camera.Shake = _activeSkillCamera.Shake = ShakeReach * _shakeLeft / ShakeTime * way;
        _dissolve?.Dissolve = Math.Min(1, _dissolve.Dissolve + DissolveSpeed * Clock.Delta);

        var gliding = _state;
        _lerp += (int)gliding * Clock.Delta / ChangeTime;
        if (_lerp is < 0 or > 1) (_lerp, _state) = (Math.Clamp(_lerp, 0, 1), CameraState.None);
        Place();
        if (gliding != _state) ZEventSystem.Dispatch(EventConst.ONCAMERACHANGEOVER, gliding == CameraState.Forward);
    }

    void Place()
    {
        var fight = Vector3.Lerp(s_fight, s_near, _framing.Nearness) + _framing.Aside * Vector3.UnitX;
        var eye = Vector3.Lerp(s_start, fight, _lerp * _lerp * (3 - 2 * _lerp));
        Node.Position = _closeUpPos != default ? _closeUpPos : MapMgr.MiddleOf(_round) + eye;
    }
}
