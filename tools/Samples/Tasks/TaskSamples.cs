using Qingshi.Client.Players;
using Qingshi.Client.Tasks;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class TaskSamples
{
    [Sample("tasks", UIID.Task)]
    public static void MainLine() => Tasks(TaskType.Main);

    [Sample("tasks-achievements", UIID.Task)]
    public static void Achievements() => Tasks(TaskType.Achievement);

    [Sample("tasks-daily", UIID.Task)]
    public static void Daily() => Tasks(TaskType.Daily);

    [Sample("tasks-weekly", UIID.Task)]
    public static void Weekly()
    {
        Tasks(TaskType.Week);
        Role.Instance.Level = 16; // more tasks will come
    }

    [Sample("gift-code", UIID.ExchangeCode)]
    public static void GiftCode() => Window(UIID.ExchangeCode);

    [Sample("console", UIID.GM)]
    public static void Console() => Window(UIID.GM);

    static void Window(UIID screen)
    {
        UISamples.Backdrop();
        UIFace.GetSingleton().Open(screen);
    }

    static void Tasks(TaskType tab)
    {
        PlayerSamples.SignIn();
        var tables = JsonMgr.GetSingleton();
        var tasks = tables.GetTaskArray().Where((row, i) => row.pretask == 0 || i < 5)
            .Select((row, i) => new task_item { Id = row.ID, State = i % 5 == 0 ? 1 : 0, Count = i % 5 == 0 ? row.condition : 2 });
        ITaskMgr.Instance.SyncTask(new() { Items = { tasks } });
        var daily = tables.GetDailyTaskArray().Select((row, i) => row.List() == DailyTaskType.Box
            ? new daily_item { Id = row.id, State = row.conditions == 20 ? 2 : 0 }
            : new daily_item { Id = row.id, State = i % 4 == 3 ? 0 : i % 4, Count = i % 4 is 0 or 3 ? 0 : row.conditions });
        DailyTaskMgr.Instance.SyncDaily(new() { DaysNum = 50, WeekNum = 20, List = { daily } });
        TaskCtrl.Open(tab);
    }
}
