/*
 * Follows the forward buttons of tasks and checks that each leads to where the task can be done,
 * and that doing it there completes it. The tests read the target screen from the task tables,
 * click the row in TaskView, and compare the screen that opens or the text that appears. Two of
 * them go on to complete stages, by a fight in the field or by the console's clearfb. One test
 * clicks nothing and compares the deeds of TaskFeeds with the server's source text.
 */
using System.Text.RegularExpressions;
using Qingshi.Client.Core;
using Qingshi.Client.Tasks;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Server.Campaign;
using Qingshi.Server.Tasks;
using Qingshi.Sheets;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tasks;

public sealed class TaskWayTests
{
    const int FirstStage = 10101;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    [Theory]
    [InlineData("支線")]
    [InlineData("成就")]
    [InlineData("每日")]
    public void Every_task_leads_to_the_place_where_it_is_done_and_back(string tab)
    {
        using var game = PlayWorld.InCity(level: 40);
        game.OnServer(player => Stages.WinUpTo(player, 103));
        game.Click("任務");
        game.Click(tab);
        // The rows are gathered once and clicked one after another, so coming back has to lead to
        // this same view each time.
        var rows = game.View<TaskView>().Node.GetAll<DailyActivityView>()
            .Where(row => row.Node.Active && row.State == TaskState.InProgress).ToArray();
        // Assert.All passes on an empty list, so a minimum of rows is demanded first.
        Assert.True(rows.Length >= 4);
        Assert.All(rows, row =>
        {
            // An id that the daily table doesn't know is looked up in the other one, which serves
            // all three tabs.
            var place = (UIID)(Tables.GetDailyTask(row.taskId)?.forward ?? Tables.GetTaskByID(row.taskId)!.forward);
            game.Click(row.forward_btn);
            game.Wait(.5);
            Assert.True(game.IsOpen(place), $"{row.taskId} doesn't lead to {place}");
            // Goes back at most twice, for a place that takes two steps to leave, and stops as
            // soon as it is closed.
            for (int i = 0; i < 2 && game.IsOpen(place); i++) UIFace.GetSingleton().CallBack();
        });
    }

    [Fact]
    public void The_weekly_tasks_lead_on_and_those_of_the_legion_say_that_he_has_none()
    {
        using var game = PlayWorld.InCity(level: 40);
        game.Click("任務");
        var view = game.View<TaskView>();
        Assert.All(Tables.GetDailyTaskArray().Where(task => task.List() == DailyTaskType.WeekTask), task =>
        {
            // The tab is chosen anew for each task, because the one before may have led away from
            // it.
            game.Click(view.weektask_tog);
            game.Click(view.Node.GetAll<DailyActivityView>().Single(row => row.Running && row.taskId == task.id).forward_btn);
            // The task about daily tasks leads to the daily points in this same view. The two that
            // need a legion answer a player without one with a text and open nothing, so only the
            // remaining kinds have a screen to leave.
            switch ((TaskKind)task.tasktype)
            {
                case TaskKind.DailyTasks: game.Read("今日活躍"); break;
                case TaskKind.Worship: game.Read(Tables.Text(2198)); break;
                case TaskKind.LegionBoss: game.Read(Tables.Text(2220)); break;
                default:
                    game.Until(() => game.IsOpen((UIID)task.forward));
                    game.Wait(.5);
                    UIFace.GetSingleton().CallBack();
                    break;
            }
        });
    }

    [Fact]
    public void A_stage_that_is_reached_from_its_task_and_won_in_the_field_completes_it()
    {
        using var game = PlayWorld.InCity(level: 10);
        int stage = (int)Tables.GetTaskArray().First(row => row.List() == TaskType.Main).condition;
        game.OnServer(player =>
        {
            // Stars are given to every number below the wanted stage and not to the stage itself,
            // so it is open but still has to be won. Heroes of level 30 make the victory certain
            // enough for a test.
            for (int before = FirstStage; before < stage; before++) player.Campaign().Stars[before] = CampaignRules.MostStars;
            foreach (var hero in player.OwnedHeroes) hero.Level = 30;
        });
        // Stars and levels were written on the server only; the restart brings them to the client.
        game.Restart();
        game.Click("任務");
        game.Click("前往");
        game.Wait(1);
        game.Click("出戰");
        game.Until(() =>
        {
            // Dialogs halt the course of the stage, so each is pressed away until the button for
            // returning to the city shows the end.
            if (game.IsOpen(UIID.Dialog)) game.Driver.Press(Key.Space);
            return game.Sees("回城");
        }, patience: 120);
        game.MustBeLit("task_btn_main_tog");
    }

    [Fact]
    public void Every_kind_of_task_is_fed_by_deeds_that_some_feature_announces()
    {
        using var world = new GameWorld();
        string server = Path.Combine(ContentFolder.Path, "..", "src", "Server");
        string announced = string.Concat(
            from file in Directory.EnumerateFiles(server, "*.cs", SearchOption.AllDirectories)
            from call in Regex.Matches(File.ReadAllText(file), @"\.Did\([^;]*;")
            select call.Value);
        var periodic = Tables.GetDailyTaskArray().Where(row => row.List() != DailyTaskType.Box);
        var feeds = Tables.GetTaskArray().Select(row => TaskFeeds.OfLife((TaskKind)row.tasktype))
            .Concat(periodic.Select(row => TaskFeeds.OfPeriod((TaskKind)row.tasktype)));
        // Stricter than one deed for each task: every deed a task listens to must be announced
        // somewhere. NotEmpty is needed because Assert.All accepts an empty list, and the \b keeps
        // a kind from matching a longer name that begins with it.
        Assert.All(feeds, deeds =>
        {
            Assert.NotEmpty(deeds);
            Assert.All(deeds, deed => Assert.True(Regex.IsMatch(announced, $@"DeedKind\.{deed}\b"), $"Nobody announces {deed}"));
        });
    }

    [Fact]
    public void The_main_line_leads_to_the_next_stage_on_the_way_and_a_cleared_chapter_completes_its_tasks()
    {
        using var game = PlayWorld.InCity(level: 10);
        game.Click("任務");
        game.Click("前往");
        game.Read("鄉勇點兵");
        Assert.True(game.IsOpen(UIID.Customs));

        UIFace.GetSingleton().Open(UIID.GM);
        game.View<GMView>().GMhostorder("clearfb 1 0");
        // The one order completes all five main tasks counted here; they turn claimable without
        // being claimed.
        game.Until(() => ITaskMgr.Instance.dicTaskList[TaskType.Main].Sorted.Count(task => task.State == TaskState.Claimable) == 5);
    }
}
