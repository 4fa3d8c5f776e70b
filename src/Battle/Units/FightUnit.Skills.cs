/*
 * Drives the unit through each step of a fight, as a state machine over State and, during a cast,
 * over Cradle, Effect and Post. Update checks the target, moves the unit and calls UpdateSkill,
 * where an idle unit goes to Attack and a casting one to UpdateCast. Attack hands the picked skill
 * to UseSKill, which fixes targets and phase lengths for TakeEffect and EndEffect in later steps.
 * CSkill marks the running cast: Interrupt clears it, and code that has applied an effect compares
 * it before going on. Passive and prompted skills bypass the phases through ApplyAtOnce.
 */
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>What a unit does in each step of a fight: keep a target, attack, cast through its phases.</summary>
public sealed partial class FightUnit
{
    /// <summary>
    /// Filled once when the cast begins and kept for all its repeats; whoever dies in between is
    /// skipped in TakeEffect, not replaced.
    /// </summary>
    readonly List<FightUnit> _skillTargets = [];

    bool _isUsingActiveSkill;
    /// <summary>
    /// _phaseTime serves Cradle and Post alike and restarts at 0, so the time by which a phase
    /// overshoots its length is not carried over.
    /// </summary>
    float _phaseTime, _phaseLength, _postLength;
    int _effectsLeft, _skillLevel;

    /// <summary>The skill being cast.</summary>
    public Skill? CSkill { get; private set; }
    public SkillState SklState { get; private set; }

    /// <summary>Seconds between two attacks, drawn after each cast, and those already waited.</summary>
    public float FightInterval { get; private set; }
    public float FightIntervalAcc { get; private set; }

    /// <summary>The active skill is being cast; its first part, up to the last effect, holds everybody else still.</summary>
    public bool IsUsingActiveSkill
    {
        get => _isUsingActiveSkill;
        internal set
        {
            if (_isUsingActiveSkill == value) return;
            _isUsingActiveSkill = value;
            Fight.Events.ActiveSkillChange?.Invoke(this, value);
        }
    }

    public bool IsActiveSkillCradle { get; private set; }

    internal void BeginFight() => (CSkill, FightInterval, FightIntervalAcc) = (null, 0, 0);

    internal void Update(float delta)
    {
        if (_isDead)
        {
            AgeDeath(delta);
            return;
        }

        var fight = Fight;
        CheckFightTarget();
        if (fight.State != FightState.Over) PathFinderObj.Update(delta);
        if (fight.State != FightState.Fight || fight.ReplayFight || fight.FightPause) return;
        UpdateSkill(delta);
        // The skill may just have killed this unit or ended the fight, so both are asked again.
        if (!_isDead && fight.State == FightState.Fight) BuffMgrObj.Update(delta);
    }

    void AgeDeath(float delta) => DieAccTime = Math.Min(DieAccTime + delta, DieLast);

    void UpdateSkill(float delta)
    {
        bool activeWaits = SkillMgrObj.IsActiveSkillDue;
        switch (_state)
        {
            case FightUnitState.Idle:
                FightIntervalAcc += delta;
                // The && binds first: a due active skill skips both the wait and the check for
                // Faint and Spoof.
                if (activeWaits || FightIntervalAcc >= FightInterval
                    && CState is not (ControlState.Faint or ControlState.Spoof))
                    Attack();
                break;
            case FightUnitState.Skill when activeWaits:
                // Only the running cast is dropped here; the active skill starts from the Idle
                // branch in a later step.
                Interrupt();
                break;
            case FightUnitState.Skill:
                UpdateCast(delta);
                break;
        }
    }

    void UpdateCast(float delta)
    {
        switch (SklState)
        {
            case SkillState.Cradle:
                _phaseTime += delta;
                if (_phaseTime < _phaseLength) break;
                SklState = SkillState.Effect;
                if (CSkill != null) Fight.OnSkillTakeEffect(this, CSkill);
                break;
            case SkillState.Effect when CSkill is { } skill:
                // An effect can end the cast through Interrupt, for example by changing the
                // caster's CState; then CSkill differs and EndEffect must not run. A skill with an
                // empty effect list is interrupted too.
                if (!TakeEffect(skill)) Interrupt();
                else if (CSkill == skill) EndEffect(skill);
                break;
            case SkillState.Post:
                _phaseTime += delta;
                if (_phaseTime < _postLength) break;
                IsUsingActiveSkill = false;
                State = FightUnitState.Idle;
                break;
        }
    }

    /// <summary>Applies the skill once. False when no living target was left.</summary>
    bool TakeEffect(Skill skill)
    {
        bool landed = false;
        foreach (int id in skill.effects)
        {
            var effect = Fight.Rules.Effect(id);
            // An effect may interrupt the caster, and a new cast would refill the targets.
            for (int i = 0; CSkill == skill && i < _skillTargets.Count; i++)
                if (!_skillTargets[i].IsDead)
                {
                    MakeEffect(effect, skill, _skillLevel, _skillTargets[i]);
                    landed = true;
                }
        }
        return landed;
    }

    void EndEffect(Skill skill)
    {
        _phaseTime = 0;
        // With effecttimes 3 the counter goes 2, 1, 0: two more turns of Cradle, each effectcd
        // long, then Post. With 0 or 1 the skill lands once.
        if (--_effectsLeft > 0)
        {
            SklState = SkillState.Cradle;
            _phaseLength = skill.effectcd;
            return;
        }

        SklState = SkillState.Post;
        CSkill = null;
        if (!IsUsingActiveSkill) return;
        IsActiveSkillCradle = false;
        if (!IsMonster) Fight.OnRequestUnitPause(this, false);
    }

