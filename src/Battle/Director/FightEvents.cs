using System.Numerics;
using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>
/// Everything a fight tells: listeners add themselves with +=, and hear of a change once it is complete. They run inside
/// the step that caused it and must leave the fight alone, but for the answers that a field asks for.
/// </summary>
public sealed class FightEvents
{
    // The fight.

    /// <summary>All units of both sides, numbered; then each as it comes onto the field, and each as it leaves.</summary>
    public Action<IReadOnlyList<FightUnit>>? CreateFight;
    public Action<FightUnit>? CreateFightUnitView;
    public Action<FightUnit>? ForceDestroyView;
    /// <summary>The round, counted from 1, and the number of rounds.</summary>
    public Action<int, int>? NewRound;
    /// <summary>The units of the round are complete and walk in.</summary>
    public Action? InitEvent;
    /// <summary>
    /// After <see cref="FightState.Continue"/> the fight waits for <see cref="FightLogic.OnFightMaskOver"/>.
    /// </summary>
    public Action<FightState>? FightStateChange;
    public Action? FightRoundOver;
    /// <summary>Everything in the air is gone: true at the end, false between two waves.</summary>
    public Action<bool>? FightOverOrContinue;
    /// <summary>The fight is decided. A dialogue of the story may still stand between this and its end.</summary>
    public Action<bool>? Terminate;
    public Action<bool>? FightOver;
    public Action<FightUnit>? CreateSummon;
    /// <summary>On or off, and whether the player may change it.</summary>
    public Action<bool, bool>? AutoFightStateChange;
    public Action<bool>? GameSpeedChange;
    /// <summary>An active skill holds the fight still, or lets it go.</summary>
    public Action<bool>? UnitPause;
    public Action<FightUnit>? FightFocus;
    public Action<Vector2, int>? CreateTreasure;
    /// <summary>A story dialogue by its id. Its end is told by <see cref="FightLogic.OnCloseDialog"/>.</summary>
    public Action<int>? ShowDialog;
    /// <summary>A recorded fight is over and its record complete.</summary>
    public Action<RecordData>? RecordOver;

    // Units.

    public Action<FightUnit, bool>? FightUnitMove;
    /// <summary>A unit has reached a cell, or stopped on its way.</summary>
    public Action<FightUnit>? UnitMoveOver;
    public Action<FightUnit>? FightUnitTurn;
    /// <summary>A unit began a walk or reached a cell (true), or stopped (false).</summary>
    public Action<FightUnit, bool>? PathPoint;
    public Action<FightUnit, FightUnit?>? FightTargetChange;
    /// <summary>A cast: skill, length of its animation against the usual one, first target.</summary>
    public Action<FightUnit, Skill, float, FightUnit?>? FightUnitSkill;
    public Action<FightUnit, Skill>? SkillTakeEffect;
    public Action<FightUnit, Skill?>? FightUnitInterrupt;
    public Action<FightUnit, bool>? ActiveSkillChange;
    public Action<FightUnit, bool>? RequestUnitPause;
    /// <summary>An effect lands: told of the one who causes it with its target, then of the target.</summary>
    public Action<FightUnit, SkillEffect, FightUnit>? FightUnitTakeEffect;
    public Action<FightUnit, SkillEffect>? FightUnitTakenEffect;
    public Action<FightUnit>? PlayHitAnim;
    public Action<FightUnit, Pop>? FightUnitHit;
    public Action<FightUnit, Pop>? FightUnitPop;
    /// <summary>The new fraction of the bar.</summary>
    public Action<FightUnit, float>? FightUnitHpChange;
    public Action<FightUnit, float>? FightUnitVigourChange;
    /// <summary>A buff's picture: resource, whether at the feet, whether it comes or goes.</summary>
    public Action<FightUnit, int, bool, bool>? FightUnitAddBuff;
    /// <summary>A unit joins or leaves those who share their damage or are incited, by the buff that bound it.</summary>
    public Action<FightUnit, BuffEffect>? AddGroupBuff, RemoveGroupBuff;
    /// <summary>A shield is used up, by the id of its buff.</summary>
    public Action<FightUnit, int>? ShieldBreak;
    /// <summary>A charge has kept the health from falling to this.</summary>
    public Action<FightUnit, long>? FightUnitChangeHp;
    /// <summary>A charge has kept the unit alive.</summary>
    public Action<FightUnit>? FightUnitBooster;
    public Action<FightUnit>? FightUnitDie;

    // Projectiles: fired, turned to the next target, gone.

    public Action<BulletData>? CreateBullet;
    public Action<BulletData>? BulletBounce;
    public Action<BulletData>? DestroyBullet;

    /// <summary>Adds a listener or takes him off again, so that one list of events serves for both.</summary>
    public static void Wire<T>(ref T? listeners, T listener, bool on) where T : Delegate =>
        listeners = (T?)(on ? Delegate.Combine(listeners, listener) : Delegate.Remove(listeners, listener));
}
