/*
 * Steps through the lists of one FighterRecord and turns entries that are due into events of the
 * fight and changes of the unit. Each list has a Reader that remembers its position; Update asks
 * them in a fixed order, moves the unit and ends with its death or removal. Time must not run
 * backwards, since nothing rewinds a Reader. Settle plays the bar changes that the steps have not
 * reached.
 */
using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Battle.Record;

/// <summary>
/// Plays one unit's record: it tells the same events at the same times. Of each list one entry at most is played in a
/// step, so that nothing that was seen apart falls together.
/// </summary>
sealed class RecordPlayer(FightUnit unit, FighterRecord record)
{
    /// <summary>
    /// Reading changes the struct itself, so the fields that hold one must not become readonly:
    /// Read would then advance a copy and play the same entry again and again.
    /// </summary>
    struct Reader<T>(List<T> entries) where T : EventData
    {
        int _next;

        public readonly T? Next => _next < entries.Count ? entries[_next] : null;

        /// <summary>
        /// An entry at 2.0 waits for the first step after 2.0; with atOnce a step at exactly 2.0
        /// plays it. On false the entry may be null or not yet due, so callers use it only on true.
        /// </summary>
        public bool Read(float time, out T entry, bool atOnce = false)
        {
            entry = Next!;
            if (entry == null || (atOnce ? time < entry.Time : time <= entry.Time)) return false;
            _next++;
            return true;
        }
    }

    readonly FightLogic _fight = unit.Fight;
    Reader<InterruptData> _interrupts = new(record.InterruptDatas);
    Reader<ActiveSkillData> _activeSkills = new(record.ActiveSkilllDatas);
    Reader<PauseData> _pauses = new(record.PauseDatas);
    Reader<PathData> _path = new(record.PathDatas);
    Reader<RotData> _turns = new(record.RotDatas);
    Reader<MoveData> _moves = new(record.MoveDatas);
    Reader<SkillData> _skills = new(record.SkillDatas);
    Reader<HitData> _hits = new(record.HitDatas);
    Reader<TakenEffectData> _takenEffects = new(record.TakenEffectDatas);
    Reader<AddBuffData> _buffs = new(record.AddBuffDatas);
    Reader<TakeEffectData> _takeEffects = new(record.TakeEffectDatas);
    Reader<ValueChangeData> _values = new(record.ValueChangeDatas);
    Reader<PopData> _pops = new(record.PopDatas);
    /// <summary>
    /// Copies, because Leave clears them to mark what is done, and the record must stay as it is.
    /// </summary>
    float _dieTime = record.DieTime, _destroyTime = record.DestroyTime;

    public void Update(float time, float delta)
    {
        var events = _fight.Events;
        var tables = _fight.Rules.Tables;
        if (_interrupts.Read(time, out _)) events.FightUnitInterrupt?.Invoke(unit, null);
        // Stands before Walk, whose delta depends on this flag: a unit that begins its active
        // skill in this step already walks through the pause.
        if (_activeSkills.Read(time, out var active)) unit.IsUsingActiveSkill = active.Using;
        if (_pauses.Read(time, out var pause)) _fight.OnRequestUnitPause(unit, pause.Pause);
        // A delta of 0 keeps the unit in place, yet a point whose time has come still moves it
        // there.
        Walk(time, _fight.UnitPause && !unit.IsUsingActiveSkill ? 0 : delta);
        if (_turns.Read(time, out var turn)) unit.Turn(turn.Rot.Y);
        if (_moves.Read(time, out var move)) events.FightUnitMove?.Invoke(unit, move.Move);
        // Read comes first and uses up the entry, so one with an unknown skill is skipped instead
        // of blocking those behind it.
        if (_skills.Read(time, out var cast) && tables.GetSkillByID(cast.SkillId) is { } skill)
            events.FightUnitSkill?.Invoke(unit, skill, cast.Speed, _fight.GetFightUnitByUID(cast.UID));
        if (_hits.Read(time, out _)) events.PlayHitAnim?.Invoke(unit);
        if (_takenEffects.Read(time, out var taken) && tables.GetSkillEffectByID(taken.EffectId) is { } effect)
            events.FightUnitTakenEffect?.Invoke(unit, effect);
        if (_buffs.Read(time, out var buff) && buff.ResId != 0) events.FightUnitAddBuff?.Invoke(unit, buff.ResId, buff.OnFoot, buff.Add);
        if (_takeEffects.Read(time, out var take) && tables.GetSkillByID(take.SkillId) is { } taking)
            events.SkillTakeEffect?.Invoke(unit, taking);
        if (_values.Read(time, out var value, true)) unit.ShowBar(value.Value, value.IsHp);
        // Both numbers were stored as floats, which hold whole numbers exactly only up to
        // 16,777,216; larger amounts may come back rounded.
        if (_pops.Read(time, out var pop)) events.FightUnitPop?.Invoke(unit, new Pop((EffectState)(int)pop.Data.X, (long)pop.Data.Y));
        Leave(time);
    }

    /// <summary>Brings the bars to their last state, however many changes are still waiting.</summary>
    public void Settle()
    {
        // Going through the changes in order leaves health and vigour each at its own last value.
        while (_values.Read(float.MaxValue, out var value))
            unit.ShowBar(value.Value, value.IsHp);
    }

    /// <summary>Walks toward the next point and stands on it when its time has come.</summary>
    void Walk(float time, float delta)
    {
        if (_path.Read(time, out var due, true)) unit.CurPos = due.Pos;
        else if (_path.Next is { } point)
        {
            unit.TargetPos = point.Pos;
            var way = point.Pos - unit.CurPos;
            float step = PathFinder.MOVE_SPEED * delta;
            // With 5 to go and a step of 2 the unit is 3 away, then 1, then on the point. Landing
            // within a step prevents overshooting, and also normalizing a way of length zero,
            // which would give NaN.
            unit.CurPos = way.Length() <= step ? point.Pos : unit.CurPos + Vector2.Normalize(way) * step;
        }
    }

    void Leave(float time)
    {
        // A death at 10 counts from the first step after 10 and sets the removal to 11, whatever
        // the record gave. The zeros make each happen once; a unit without a death time can still
        // be removed by its own time.
        if (_dieTime > 0 && time > _dieTime)
        {
            unit.IsDead = true;
            (_destroyTime, _dieTime) = (_dieTime + 1, 0);
        }
        if (_destroyTime > 0 && time > _destroyTime)
        {
            _destroyTime = 0;
            _fight.Events.ForceDestroyView?.Invoke(unit);
        }
    }
}
