/*
 * Covers the task screens, the exchange of gift codes and the developer console, from the click
 * down to the server's books. Tests of tasks announce deeds on the server with Did, then watch the
 * dots, claim through the screen or by raw messages, and compare the gold counted on the server.
 * Time is moved on with Pass where days or waiting periods matter. Three tests do without a played
 * game: they call DailyTaskMgr, TaskTexts and GMLine directly.
 */
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Tasks;
using Qingshi.Client.Tests.Activities;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Competition;
using Qingshi.Server.Core;
using Qingshi.Server.Social;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tasks;

public sealed class TaskTests
{
    const int FirstChest = 1001, SecondChest = 1002, Recruiting = 90007;

    [Fact]
    public void A_won_stage_lights_the_dot_pays_once_and_the_line_moves_on()
    {
        using var game = PlayWorld.InCity(level: 3);
        var line = JsonMgr.GetSingleton().GetTaskArray().Where(row => row.List() == TaskType.Main).ToArray();
        game.MustBeDark("task_btn_main_tog");
        // The first row's condition names the stage to be won, so this deed completes exactly the
        // task at the head of the main line.
        game.OnServer(player => player.Did(DeedKind.StageWon, line[0].condition));
        game.MustBeLit("task_btn_main_tog");

        long before = game.OnServer(player => player.Count(ItemID.Gold));
        game.Click("任務");
        game.Read("(1/1)");
        game.Driver.Click(game.View<TaskView>().Node.GetAll<DailyItem>().First(reward => reward.Running).icon.Node);
        game.Read("贈金");
        game.Click("領取");
        Assert.Equal(before + 5, game.OnServer(player => player.Count(ItemID.Gold)));
        game.MustBeDark("task_btn_main_tog");

        game.Restart();
        // The claimed task is gone and the five after it are shown, indices 1 to 5 of the table's
        // main line.
        Assert.Equal(line[1..6].Select(row => row.ID), ITaskMgr.Instance.dicTaskList[TaskType.Main].Sorted.Select(task => task.Id));
        // The managers are singletons, so another account must not inherit the claimed state of
        // the first one.
        game.SwitchTo("關雲長", level: 3);
        Assert.Equal(TaskState.InProgress, ITaskMgr.Instance.dicTaskList[TaskType.Main].GetData(line[0].ID)!.State);
    }

    [Fact]
    public void Who_claims_one_after_another_always_finds_the_next_in_the_same_place()
    {
        using var game = PlayWorld.InCity(level: 40);
        game.Click("任務");
        game.Click("支線");
        game.Wait(1);
        var view = game.View<TaskView>();
        int claimed = 0;
        // The first row is looked up anew on each round, because claiming changes the list. Every
        // round must find a claimable row there as long as HasAward holds.
        for (; TaskModule.HasAward(TaskType.Branch); claimed++)
        {
            var first = view.task_sr.Node.GetAll<DailyActivityView>().First(row => row.Running);
            Assert.Equal(TaskState.Claimable, first.State);
            game.Click(first.award_btn);
            game.TakeReward();
            game.Wait(1);
        }
        // Guards against a loop that ended at once and so proved nothing.
        Assert.True(claimed > 5);
    }

    [Fact]
    public void Daily_points_open_a_chest_and_begin_anew_each_day_the_week_on_Monday()
    {
        using var game = PlayWorld.InCity(level: 6);
        game.OnServer(player =>
        {
            // One recruiting and five strengthenings complete two daily tasks; five of three
            // needed are shown as (3/3).
            player.Did(DeedKind.Recruited);
            player.Did(DeedKind.GearStrengthened, amount: 5);
        });
        game.Click("任務");
        game.Click("每日");
        var view = game.View<TaskView>();
        game.Read("(3/3)");
        game.Read("18 級起足夠開滿五個寶箱");
        for (int i = 0; i < 2; i++)
        {
            game.Click("領取");
            game.TakeReward();
        }
        game.Driver.Click(view.activeleve60.lock_obj);
        game.Wait(1);
        game.Driver.Click(view.activeleve80.lock_obj);
        game.Wait(1);
        Assert.True(game.View<TipsView>().treasuretips_rect.Active); // and not gone with that of the other chest
        // The two claims brought 20 points together, just enough for the first chest. It keeps the
        // dot lit until it is opened.
        Assert.Equal("20", view.active_txt.Text);
        game.MustBeLit("task_btn_dailytask_tog");
        game.Click(view.activeleve20.open_btn);
        game.TakeReward();
        Assert.True(view.activeleve20.opened_obj.Active);
        game.MustBeDark("task_btn_dailytask_tog");

        // The first midnight clears the daily points and locks the chest again.
        game.Pass(TimeSpan.FromDays(1));
        Assert.Equal(("0", true), (view.active_txt.Text, view.activeleve20.lock_obj.Active));
        game.Click("每週");
        game.Read("(2/20)");
        // The weekly count outlives the first day and falls with the second. With weeks that begin
        // on Monday, the game must have started on a Saturday.
        game.Pass(TimeSpan.FromDays(1));
        Assert.False(game.Sees("(2/20)"));
    }

