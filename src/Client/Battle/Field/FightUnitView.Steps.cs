using System.Numerics;
using Qingshi.Battle;

namespace Qingshi.Client.Battle;

// Where the body stands, and how its feet take it there.
partial class FightUnitView
{
    /// <summary>The march into and out of a round is shown shorter: it stays on the map, and at the pace of the feet.</summary>
    const float MarchShare = .4f;
    const float SlowestGait = .5f, FastestGait = 2.8f;
    const float FootWidth = 1.7f, HorseWidth = 2.7f;

    /// <summary>The part of each step that may go aside. Who stands still is never moved, so that nobody slides.</summary>
    const float Swerve = .8f;

    Vector2 _marchAnchor, _stepFrom;
    Vector3 _aside, _wantedAside;
    int _cell = -1;
    float _gait = 1;
    bool _placed;

    /// <summary>Where the body will stand at the end of its step.</summary>
    internal Stand Stand => new(Ways.Ground(Unit.TargetPos) + _wantedAside, _size * (Unit.HorseId > 0 ? HorseWidth : FootWidth));

    /// <summary>The unit has set out for another cell, and the body has no spot there yet.</summary>
    internal bool NeedsRoom => IsStanding && _cell != PathFinder.Pos2Grid(Unit.TargetPos);

    internal bool IsStanding => Node.Active && !Unit.IsDead;

    bool Marches => _placed && Unit.Fight.State is FightState.Prepare or FightState.Continue;

    internal void FindRoom(IReadOnlyList<Stand> others)
    {
        (_cell, _wantedAside) = (PathFinder.Pos2Grid(Unit.TargetPos), default);
        _wantedAside = ElbowRoom.Aside(Stand, others);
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
        _aside = Ways.Towards(_aside, _wantedAside, Swerve * Vector2.Distance(_stepFrom, place));
        (_stepFrom, Node.Position) = (place, Ways.Ground(place) + _aside);
        Actor.Hurries = !Marches;
        if (delta > 0 && Actor.IsUnderWay && before != Node.Position)
            _gait = Math.Clamp(Vector3.Distance(before, Node.Position) / delta / (_size * (float)Actor.Pace), SlowestGait, FastestGait);
    }
}
