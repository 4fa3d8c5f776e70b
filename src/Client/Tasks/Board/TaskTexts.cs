using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>How the task screen writes progress and rewards, and what its clerk says.</summary>
public static class TaskTexts
{
    public static string Progress(long count, long goal) => $"({Short(Math.Min(count, goal), 1)}/{Short(goal, 1)})";

    public static string Times(long count) => "×" + Short(count, 8);

    public static string Advice(TaskType tab, bool canClaim) => canClaim ? "功勞簿上有幾筆還沒領。\n主公請過目。" : tab switch
    {
        TaskType.Main => "路要一關一關走。\n下一座大關，已經寫在最上頭。",
        TaskType.Branch => "正事之外的閒事，\n往往也有回報。",
        TaskType.Achievement => "這些急不得。\n日子久了，自然都有。",
        TaskType.Daily => "今日事，今日畢。\n過了子夜，這一頁就翻過去了。",
        _ => "七天一本帳，\n每逢週一重新記起。",
    };

    /// <summary>In ten thousands or hundred millions, cut off after so many places.</summary>
    static string Short(long count, int places)
    {
        var (unit, name) = count >= 100_000_000 ? (100_000_000, "億") : count >= 10_000 ? (10_000, "萬") : (1, "");
        return $"{decimal.Round((decimal)count / unit, places, MidpointRounding.ToZero):0.########}{name}";
    }
}
