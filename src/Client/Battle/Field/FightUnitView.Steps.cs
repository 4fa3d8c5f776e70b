using System.Numerics;
using Qingshi.Battle;

namespace Qingshi.Client.Battle;

// Where the body stands, and how its feet take it there.
partial class FightUnitView
{
    /// <summary>The march into and out of a round is shown shorter: it stays on the map, and at the pace of the feet.</summary>
    const float MarchShare = .4f;
    const float SlowestGait = .5f, FastestGait = 2.8f;
    const float FootWidth = 1.9f, HorseWidth = 2.8f;

    /// <summary>The part of each step that may go aside. Who stands still gives way with a hop, so that nobody slides.</summary>
    const float Swerve = .8f, HopTime = .3f, HopHeight = .28f;

    /// <summary>Seconds after which a unit has stopped for good, and the part of a blow after which it may hop.</summary>
    const float Settled = .1f, BlowStruck = .6f;

    /// <summary>Whom it struck last with a short weapon.</summary>
    FightUnitView? _foe;
    Vector2 _marchAnchor, _stepFrom;
    Vector3 _aside, _wantedAside, _hopFrom;
    int _cell = -1;
    float _gait = 1, _restsFor, _hopLeft;
    bool _placed;

    /// <summary>Where the body will stand at the end of its step.</summary>
    internal Stand Stand => Middle with { Place = Middle.Place + _wantedAside };

    Stand Middle => new(
        Ways.Ground(Unit.TargetPos) - MapMgr.MiddleOf(Unit.Fight.CurRound), _size * (Unit.HorseId > 0 ? HorseWidth : FootWidth));

    /// <summary>The unit has set out for another cell, and the body has no spot there yet.</summary>
    internal bool NeedsRoom => IsStanding && _cell != PathFinder.Pos2Grid(Unit.TargetPos);

    internal bool IsStanding => Node.Active && !Unit.IsDead;

    /// <summary>It has arrived, and others should go round it.</summary>
    internal bool Rests => IsStanding && _restsFor > Settled;

    /// <summary>It rests between two blows.</summary>
    internal bool MayGiveWay => Rests && _hopLeft <= 0 && Unit.Fight is { State: FightState.Fight, UnitPause: false, FightPause: false }
        && !Unit.IsUsingActiveSkill && (Actor.Playing != _cast || Actor.Progress > BlowStruck);

    bool Marches => _placed && Unit.Fight.State is FightState.Prepare or FightState.Continue;

    internal void FindRoom(ReadOnlySpan<Stand> others) =>
        (_cell, _wantedAside, _hopLeft, _foe) = (PathFinder.Pos2Grid(Unit.TargetPos), ElbowRoom.Aside(Middle, others), 0, null);

    internal void GiveWay(ReadOnlySpan<Stand> others)
    {
        var middle = Middle with { Foe = _foe is { Rests: true } ? _foe.Stand.Place : null };
        _wantedAside = ElbowRoom.GiveWay(middle, _aside, others);
        if (_wantedAside != _aside) (_hopFrom, _hopLeft) = (_aside, HopTime);
    }

    /// <summary>A round begins or ends: the march is measured from where it ends or begins.</summary>
    public void OnMarch(bool entering)
    {
        (_marchAnchor, _placed, Actor.Hurries) = (entering ? Unit.TargetPos : Unit.CurPos, true, false);
        Follow(0);
    }

    /// <summary>The feet keep pace with the ground as it is drawn, which is wider in places than that of the fight.</summary>
    void Step(float delta)
    {
        var (before, place) = (Node.Position, Marches ? Vector2.Lerp(_marchAnchor, Unit.CurPos, MarchShare) : Unit.CurPos);
        _aside = _hopLeft > 0 ? Hop(delta) : Ways.Towards(_aside, _wantedAside, Swerve * Vector2.Distance(_stepFrom, place));
        _restsFor = place == _stepFrom ? _restsFor + delta : 0;
        (_stepFrom, Node.Position) = (place, Ways.Ground(place) + _aside);
        Actor.Hurries = !Marches;
        if (delta > 0 && Actor.IsUnderWay && before != Node.Position)
            _gait = Math.Clamp(Vector3.Distance(before, Node.Position) / delta / (_size * (float)Actor.Pace), SlowestGait, FastestGait);
    }

    Vector3 Hop(float delta)
    {
        _hopLeft -= delta;
        float left = Math.Max(0, _hopLeft / HopTime);
        return Vector3.Lerp(_wantedAside, _hopFrom, left) + Vector3.UnitY * (HopHeight * 4 * left * (1 - left));
    }
}
