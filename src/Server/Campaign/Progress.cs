using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Campaign;

/// <summary>A stage with its chapter.</summary>
public sealed record Stage(CopyLevel Row, JsonData.Battle Chapter)
{
    public int Id => Row.ID;

    /// <summary>Whose attempts are counted: the stage's own, or those of its chapter.</summary>
    internal int Counter => Chapter.SharesAttempts() ? Chapter.ID : Id;

    /// <summary>Refuses whatever isn't a stage of the campaign, the elite chapters or the weekdays.</summary>
    public static Stage Find(JsonMgr tables, int id) =>
        tables.GetCopyLevelByID(id) is { } row && tables.GetBattleByID(id / 100) is { } chapter && IsPlayed(chapter)
            ? new(row, chapter) : throw new Refusal("這一關還沒有開啟。");

    internal static bool IsPlayed(JsonData.Battle chapter) =>
        chapter.type is ChapterType.Normal or ChapterType.Elite or ChapterType.Weekday;
}

/// <summary>How far a player has come, and what he has used of today's attempts.</summary>
[Kept("campaign")]
public sealed class Progress
{
    /// <summary>The best result of each stage that was won.</summary>
    public Dictionary<int, int> Stars { get; } = [];

    public HashSet<(int Chapter, int Chest)> Chests { get; } = [];

    internal Dictionary<int, int> Fought { get; } = [];
    internal Dictionary<int, int> Bought { get; } = [];

    public bool HasWon(int stage) => Stars.ContainsKey(stage);

    public int StarsOf(JsonMgr tables, JsonData.Battle chapter) =>
        chapter.section.Where(id => tables.GetCopyLevelByID(id)!.IsLarge()).Sum(Stars.GetValueOrDefault);

    public int AttemptsLeft(Stage stage) => Math.Max(0, (stage.Chapter.SharesAttempts() ? stage.Chapter.times : stage.Row.times)
        + Bought.GetValueOrDefault(stage.Counter) - Fought.GetValueOrDefault(stage.Counter));

    /// <summary>The stage before it on the road is won. The difficulties of a weekday chapter lie on no road.</summary>
    internal bool HasReached(JsonMgr tables, Stage stage)
    {
        var road = tables.GetTypeBattle(stage.Chapter.type).SelectMany(chapter => chapter.section);
        int before = road.TakeWhile(id => id != stage.Id).LastOrDefault();
        return stage.Chapter.SharesAttempts() || before == 0 || HasWon(before) || HasWon(stage.Id);
    }

    internal chapter_list Describe(JsonMgr tables) =>
        new() { Objs = { tables.GetBattleArray().Where(Stage.IsPlayed).Select(chapter => Describe(tables, chapter)) } };

    chapter_object Describe(JsonMgr tables, JsonData.Battle chapter)
    {
        var stages = Array.ConvertAll(chapter.section, id => Stage.Find(tables, id));
        return new()
        {
            Id = (uint)chapter.ID, Stars = (uint)StarsOf(tables, chapter),
            ShareTime = chapter.SharesAttempts() ? AttemptsLeft(stages[0]) : 0,
            Award1 = Chests.Contains((chapter.ID, 1)), Award2 = Chests.Contains((chapter.ID, 2)), Award3 = Chests.Contains((chapter.ID, 3)),
            Objs = { stages.Select(Describe) },
        };
    }

    mission_object Describe(Stage stage) => new()
    {
        Id = (uint)stage.Id, Stars = (uint)Stars.GetValueOrDefault(stage.Id), Completed = HasWon(stage.Id),
        Num = (uint)AttemptsLeft(stage), BuyNum = (uint)Bought.GetValueOrDefault(stage.Counter),
    };
}

public static class Campaigner
{
    public static Progress Campaign(this Player player) => player.Part<Progress>();
}