    [Fact]
    public void What_is_not_earned_is_refused_and_the_screen_shows_the_truth_again()
    {
        using var game = PlayWorld.InCity(level: 20);
        long before = game.OnServer(player => player.Count(ItemID.Gold));
        var tasks = TaskModule.GetSiongleton();
        // The chest is not earned. After the refusal it must stand as in progress and not as
        // opened.
        tasks.OpenChest(SecondChest);
        game.Read("活躍度還不夠");
        Assert.Equal(TaskState.InProgress, DailyTaskMgr.Instance.ChestsOf(TaskType.Daily).Single(chest => chest.Id == SecondChest).State);

        var other = game.Join("關雲長", level: 20);
        game.OnWorld(world => world.Players.Single(player => player.Name == "關雲長").Did(DeedKind.Recruited));
        // Both claims succeed once, so their return in the list below is refused as a repetition
        // and not for want of progress.
        other.Ask(MsgId.CCMD_DAILY_GETAWAERD, MsgId.SCMD_DAILY_GETAWAERD, subId: Recruiting);
        other.Ask(MsgId.CCMD_TASK_GETAWAERD, MsgId.SCMD_TASK_GETAWAERD, subId: 30005);
        (MsgId, int)[] refused =
        [
            (MsgId.CCMD_DAILY_GETAWAERD, Recruiting), (MsgId.CCMD_DAILY_GETAWAERD, 90003), (MsgId.CCMD_DAILY_GETAWAERD, FirstChest),
            (MsgId.CCMD_DAILY_GETBOX, Recruiting), (MsgId.CCMD_TASK_GETAWAERD, 30005), (MsgId.CCMD_TASK_GETAWAERD, 30025),
            (MsgId.CCMD_TASK_GETAWAERD, 7),
        ];
        foreach (var (request, id) in refused) other.Ask(request, MsgId.ECMD_GM_OPERATION, subId: id);
        // Counts the gold of the game's own player, whose attempt on the chest must have paid
        // nothing.
        Assert.Equal(before, game.OnServer(player => player.Count(ItemID.Gold)));
    }

    /// <summary>
    /// The confirmation of a claim and the server's new total may arrive in either order. The claim
    /// is worth 10, from 30 to 40; counting it from both messages would show 50.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_points_of_a_claim_count_once_in_either_order(bool confirmationFirst)
    {
        using var world = new GameWorld();
        var daily = DailyTaskMgr.Instance;
        daily.SyncDaily(new() { DaysNum = 30, WeekNum = 20 });
        // DailyTaskMgr is a singleton, so the mark is cleared here and the test does not depend on
        // what ran before.
        daily.isAddPoint = false;
        if (confirmationFirst) daily.UpdateState(Recruiting);
        daily.SyncDaily(new() { DaysNum = 40, WeekNum = 20 });
        if (!confirmationFirst) daily.UpdateState(Recruiting);
        Assert.Equal(40, daily.dailyPoint);
    }

    /// <summary>
    /// Progress is cut and never rounded up: 199,999,999 shows as 1.9億, since 2億 of 2億 would look
    /// finished. A reward keeps all its digits, so 12,345 becomes 1.2345萬. Progress beyond the goal
    /// stops at it, as 7 of 3 shows (3/3).
    /// </summary>
    [Fact]
    public void Progress_is_cut_off_and_rewards_are_not() => Assert.Equal(
        ["(12.3萬/200萬)", "(3/3)", "(1.9億/2億)", "×9999", "×1.5萬", "×1.2345萬"],
        [TaskTexts.Progress(123_456, 2_000_000), TaskTexts.Progress(7, 3), TaskTexts.Progress(199_999_999, 200_000_000),
            TaskTexts.Times(9_999), TaskTexts.Times(15_000), TaskTexts.Times(12_345)]);

    [Fact]
    public void The_welcoming_code_pays_once_and_guessing_soon_ends()
    {
        using var game = PlayWorld.InCity();
        long before = game.OnServer(player => player.Count(ItemID.Gold));
        // The same code is entered twice; only the first round pays, and the second must be told
        // that it was used.
        foreach (string answer in new[] { "獲得", "已經兌換過" })
        {
            game.Wait(5);
            UIFace.GetSingleton().Open(UIID.ExchangeCode);
            // Typed in small letters behind a space, yet it counts as the same code that is sent
            // below in capitals.
            game.Type("請輸入禮包碼", " taoyuan");
            game.Click(game.View<ExchangeCodeView>().exchange_btn);
            game.Read(answer);
            if (answer == "獲得") game.TakeReward();
        }
        Assert.Equal(before + 100, game.OnServer(player => player.Count(ItemID.Gold)));

        var guesser = game.Join("關雲長");
        // Five wrong guesses use up the patience of the server, so the sixth code is refused
        // although it is right. A minute later the same code pays.
        foreach (string code in "A B C D E TAOYUAN".Split(' '))
            guesser.Ask(MsgId.CCMD_EXCHANGECODE_APPLY, MsgId.ECMD_GM_OPERATION, new acticeCodeStr { Code = code });
        game.Pass(TimeSpan.FromMinutes(1));
        guesser.Ask(MsgId.CCMD_EXCHANGECODE_APPLY, MsgId.SCMD_BATTLE_TAKE_AWARD, new acticeCodeStr { Code = "TAOYUAN" });
    }

