using System.Security.Cryptography;
using System.Text;
using JsonData;

namespace Qingshi.Tables;

/// <summary>The lists of tasks, which are the tabs of their screen.</summary>
public enum TaskType { None, Main, Branch, Achievement, Daily, Week }

/// <summary>The lists of the table "Daily" by a row's type, and the two kinds of chests by its task type.</summary>
public enum DailyTaskType { DailyTask = 1, WeekTask, Box, DailyBox = 99, WeekBox = 100 }

/// <summary>Of a task, and of a chest, which is locked while it is in progress.</summary>
public enum TaskState { InProgress, Claimable, Claimed }

/// <summary>A gift and the digest of its code: every client has the tables, and must not be able to read the codes from them.</summary>
public sealed class GiftCode
{
    public int ID;
    public string digest = "";
    public RewardPoint[] award = [];

    /// <summary>Blanks around a code and the case of its letters don't count.</summary>
    public static string DigestOf(string code) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(code.Trim().ToUpperInvariant())));
}

/// <summary>The first word of a line of the developers' console.</summary>
public enum GMCommand
{
    zero, levelup = 1001, getitem, clearfb, equip, arenaup, skillup, ggzjup, intensify, divination, wash, teamupgrade,
}

public static class TaskRules
{
    public static TaskType List(this JsonData.Task row) => row.type is 1 or 2 ? (TaskType)row.type : TaskType.Achievement;

    public static DailyTaskType List(this DailyTask row) => row.type is 1 or 2 ? (DailyTaskType)row.type : DailyTaskType.Box;

    /// <summary>Then its condition is the stage to be won, not an amount.</summary>
    public static bool IsStageTask(this JsonData.Task row) => (TaskKind)row.tasktype is TaskKind.Stage or TaskKind.EliteStage;

    public static bool IsShownAt(this JsonData.Task row, int level) => level >= row.open && level <= row.end;

    public static bool IsShownAt(this DailyTask row, int level) => level >= row.open && level <= row.end;
}
