using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>The book of tasks. It opens at the tab that it is given, otherwise at the main line.</summary>
[Screen(UIID.Task)]
public sealed class TaskCtrl() : UICtrlBase<TaskView, TaskType>(TaskType.Main)
{
    TaskType type => Arguments;

    public static IUICtrl? Open(TaskType tab) => Open(UIID.Task, tab);

    public override void OnOpen()
    {
        Listen(EventConst.DAILYGETAWARD, mView, nameof(TaskView.DailyGetAward));
        mView.UpdataTaskInfo(type);
    }
}
