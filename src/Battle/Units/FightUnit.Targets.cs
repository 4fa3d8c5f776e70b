/*
 * Decides whom this unit may fight and whom its skills reach. CanBeAttack is asked of the possible
 * victim and weighs the attacker's control state, side, range and path, while CheckFightTarget
 * compares the current target with the candidate from Fight. SelectSkillTarget fills the caller's
 * list in stages whose order matters: the units named by the skill's target, those in its area
 * through HandleSkillRange, then the caster according to selftarget. The later stages check for
 * duplicates, because effects are applied once per entry.
 */
using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Whom the unit fights, and whom its skills reach.</summary>
public sealed partial class FightUnit
{
    FightUnit? _fightTarget;

    public FightUnit? FightTarget
    {
        get => _fightTarget;
        internal set
        {
            if (_fightTarget == value) return;
            _fightTarget = value;
            Fight.Events.FightTargetChange?.Invoke(this, value);
        }
    }

    /// <summary>Whom a taunted and a reversed unit may attack, and nobody else.</summary>
    public FightUnit? SneerTarget { get; internal set; }
    /// <summary>
    /// A value here also makes IgnoresSides true, so the one permitted target may belong to either
    /// side.
    /// </summary>
    public FightUnit? ReverseTarget { get; internal set; }

    /// <summary>Between casts the unit turns to whoever is strictly nearer than its target.</summary>
    void CheckFightTarget()
    {
        if (_fightTarget == null || _state == FightUnitState.Skill) return;
        var candidate = Fight.SelectFightTarget(this, true);
        if (candidate == _fightTarget) return;
        // An equally near candidate does not displace a living target: at 3 cells against 3 the
        // unit stays, at 2 against 3 it turns. A null candidate clears the target.
        if (candidate == null || _fightTarget._isDead
            || PathFinder.GridDis(_gridPos, candidate._gridPos) < PathFinder.GridDis(_gridPos, _fightTarget._gridPos))
            FightTarget = candidate;
    }

    /// <summary>Whether the attacker may turn against this unit, from where it stands or by walking there.</summary>
    public bool CanBeAttack(FightUnit attacker, bool ignoreInvincible, bool ignoreDistance, bool ignorePathFinder)
    {
        // Everybody asks this about everybody in each step: fields cost less than accessors with their patch slots.
        if (attacker == this || _isDead) return false;
        bool inRange = attacker.PathFinderObj.CanAttackTarget(this), sameSide = _start.IsEnemy == attacker._start.IsEnemy;
        var control = attacker._controlState;

        // This branch decides alone: the victim must be incited and on the attacker's side, and
        // immunity, taunt and focus are not asked.
        if (Fight.Groups.InciteLives(attacker))
            return IsIncited && sameSide && (ignoreDistance || inRange)
                && (ignorePathFinder || inRange || attacker.PathFinderObj.CanReach(_gridPos));

        // Betray turns the test round, so that only the attacker's own side passes; otherwise only
        // the other side does. Attackers for whom IgnoresSides holds skip it.
        if (!attacker.IgnoresSides && sameSide != (control == ControlState.Betray)) return false;
        if (!ignoreInvincible && IsImmuneTo(attacker) || !ignoreDistance && !inRange) return false;
        if (attacker.ReverseTarget is { } only) return only == this;
        if (control == ControlState.Sneer && attacker.SneerTarget is { } taunter && taunter != this) return false;
        // The focus binds only uncontrolled attackers of the side that is not IsEnemy, and lapses
        // once the focused unit is dead.
        if (control == ControlState.None && !attacker._start.IsEnemy
            && Fight.FocusTarget is { _isDead: false } focus && focus != this)
            return false;
        return ignorePathFinder || inRange || attacker.PathFinderObj.CanReach(GridPos);
    }

