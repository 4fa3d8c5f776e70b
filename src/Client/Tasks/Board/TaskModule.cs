using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>The messages about tasks, and their red dots.</summary>
public sealed class TaskModule : ModuleBase<TaskModule>
{
    protected override void Register()
    {
        On<taskList>(MsgId.SCMD_TASK_SYNC, OnTask);
        On<DailyTaskMsg>(MsgId.SCMD_DAILY_SYNC, OnDaily);
        RegistEvent(MsgId.SCMD_TASK_GETAWAERD, OnTaskAward);
        RegistEvent(MsgId.SCMD_DAILY_GETAWAERD, GetAward);
    }

    protected override void Connect() => Dot(NotifyCheckType.Task, tab => HasAward((TaskType)tab[0]));

    protected override void AddDots(NotifyMgr tree) => ITaskMgr.ITaskNotify(tree);

    protected override void SignedOut()
    {
        ITaskMgr.Instance.Clear();
        DailyTaskMgr.Instance.Clear();
    }

    public void Claim(TaskType list, int id)
    {
        Send(list < TaskType.Daily ? MsgId.CCMD_TASK_GETAWAERD : MsgId.CCMD_DAILY_GETAWAERD, id, openWait: true);
        DailyTaskMgr.Instance.isAddPoint = false;
    }

    /// <summary>It shows as opened at once; a refusal brings the true lists.</summary>
    public void OpenChest(int id)
    {
        DailyTaskMgr.Instance.ChangeBoxState(id);
        Send(MsgId.CCMD_DAILY_GETBOX, id, 0, (int)DailyTaskMgr.Instance.dailyType, openWait: false);
    }

    public static bool HasAward(TaskType tab) =>
        tab < TaskType.Daily ? ITaskMgr.Instance.ShowRedPoint(tab) : DailyTaskMgr.Instance.DailyRedPointData(tab);

    void OnTask(taskList list) => ITaskMgr.Instance.SyncTask(list);

    void OnDaily(DailyTaskMsg lists) => DailyTaskMgr.Instance.SyncDaily(lists);

    void OnTaskAward() => Tell(EventConst.TASKGETAWARD);

    void GetAward() => Tell(EventConst.DAILYGETAWARD);
}