    /// <summary>
    /// Where no cast begins, FightIntervalAcc is not reset, so a unit still idle tries again in its
    /// next step. Only a skill aimed at CUR needs a FightTarget beforehand.
    /// </summary>
    void Attack()
    {
        var (id, level) = SkillMgrObj.SelectSkill();
        if (id == 0 || Fight.Rules.Tables.GetSkillByID(id) is not { } skill) Fight.Rules.Log($"FightUnit {HeroId} 选择技能失败");
        else if (skill.type == (int)SkillType.PASSIVE) Fight.Rules.Log($"FightUnit {HeroId} Attack failed, skill {id} is passive skill");
        else if (skill.target != (int)SkillTarget.CUR || FightTarget != null) UseSKill(skill, level);
        else if (Fight.SelectFightTarget(this, false) != null) PathFinderObj.StartFind();
    }

    /// <summary>Begins a cast, or applies a passive or prompted skill at once beside whatever the unit is doing.</summary>
    internal void UseSKill(Skill skill, int level)
    {
        if (Fight.HasFinished) return;
        var type = (SkillType)skill.type;
        if (type is SkillType.PASSIVE or SkillType.PROMPT)
        {
            ApplyAtOnce(skill, level);
            return;
        }

        if (type == SkillType.ACTIVE) SkillMgrObj.ClearActiveSkill();
        else SkillMgrObj.UpdateSkillFlag();

        State = FightUnitState.Skill;
        SklState = SkillState.Cradle;
        _skillTargets.Clear();
        SelectSkillTarget(skill, _skillTargets);
        var first = _skillTargets.Count > 0 ? _skillTargets[0] : null;
        if (first != null && first != this
            && (SkillTarget)skill.target is SkillTarget.CUR or SkillTarget.PARTNER or SkillTarget.ENEMY)
            Face(first.CurPos - CurPos);
        // The "or" belongs to the pattern, so AUTO and ACTIVE both need a living target that is
        // not immune to earn vigour. The targets must therefore be chosen first.
        if (type is SkillType.AUTO or SkillType.ACTIVE && HitsAnybody())
            AddVigour(skill.attackvigour * Fight.Rules.Numbers.SkillCastVigour);

        float factor = type == SkillType.NORMAL ? AttackFactor(skill) : 1;
        (CSkill, _skillLevel, _effectsLeft) = (skill, level, skill.effecttimes);
        (_phaseTime, _phaseLength, _postLength) = (0, skill.cradle * factor, skill.post * factor);
        if (type == SkillType.ACTIVE)
        {
            IsUsingActiveSkill = IsActiveSkillCradle = true;
            if (!IsMonster) Fight.OnRequestUnitPause(this, true);
        }
        Fight.Events.FightUnitSkill?.Invoke(this, skill, factor, first);
        // Drawn as the cast begins, but waited for only once the unit is idle again, the one state
        // in which UpdateSkill counts FightIntervalAcc.
        FightInterval = Fight.Rules.Numbers.AttackInterval
            + Fight.Random.NextSingle() * Fight.Rules.Numbers.AttackIntervalSpread;
        FightIntervalAcc = 0;
    }

    void ApplyAtOnce(Skill skill, int level)
    {
        // Prompted skills call each other, so that no list can be shared between them.
        var targets = Fight.RentTargets();
        SelectSkillTarget(skill, targets);
        Fight.Events.FightUnitSkill?.Invoke(this, skill, 1, targets.Count > 0 ? targets[0] : null);
        // Here one target takes all effects before the next target, the reverse of the order in
        // TakeEffect.
        foreach (var target in targets)
            foreach (int id in skill.effects)
                MakeEffect(Fight.Rules.Effect(id), skill, level, target);
        Fight.ReturnTargets(targets);
    }

    bool HitsAnybody()
    {
        foreach (var target in _skillTargets)
            if (!target.IsDead && !target.IsImmuneTo(this)) return true;
        return false;
    }

    /// <summary>Stretches a normal attack to the length that the attack speed gives it.</summary>
    float AttackFactor(Skill skill)
    {
        float length = skill.post + skill.cradle + skill.effectcd * (skill.effecttimes - 1);
        // With cradle 0.4, post 0.6, one effect and a CalAsp of 2, the length is 1 and the factor
        // 0.5, so both phases are halved. A skill without length keeps 1, which avoids a division
        // by zero.
        return length > 0 ? 1 / AttrUtil.CalAsp(Asp, AspRate) / length : 1;
    }

    internal void Interrupt()
    {
        var skill = CSkill;
        // The loop in TakeEffect compares this, so a cast broken off by its own effect stops
        // before the next target.
        CSkill = null;
        State = FightUnitState.Idle;
        FightTarget = null;
        if (IsUsingActiveSkill) Fight.OnRequestUnitPause(this, false);
        Fight.Events.FightUnitInterrupt?.Invoke(this, skill);
    }

    internal void InitPassiveSkill()
    {
        if (Fight.ReplayFight || IsDead) return;
        // A hero's passive with passivetype 0 is applied in round 1 and passed over in round 2; a
        // monster's is applied in both.
        foreach (var (id, level) in SkillMgrObj.GetSkillData())
            if (Fight.Rules.Tables.GetSkillByID(id) is { type: (int)SkillType.PASSIVE } skill
                && (Fight.CurRound == 1 || skill.passivetype != 0 || IsMonster))
                UseSKill(skill, level);
    }

    /// <summary>Spends a full bar on the active skill, when it may be cast now; it comes as the unit's next skill.</summary>
    public void UseActiveSkill()
    {
        if (!SkillMgrObj.IsActiveSkillEnable()) return;
        // The price is MaxVigour, not the whole bar: 1300 leaves 300 towards the next cast.
        AddVigour(-MaxVigour);
        SkillMgrObj.UseActiveSkill();
    }
}
