using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>What a fight is for; it decides auto-fight, pause button and end report.</summary>
public enum EFightType { Pve = 1, Arena, March, Rob, Activity, CorpsCopy, Challenge, Tower, Show, CrossArena, Invasion, Opera, Exercise }

public enum FightState { None = -1, Init, Prepare, Fight, Continue, Over }

public enum FightUnitState { Idle, Move, Skill }

/// <summary>Phases of a cast: wind-up, effects, recovery.</summary>
public enum SkillState { Cradle, Effect, Post }

public enum ControlState { None, Faint, Betray, Sow, Spoof, Sneer, Reverse }

[Flags]
public enum SpecialState { None = 0, Scared = 1, Slient = 2 }

/// <summary>A change of health or vigour as it is shown over a unit: negative amounts are damage.</summary>
public readonly record struct Pop(EffectState Kind, long Amount)
{
    /// <summary>Damage taken over from another unit; it is not passed on again.</summary>
    public const EffectState Shared = (EffectState)(-1);
}