    /// <summary>The order of the list is the order in which the effects land.</summary>
    void SelectSkillTarget(Skill skill, List<FightUnit> targets)
    {
        switch ((SkillTarget)skill.target)
        {
            case SkillTarget.SELF:
                targets.Add(this);
                break;
            case SkillTarget.CUR when FightTarget != null:
                targets.Add(FightTarget);
                break;
            case SkillTarget.PARTNER or SkillTarget.ENEMY:
                SelectAppointTarget(skill, targets);
                break;
            case SkillTarget.RAND_PARTNER or SkillTarget.RAND_ENEMY:
                foreach (var unit in Fight.AllFighters)
                    if (IsCandidate(unit, skill)) targets.Add(unit);
                Fight.KeepRandom(targets, skill.targetnum);
                break;
            case SkillTarget.ALL_UNIT:
                foreach (var unit in Fight.AllFighters)
                    if (!unit.IsDead) targets.Add(unit);
                break;
            case SkillTarget.ENEMY_UNIT when EnemyUnit != null:
                targets.Add(EnemyUnit);
                break;
        }

        HandleSkillRange(skill, targets);
        // Comes last so that it overrules the area as well: a negative value takes the caster out,
        // a positive one puts it in once, 0 leaves the list alone.
        if (skill.selftarget < 0) targets.Remove(this);
        else if (skill.selftarget > 0 && !targets.Contains(this)) targets.Add(this);
    }

    /// <summary>Only normal attacks follow a traitor's change of sides; a confused caster takes anybody.</summary>
    bool IsCandidate(FightUnit unit, Skill skill)
    {
        if (unit.IsDead || CState == ControlState.Sow) return !unit.IsDead;
        bool ownSide = (SkillTarget)skill.target is SkillTarget.PARTNER or SkillTarget.RAND_PARTNER;
        // For a traitor's normal attack on ENEMY, ownSide is false and swapped true, so units of
        // its own side are wanted.
        bool swapped = CState == ControlState.Betray && skill.type == (int)SkillType.NORMAL;
        return unit.IsEnemy == IsEnemy == (ownSide != swapped);
    }

    void SelectAppointTarget(Skill skill, List<FightUnit> targets)
    {
        var choice = (ChooseType)skill.choosetype;
        FightUnit? best = null;
        // Measure returns negatives for the MIN choices, so 0 is no usable floor and the first
        // unit enters through best == null. Health rates 0.8 and 0.3 become -0.8 and -0.3, and 0.3
        // wins. On a tie the earlier unit in AllFighters stays.
        float bestValue = 0f;
        foreach (var unit in Fight.AllFighters)
        {
            // The caster is left out before the comparison; if it won, its later removal would
            // cost the skill its chosen target.
            if (!IsCandidate(unit, skill) || unit == this && skill.selftarget < 0) continue;
            // Depends on the numeric order of ChooseType: members from TYPE_WARRIOR to LONG_RANGE
            // take everybody of the type, the others only the single best unit.
            if (choice is >= ChooseType.TYPE_WARRIOR and <= ChooseType.LONG_RANGE)
            {
                if (unit.IsOfType(choice)) targets.Add(unit);
            }
            else if (Measure(unit, choice, skill.chooseparam) is { } value && (best == null || value > bestValue))
                (best, bestValue) = (unit, value);
        }
        if (best != null) targets.Add(best);
    }

    /// <summary>The greater the better, or null for a unit that does not count.</summary>
    float? Measure(FightUnit unit, ChooseType choice, int limit) => choice switch
    {
        ChooseType.LEAD_MAX => unit.LeadPower,
        ChooseType.LEAD_MIN => -unit.LeadPower,
        ChooseType.POWER_MAX => unit.Power,
        ChooseType.POWER_MIN => -unit.Power,
        ChooseType.STRATEGY_MAX => unit.Strategy,
        ChooseType.STRATEGY_MIN => -unit.Strategy,
        ChooseType.HP_MAX => unit.HpRate,
        ChooseType.HP_Min => -unit.HpRate,
        ChooseType.DISTANCE_MAX_WITH_LIMIT =>
            Vector2.Distance(unit.CurPos, CurPos) is var far && far >= limit ? far : null,
        ChooseType.DISTANCE_MIN_WITH_LIMIT =>
            Vector2.Distance(unit.CurPos, CurPos) is var near && (limit == 0 || near <= limit) ? -near : null,
        ChooseType.VIGOUR_MAX => unit.Vigour,
        ChooseType.VIGOUR_MIN => -unit.Vigour,
        _ => null
    };

