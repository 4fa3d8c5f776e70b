using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Battle.Record;

/// <summary>
/// Plays one unit's record: it tells the same events at the same times. Of each list one entry at most is played in a
/// step, so that nothing that was seen apart falls together.
/// </summary>
sealed class RecordPlayer(FightUnit unit, FighterRecord record)
{
    struct Reader<T>(List<T> entries) where T : EventData
    {
        int next;

        public readonly T? Next => next < entries.Count ? entries[next] : null;

        public bool Read(float time, out T entry, bool atOnce = false)
        {
            entry = Next!;
            if (entry == null || (atOnce ? time < entry.Time : time <= entry.Time))
                return false;
            next++;
            return true;
        }
    }

    readonly FightLogic fight = unit.Fight;
    Reader<InterruptData> interrupts = new(record.InterruptDatas);
    Reader<ActiveSkillData> activeSkills = new(record.ActiveSkilllDatas);
    Reader<PauseData> pauses = new(record.PauseDatas);
    Reader<PathData> path = new(record.PathDatas);
    Reader<RotData> turns = new(record.RotDatas);
    Reader<MoveData> moves = new(record.MoveDatas);
    Reader<SkillData> skills = new(record.SkillDatas);
    Reader<HitData> hits = new(record.HitDatas);
    Reader<TakenEffectData> takenEffects = new(record.TakenEffectDatas);
    Reader<AddBuffData> buffs = new(record.AddBuffDatas);
    Reader<TakeEffectData> takeEffects = new(record.TakeEffectDatas);
    Reader<ValueChangeData> values = new(record.ValueChangeDatas);
    Reader<PopData> pops = new(record.PopDatas);
    float dieTime = record.DieTime, destroyTime = record.DestroyTime;

    public void Update(float time, float delta)
    {
        var events = fight.Events;
        var json = fight.Tables.Json;
        if (interrupts.Read(time, out _))
            events.FightUnitInterrupt?.Invoke(unit, null);
        if (activeSkills.Read(time, out var active))
            unit.IsUsingActiveSkill = active.Using;
        if (pauses.Read(time, out var pause))
            fight.RequestUnitPause(unit, pause.Pause);
        Walk(time, delta);
        if (turns.Read(time, out var turn))
            unit.Turn(turn.Rot.Y);
        if (moves.Read(time, out var move))
            events.FightUnitMove?.Invoke(unit, move.Move);
        if (skills.Read(time, out var cast) && json.GetSkillByID(cast.SkillId) is { } skill)
            events.FightUnitSkill?.Invoke(unit, skill, cast.Speed, fight.GetFightUnitByUID(cast.UID));
        if (hits.Read(time, out _))
            events.PlayHitAnim?.Invoke(unit);
        if (takenEffects.Read(time, out var taken) && json.GetSkillEffectByID(taken.EffectId) is { } effect)
            events.FightUnitTakenEffect?.Invoke(unit, effect);
        if (buffs.Read(time, out var buff) && buff.ResId != 0)
            events.FightUnitAddBuff?.Invoke(unit, buff.ResId, buff.OnFoot, buff.Add);
        if (takeEffects.Read(time, out var take) && json.GetSkillByID(take.SkillId) is { } taking)
            events.SkillTakeEffect?.Invoke(unit, taking);
        if (values.Read(time, out var value, true))
            unit.ShowBar(value.Value, value.IsHp);
        if (pops.Read(time, out var pop))
            events.FightUnitPop?.Invoke(unit, new Pop((EffectState)(int)pop.Data.X, (long)pop.Data.Y));
        Leave(time);
    }

    /// <summary>Brings the bars to their last state, however many changes are still waiting.</summary>
    public void Settle()
    {
        while (values.Read(float.MaxValue, out var value))
            unit.ShowBar(value.Value, value.IsHp);
    }

    /// <summary>Walks toward the next point and stands on it when its time has come.</summary>
    void Walk(float time, float delta)
    {
        if (path.Read(time, out var due, true))
            unit.CurPos = due.Pos;
        else if (path.Next is { } point)
        {
            var way = point.Pos - unit.CurPos;
            float step = PathFinder.MOVE_SPEED * delta;
            unit.CurPos = way.Length() <= step ? point.Pos : unit.CurPos + Vector2.Normalize(way) * step;
        }
    }

    void Leave(float time)
    {
        if (dieTime > 0 && time > dieTime)
        {
            unit.IsDead = true;
            (destroyTime, dieTime) = (dieTime + 1, 0);
        }
        if (destroyTime > 0 && time > destroyTime)
        {
            destroyTime = 0;
            fight.Events.ForceDestroyView?.Invoke(unit);
        }
    }
}
