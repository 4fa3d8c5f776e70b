using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>Where a red dot looks for chests: in the chapters before the one on show, after it, or in all.</summary>
public enum ChestsTo { Before, After, Anywhere }

/// <summary>
/// The campaign as the player stands in it: chapters, stars, chests and attempts. The server tells it at sign-in and each new
/// day; in between it follows the answers. Fights and sweeps are in BattleMgr.Fights.cs.
/// </summary>
public sealed partial class BattleMgr : Singleton<BattleMgr>
{
    const int FirstChapter = 101, FirstStage = 10101;

    OrderedDictionary<int, CopyData>? _chapters;
    (int Chapter, int Chest) _askedChest;

    /// <summary>A second name, for scripts.</summary>
    public static BattleMgr GetBattle() => Instance;

    public static int getChapter(int stage) => stage / 100;

    public static int getTpe(int stage) => stage / 10_000;

    /// <summary>The number of a stage's chapter among those of its type: "10" for 11005.</summary>
    public static string SetBattle(int stage) => $"{getChapter(stage) % 100}";

    /// <summary>All chapters in the order of the tables.</summary>
    public OrderedDictionary<int, CopyData> CopysContainer =>
        _chapters ??= new(Tables.GetBattleArray().DistinctBy(row => row.ID).Select(row => KeyValuePair.Create(row.ID, new CopyData(row))));

    /// <summary>The chapter whose map was shown last.</summary>
    public int NowChapterID { get; set; } = FirstChapter;

    /// <summary>The stage that was looked at or fought last.</summary>
    public int NowLevelID { get; set; } = FirstStage;

    public int CopyType => NowChapterID / 100;

    /// <summary>The furthest open chapter and stage of the type on show.</summary>
    public int ChapterID => GetChapterID(CopyType);
    public int LevelID => GetlevelID(CopyType);

    /// <summary>A stage was just won for the first time, and the player asked for the next one: with both the marker walks on.</summary>
    public bool isPass { get; set; }
    public bool isNext { get; set; }

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public CopyData? GetCopyData(int chapter) => CopysContainer.GetValueOrDefault(chapter);

    public Section? GetSection(int stage) => GetCopyData(getChapter(stage))?.GetSectionData(stage);

    public int GetSectionStarNum(int stage) => GetSection(stage)?.Stars ?? 0;

    public int GetChapterID(int type) => getChapter(GetlevelID(type));

    /// <summary>The stage after the last one won; with all won, the last.</summary>
    public int GetlevelID(int type)
    {
        // Red dots ask it at each news, so it makes no lists.
        int next = 0, last = FirstStage;
        bool followsWon = true;
        foreach (var chapter in CopysContainer.Values)
        {
            if (chapter.JsonData.type != type) continue;
            foreach (var stage in chapter.SectionList)
            {
                if (followsWon) next = stage.Id;
                (followsWon, last) = (stage.Completed, stage.Id);
            }
        }
        return followsWon ? last : next;
    }

    /// <summary>It was won, or is the next to be won.</summary>
    public bool IsReached(int stage) => GetSection(stage) is { } section && (section.Completed || stage == GetlevelID(getTpe(stage)));

    public int AttemptsLeft(int stage) => GetSection(stage) is { } section ? GetCopyData(getChapter(stage))!.AttemptsLeft(section) : 0;

    public bool isFinally(int stage) => GetCopyData(getChapter(stage))?.SectionList[^1].Id == stage;

    /// <summary>Whether today is one of the chapter's weekdays.</summary>
    public bool isOpenBattle(int chapter) => GetCopyData(chapter)?.JsonData.IsOpenOn(TimeMgr.GetServerTime().DayOfWeek) == true;

    /// <summary>The large stages where an item drops.</summary>
    public List<CustomsData> GetCustomsData(int item) =>
    [
        .. from chapter in CopysContainer.Values
           from stage in chapter.SectionList
           where stage.Row.IsLarge() && stage.Row.drop.Contains(item)
           select new CustomsData(stage.Id, chapter.JsonData.type, stage.Row.name, WhyClosed(stage), stage.Num),
    ];

    /// <summary>Empty when the player can fight the stage.</summary>
    public string WhyClosed(Section stage) =>
        Role.Instance.Level < stage.Row.level ? Way.FromLevel(stage.Row.level) : IsReached(stage.Id) ? "" : "未開啟";

    /// <summary>Why a weekday chapter gives no such thing now; empty when it does.</summary>
    public string WhyNoSpoils(int chapter, int item)
    {
        var copy = GetCopyData(chapter)!;
        int from = copy.SectionList.Where(stage => Tables.GetStageLoot(stage.Id)!.drops.Any(drop => drop.item == item))
            .Min(stage => stage.Row.level);
        return Role.Instance.Level < from ? Way.FromLevel(from)
            : !isOpenBattle(chapter) ? $"逢週{string.Concat(copy.JsonData.date.Select(day => "日一二三四五六"[day]))}"
            : IsResting ? Rest
            : copy.ShareTime == 0 ? Way.UsedUp : "";
    }

    /// <summary>Where a first victory or a chest still gives an item, an open chapter first.</summary>
    public CopyData? ChapterWithGift(int item) => CopysContainer.Values.Where(chapter => chapter.HasGift(item))
        .MinBy(chapter => WhyClosed(chapter.SectionList[0]) != "");

