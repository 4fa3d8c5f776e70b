using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tasks;

/// <summary>Which deeds move each kind of task on.</summary>
static class TaskFeeds
{
    /// <summary>Of the main line, the branches and the achievements.</summary>
    public static DeedKind[] OfLife(TaskKind kind) => kind switch
    {
        TaskKind.PlayerLevel => [DeedKind.LevelReached],
        TaskKind.Heroes => [DeedKind.HeroJoined],
        TaskKind.Stars => [DeedKind.HeroJoined, DeedKind.HeroStarred],
        TaskKind.Arena => [DeedKind.ArenaWon],
        _ => OfPeriod(kind),
    };

    /// <summary>Of daily and weekly tasks. There the arena counts for trying.</summary>
    public static DeedKind[] OfPeriod(TaskKind kind) => kind switch
    {
        TaskKind.Stage => [DeedKind.StageWon],
        TaskKind.EliteStage => [DeedKind.EliteStageWon],
        TaskKind.WeekdayStage => [DeedKind.WeekdayStageWon],
        TaskKind.Strengthen => [DeedKind.GearStrengthened],
        TaskKind.Gems => [DeedKind.GemInlaid],
        TaskKind.Arena => [DeedKind.ArenaFought],
        TaskKind.Recruiting => [DeedKind.Recruited],
        TaskKind.Meal => [DeedKind.MealTaken],
        TaskKind.SignIn => [DeedKind.SignedIn],
        TaskKind.Quiz => [DeedKind.QuizAnswered],
        TaskKind.Divination => [DeedKind.Divined],
        TaskKind.Journey => [DeedKind.JourneyFightWon],
        TaskKind.WholeJourney => [DeedKind.JourneyFinished],
        TaskKind.DailyTasks => [DeedKind.DailyTaskDone],
        TaskKind.Worship => [DeedKind.Worshipped],
        TaskKind.LegionBoss => [DeedKind.LegionBossFought],
        _ => [],
    };

    public static ILookup<DeedKind, TaskKind> KindsByDeed(IEnumerable<int> kinds, Func<TaskKind, DeedKind[]> feeds) =>
        kinds.Distinct().Select(kind => (TaskKind)kind).SelectMany(feeds, (kind, deed) => (kind, deed))
            .ToLookup(pair => pair.deed, pair => pair.kind);
}
