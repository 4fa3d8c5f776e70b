using System.Numerics;
using System.Runtime.InteropServices;
using JsonData;
using Qingshi.Art.Shows;
using Qingshi.Battle;
using Qingshi.Tables;
using SkiaSharp;
using static Qingshi.Battle.FightEvents;

namespace Qingshi.Client.Battle;

/// <summary>The battle scene: map, camera, bodies, projectiles and drops. It hears the fight's events and changes nothing in it.</summary>
public sealed class FightField : Component
{
    const int SummonEffect = 10536;

    /// <summary>Seconds in which the hits of an active skill land, those of its projectiles included.</summary>
    const float LoudFor = .4f;

    readonly Dictionary<FightUnit, FightUnitView> _views = [];
    readonly Dictionary<BulletData, Node?> _bullets = [];
    readonly List<Stand> _stands = [];
    FightLogic _fight = null!;
    EffectMgr _effects = null!;
    Limelight _limelight = null!;
    double _loudUntil;
    int _turnToGiveWay;

    public CamMgr CamMgrObj { get; private set; } = null!;
    public DropMgr DropMgrObj { get; private set; } = null!;

    [Builds(Scene.Game)]
    public static void Build(Node scene) => new Node("Field", scene).Add<FightField>();

    public FightUnitView? ViewOf(FightUnit? unit) => unit == null ? null : _views.GetValueOrDefault(unit);

    /// <summary>The body of a unit that is on the field now.</summary>
    FightUnitView? Shown(FightUnit? unit) => ViewOf(unit) is { Node.Active: true } view ? view : null;

    protected override void Created()
    {
        ShowBrush.Prepare();
        _fight = Fights.Instance.Logic;
        _effects = new(Node);
        DropMgrObj = new(Node);
        CamMgrObj = new Node("Main Camera", Node).Add<CamMgr>();
        ZEventSystem.Register(EventConst.ONCAMERACHANGEOVER, this, nameof(OnCameraChangeOver));
        _limelight = new(_effects, CamMgrObj);
        foreach (var unit in _fight.Fighters.Concat(_fight.EnemyFighters.SelectMany(wave => wave))) AddView(unit);
        MapMgr.Instance.CreateFightMap(1, _fight.TotalRound);
        Rehearse();
        Listen(true);
    }

    /// <summary>
    /// A hero's double casts his active skill behind the loading bar. The first one of a program compiles much, and brings new pictures
    /// onto the graphics card: in the midst of the fight a frame would wait for that.
    /// </summary>
    void Rehearse()
    {
        if (_views.Keys.FirstOrDefault(unit => unit.SkillMgrObj.ActiveSkill != 0) is not { } hero
            || JsonMgr.GetSingleton().GetSkillByID(hero.SkillMgrObj.ActiveSkill) is not { } skill
            || FightUnitView.Create(hero, Node, _effects) is not { } actor) return;
        actor.OnFightUnitSkill(skill, 1, actor);
        actor.OnSkillTakeEffect(skill);
        foreach (int id in skill.effects)
            if (JsonMgr.GetSingleton().GetSkillEffectByID(id) is { } effect) actor.OnFightUnitTakenEffect(effect, loud: true);
        _effects.ClearPassing(); // before they are heard
        actor.Node.Active = true;
        _limelight.Rehearse(actor);
        CamMgrObj.After(0, () =>
        {
            _limelight.EndRehearsal();
            actor.Node.Destroy();
        });
    }

    protected override void Destroyed() => Listen(false);