    /// <summary>
    /// With 1 as first number the id stands in the text; with 2 it is taken from the field, so
    /// "levelup 2 30" and 11300 give "2 11300 30". A doubled space makes an empty part and spoils
    /// the command, and 99999999999 is too large for an int. For clearfb the open chapter, 103,
    /// becomes the first parameter.
    /// </summary>
    [Theory]
    [InlineData("levelup 1 30", "", "1 30 0")]
    [InlineData("levelup 2 30", "11300", "2 11300 30")]
    [InlineData("levelup 2 30", "levelup 2 30", "请输入正确的武将ID:levelup 2 30")]
    [InlineData("getitem 1 2001 500", "", "1 2001 500")]
    [InlineData("getitem 2 10", "60401", "2 60401 10")]
    [InlineData("getitem 1 x 500", "", "请输入正确的GM命令：getitem 1 x 500")]
    [InlineData("getitem  1 500", "", "请输入正确的GM命令：getitem  1 500")]
    [InlineData("levelup 1", "", "请输入需正确的GM命令：命令 类型 ID 数量,错误信息:levelup")]
    [InlineData("wash 1 99999999999", "", "命令ID格式不正确:wash 1 99999999999")]
    [InlineData("clearfb 1 0", "", "103 0 0")]
    public void A_line_of_the_console_is_a_request_or_a_notice(string text, string field, string expected)
    {
        var line = GMLine.Read(text, field, chapter: 103);
        // A line yields either a request or a notice; the notice is compared only when there is no
        // request.
        Assert.Equal(expected, line.Request is { } sent ? $"{sent.Param1} {sent.Param2} {sent.Param3}" : line.Notice);
    }

    [Fact]
    public void The_console_gives_levels_and_heroes_on_a_server_that_allows_it()
    {
        using var game = PlayWorld.InCity();
        UIFace.GetSingleton().Open(UIID.GM);
        game.Click("全部武將");
        game.Type(game.View<GMView>().GMOrder_input, "11300");
        game.Click("該武將三十級");
        game.Click("升到六十級");
        // Waits for the effect of the last of the three orders before the heroes are counted.
        game.Until(() => Role.Instance.Level == 60);
        var heroes = game.OnServer(player => player.OwnedHeroes.ToArray());
        Assert.Equal((64, 30), (heroes.Length, heroes.Single(hero => hero.Id == 11300).Level));
    }

    [Fact]
    public void The_console_replays_a_record_that_lies_beside_the_program_and_names_a_missing_or_broken_one()
    {
        using var game = PlayWorld.InCity(level: 90);
        game.Visit(UIID.Arena);
        game.WinInArena();
        var record = game.OnServer(player =>
            FightRecords.Find(player.World, player.World.Features.OfType<IFightLog>().SelectMany(log => log.FightsOf(player)).Single().Id));
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Resource"));
        string file = Path.Combine(folder.FullName, "record.json");
        // Removes what an earlier run may have left, so that the first click really meets a
        // missing file.
        File.Delete(file);

        UIFace.GetSingleton().Open(UIID.GM);
        game.Click("播放戰報", afterwards: "没有找到录像文件");
        File.WriteAllText(file, "{");
        game.Click("播放戰報", afterwards: "录像文件格式有误");
        // The record is written in protobuf's binary form in spite of the name's ending.
        File.WriteAllBytes(file, record.ToByteArray());
        game.Click("播放戰報");
        // Deleted right after the click, while the fight is still to come: the replay must have
        // read all it needs by then.
        File.Delete(file);
        game.WaitForScene(Scene.Game);
        game.Until(() => Fights.Instance.IsSettled, patience: 120);
        Assert.True(Fights.Instance.HasWin);
    }

    /// <summary>
    /// The console still opens on the client; it is the server that refuses, and the level stays 1.
    /// </summary>
    [Fact]
    public void A_server_without_the_setting_refuses_the_console()
    {
        using var game = PlayWorld.InCity(options => options with { GmCommands = false }, level: 1);
        UIFace.GetSingleton().Open(UIID.GM);
        game.Click("升到六十級");
        game.Read("不接受開發指令");
        Assert.Equal(1, game.OnServer(player => player.Level));
    }
}