    public void CopyData(chapter_list list)
    {
        foreach (var told in list.Objs)
        {
            if (GetCopyData((int)told.Id) is { } chapter) chapter.CopyServerData(told);
            else Log.Error($"表内不存在该副本ID：{told.Id}");
        }
        foreach (var chapter in CopysContainer.Values)
            if (chapter.SectionList is [{ Completed: true }, ..]) isCopyPass(chapter);
        if (NowLevelID == FirstStage) NowChapterID = GetChapterID(ChapterType.Normal);
        TellChanged();
    }

    /// <summary>Brings a chapter's state up to date.</summary>
    public void isCopyPass(CopyData chapter) => chapter.CopyPass =
        chapter.CopyID == GetChapterID(chapter.JsonData.type) ? SectionState.Now : chapter.isPalss ? SectionState.Pass : SectionState.Not;

    /// <summary>A stage was won. A worse result takes no stars away.</summary>
    public void Refresh(int stageId, int stars)
    {
        if (GetSection(stageId) is not { } stage) return;
        bool isFirst = !stage.Completed && getTpe(stageId) != ChapterType.Weekday;
        (stage.Stars, stage.Completed) = (Math.Max(stage.Stars, stars), true);
        if (isFirst) isPass = GetlevelID(getTpe(stageId)) != stageId;
        isCopyPass(GetCopyData(getChapter(stageId))!);
        GetorReduce(stageId, 1);
    }

    /// <summary>Takes so many of a stage's attempts.</summary>
    public void GetorReduce(int stageId, int count)
    {
        if (GetSection(stageId) is not { } stage) return;
        GetCopyData(getChapter(stageId))!.Alter(stage, AttemptsLeft(stageId) - count);
        TellChanged();
    }

    /// <summary>Where attempts are shared, their purchases are, too.</summary>
    public void OnAttemptBought(int stageId, int left)
    {
        if (GetSection(stageId) is not { } stage || GetCopyData(getChapter(stageId)) is not { } chapter) return;
        int price = Tables.GetVipById(Role.Instance.Vip)?.AttemptPrice(stage.BuyNum) ?? 0;
        foreach (var bought in chapter.JsonData.SharesAttempts() ? chapter.SectionList : [stage]) bought.BuyNum++;
        chapter.Alter(stage, left);
        AnalyzeMgr.Instance.OnPlayerPurchase(getTpe(stageId) == ChapterType.Normal ? "普通关卡购买次数" : "精英关卡购买次数", stage.BuyNum, price);
        TellChanged();
    }

    public void AskForChest(int chapter, int chest)
    {
        if (GetCopyData(chapter)?.CanTake(chest) != true) return;
        _askedChest = (chapter, chest);
        Client.GetSiongleton().Send(MsgId.CCMD_BATTLE_TAKE_AWARD, chapter, param2: chest, openWait: true);
    }

    /// <summary>Rewards of all kinds come by one message: only the answer to the chest that was asked for marks it.</summary>
    public void OnChestTaken(int chapter, int chest)
    {
        if (chapter == 0 || _askedChest != (chapter, chest)) return;
        _askedChest = default;
        GetCopyData(chapter)?.Take(chest);
        TellChanged();
    }

    public bool HasChest(int type, ChestsTo where)
    {
        int from = type == CopyType ? NowChapterID : GetChapterID(type);
        foreach (var chapter in CopysContainer.Values)
        {
            bool isThere = where switch
            {
                ChestsTo.Before => chapter.CopyID < from,
                ChestsTo.After => chapter.CopyID > from,
                _ => true,
            };
            if (isThere && chapter.JsonData.type == type && chapter.HasChest) return true;
        }
        return false;
    }

    public static string Rest => $"子夜至 {CampaignRules.OpeningHour} 時休整";

    /// <summary>From midnight until a new day's fights begin.</summary>
    public static bool IsResting => TimeMgr.GetServerTime().Hour < CampaignRules.OpeningHour;

    /// <summary>Whether a weekday chapter waits to be fought.</summary>
    public bool isNotifLogoc(int chapter) => GetCopyData(chapter) is { ShareTime: > 0 } && isOpenBattle(chapter) && !IsResting
        && Role.Instance.HasOpen(GameFunction.WeekdayStages);

    /// <summary>The red dots.</summary>
    public static void BattleNotify(NotifyMgr tree)
    {
        foreach (var (tab, type) in ((string, int)[])[("common_tog", ChapterType.Normal), ("elite_tog", ChapterType.Elite)])
        {
            tree.Add($"folding_btn/{tab}", NotifyCheckType.BattleBox, type, type, (int)ChestsTo.Anywhere);
            tree.Add($"{tab}_queen_btn", NotifyCheckType.BattleBox, type, type, (int)ChestsTo.Before);
            tree.Add($"{tab}_front_btn", NotifyCheckType.BattleBox, type, type, (int)ChestsTo.After);
        }
        foreach (var chapter in JsonMgr.GetSingleton().GetTypeBattle(ChapterType.Weekday))
            tree.Add($"Activitybattle/{chapter.ID}", NotifyCheckType.Activitybattle, chapter.ID);
    }

    public void Clear()
    {
        (_chapters, _askedChest, _held) = (null, default, null);
        _told.Clear();
        (NowChapterID, NowLevelID, isPass, isNext) = (FirstChapter, FirstStage, false, false);
        ZEventSystem.DeRegister(EventConst.CLOSEDIALOGUE, this);
    }

    static void TellChanged()
    {
        ZEventSystem.Dispatch(EventConst.ONTIME);
        ZEventSystem.Dispatch(EventConst.SHARETIME);
    }
}
