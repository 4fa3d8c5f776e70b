using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>One step of the fight.</summary>
public sealed partial class FightLogic
{
    int _lastAccRoundSecond;

    /// <summary>Fight time since the set-up, and when the fighting began (0: not yet).</summary>
    double GameTime, FightTime;

    /// <summary>Seconds since the fighting began: the clock of every record.</summary>
    public float GetRecordTime() => FightTime == 0 ? 0 : (float)(GameTime - FightTime);

    /// <summary>Lets some seconds pass; none while the game is paused.</summary>
    public void Update(float delta)
    {
        if (!_created || delta <= 0) return;
        bool ends = _ending;
        GameTime += delta;
        if (FightPause && !IsReplay && FightTime > 0 && IsStill) FightTime += delta;
        bool runs = State is FightState.Prepare or FightState.Fight;
        if (runs && !FightPause) CountRoundTime(delta);

        if (IsReplay) UpdateRecord(delta);
        else UpdateUnits(delta);
        if (!ReplayFight && State is FightState.Prepare or FightState.Fight && AccRoundTime >= Rules.Numbers.RoundTime) OnTerminate(false);
        BulletMgrObj.UpdateBullet(delta);
        if (ends && _ending) Terminate();
    }

    /// <summary>The fight is held up and has come to rest. A record leaves out how long that lasts.</summary>
    bool IsStill => !BulletMgrObj.Flies && !AllFighters.Exists(static unit => !unit.IsDead && unit.State == FightUnitState.Move);

    void CountRoundTime(float delta)
    {
        AccRoundTime += delta;
        if ((int)AccRoundTime == _lastAccRoundSecond) return;
        _lastAccRoundSecond = (int)AccRoundTime;
        StoryMgrObj.CheckStory(StoryTriggerType.FightTime, _lastAccRoundSecond);
    }

    void UpdateUnits(float delta)
    {
        // Units join and leave within a step.
        for (int i = 0; i < AllFighters.Count; i++)
        {
            var unit = AllFighters[i];
            if (!FightPause && !HasFinished && !unit.IsDead && (unit.IsEnemy || unit.IsSummon || IsAutoFight)
                && (unit.State != FightUnitState.Skill || unit.SklState == SkillState.Post))
                unit.UseActiveSkill();
            if (State == FightState.Fight) unit.UpdateFightRec(delta);
            if (!UnitPause || unit.IsUsingActiveSkill && !unit.IsMonster || unit.SkillMgrObj.IsActiveSkillDue) unit.Update(delta);
        }
    }
}
