using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>How a fight ends, and how a recorded one is shown again.</summary>
public sealed partial class FightLogic
{
    bool _ending, _outcome, _replayOver;
    int _nextBullet, _nextSummon;

    /// <summary>Decides the fight; a step later it is over. The first decision counts.</summary>
    internal void OnTerminate(bool win)
    {
        if (HasFinished) return;
        (HasFinished, _ending, _outcome) = (true, true, win);
        ClearFightState(true);
    }

    void Terminate()
    {
        _ending = false;
        HasWin = _outcome;
        Events.Terminate?.Invoke(HasWin);
        if (StoryMgrObj.CheckStory(StoryTriggerType.BattleWin) != StoryAction.Dialog) State = FightState.Over;
    }

    /// <summary>A story dialogue has come or gone.</summary>
    public void OnShowDialog(bool shown) => FightPause = shown;

    /// <summary>A story dialogue was closed. One that stood before the end of a won fight lets it end.</summary>
    public void OnCloseDialog(int dialog)
    {
        FightPause = false;
        if (HasWin) State = FightState.Over;
    }

    void OnFightOver()
    {
        // Summons leave no body in the list, and their death may set off others.
        for (int i = 0; i < AllFighters.Count; i++)
        {
            var unit = AllFighters[i];
            if (unit.IsDead) continue;
            if (unit.IsSummon)
            {
                unit.Booster = 0;
                unit.IsDead = true;
                continue;
            }
            unit.PathFinderObj.StopFind();
            if (!ReplayFight && FightOverAward) unit.RoundOver();
        }
        Events.FightOver?.Invoke(HasWin);
        if (IsRecord) Events.RecordOver?.Invoke(RecordDatas!);
        RecordFight = IsRecord = false;
    }

    /// <summary>
    /// Takes over a record in place of two sides. False for one that can't be played: records come from other players.
    /// </summary>
    public bool SetRecord(RecordData record, bool isPvp)
    {
        if (RecordCheck.FindFault(record, Rules.Tables) is { } fault)
        {
            Rules.Log($"The record can't be played: {fault}.");
            return false;
        }

        Clear();
        ClearFightUnit();
        StoryMgrObj.Clear();
        RecordDatas = record;
        (ReplayFight, showPause, IsPvp, Treasures) = (true, true, isPvp, 0);
        (_nextBullet, _nextSummon, _replayOver, levelId) = (0, 0, false, 0);
        IsAutoFight = true;
        Fighters.AddRange(record.Fighters.Select(Replayed));
        EnemyFighters.Add([.. record.Enemies.Select(Replayed)]);
        return true;
    }

    FightUnit Replayed(FighterRecord record) => new(this, record.InitData, record);

    void UpdateRecord(float delta)
    {
        float time = GetRecordTime();
        var record = RecordDatas!;
        for (int i = 0; i < AllFighters.Count; i++)
            AllFighters[i].UpdateRecord(time, delta);
        if (_nextBullet < record.Bullets.Count && time >= record.Bullets[_nextBullet].Time) ReplayBullet(record.Bullets[_nextBullet++]);
        var summons = record.SummonDatas;
        if (_nextSummon < summons.Count && time > summons[_nextSummon].Time) ReplaySummon(summons[_nextSummon++]);

        if (_replayOver || time < record.OverTime) return;
        _replayOver = true;
        foreach (var unit in AllFighters)
            unit.SettleRecord();
        HasWin = record.Win;
        State = FightState.Over;
    }

    void ReplayBullet(BulletRecord bullet)
    {
        if (GetFightUnitByUID(bullet.UserId) is { } user && GetFightUnitByUID(bullet.TargetId) is { } target)
            BulletMgrObj.CrateBullet(
                bullet.BulletId, 0, user, target, Rules.Tables.GetSkillByID(bullet.SkillId), bullet.BounceData);
    }

    void ReplaySummon(SummonData summon)
    {
        if (summon.IsCreate)
        {
            var unit = Replayed(summon.Monster);
            int cell = summon.Monster.PathDatas is [var start, ..]
                ? PathFinder.Pos2Grid(start.Pos)
                : FreeCell(unit.IsEnemy, 0);
            Enter(unit, cell);
        }
        else if (GetFightUnitByUID(summon.UID) is { } unit) Dismiss(unit);
    }
}