    void Listen(bool on)
    {
        var events = _fight.Events;
        Wire(ref Fights.Instance.Stepped, Update, on);
        Wire(ref events.CreateFightUnitView, OnCreateFightUnitView, on);
        Wire(ref events.CreateSummon, OnCreateSummon, on);
        Wire(ref events.ForceDestroyView, OnForceDestroyView, on);
        Wire(ref events.NewRound, OnNewRound, on);
        Wire(ref events.FightStateChange, OnFightStateChange, on);
        Wire(ref events.FightOverOrContinue, OnFightOverOrContinue, on);
        Wire(ref events.FightOver, OnFightOver, on);
        Wire(ref events.FightFocus, OnFightFocus, on);
        Wire(ref events.CreateTreasure, DropMgrObj.CreateTreasure, on);
        Wire(ref events.FightUnitMove, OnFightUnitMove, on);
        Wire(ref events.FightUnitSkill, OnFightUnitSkill, on);
        Wire(ref events.SkillTakeEffect, OnSkillTakeEffect, on);
        Wire(ref events.FightUnitInterrupt, OnFightUnitInterrupt, on);
        Wire(ref events.RequestUnitPause, OnRequestUnitPause, on);
        Wire(ref events.FightUnitTakenEffect, OnFightUnitTakenEffect, on);
        Wire(ref events.PlayHitAnim, OnPlayHitAnim, on);
        Wire(ref events.FightUnitPop, OnFightUnitPop, on);
        Wire(ref events.FightUnitAddBuff, OnFightUnitAddBuff, on);
        Wire(ref events.FightUnitDie, OnFightUnitDie, on);
        Wire(ref events.CreateBullet, OnCreateBullet, on);
        Wire(ref events.DestroyBullet, OnDestroyBullet, on);
    }

    /// <summary>After each step of the fight, so that no body is a frame behind its unit.</summary>
    void Update()
    {
        float delta = Clock.Delta;
        foreach (var view in _views.Values)
        {
            if (view.NeedsRoom) view.FindRoom(StandsAround(view, resting: false));
            view.Follow(delta);
        }
        GiveWay();
        if (_fight is { State: FightState.Fight, UnitPause: false }) HoldFighters();
        foreach (var (bullet, node) in _bullets) node?.Position = PlaceOf(bullet);
        _effects.Update(delta);
        _limelight.Update(delta);
        DropMgrObj.Update(delta);
    }

    void HoldFighters()
    {
        var (left, right) = (float.MaxValue, float.MinValue);
        foreach (var view in _views.Values)
            if (view.IsStanding && view.Node.Position.X is var place) (left, right) = (Math.Min(left, place), Math.Max(right, place));
        if (left <= right) CamMgrObj.Hold(left, right);
    }

    /// <summary>One unit a frame looks whether it stands in somebody's way. Those who only pass by don't count.</summary>
    void GiveWay()
    {
        var units = _fight.AllFighters;
        if (units.Count > 0 && ViewOf(units[_turnToGiveWay++ % units.Count]) is { MayGiveWay: true } view)
            view.GiveWay(StandsAround(view, resting: true));
    }

    ReadOnlySpan<Stand> StandsAround(FightUnitView view, bool resting)
    {
        _stands.Clear();
        foreach (var other in _views.Values)
            if (other != view && (resting ? other.Rests : other.IsStanding)) _stands.Add(other.Stand);
        return CollectionsMarshal.AsSpan(_stands);
    }

    /// <inheritdoc cref="EffectMgr.FindEmblems"/>
    public void FindEmblems(List<SKRect> areas) => _effects.FindEmblems(CamMgrObj, areas);

    /// <summary>Takes away what would still play of a part of the fight that was skipped.</summary>
    internal void ClearEffects()
    {
        _effects.ClearPassing();
        CamMgrObj.DestroyStartEffect();
    }

    void AddView(FightUnit unit)
    {
        if (!unit.IsDead && !_views.ContainsKey(unit) && FightUnitView.Create(unit, Node, _effects) is { } view) _views[unit] = view;
    }

    void OnCreateFightUnitView(FightUnit unit)
    {
        AddView(unit);
        ViewOf(unit)?.Node.Active = true;
    }

    void OnCreateSummon(FightUnit unit)
    {
        if (Shown(unit) is not { } view) return;
        view.Follow(0);
        _effects.CreateEffect(unit, SummonEffect, view.Node.Position);
    }

    void OnNewRound(int round, int total)
    {
        if (round > 1) MapMgr.Instance.CreateFightMap(round, total);
        CamMgrObj.ChangeRound(round);
    }

