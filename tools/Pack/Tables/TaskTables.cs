using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Daily, weekly, main and branch tasks, achievements, and the guide to growing stronger.</summary>
static class TaskTables
{
    const int MainTask = 1, BranchTask = 2, Achievement = 3;

    public static void Add(World world, TableSet tables)
    {
        tables.Add("Daily", world.Sheet("daily_tasks").Select(line =>
        {
            var task = FieldSheet.Row<DailyTask>(line);
            (task.icon, task.open, task.end) = (tables.Icon(line["picture"]), 1, Curves.LevelCap);
            return task;
        }));
        tables.Add("Task", MainTasks(world, tables).Concat(LevelTasks(tables))
            .Concat(world.Sheet("achievements").SelectMany(line => Achievements(tables, line))));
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

    /// <summary>Each large stage of the campaign in turn.</summary>
    static IEnumerable<JsonData.Task> MainTasks(World world, TableSet tables)
    {
        int before = 0;
        foreach (var stage in world.Stages.Where(line => line["kind"] == "large" && line.Int("chapter") < 200))
        {
            yield return new JsonData.Task
            {
                ID = stage.Id, pretask = before, type = MainTask, taskname = $"攻克「{stage["name"]}」", show = 1,
                tasktype = (int)TaskKind.Stage, condition = stage.Id, desc = stage["story"], icon = tables.Icon("戰役"),
                award = Awards((2002, 5), (70031, 1)), forward = 1020, open = 1, end = Curves.LevelCap
            };
            before = stage.Id;
        }
    }

    static IEnumerable<JsonData.Task> LevelTasks(TableSet tables) => Enumerable.Range(1, Curves.LevelCap / 5).Select(n => new JsonData.Task
    {
        ID = 30000 + 5 * n, pretask = n == 1 ? 0 : 30000 + 5 * (n - 1), type = BranchTask, taskname = $"主公達到 {5 * n} 級", show = 1,
        tasktype = (int)TaskKind.PlayerLevel, condition = 5 * n, desc = "多打幾仗，閱歷自然就來。", icon = tables.Icon("官印"),
        award = Awards((2002, 30 + 5 * n)), forward = 1020, open = 1, end = Curves.LevelCap
    });

    /// <summary>Every step asks for twice as much; every third one gives a box to choose from.</summary>
    static IEnumerable<JsonData.Task> Achievements(TableSet tables, Line line)
    {
        int[] boxes = [70093, 70095, 70096];
        for (var (step, goal) = (0, line.Int("base")); step < 9; step++, goal *= 2)
        {
            int id = 40000 + 100 * line.Int("kind") + step;
            if (line.Int("kind") == (int)TaskKind.Heroes && goal > 60) yield break;
            yield return new JsonData.Task
            {
                ID = id, pretask = step == 0 ? 0 : id - 1, type = Achievement, taskname = $"{line["name"]}・{"一二三四五六七八九"[step]}",
                show = 1, tasktype = line.Int("kind"), condition = goal, desc = string.Format(line["desc"], goal), icon = tables.Icon(line["picture"]),
                award = step % 3 == 2 ? Awards((2002, 20 * step + 20), (boxes[step / 3], 1)) : Awards((2002, 20 * step + 20)),
                forward = line.Int("forward"), open = 1, end = Curves.LevelCap
            };
        }
    }

    static RewardPoint[] Awards(params (int Item, int Count)[] things) =>
        [.. things.Select(thing => new RewardPoint { item = thing.Item, num = thing.Count })];
}