    /// <summary>
    /// The last arm serves LONG_RANGE, which holds because SelectAppointTarget lets only the
    /// members of its range through.
    /// </summary>
    bool IsOfType(ChooseType choice) => choice switch
    {
        ChooseType.TYPE_WARRIOR => Type == HeroType.Warrior,
        ChooseType.TYPE_TANK => Type == HeroType.Tank,
        ChooseType.TYPE_SHOOTER => Type == HeroType.Shooter,
        ChooseType.TYPE_ADVISER => Type == HeroType.Adviser,
        ChooseType.TYPE_ASSIT => Type == HeroType.Assist,
        ChooseType.SHORT_RANGE => Type is HeroType.Warrior or HeroType.Tank,
        _ => Type is HeroType.Shooter or HeroType.Assist or HeroType.Adviser
    };

    /// <summary>Adds everybody inside the skill's area around the chosen units, or around the caster.</summary>
    void HandleSkillRange(Skill skill, List<FightUnit> targets)
    {
        var shape = (RangeType)skill.rangetype;
        int sizes = shape is RangeType.Fan or RangeType.Rectangle ? 2 : 1;
        // Fan and Rectangle also read a second number; a row with too few leaves the list
        // unchanged instead of failing in IsInRange.
        if (shape is < RangeType.Line or > RangeType.CasterCircle || skill.range.Length < sizes) return;

        // Counted before anybody is added, so that newcomers at the end of the list do not become
        // centres and spread the area further.
        int centres = shape == RangeType.CasterCircle ? 1 : targets.Count;
        for (int i = 0; i < centres; i++)
        {
            var centre = shape == RangeType.CasterCircle ? this : targets[i];
            foreach (var unit in Fight.AllFighters)
                if (!unit.IsDead && IsOnRangeSide(unit, (RangeEnemy)skill.rangeenemy)
                    && IsInRange(unit, centre, shape, skill.range) && !targets.Contains(unit))
                    targets.Add(unit);
        }
    }

    /// <summary>
    /// Goes by the plain sides; the exceptions that IsCandidate makes for traitors and confused
    /// casters do not apply here.
    /// </summary>
    bool IsOnRangeSide(FightUnit unit, RangeEnemy side) => side switch
    {
        RangeEnemy.Enemy => unit.IsEnemy != IsEnemy,
        RangeEnemy.Partner => unit.IsEnemy == IsEnemy,
        _ => true
    };

    bool IsInRange(FightUnit unit, FightUnit centre, RangeType shape, float[] size)
    {
        // Both vectors start at the caster. A Line has no limit ahead and reaches size[0] to
        // either side, so 1 gives a strip 2 wide. For a Fan size[0] is the full angle, 90 reaching
        // 45 degrees to each side, and size[1] the radius.
        var way = unit.CurPos - CurPos;
        var aim = centre.CurPos - CurPos;
        return shape switch
        {
            RangeType.Line => Vector2.Dot(aim, way) >= 0 && DistanceToLine(way, Unit(aim)) <= size[0],
            RangeType.Circle => Vector2.DistanceSquared(unit.CurPos, centre.CurPos) <= size[0] * size[0],
            RangeType.Fan => Vector2.Dot(Unit(aim), Unit(way)) >= MathF.Cos(float.DegreesToRadians(size[0] * 0.5f))
                && way.LengthSquared() <= size[1] * size[1],
            RangeType.Rectangle => Vector2.Dot(centre.Facing, way) is var ahead && ahead >= 0 && ahead <= size[1]
                && DistanceToLine(way, centre.Facing) <= size[0],
            _ => way.LengthSquared() <= size[0] * size[0]
        };
    }

    /// <summary>
    /// Normalizing a zero vector would give NaN, which fails these comparisons, so zero is passed
    /// on for DistanceToLine to test. Otherwise that method needs length 1: way (3, 1) and
    /// direction (1, 0) give a distance of 1.
    /// </summary>
    static Vector2 Unit(Vector2 vector) => vector == Vector2.Zero ? vector : Vector2.Normalize(vector);

    /// <summary>Without a direction there is no line, only the point.</summary>
    static float DistanceToLine(Vector2 way, Vector2 direction) =>
        direction == Vector2.Zero ? way.Length() : MathF.Abs(way.X * direction.Y - way.Y * direction.X);
}
