using System.Numerics;
using Qingshi.Art.Models;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Battle;

/// <summary>
/// The battle's camera. It overlooks the formations while they march in, glides closer when the fighting begins and back
/// when a wave has fallen. A second camera in the same place draws whoever casts an active skill over the darkened field.
/// </summary>
public sealed class CamMgr : Component
{
    public const float ChangeTime = 1.2f;

    const float StartDistance = 31.5f, FightDistance = 26.5f, NearDistance = 22;
    const float ShakeTime = .32f, ShakeReach = .014f, ShakesASecond = 14;

    static readonly Vector3 s_start = EyeAt(StartDistance), s_fight = EyeAt(FightDistance), s_near = EyeAt(NearDistance);

    SceneCamera _camera = null!, _activeSkillCamera = null!;
    CameraState _state;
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

    /// <summary>A glide has ended: true at the fight, false at the start.</summary>
    public event Action<bool>? ChangeOver;

    protected override void Created()
    {
        _camera = Lens(Node, new());
        _activeSkillCamera = Lens(new("ActiveSkillCamera", Node), new() { Shows = Layers.Mask(ActiveSkillLayer), Order = 1 });
        _activeSkillCamera.Node.Position = default;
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
        Place();
    }

    /// <summary>Whether the second camera has somebody to show.</summary>
    public void OnUnitPause(bool pause) => _activeSkillCamera.IsOn = pause;

    /// <summary>The field stands still and need not be drawn again.</summary>
    public bool Holds { set => _camera.Holds = value; }

    public void Shake() => _shakeLeft = ShakeTime;

    /// <summary>Where a point of the field is seen, in units of the interface from the middle of the screen.</summary>
    public Vector2 ToScreen(Vector3 point) => Display.ToUnits(_camera.ToPixel(point, Display.Pixels));

    protected override void Frame()
    {
        _shakeLeft = Math.Max(0, _shakeLeft - Clock.Delta);
        float turn = MathF.Tau * ShakesASecond * _shakeLeft;
        _camera.Shake = _activeSkillCamera.Shake = ShakeReach * _shakeLeft / ShakeTime * new Vector2(MathF.Sin(.7f * turn), MathF.Cos(turn));

        var gliding = _state;
        _lerp += (int)gliding * Clock.Delta / ChangeTime;
        if (_lerp is < 0 or > 1) (_lerp, _state) = (Math.Clamp(_lerp, 0, 1), CameraState.None);
        Place();
        if (gliding != _state) ChangeOver?.Invoke(gliding == CameraState.Forward);
    }

    void Place() =>
        Node.Position = MapMgr.MiddleOf(_round) + Vector3.Lerp(s_start, Vector3.Lerp(s_fight, s_near, UserLerp), _lerp * _lerp * (3 - 2 * _lerp));
}
