using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>The body of one unit: it follows the unit's place and facing, and acts what the fight tells of it.</summary>
public sealed partial class FightUnitView : Component
{
    public const int MOVE_EFFECT = 10513, FOCUS_EFFECT = 10527, DEATH_EFFECT = 10528;

    /// <summary>Monsters of so many stars lead their wave, and are larger than their men.</summary>
    const int LeaderStars = 5;
    const float LeaderSize = 1.12f;

    /// <summary>Degrees from looking at the viewer: along the strip, and how much more or less towards the far or near edge.</summary>
    const float Profile = 68, Sway = 20, RunningSway = 42, CheerTurn = 25, TurnSpeed = 720;
    const float Abreast = .4f, FlashTime = .2f, SinkTime = .3f;

    FigureModel _figure = null!;
    EffectMgr _effects = null!;
    float _size, _pace = 1, _look, _side, _deadFor;
    bool _cheers, _isPrepared;

    public FightUnit Unit { get; private set; } = null!;

    /// <summary>Where bars and numbers float.</summary>
    public Vector3 Top => Node.Position + Vector3.UnitY * (_size * Height);

    public Vector3 Chest => Node.Position + Vector3.UnitY * (_size * Height / 2);

    /// <summary>Of this figure, with its horse: a giant carries his marks higher.</summary>
    float Height { get; set; }

    Actor Actor => _figure.Actor;

    /// <summary>Makes the body, hidden until the unit enters; null if the tables have no figure for it.</summary>
    public static FightUnitView? Create(FightUnit unit, Node parent, EffectMgr effects)
    {
        if (ResourceMgr.Instance.LoadResource(unit.ResId) is not Node template || template.Get<FigureModel>() == null) return null;
        var node = template.Clone(parent);
        node.Active = false;
        var view = node.Add(new FightUnitView { Unit = unit, _effects = effects, _figure = node.Get<FigureModel>()! });
        view.Init();
        return view;
    }

    void Init()
    {
        var horse = Unit.HorseId > 0 ? (ResourceMgr.Instance.LoadResource(Unit.HorseId) as Node)?.Get<FigureModel>()?.Spec : null;
        _figure.Ride(horse);
        _figure.Prepare();
        Actor.OnGuard = true;
        Height = JsonMgr.GetSingleton().GetResArrayByID(Unit.ResId)!.Param;
        _size = (float)Battleground.FigureSize * (Unit is { IsMonster: true, Star: >= LeaderStars } ? LeaderSize : 1);
        _side = Unit.IsEnemy ? -1 : 1;
        (_look, Node.Scale) = (_side * Profile, new(_size));
    }

    /// <summary>Whether another's active skill holds this unit still.</summary>
    public static bool IsHeld(FightUnit unit) => unit.Fight.UnitPause && (!unit.IsUsingActiveSkill || unit.IsMonster);

    /// <summary>Has the finer body built in which a hero casts his active skill, once he is half way to it.</summary>
    void PrepareLimelight()
    {
        if (_isPrepared || Unit.IsMonster && Unit.Fight.FightType != EFightType.Opera || Unit.VigourRate < .5f) return;
        _isPrepared = true;
        _figure.Prepare(fine: true);
    }

    public void Follow(float delta)
    {
        if (!Node.Active) return;
        bool held = IsHeld(Unit);
        Step(delta);
        Actor.Speed = held ? 0 : Actor.IsUnderWay ? _gait : Actor.Playing == _cast ? _pace : 1;
        _figure.Flash = Math.Max(0, _figure.Flash - delta / FlashTime);
        if (held) return;
        Turn(delta);
        PrepareLimelight();
        if (Unit.IsDead) Sink(delta);
    }

    // Nobody shows his back: who looks across the strip keeps his side, and who turns round does so towards the viewer.
    void Turn(float delta)
    {
        var facing = Unit.Facing;
        if (Actor.IsUnderWay && MathF.Abs(facing.X) > .1f) _side = MathF.Sign(facing.X);
        float sway = Actor.IsUnderWay ? RunningSway : Sway;
        _look = Ways.Towards(_look, _side * (_cheers ? CheerTurn : Profile + sway * facing.Y), TurnSpeed * delta);
        Node.Turn = new(0, 180 - _look, 0);
    }

    /// <summary>Figures stand aside of their cells, so a foe is faced where he is seen.</summary>
    void Face(Vector3 foe)
    {
        if (foe.X - Node.Position.X is < -Abreast or > Abreast) _side = MathF.Sign(foe.X - Node.Position.X);
    }

    void Sink(float delta)
    {
        _deadFor += delta;
        float left = Math.Min(1, (FightUnit.DieLast - _deadFor) / SinkTime);
        if (left > 0) Node.Scale = _size * new Vector3(1, left, 1);
        else ForceDestroyView();
    }

    public void ForceDestroyView()
    {
        _effects.RemoveEffect(Unit);
        Node.Active = false;
    }
}
