using System.Text.RegularExpressions;
using Qingshi.Client.Core;
using Qingshi.Client.Tasks;
using Qingshi.Client.UI;
using Qingshi.Server.Tasks;
using Qingshi.Tables;
using Qingshi.Tables.Sheets;

namespace Qingshi.Client.Tests.Tasks;

public sealed class TaskWayTests
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    [Theory]
    [InlineData("支線")]
    [InlineData("成就")]
    [InlineData("每日")]
    public void Every_task_leads_to_the_place_where_it_is_done_and_back(string tab)
    {
        using var game = PlayWorld.InCity(level: 40);
        game.OnServer(player => Server.Campaign.Stages.WinUpTo(player, 103));
        game.Click("任務");
        game.Click(tab);
        var rows = game.View<TaskView>().Node.GetAll<DailyActivityView>().Where(row => row.Node.Active && row.State == TaskState.InProgress).ToArray();
        Assert.True(rows.Length >= 4);
        Assert.All(rows, row =>
        {
            var place = (UIID)(Tables.GetDailyTask(row.taskId)?.forward ?? Tables.GetTaskByID(row.taskId)!.forward);
            game.Click(row.forward_btn);
            game.Wait(.5);
            Assert.True(game.IsOpen(place), $"{row.taskId} doesn't lead to {place}");
            for (int i = 0; i < 2 && game.IsOpen(place); i++) UIFace.GetSingleton().CallBack();
        });
    }

    [Fact]
    public void Every_kind_of_task_is_fed_by_deeds_that_some_feature_announces()
    {
        using var world = new GameWorld();
        string announced = string.Concat(
            from file in Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, "..", "src", "Server"), "*.cs", SearchOption.AllDirectories)
            from call in Regex.Matches(File.ReadAllText(file), @"\.Did\([^;]*;")
            select call.Value);
        var feeds = Tables.GetTaskArray().Select(row => TaskFeeds.OfLife((TaskKind)row.tasktype)).Concat(
            Tables.GetDailyTaskArray().Where(row => row.List() != DailyTaskType.Box).Select(row => TaskFeeds.OfPeriod((TaskKind)row.tasktype)));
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
        game.Until(() => ITaskMgr.Instance.dicTaskList[TaskType.Main].Claimable.Count() == 5);
    }
}
