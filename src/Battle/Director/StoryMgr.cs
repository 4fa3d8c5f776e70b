/*
 * Keeps the scripted beats of a fight in a list and tests them whenever CheckStory is told that
 * something happened. Beats of the current round whose trigger and parameters match run in the
 * order they were added, and act on the fight through its events, Summon or OnTerminate. A spent
 * beat stays in the list, marked, until Clear.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>The scripted beats of a fight: each belongs to one round and fires once.</summary>
public sealed class StoryMgr(FightLogic fight)
{
    sealed class StoryData(int round, Story row)
    {
        public int TriggerRound => round;
        public StoryTriggerType TriggerType => (StoryTriggerType)row.condition;
        public Story Row => row;
        public bool IsTriggered;
    }

    readonly List<StoryData> _storyDatas = [];

    public void AddStoryData(int round, Story row) => _storyDatas.Add(new StoryData(round, row));

    /// <summary>Fires every beat that fits, and tells the action of the last one.</summary>
    internal StoryAction CheckStory(StoryTriggerType type, float param1 = 0, float param2 = 0)
    {
        var action = StoryAction.None;
        for (int i = 0; i < _storyDatas.Count; i++)
        {
            var (beat, row) = (_storyDatas[i], _storyDatas[i].Row);
            if (beat.IsTriggered || beat.TriggerRound != fight.CurRound || beat.TriggerType != type
                || !Holds(type, row, (int)param1, param2))
                continue;
            // Marked before Run, so that an action leading back into CheckStory cannot fire the
            // same beat again.
            beat.IsTriggered = true;
            action = (StoryAction)row.action;
            Run(action, row.actparam);
        }
        return action;
    }

    /// <summary>
    /// Whole numbers are compared: a time of 12.9 matches a row's 12, but a caller that jumps from
    /// 11 to 13 misses it. Health beats fire at or below the limit: with a row's param2 of 0.5, a
    /// report of 0.4 holds and 0.6 does not.
    /// </summary>
    bool Holds(StoryTriggerType type, Story row, int param1, float param2) => type switch
    {
        StoryTriggerType.BattleStart => true,
        StoryTriggerType.BattleWin => fight.HasWin,
        StoryTriggerType.FightTime => param1 == (int)row.param1,
        StoryTriggerType.MonsterHp or StoryTriggerType.PartenerHp =>
            param1 == (int)row.param1 && row.param2 >= param2,
        _ => false
    };

    void Run(StoryAction action, int param)
    {
        switch (action)
        {
            case StoryAction.Dialog:
                fight.Events.ShowDialog?.Invoke(param);
                break;
            case StoryAction.Summon:
                fight.Summon(param, 1, false, 1, 0);
                break;
            case StoryAction.Win:
                fight.OnTerminate(true);
                break;
        }
    }

    public void Clear() => _storyDatas.Clear();
}
