/*
 * Turns the events of a fight into timed entries of its RecordData. The constructor subscribes
 * once, and a second recorder on the same fight would write unit entries twice. Creation events
 * give a unit its record, later events reach that record through Of, and bullets are found through
 * a dictionary. The end of the fight adds time, result and harm.
 */
using Qingshi.Tables;

namespace Qingshi.Battle.Record;

/// <summary>Writes the record of a fight from the events that its views would show.</summary>
sealed class FightRecorder
{
    readonly FightLogic _fight;
    /// <summary>
    /// Links a bullet to its entry from CreateBullet to DestroyBullet, so that a bounce can be
    /// added to the entry begun at launch.
    /// </summary>
    readonly Dictionary<BulletData, BulletRecord> _flying = [];

    public FightRecorder(FightLogic fight)
    {
        _fight = fight;
        var events = fight.Events;
        events.CreateFight += OnCreateFight;
        events.CreateSummon += OnCreateSummon;
        events.FightOver += OnFightOver;

        events.PathPoint += (unit, moves) => Of(unit)?.AddPathData(Now, unit.CurPos, moves);
        events.FightUnitTurn += unit => Of(unit)?.AddRotData(Now, new(0, unit.CurRot, 0));
        events.FightUnitMove += (unit, moves) => Of(unit)?.AddMoveData(Now, moves);
        // A skill without a target is written with target 0.
        events.FightUnitSkill += (unit, skill, speed, target) => Of(unit)?.AddSkillData(Now, skill.ID, speed, target?.UID ?? 0);
        events.PlayHitAnim += unit => Of(unit)?.AddHitData(Now);
        events.FightUnitTakenEffect += (unit, effect) => Of(unit)?.AddTakenEffectData(Now, effect.ID);
        events.FightUnitAddBuff += (unit, resource, onFoot, add) => Of(unit)?.AddAddBuffData(Now, resource, onFoot, add);
        events.RequestUnitPause += (unit, pause) => Of(unit)?.AddPauseData(Now, pause);
        events.FightUnitInterrupt += OnFightUnitInterrupt;
        events.SkillTakeEffect += (unit, skill) => Of(unit)?.AddTakeEffectData(Now, skill.ID);
        events.ActiveSkillChange += (unit, uses) => Of(unit)?.AddActiveSkillData(Now, uses);
        events.FightUnitHpChange += (unit, rate) => Of(unit)?.AddValueChangeData(Now, rate, isHp: true);
        events.FightUnitVigourChange += (unit, rate) => Of(unit)?.AddValueChangeData(Now, rate, isHp: false);
        events.FightUnitPop += (unit, pop) => Of(unit)?.AddPopData(Now, pop);
        events.FightUnitDie += unit => Of(unit)?.DieTime = Now;
        events.ForceDestroyView += unit => Of(unit)?.DestroyTime = Now;

        events.CreateBullet += OnCreateBullet;
        // A bullet created while no recording ran has no entry here, and its bounces are dropped.
        events.BulletBounce += bullet => _flying.GetValueOrDefault(bullet)?.AddBounceData(bullet.Target.UID);
        events.DestroyBullet += bullet => _flying.Remove(bullet);
    }

    float Now => _fight.GetRecordTime();

    /// <summary>A unit's record, while the recording runs.</summary>
    FighterRecord? Of(FightUnit unit) => _fight.IsRecord ? unit.UnitRecord : null;

    void OnFightUnitInterrupt(FightUnit unit, Skill? skill)
    {
        // An interrupt that arrives while the unit uses its active skill is left out of the
        // record.
        if (!unit.IsUsingActiveSkill) Of(unit)?.AddInterruptData(Now);
    }

    void OnCreateFight(IReadOnlyList<FightUnit> units)
    {
        // RecordFight is asked here, not IsRecord, because units are created before the fighting,
        // with which the recording begins.
        if (!_fight.RecordFight || _fight.RecordDatas is not { } record) return;
        _flying.Clear();
        foreach (var unit in units)
            (unit.IsEnemy ? record.Enemies : record.Fighters).Add(RecordFightUnit(unit));
    }

    /// <summary>
    /// The same instance goes to the unit and to the caller's list, so that what later events write
    /// through the unit ends up in the fight's record. Without the assignment Of would give null
    /// and those entries would be lost.
    /// </summary>
    static FighterRecord RecordFightUnit(FightUnit unit) => unit.UnitRecord = new() { InitData = unit.RecordedStart() };

    /// <summary>A summon has no place in the formation, so that its record begins with the cell it was put on.</summary>
    void OnCreateSummon(FightUnit unit)
    {
        if (!_fight.RecordFight || _fight.RecordDatas is not { } record) return;
        var monster = RecordFightUnit(unit);
        monster.AddPathData(Now, unit.CurPos, moves: false);
        record.AddSummonData(Now, monster);
    }

    void OnCreateBullet(BulletData bullet)
    {
        if (_fight is { IsRecord: true, RecordDatas: { } record })
            _flying[bullet] = record.AddBulletData(Now, bullet.Row.ID, bullet.CSkill?.ID ?? 0, bullet.User.UID, bullet.Target.UID);
    }

    void OnFightOver(bool win)
    {
        // IsRecord must still be set when FightOver is raised, or the record stays without its end
        // time, result and harm.
        if (!_fight.IsRecord || _fight.RecordDatas is not { } record) return;
        (record.OverTime, record.Win) = (Now, win);
        // AllFighters brings in the summons but repeats units of the other lists. That does no
        // harm as long as HarmCount is assigned; adding to it would count them twice.
        foreach (var unit in _fight.Fighters.Concat(_fight.EnemyFighters.SelectMany(wave => wave)).Concat(_fight.AllFighters))
            if (unit.UnitRecord is { } unitRecord) unitRecord.HarmCount = unit.HarmCount;
    }
}
