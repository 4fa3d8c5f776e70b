using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>The states of a fight and the way from one round to the next.</summary>
public sealed partial class FightLogic
{
    readonly List<uint> _unitPaused = [];

    List<FightUnit> CurWave => EnemyFighters[CurRound - 1];

    void NextRound()
    {
        if (CurRound > 0 && CurWave.Exists(unit => !unit.IsDead))
        {
            Rules.Log($"FightLogic.NextRound failed, round {CurRound} has enemy alive");
            return;
        }
        if (CurRound == TotalRound)
        {
            Rules.Log($"FightLogic.NextRound failed, round:{CurRound + 1} total round:{TotalRound}");
            return;
        }

        CurRound++;
        Events.NewRound?.Invoke(CurRound, TotalRound);
        (AccRoundTime, _lastAccRoundSecond) = (0, 0);
        AllFighters.Clear();
        // The sort is stable, so that units of one side and one order always act in the same order.
        AllFighters.AddRange(Fighters.Concat(CurWave)
            .OrderBy(unit => unit.Order).ThenBy(unit => unit.IsEnemy == IsPvp));
        GridChanges++;
        foreach (var unit in CurWave.Where(unit => !unit.IsDead))
            Events.CreateFightUnitView?.Invoke(unit);
        State = FightState.Prepare;
        Events.InitEvent?.Invoke();
    }

    /// <summary>The screen has faded out between two waves: the next one may come.</summary>
    public void OnFightMaskOver()
    {
        if (State == FightState.Continue) NextRound();
    }

    void OnFightStateChange(FightState state)
    {
        switch (state)
        {
            case FightState.Init:
                foreach (var unit in Fighters.Concat(EnemyFighters.SelectMany(wave => wave)))
                    unit.OnCreateFight();
                break;
            case FightState.Prepare:
                // Passive skills may summon: the list grows while it is walked.
                for (int i = 0; i < AllFighters.Count; i++)
                {
                    AllFighters[i].SystemProtect = false;
                    if (!AllFighters[i].IsSummon) AllFighters[i].InitPassiveSkill();
                }
                EnterBattileField();
                break;
            case FightState.Fight:
                BeginFighting();
                break;
            case FightState.Continue:
                ClearFightState(false);
                for (int i = AllFighters.Count - 1; i >= 0; i--)
                    if (AllFighters[i] is { IsDead: false } unit)
                    {
                        unit.RoundOver();
                        unit.NewRound();
                    }
                Events.FightRoundOver?.Invoke();
                ExitBattleField();
                break;
        }
    }

    void BeginFighting()
    {
        if (FightTime == 0) FightTime = GameTime;
        IsRecord = RecordFight;
        IsReplay = ReplayFight;
        foreach (var unit in AllFighters)
            unit.BeginFight();
        StoryMgrObj.CheckStory(StoryTriggerType.BattleStart);
    }

    /// <summary>Puts everybody on his first cell and sends him one area toward the middle. Summons stay where they are.</summary>
    void EnterBattileField()
    {
        foreach (var unit in AllFighters)
        {
            if (unit.IsDead || unit.IsSummon) continue;
            unit.InitFightPos(CurRound);
            SendTo(unit, PathFinder.InitPos2FightPos(unit.GridPos, unit.IsEnemy));
        }
    }

    /// <summary>The survivors walk on while the screen fades; nobody waits for them.</summary>
    void ExitBattleField()
    {
        foreach (var unit in AllFighters)
            if (!unit.IsDead)
            {
                unit.Face(Vector2.UnitX);
                SendTo(unit, unit.GridPos + PathFinder.AREA_TOTAL);
            }
    }

    static void SendTo(FightUnit unit, int cell)
    {
        unit.GridPos = cell;
        unit.TargetPos = PathFinder.Grid2Pos(cell);
        unit.State = FightUnitState.Move;
    }

    /// <summary>The fighting begins when the last one has walked in.</summary>
    internal void OnUnitMoveOver(FightUnit unit)
    {
        Events.UnitMoveOver?.Invoke(unit);
        if (State != FightState.Prepare) return;
        unit.State = FightUnitState.Idle;
        if (AllFighters.TrueForAll(other => other.IsDead || other.State == FightUnitState.Idle)) State = FightState.Fight;
    }

    void ClearFightState(bool over)
    {
        // The end of a buff can still hurt, kill and call others.
        for (int i = 0; i < AllFighters.Count; i++)
        {
            var unit = AllFighters[i];
            unit.BuffMgrObj.ClearBuff(over ? ClearBuffType.All : ClearBuffType.Both);
            unit.SkillMgrObj.Clear();
            if (unit.IsUsingActiveSkill) OnRequestUnitPause(unit, false);
        }
        _unitPaused.Clear();
        BulletMgrObj.Clear();
        if (over) IsSpeedUp = false;
        UnitPause = false;
        Events.FightOverOrContinue?.Invoke(over);
    }

    /// <summary>While a hero's active skill builds up, everybody else stands still.</summary>
    internal void OnRequestUnitPause(FightUnit unit, bool pause)
    {
        Events.RequestUnitPause?.Invoke(unit, pause);
        if (!pause) _unitPaused.Remove(unit.UID);
        else if (!HasFinished && !_unitPaused.Contains(unit.UID)) _unitPaused.Add(unit.UID);
        UnitPause = _unitPaused.Count > 0;
    }

    /// <summary>Takes a summon off the field.</summary>
    internal void Dismiss(FightUnit unit)
    {
        Events.ForceDestroyView?.Invoke(unit);
        AllFighters.Remove(unit);
        GridChanges++;
    }
}
