using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Daily, weekly, main and branch tasks, achievements, and the guide to growing stronger.</summary>
static class TaskTables
{
    const int MainTask = 1, BranchTask = 2, Achievement = 3, CampaignMap = 1035;

    public static void Add(World world, TableSet tables)
    {
        tables.Add("Daily", world.Sheet("daily_tasks").Select(line =>
        {
            var task = FieldSheet.Row<DailyTask>(line);
            (task.icon, task.open, task.end) = (tables.Icon(line["picture"]), OpenLevel(world, line), Curves.LevelCap);
            return task;
        }));
        tables.Add("Task", MainTasks(world, tables).Concat(EliteTasks(world, tables)).Concat(LevelTasks(tables))
            .Concat(world.Sheet("achievements").SelectMany(line => Achievements(tables, line, OpenLevel(world, line)))));
        tables.Add("GiftCode", world.Sheet("gift_codes").Select(line =>
        {
            var gift = FieldSheet.Row<GiftCode>(line);
            gift.digest = GiftCode.DigestOf(line["code"]);
            return gift;
        }));
        var guide = world.Sheet("stronger");
        var tabs = guide.Select(line => line["tab"]).Distinct().ToList();
        tables.Add("Stronger", tabs.Select((name, i) => new StrongerList
        {
            ID = i + 1, type = i + 1, name = name, resid = tables.Picture(26600 + i, "newcommon", $"tab {name}")
        }));
        tables.Add("StrategyIntroduce", guide.Select(line => new StrongerIntroduce
        {
            ID = line.Int("ID"), name = line["name"], desc = line["desc"], openlevel = line.Int("openlevel"),
            tasktype = tabs.IndexOf(line["tab"]) + 1, forward = line.Int("forward"), icon = tables.Icon(line["picture"])
        }));
    }

    /// <summary>A task is shown from the level at which the place where it is done opens.</summary>
    static int OpenLevel(World world, Line task) => task.Int("tasktype") == (int)TaskKind.EliteStage
        ? EliteStages(world).First().Int("level")
        : world.Sheet("functions").Where(line => line["ui"] == task["forward"]).Select(line => line.Int("openlevel")).FirstOrDefault(1);

    static IEnumerable<Line> LargeStages(World world, int hundred) =>
        world.Stages.Where(line => line["kind"] == "large" && line.Int("chapter") / 100 == hundred);

    static IEnumerable<Line> EliteStages(World world) => LargeStages(world, 2);

    /// <summary>Each large stage of the campaign in turn.</summary>
    static IEnumerable<JsonData.Task> MainTasks(World world, TableSet tables) =>
        StageTasks(LargeStages(world, 1), MainTask, TaskKind.Stage, tables.Icon("戰役"), Awards((2002, 5), (70031, 1)), open: 1);

    /// <summary>The last stage of each elite chapter.</summary>
    static IEnumerable<JsonData.Task> EliteTasks(World world, TableSet tables) => StageTasks(
        EliteStages(world).GroupBy(line => line["chapter"]).Select(chapter => chapter.Last()),
        BranchTask, TaskKind.EliteStage, tables.Icon("戰役·精"), Awards((2002, 20), (71012, 2)), EliteStages(world).First().Int("level"));

    static IEnumerable<JsonData.Task> StageTasks(IEnumerable<Line> stages, int type, TaskKind kind, int icon, RewardPoint[] award, int open)
    {
        int before = 0;
        foreach (var stage in stages)
        {
            yield return new JsonData.Task
            {
                ID = stage.Id, pretask = before, type = type, taskname = $"攻克「{stage["name"]}」", show = 1, tasktype = (int)kind,
                condition = stage.Id, desc = stage["story"], icon = icon, award = award, forward = CampaignMap,
                open = open, end = Curves.LevelCap
            };
            before = stage.Id;
        }
    }

    static IEnumerable<JsonData.Task> LevelTasks(TableSet tables) => Enumerable.Range(1, Curves.LevelCap / 5).Select(n => new JsonData.Task
    {
        ID = 30000 + 5 * n, pretask = n == 1 ? 0 : 30000 + 5 * (n - 1), type = BranchTask, taskname = $"主公達到 {5 * n} 級", show = 1,
        tasktype = (int)TaskKind.PlayerLevel, condition = 5 * n, desc = "多打幾仗，閱歷自然就來。", icon = tables.Icon("官印"),
        award = Awards((2002, 30 + 5 * n)), forward = CampaignMap, open = 1, end = Curves.LevelCap
    });

    /// <summary>Every step asks for twice as much; every third one gives a box to choose from.</summary>
    static IEnumerable<JsonData.Task> Achievements(TableSet tables, Line line, int open)
    {
        int[] boxes = [70093, 70095, 70096];
        for (var (step, goal) = (0, line.Int("base")); step < 9; step++, goal *= 2)
        {
            int id = 40000 + 100 * line.Int("tasktype") + step;
            if (line.Int("tasktype") == (int)TaskKind.Heroes && goal > 60) yield break;
            yield return new JsonData.Task
            {
                ID = id, pretask = step == 0 ? 0 : id - 1, type = Achievement, taskname = $"{line["name"]}・{"一二三四五六七八九"[step]}",
                show = 1, tasktype = line.Int("tasktype"), condition = goal, desc = string.Format(line["desc"], goal),
                icon = tables.Icon(line["picture"]),
                award = step % 3 == 2 ? Awards((2002, 20 * step + 20), (boxes[step / 3], 1)) : Awards((2002, 20 * step + 20)),
                forward = line.Int("forward"), open = open, end = Curves.LevelCap
            };
        }
    }

    static RewardPoint[] Awards(params (int Item, int Count)[] things) =>
        [.. things.Select(thing => new RewardPoint { item = thing.Item, num = thing.Count })];
}
