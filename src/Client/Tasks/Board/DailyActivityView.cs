/*
 * Draws the rows and chests of the task book from entries that TaskView hands over. Both SetTask
 * overloads go through Fill, which sets the state and the click handler, then add what differs:
 * story tasks count steps and have no points, daily ones show theirs. The views decide nothing
 * about a click; they call the action they were given.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>The row of one task. A click anywhere on it claims, or leads to where the task is done.</summary>
public sealed class DailyActivityView : DailyActivityViewBase
{
    RowPool<DailyItem>? _awards;

    public int taskId { get; private set; }

    /// <summary>
    /// Setting it changes only the look of the row, not the task entry. Claimable shows the award
    /// button's marks, InProgress the way there, and other states the mask.
    /// </summary>
    public TaskState State
    {
        get;
        set
        {
            field = value;
            getaward_obj.Active = curselect_obj.Active = value == TaskState.Claimable;
            forward_btn.Node.Active = value == TaskState.InProgress;
            mask_txt.Node.Active = value is not (TaskState.Claimable or TaskState.InProgress);
        }
    }

    public void SetTask(TaskSever task, Action clicked)
    {
        Fill(task, task.Row.icon, task.Row.desc, task.Row.award, clicked);
        taskName_txt.Text = task.Row.taskname;
        ShowProgress(task.Steps.Done, task.Steps.Goal);
        dailyPoint.Node.Active = false;
    }

    public void SetTask(DailyTaskSever task, Action clicked)
    {
        Fill(task, task.Row.icon, task.Row.desc, task.Row.rewardpoint, clicked);
        taskName_txt.Text = task.Row.name;
        ShowProgress(task.Count, task.Row.conditions);
        (dailyPoint.Node.Active, point_txt.Text) = (true, $"{task.Row.point}");
    }

    /// <summary>
    /// The goal is taken as at least 1, so a goal of zero does not divide by zero, and the float
    /// cast keeps the fraction. 3 of 4 fills 0.75 of the bar; 7 of 5 stops at 1.
    /// </summary>
    void ShowProgress(long done, long goal) =>
        (dailyTimes_txt.Text, progress_bar.Share) = (TaskTexts.Progress(done, goal), Math.Min(1, done / (float)Math.Max(1, goal)));

    void Fill(TaskEntry task, int icon, string description, RewardPoint[] awards, Action clicked)
    {
        (taskId, State) = (task.Id, task.State);
        item_img.Show(icon);
        activeContent_txt.Text = description;
        (_awards ??= new(item)).Show(awards, (chip, award) => chip.SetInfo(award));
        // Row and buttons share one handler, so it must itself judge by the state what a click
        // means.
        Node.Get<Button>()!.Clicked = award_btn.Clicked = forward_btn.Clicked = clicked;
    }
}

/// <summary>A reward with its count beside it.</summary>
public sealed class DailyItem : DailyItemBase
{
    public void SetInfo(RewardPoint award)
    {
        // The icon gets a count of 1 because the real count stands in the text beside it.
        icon.SetInfo(award.item, 1);
        itemnum_txt.Text = TaskTexts.Times(award.num);
    }
}

/// <summary>A chest on the bar of points. While it is locked, a press shows what it holds.</summary>
public sealed class TaskChest : TaskChestBase
{
    public void UpdataBox(DailyTaskSever chest, Action open)
    {
        lock_obj.Active = chest.State == TaskState.InProgress;
        open_btn.Node.Active = chest.State == TaskState.Claimable;
        opened_obj.Active = chest.State == TaskState.Claimed;
        (points_txt.Text, open_btn.Clicked) = ($"{chest.Row.conditions}", open);
        // The preview hangs on the lock, so it can be pressed only while the lock is shown.
        var preview = lock_obj.Get<ButtonScale>()!;
        (preview.isShow, preview.rect, preview.vct) = (true, Node, new(0, -190));
        preview.ItemData = [.. chest.Row.rewardpoint.Select(award => (award.item, award.num))];
    }
}
