using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Says which skill a unit uses next: the active one when it waits, else the next of its rotation.</summary>
public sealed class SkillMgr
{
    readonly FightUnit unit;
    readonly Dictionary<int, int> levels = [];
    readonly int[] skills, opening, turn;
    readonly int normalSkill, activeSkill;
    readonly bool activeNeedsTarget;
    int position;
    bool opened;

    /// <summary>The rotations hold places in the list of skills: one plays once a round, the other repeats after it.</summary>
    internal SkillMgr(FightUnit unit, IEnumerable<SkillLevelData> levels, int[] skills, int[] opening, int[] turn)
    {
        (this.unit, this.skills, this.opening, this.turn) = (unit, skills, opening, turn);
        foreach (var entry in levels)
            this.levels[entry.id] = entry.level;
        foreach (int id in skills)
            switch (unit.Fight.Tables.Json.GetSkillByID(id))
            {
                case { type: (int)SkillType.NORMAL }:
                    normalSkill = id;
                    break;
                case { type: (int)SkillType.ACTIVE } skill:
                    activeSkill = id;
                    activeNeedsTarget = skill.target == (int)SkillTarget.CUR;
                    break;
            }
    }

    /// <summary>A silenced, controlled or incited unit has only its normal attack.</summary>
    public bool MayCast =>
        !unit.GetSpecialState(SpecialState.Slient) && unit.CState is ControlState.None or ControlState.Reverse
        && unit.ReverseTarget == null && !unit.Fight.Groups.Incited(unit.IsEnemy).Contains(unit);

    /// <summary>The active skill has been fired and will be the next skill.</summary>
    public bool IsWaitActiveSkill { get; private set; }

    /// <summary>It has been fired and nothing keeps the unit from casting it now.</summary>
    internal bool IsActiveSkillDue => IsWaitActiveSkill && MayCast;

    /// <summary>Levels by skill, in the order in which the unit got them.</summary>
    public IReadOnlyDictionary<int, int> GetSkillData() => levels;

    /// <summary>The next skill and its level; (0, 0) when there is none.</summary>
    public (int Id, int Level) SelectSkill()
    {
        if (!MayCast)
            return levels.TryGetValue(normalSkill, out int normalLevel) ? (normalSkill, normalLevel) : default;
        bool waits = IsWaitActiveSkill && activeSkill != 0;
        int id = waits ? activeSkill : RotationSkill;
        if (levels.TryGetValue(id, out int level))
            return (id, level);
        unit.Fight.Tables.Log(waits
            ? $"SelectSkill failed, ActiveSkill:{id} not in skilldata"
            : $"SelectSkill failed, skillid:{id} not in skilldata");
        return default;
    }

    int[] Rotation => opened || opening.Length == 0 ? turn : opening;

    /// <summary>A rotation that points past the skills falls back on the normal attack.</summary>
    int RotationSkill =>
        position < Rotation.Length && (uint)Rotation[position] < (uint)skills.Length ? skills[Rotation[position]] : normalSkill;

    internal void UpdateSkillFlag()
    {
        if (!MayCast || ++position < Rotation.Length)
            return;
        opened = true;
        position = 0;
    }

    public bool IsActiveSkillEnable() =>
        !unit.IsDead && unit.Fight.State == FightState.Fight && unit.Vigour >= FightUnit.MaxVigour && activeSkill != 0
        && (!activeNeedsTarget || unit.FightTarget is { IsDead: false })
        && !IsWaitActiveSkill && !unit.IsActiveSkillCradle && unit.CSkill is not { type: (int)SkillType.SPECIAL }
        && MayCast;

    internal void UseActiveSkill() => IsWaitActiveSkill = true;
    internal void ClearActiveSkill() => IsWaitActiveSkill = false;

    /// <summary>The next round starts with the opening again; a fired active skill stays fired.</summary>
    internal void Clear()
    {
        opened = false;
        position = 0;
    }
}
