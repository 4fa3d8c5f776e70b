using Qingshi.Client.Tasks;
using Qingshi.Client.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tasks;

public sealed class TaskWayTests
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    [Theory]
    [InlineData("成就")]
    [InlineData("每日")]
    public void Every_task_leads_to_the_place_where_it_is_done_and_back(string tab)
    {
        using var game = PlayWorld.InCity(level: 40);
        game.OnServer(player => Server.Campaign.Stages.WinUpTo(player, 103));
        game.Click("任務");
        game.Click(tab);
        var rows = game.View<TaskView>().Node.GetAll<DailyActivityView>().Where(row => row.forward_btn.Node.ActiveInTree).ToArray();
        Assert.True(rows.Length >= 4);
        Assert.All(rows, row =>
        {
            var place = (UIID)(Tables.GetDailyTask(row.taskId)?.forward ?? Tables.GetTaskByID(row.taskId)!.forward);
            game.Click(row.forward_btn);
            game.Wait(.5);
            Assert.True(game.IsOpen(place), $"{row.taskId} doesn't lead to {place}");
            UIFace.GetSingleton().CallBack();
            game.Wait(.5);
        });
    }

    [Fact]
    public void The_main_line_leads_to_its_stage_or_says_that_it_is_out_of_reach_and_the_console_clears_a_chapter()
    {
        using var game = PlayWorld.InCity(level: 10);
        UIFace.GetSingleton().Open(UIID.GM);
        game.Click("通關本章");
        game.Click(game.View<GMView>().Close_btn);
        game.Click("任務");
        game.Click("領取");
        game.TakeReward();
        game.Click("前往");
        game.Until(() => game.IsOpen(UIID.Battle) || game.Sees(Tables.GetGlobalStringByID(2273)!.desc));
    }
}
