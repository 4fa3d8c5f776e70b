using System.Numerics;

namespace Qingshi.Battle.Record;

/// <summary>Writes the record of a fight from the events that its views would show.</summary>
sealed class FightRecorder
{
    readonly FightLogic _fight;
    readonly Dictionary<BulletData, BulletRecord> _flying = [];

    public FightRecorder(FightLogic fight)
    {
        _fight = fight;
        var events = fight.Events;
        events.CreateFight += OnCreateFight;
        events.CreateSummon += OnCreateSummon;
        events.FightOver += OnFightOver;

        events.PathPoint += (unit, moves) => Write(unit, r => r.PathDatas, new PathData { Pos = unit.CurPos, MoveState = moves });
        events.FightUnitTurn += unit => Write(unit, r => r.RotDatas, new RotData { Rot = new Vector3(0, unit.CurRot, 0) });
        events.FightUnitMove += (unit, moves) => Write(unit, r => r.MoveDatas, new MoveData { Move = moves });
        events.FightUnitSkill += (unit, skill, speed, target) =>
            Write(unit, r => r.SkillDatas, new SkillData { SkillId = skill.ID, Speed = speed, UID = target?.UID ?? 0 });
        events.PlayHitAnim += unit => Write(unit, r => r.HitDatas, new HitData());
        events.FightUnitTakenEffect += (unit, effect) =>
            Write(unit, r => r.TakenEffectDatas, new TakenEffectData { EffectId = effect.ID });
        events.FightUnitAddBuff += (unit, resource, onFoot, add) =>
            Write(unit, r => r.AddBuffDatas, new AddBuffData { ResId = resource, OnFoot = onFoot, Add = add });
        events.RequestUnitPause += (unit, pause) => Write(unit, r => r.PauseDatas, new PauseData { Pause = pause });
        events.FightUnitInterrupt += (unit, _) =>
        {
            if (!unit.IsUsingActiveSkill) Write(unit, r => r.InterruptDatas, new InterruptData());
        };
        events.SkillTakeEffect += (unit, skill) =>
            Write(unit, r => r.TakeEffectDatas, new TakeEffectData { SkillId = skill.ID });
        events.ActiveSkillChange += (unit, uses) =>
            Write(unit, r => r.ActiveSkilllDatas, new ActiveSkillData { Using = uses });
        events.FightUnitHpChange += (unit, rate) =>
            Write(unit, r => r.ValueChangeDatas, new ValueChangeData { Value = rate, IsHp = true });
        events.FightUnitVigourChange += (unit, rate) =>
            Write(unit, r => r.ValueChangeDatas, new ValueChangeData { Value = rate });
        events.FightUnitPop += (unit, pop) =>
            Write(unit, r => r.PopDatas, new PopData { Data = new Vector2((int)pop.Kind, pop.Amount) });
        events.FightUnitDie += unit => Mark(unit, r => r.DieTime = fight.GetRecordTime());
        events.ForceDestroyView += unit => Mark(unit, r => r.DestroyTime = fight.GetRecordTime());

        events.CreateBullet += OnCreateBullet;
        events.BulletBounce += bullet =>
        {
            if (_flying.TryGetValue(bullet, out var record)) record.BounceData.Add(bullet.Target.UID);
        };
        events.DestroyBullet += bullet => _flying.Remove(bullet);
    }

    void Write<T>(FightUnit unit, Func<FighterRecord, List<T>> list, T entry) where T : EventData
    {
        if (!_fight.IsRecord || unit.UnitRecord is not { } record) return;
        entry.Time = _fight.GetRecordTime();
        list(record).Add(entry);
    }

    void Mark(FightUnit unit, Action<FighterRecord> mark)
    {
        if (_fight.IsRecord && unit.UnitRecord is { } record) mark(record);
    }

    void OnCreateFight(IReadOnlyList<FightUnit> units)
    {
        if (!_fight.RecordFight || _fight.RecordDatas is not { } record) return;
        _flying.Clear();
        foreach (var unit in units)
            (unit.IsEnemy ? record.Enemies : record.Fighters).Add(Open(unit));
    }

    static FighterRecord Open(FightUnit unit) => unit.UnitRecord = new FighterRecord { InitData = unit.RecordedStart() };

    /// <summary>A summon has no place in the formation, so that its record begins with the cell it was put on.</summary>
    void OnCreateSummon(FightUnit unit)
    {
        if (!_fight.RecordFight || _fight.RecordDatas is not { } record) return;
        float time = _fight.GetRecordTime();
        var monster = Open(unit);
        monster.PathDatas.Add(new PathData { Time = time, Pos = unit.CurPos });
        record.SummonDatas.Add(new SummonData { Time = time, Monster = monster, IsCreate = true });
    }

    void OnCreateBullet(BulletData bullet)
    {
        if (!_fight.IsRecord || _fight.RecordDatas is not { } record) return;
        record.Bullets.Add(_flying[bullet] = new BulletRecord
        {
            Time = _fight.GetRecordTime(), BulletId = bullet.Row.ID, SkillId = bullet.CSkill?.ID ?? 0,
            UserId = bullet.User.UID, TargetId = bullet.Target.UID
        });
    }

    void OnFightOver(bool win)
    {
        if (!_fight.IsRecord || _fight.RecordDatas is not { } record) return;
        (record.OverTime, record.Win) = (_fight.GetRecordTime(), win);
        foreach (var unit in _fight.Fighters.Concat(_fight.EnemyFighters.SelectMany(wave => wave)).Concat(_fight.AllFighters))
            if (unit.UnitRecord is { } unitRecord) unitRecord.HarmCount = unit.HarmCount;
    }
}
