using JsonData;
using Qingshi.Client.Campaign;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>Leads from a task to the place where it is done.</summary>
static class TaskWays
{
    const int NoLegionToWorship = 2198, NoLegion = 2220;

    static bool HasLegion => Role.Instance.CoprsName != "";

    public static void ForwardUI(JsonData.Task task)
    {
        if (!task.IsStageTask()) Open(task.forward);
        else OpenStage((int)task.condition);
    }

    /// <summary>The way to a stage that is still out of reach begins at the next one to be won.</summary>
    static void OpenStage(int stage)
    {
        var campaign = BattleMgr.Instance;
        if (campaign.OpenLevel(stage) != null) return;
        CanvasView.Instance.AddNotice(ErrorConst.關卡尚未開啟);
        campaign.OpenLevel(campaign.GetlevelID(BattleMgr.getTpe(stage)));
    }

    public static void ForwardUI(DailyTask task)
    {
        switch ((TaskKind)task.tasktype)
        {
            case TaskKind.Stage: BattleCtrl.OpenFurthest(ChapterType.Normal); break;
            case TaskKind.EliteStage: BattleCtrl.OpenFurthest(ChapterType.Elite); break;
            case TaskKind.DailyTasks: TaskCtrl.Open(TaskType.Daily); break;
            case TaskKind.Worship when !HasLegion: CanvasView.Instance.AddNotice(NoLegionToWorship); break;
            case TaskKind.LegionBoss when !HasLegion: CanvasView.Instance.AddNotice(NoLegion); break;
            case TaskKind.Worship: CorpsModule.GetSiongleton().OpenWorship(); break;
            default: Open(task.forward); break;
        }
    }

    static void Open(int screen) => UIFace.GetSingleton().Open((UIID)screen);
}