    void OnFightStateChange(FightState state)
    {
        if (state is FightState.Prepare or FightState.Continue)
            foreach (var unit in _fight.AllFighters) Shown(unit)?.OnMarch(entering: state == FightState.Prepare);
        if (state is FightState.Fight or FightState.Continue) CamMgrObj.ChangeCam(state == FightState.Fight);
        if (state == FightState.Prepare && _fight.CurRound == 1) CamMgrObj.PlayStartEffect();
    }

    // A camera at rest leaves the processors time.
    public void OnCameraChangeOver(bool forward) => MapMgr.Instance.PrepareNextMap();

    void OnFightOverOrContinue(bool over) => _limelight.Release();

    void OnFightOver(bool won)
    {
        _limelight.Release();
        foreach (var unit in _fight.AllFighters) Shown(unit)?.OnFightOver(won);
    }

    void OnFightFocus(FightUnit target)
    {
        foreach (var unit in _fight.AllFighters) Shown(unit)?.OnFightFocus(target);
    }

    void OnSkillTakeEffect(FightUnit unit, Skill skill)
    {
        Shown(unit)?.OnSkillTakeEffect(skill);
        if (skill.type != (int)SkillType.ACTIVE) return;
        if (IsDreamt(unit)) OnRequestUnitPause(unit, false);
        CamMgrObj.Shake();
        _loudUntil = Clock.Now + LoudFor;
    }

    void OnRequestUnitPause(FightUnit unit, bool start)
    {
        if (ViewOf(unit) is { } view) _limelight.OnRequestUnitPause(view, start);
    }

    void OnFightUnitSkill(FightUnit unit, Skill skill, float factor, FightUnit? target)
    {
        if (skill.type == (int)SkillType.ACTIVE && IsDreamt(unit)) OnRequestUnitPause(unit, true);
        Shown(unit)?.OnFightUnitSkill(skill, factor, Shown(target));
    }

    void OnFightUnitInterrupt(FightUnit unit, Skill? skill)
    {
        Shown(unit)?.OnFightUnitInterrupt();
        if (skill is { starteffect: > 0 }) _effects.RemoveEffect(unit, skill.starteffect);
        if (IsDreamt(unit)) OnRequestUnitPause(unit, false);
    }

    /// <summary>The heroes of the opening battle are monsters by their rows. They hold no fight, but have the light all the same.</summary>
    bool IsDreamt(FightUnit unit) => _fight.FightType == EFightType.Opera && unit.IsMonster;

    void OnFightUnitTakenEffect(FightUnit unit, SkillEffect effect) => Shown(unit)?.OnFightUnitTakenEffect(effect, Clock.Now < _loudUntil);

    void OnForceDestroyView(FightUnit unit) => Shown(unit)?.ForceDestroyView();
    void OnFightUnitMove(FightUnit unit, bool moving) => Shown(unit)?.OnFightUnitMove(moving);
    void OnPlayHitAnim(FightUnit unit) => Shown(unit)?.OnPlayHitAnim();
    void OnFightUnitPop(FightUnit unit, Pop pop) => Shown(unit)?.OnFightUnitPop(pop);
    void OnFightUnitAddBuff(FightUnit unit, int visual, bool atFeet, bool add) => Shown(unit)?.OnFightUnitAddBuff(visual, atFeet, add);
    void OnFightUnitDie(FightUnit unit) => Shown(unit)?.OnFightUnitDie();

    // A projectile outlives its shooter, so it is nobody's.
    void OnCreateBullet(BulletData bullet)
    {
        if (bullet.Row.resid != 0) _bullets[bullet] = _effects.CreateEffect(null, bullet.Row.resid, PlaceOf(bullet), loop: true);
    }

    void OnDestroyBullet(BulletData bullet)
    {
        if (_bullets.Remove(bullet, out var node)) _effects.RemoveEffect(node);
    }

    static Vector3 PlaceOf(BulletData bullet) => Ways.Ground(bullet.CurPos) + Vector3.UnitY * bullet.Height;
}
