/*
 * Makes the tables for daily tasks, all other tasks, gift codes and the guide to growing stronger.
 * The table Task joins four lazy sequences, which run when the table is written: campaign stages,
 * elite chapters, player levels and achievements. Within each sequence, and for each achievement
 * line, a task names its forerunner in pretask, with 0 for the first, so the order of the sheets
 * is the order of the chain. Awards come from the sheet task_awards, picked by the word in its
 * column "tasks".
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Daily, weekly, main and branch tasks, achievements, and the guide to growing stronger.</summary>
static class TaskTables
{
    const int MainTask = 1, BranchTask = 2, Achievement = 3, CampaignMap = 1035;
    /// <summary>
    /// Stage tasks use the stage's own id in the same table, so stage ids must keep clear of the
    /// ranges that begin here.
    /// </summary>
    const int LevelTaskIds = 30000, AchievementIds = 40000, GuideTabs = 26600;

    public static void Add(SheetSet sheets, TableSet tables)
    {
        tables.Add("Daily", sheets.Sheet("daily_tasks").Select(line =>
        {
            // The sheet's fields are filled in first; icon, open and end are then set from what is
            // worked out here.
            var task = FieldSheet.Row<DailyTask>(line);
            (task.icon, task.open, task.end) = (tables.Icon(line["picture"]), OpenLevel(sheets, line), Curves.LevelCap);
            return task;
        }));
        tables.Add("Task", MainTasks(sheets, tables).Concat(EliteTasks(sheets, tables)).Concat(LevelTasks(sheets, tables))
            .Concat(sheets.Sheet("achievements").SelectMany(line => Achievements(sheets, tables, line))));
        tables.Add("GiftCode", sheets.Sheet("gift_codes").Select(line =>
        {
            var gift = FieldSheet.Row<GiftCode>(line);
            gift.digest = GiftCode.DigestOf(line["code"]);
            return gift;
        }));
        var guide = sheets.Sheet("stronger");
        // Tabs are numbered from 1 in the order in which they first appear. The entries below find
        // their tab by its place in this same list, so both tables must be made from it.
        var tabs = guide.Select(line => line["tab"]).Distinct().ToList();
        tables.Add("Stronger", tabs.Select((name, i) => new StrongerList
        {
            ID = i + 1, type = i + 1, name = name, resid = tables.Picture(GuideTabs + i, "newcommon", $"tab {name}")
        }));
        // An entry opens at the later of two levels: that of its function and its own "from".
        tables.Add("StrategyIntroduce", guide.Select(line => new StrongerIntroduce
        {
            ID = line.Int("ID"), name = line["name"], desc = line["desc"],
            openlevel = Math.Max(OpenLevel(sheets, "ID", line["function"]), line.Int("from")),
            tasktype = tabs.IndexOf(line["tab"]) + 1, forward = line.Int("forward"), icon = tables.Icon(line["picture"])
        }));
    }

    /// <summary>A task is shown from the level at which the place where it is done opens.</summary>
    static int OpenLevel(SheetSet sheets, Line task) => task.Int("tasktype") == (int)TaskKind.EliteStage
        ? EliteStages(sheets).First().Int("level")
        : task.Int("forward") == 0 ? 1
        : OpenLevel(sheets, "ui", task["forward"]);

    /// <summary>That of the function with this value in a column; what belongs to none is open from the beginning.</summary>
    static int OpenLevel(SheetSet sheets, string column, string value) =>
        sheets.Sheet("functions").Where(line => line[column] == value).Select(line => line.Int("openlevel")).FirstOrDefault(1);

    /// <summary>
    /// Whole division picks the group: chapters 100 to 199 give 1, the campaign, and 200 to 299
    /// give 2, the elite chapters.
    /// </summary>
    static IEnumerable<Line> LargeStages(SheetSet sheets, int hundred) =>
        sheets.Stages.Where(line => line["kind"] == "large" && line.Int("chapter") / 100 == hundred);

    static IEnumerable<Line> EliteStages(SheetSet sheets) => LargeStages(sheets, 2);

    /// <summary>Each large stage of the campaign in turn.</summary>
    static IEnumerable<JsonData.Task> MainTasks(SheetSet sheets, TableSet tables) =>
        StageTasks(LargeStages(sheets, 1), MainTask, TaskKind.Stage, tables.Icon("戰役"), Award(Steps(sheets, "main")[0]), open: 1);

    /// <summary>The last stage of each elite chapter.</summary>
    static IEnumerable<JsonData.Task> EliteTasks(SheetSet sheets, TableSet tables) => StageTasks(
        EliteStages(sheets).GroupBy(line => line["chapter"]).Select(chapter => chapter.Last()),
        BranchTask, TaskKind.EliteStage, tables.Icon("戰役·精"), Award(Steps(sheets, "elite")[0]),
        open: EliteStages(sheets).First().Int("level"));

    /// <summary>
    /// The caller chooses the stages and their order; every task gets the same award and opening
    /// level, and differs by its stage and its forerunner.
    /// </summary>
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

    /// <summary>
    /// The id follows from the level, 30020 for level 20, so a level may stand in the sheet just
    /// once.
    /// </summary>
    static IEnumerable<JsonData.Task> LevelTasks(SheetSet sheets, TableSet tables)
    {
        int before = 0;
        foreach (var step in Steps(sheets, "level"))
        {
            int level = step.Int("step");
            yield return new JsonData.Task
            {
                ID = LevelTaskIds + level, pretask = before, type = BranchTask, taskname = $"主公達到 {level} 級", show = 1,
                tasktype = (int)TaskKind.PlayerLevel, condition = level, desc = "多打幾仗，閱歷自然就來。", icon = tables.Icon("官印"),
                award = Award(step), forward = CampaignMap, open = 1, end = Curves.LevelCap
            };
            before = LevelTaskIds + level;
        }
    }

    /// <summary>Every step asks for twice as much as the one before, the last for all that there is.</summary>
    static IEnumerable<JsonData.Task> Achievements(SheetSet sheets, TableSet tables, Line line)
    {
        // The kind is part of the id, so each tasktype can have one line in the sheet of
        // achievements.
        var (kind, open, most) = (line.Int("tasktype"), OpenLevel(sheets, line), MostOf(sheets, (TaskKind)line.Int("tasktype")));
        foreach (var (i, step) in Steps(sheets, "achievement").Index())
        {
            // With a base of 5 and a most of 30 the goals are 5, 10, 20 and 30: the fourth would
            // be 40 and is cut to 30, and the fifth, 80, has reached twice the most and ends the
            // line. The test against twice the most keeps the full goal from appearing two times.
            if (line.Int("base") << i >= 2 * most) yield break;
            // Step 2 of kind 7 is 40702 and follows 40701. The numerals in the name allow nine
            // steps for a line; a tenth would fail.
            var (id, goal) = (AchievementIds + 100 * kind + i, Math.Min(most, line.Int("base") << i));
            yield return new JsonData.Task
            {
                ID = id, pretask = i == 0 ? 0 : id - 1, type = Achievement, taskname = $"{line["name"]}・{"一二三四五六七八九"[i]}",
                show = 1, tasktype = kind, condition = goal, desc = string.Format(line["desc"], goal), icon = tables.Icon(line["picture"]),
                award = Award(step), forward = line.Int("forward"), open = open, end = Curves.LevelCap
            };
        }
    }

    /// <summary>Heroes join their own kingdom's lord, and those without a kingdom anybody.</summary>
    static int MostOf(SheetSet sheets, TaskKind kind)
    {
        const string nobodys = "群";
        var kingdoms = sheets.Heroes.CountBy(hero => hero["kingdom"]).ToDictionary();
        // The smallest kingdom counts, so that the goal can be reached whichever one the player
        // has: 10 without a kingdom and 20, 18 and 19 in the others make 28.
        int heroes = kingdoms[nobodys] + kingdoms.Where(kingdom => kingdom.Key != nobodys).Min(kingdom => kingdom.Value);
        // Kinds without a natural end get half the largest int, because Achievements doubles this
        // number and the double must still fit.
        return kind switch
        {
            TaskKind.Heroes => heroes,
            TaskKind.Stars => heroes * sheets.Scale("star_pieces").Length,
            _ => int.MaxValue / 2,
        };
    }

    /// <summary>
    /// Keeps the order of the sheet. Without a match the list is empty: levels and achievements
    /// then give no tasks, but the main and elite tasks take the first entry and need one.
    /// </summary>
    static Line[] Steps(SheetSet sheets, string tasks) => Array.FindAll(sheets.Sheet("task_awards"), line => line["tasks"] == tasks);

    /// <summary>
    /// Takes item and count alone; a chance or kingdom written in the cell has no effect here.
    /// </summary>
    static RewardPoint[] Award(Line step) =>
        [.. step.Items("award").Select(thing => new RewardPoint { item = thing.Item, num = thing.Count })];
}
