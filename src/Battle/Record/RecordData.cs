using System.Numerics;

namespace Qingshi.Battle.Record;

/// <summary>
/// The script of one fight. It travels as JSON text under the names that stand here, some of which are misspelled for
/// good; nothing may be renamed.
/// </summary>
public sealed class RecordData
{
    /// <summary>The own side, and the enemies of all waves.</summary>
    public List<FighterRecord> Fighters = [], Enemies = [];
    public List<BulletRecord> Bullets = [];
    public List<SummonData> SummonDatas = [];
    /// <summary>Times count from the moment in which the first round's fighting begins.</summary>
    public float StartTime, OverTime;
    public bool Win;
    public float MapId;
    /// <summary>Red, green and blue up to 255, and the density.</summary>
    public float[] FogParams = new float[4];
    public int soundId;
    /// <summary>How the replay is settled: 0 shows the result, 3 asks the server with <see cref="BattleId"/>.</summary>
    public int TypeId, BattleId;

    internal BulletRecord AddBulletData(float time, int bulletId, int skillId, uint userId, uint targetId)
    {
        Bullets.Add(new() { Time = time, BulletId = bulletId, SkillId = skillId, UserId = userId, TargetId = targetId });
        return Bullets[^1];
    }

    internal void AddSummonData(float time, FighterRecord monster) =>
        SummonDatas.Add(new() { Time = time, Monster = monster, IsCreate = true });
}

/// <summary>One unit: how it started, and what happened to it, each list in the order of time.</summary>
public sealed class FighterRecord
{
    public FightUnitData InitData = new();
    public List<PathData> PathDatas = [];
    public List<RotData> RotDatas = [];
    public List<MoveData> MoveDatas = [];
    public List<SkillData> SkillDatas = [];
    public List<HitData> HitDatas = [];
    public List<TakenEffectData> TakenEffectDatas = [];
    public List<AddBuffData> AddBuffDatas = [];
    public List<PauseData> PauseDatas = [];
    public List<InterruptData> InterruptDatas = [];
    public List<TakeEffectData> TakeEffectDatas = [];
    public List<ActiveSkillData> ActiveSkilllDatas = [];
    public List<ValueChangeData> ValueChangeDatas = [];
    public List<PopData> PopDatas = [];
    /// <summary>0 for a unit that lived on, or was never taken off the field.</summary>
    public float DieTime, DestroyTime;
    public long HarmCount;

    internal void AddPathData(float time, Vector2 pos, bool moves) => PathDatas.Add(new() { Time = time, Pos = pos, MoveState = moves });
    internal void AddRotData(float time, Vector3 rot) => RotDatas.Add(new() { Time = time, Rot = rot });
    internal void AddMoveData(float time, bool move) => MoveDatas.Add(new() { Time = time, Move = move });
    internal void AddHitData(float time) => HitDatas.Add(new() { Time = time });
    internal void AddTakenEffectData(float time, int effectId) => TakenEffectDatas.Add(new() { Time = time, EffectId = effectId });
    internal void AddPauseData(float time, bool pause) => PauseDatas.Add(new() { Time = time, Pause = pause });
    internal void AddInterruptData(float time) => InterruptDatas.Add(new() { Time = time });
    internal void AddTakeEffectData(float time, int skillId) => TakeEffectDatas.Add(new() { Time = time, SkillId = skillId });
    internal void AddActiveSkillData(float time, bool use) => ActiveSkilllDatas.Add(new() { Time = time, Using = use });
    internal void AddPopData(float time, Pop pop) => PopDatas.Add(new() { Time = time, Data = new((int)pop.Kind, pop.Amount) });

    internal void AddSkillData(float time, int skillId, float speed, uint uid) =>
        SkillDatas.Add(new() { Time = time, SkillId = skillId, Speed = speed, UID = uid });

    internal void AddAddBuffData(float time, int resId, bool onFoot, bool add) =>
        AddBuffDatas.Add(new() { Time = time, ResId = resId, OnFoot = onFoot, Add = add });

    internal void AddValueChangeData(float time, float value, bool isHp) =>
        ValueChangeDatas.Add(new() { Time = time, Value = value, IsHp = isHp });
}

public abstract class EventData
{
    public float Time;
}

/// <summary>A point of a walk; the walk ends where <see cref="MoveState"/> is false.</summary>
public sealed class PathData : EventData
{
    public Vector2 Pos;
    public bool MoveState;
}

/// <summary>A facing in degrees about the three axes.</summary>
public sealed class RotData : EventData
{
    public Vector3 Rot;
}

public sealed class MoveData : EventData
{
    public bool Move;
}

public sealed class SkillData : EventData
{
    public int SkillId;
    public float Speed;
    /// <summary>The first target, 0 for none.</summary>
    public uint UID;
}

public sealed class HitData : EventData;

public sealed class TakenEffectData : EventData
{
    public int EffectId;
}

public sealed class AddBuffData : EventData
{
    public int ResId;
    public bool OnFoot, Add;
}

public sealed class PauseData : EventData
{
    public bool Pause;
}

public sealed class InterruptData : EventData;

public sealed class TakeEffectData : EventData
{
    public int SkillId;
}

public sealed class ActiveSkillData : EventData
{
    public bool Using;
}

/// <summary>A bar's new fraction: health or vigour.</summary>
public sealed class ValueChangeData : EventData
{
    public float Value;
    public bool IsHp;
}

/// <summary>A floating text: its kind and its amount.</summary>
public sealed class PopData : EventData
{
    public Vector2 Data;
}

public sealed class BulletRecord : EventData
{
    public int BulletId, SkillId;
    public uint UserId, TargetId;
    /// <summary>The units it went on to, in order.</summary>
    public List<uint> BounceData = [];

    internal void AddBounceData(uint uid) => BounceData.Add(uid);
}

/// <summary>A unit that came onto the field during the fight, or left it again.</summary>
public sealed class SummonData : EventData
{
    public FighterRecord Monster = new();
    public bool IsCreate;
    public uint UID;
}
