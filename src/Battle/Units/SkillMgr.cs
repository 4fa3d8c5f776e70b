using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Says which skill a unit uses next: the active one when it waits, else the next of its rotation.</summary>
public sealed class SkillMgr
{
    readonly FightUnit _unit;
    readonly Dictionary<int, int> _skillData = [];
    readonly int[] _allSkills, _initSkillTurn, _skillTurn;
    readonly int _normalSkill, _activeSkill;
    readonly bool _activeNeedsTarget;
    int _skillFlag;
    bool _skillInited;

    /// <summary>The rotations hold places in the list of skills: one plays once a round, the other repeats after it.</summary>
    internal SkillMgr(FightUnit unit, IEnumerable<SkillLevelData> levels, int[] skills, int[] opening, int[] turn)
    {
        (_unit, _allSkills, _initSkillTurn, _skillTurn) = (unit, skills, opening, turn);
        foreach (var entry in levels)
            _skillData[entry.id] = entry.level;
        foreach (int id in skills)
            switch (unit.Fight.Rules.Tables.GetSkillByID(id))
            {
                case { type: (int)SkillType.NORMAL }:
                    _normalSkill = id;
                    break;
                case { type: (int)SkillType.ACTIVE } skill:
                    _activeSkill = id;
                    _activeNeedsTarget = skill.target == (int)SkillTarget.CUR;
                    break;
            }
    }

    /// <summary>A silenced, controlled or incited unit has only its normal attack.</summary>
    public bool MayCast =>
        !_unit.GetSpecialState(SpecialState.Slient) && _unit.CState is ControlState.None or ControlState.Reverse
        && _unit.ReverseTarget == null && !_unit.Fight.Groups.Incited(_unit.IsEnemy).Contains(_unit);

    /// <summary>The skill that a full bar of vigour fires; 0 for a unit without one.</summary>
    public int ActiveSkill => _activeSkill;

    /// <summary>The active skill has been fired and will be the next skill.</summary>
    public bool IsWaitActiveSkill { get; private set; }

    /// <summary>It has been fired and nothing keeps the unit from casting it now.</summary>
    internal bool IsActiveSkillDue => IsWaitActiveSkill && MayCast;

    /// <summary>Levels by skill, in the order in which the unit got them.</summary>
    public IReadOnlyDictionary<int, int> GetSkillData() => _skillData;

    /// <summary>The next skill and its level; (0, 0) when there is none.</summary>
    public (int Id, int Level) SelectSkill()
    {
        if (!MayCast) return _skillData.TryGetValue(_normalSkill, out int normalLevel) ? (_normalSkill, normalLevel) : default;
        bool waits = IsWaitActiveSkill && _activeSkill != 0;
        int id = waits ? _activeSkill : RotationSkill;
        if (_skillData.TryGetValue(id, out int level)) return (id, level);
        _unit.Fight.Rules.Log(waits
            ? $"SelectSkill failed, ActiveSkill:{id} not in skilldata"
            : $"SelectSkill failed, skillid:{id} not in skilldata");
        return default;
    }

    int[] Rotation => _skillInited || _initSkillTurn.Length == 0 ? _skillTurn : _initSkillTurn;

    /// <summary>A rotation that points past the skills falls back on the normal attack.</summary>
    int RotationSkill =>
        _skillFlag < Rotation.Length && (uint)Rotation[_skillFlag] < (uint)_allSkills.Length
            ? _allSkills[Rotation[_skillFlag]]
            : _normalSkill;

    internal void UpdateSkillFlag()
    {
        if (!MayCast || ++_skillFlag < Rotation.Length) return;
        _skillInited = true;
        _skillFlag = 0;
    }

    public bool IsActiveSkillEnable() =>
        !_unit.IsDead && _unit.Vigour >= FightUnit.MaxVigour && _activeSkill != 0
        && _unit.Fight is { State: FightState.Fight, ReplayFight: false }
        && (!_activeNeedsTarget || _unit.FightTarget is { IsDead: false })
        && !IsWaitActiveSkill && !_unit.IsActiveSkillCradle && _unit.CSkill is not { type: (int)SkillType.SPECIAL }
        && MayCast;

    internal void UseActiveSkill() => IsWaitActiveSkill = true;
    internal void ClearActiveSkill() => IsWaitActiveSkill = false;

    /// <summary>The next round starts with the opening again; a fired active skill stays fired.</summary>
    internal void Clear()
    {
        _skillInited = false;
        _skillFlag = 0;
    }
}
