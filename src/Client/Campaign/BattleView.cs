using System.Numerics;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>A chapter's landscape with its stages, its stars and chests, and the marker that walks on after a first victory.</summary>
public sealed class BattleView : BattleViewBase
{
    const int Rules = 1022, WalkSeconds = 2033, EliteTooEarly = 2194, FirstEliteStage = 20101;

    /// <summary>Up to here a new player is led by the hand, and no panel opens by itself.</summary>
    const int LastGuidedStage = 10105;

    const float MostCropped = 1.03f;

    const float ArrowOverLarge = 128, ArrowOverSmall = 92;

    RowPool<LevelViewbs> LevelViewbsList = null!;
    TeamViewData TeamData = null!;
    CopyData? _chapter;

    /// <summary>Hears of the chapter that is shown.</summary>
    public Action<int>? Turned { get; set; }

    public int ChapterID => _chapter?.CopyID ?? 0;

    public IEnumerable<LevelViewbs> Stages => LevelViewbsList.Rows;

    public StarChest[] Chests => [Star_4, Star_8, Star_12];

    static BattleMgr Campaign => BattleMgr.Instance;

    public override void OnCreate()
    {
        (LevelViewbsList, TeamData) = (new(stage), new(TeamRect.Node));
        common_tog.Changed = on => Choose(on, ChapterType.Normal);
        elite_tog.Changed = on => Choose(on, ChapterType.Elite);
        epic_tog.Changed = on => Choose(on, ChapterType.Epic);
        tel_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        front_btn.Clicked = () => Switchover(next: true);
        queen_btn.Clicked = () => Switchover(next: false);
    }

    public void OpenLevel(int id)
    {
        if (Campaign.GetCopyData(id) is not { } chapter)
        {
            CanvasView.Instance.AddNotice($"未知章節！ID：{id}", 0);
            return;
        }
        // A chapter that isn't open gives way to the furthest one that is.
        chapter = Campaign.GetCopyData(Math.Min(id, Campaign.GetChapterID(chapter.JsonData.type)))!;
        var row = chapter.JsonData;
        bool isNew = row.type == ChapterType.Normal && !chapter.isPalss && !IsIntroduced(chapter);
        (_chapter, Campaign.NowChapterID) = (chapter, chapter.CopyID);
        Campaign.isCopyPass(chapter);

        section_img.Show(row.background);
        beyond_img.Show(row.background);
        frame.Title = $"{(row.type == ChapterType.Elite ? "精英" : "")}{chapter.Ordinal}　{row.title}";
        story_txt.Text = row.story;
        ShowType();
        StartWalk();
        ShowStages();
        Turned?.Invoke(chapter.CopyID);
        News.Touch(); // the dots on the buttons to the chapters before and after it
        // In the next frame, to lie over this screen and its bar.
        if (isNew) this.After(0, () => BattleShadeCtrl.Open(chapter.CopyID));
    }

    /// <summary>
    /// The title of a chapter is written once for each player. Every server counts its players from the same number: on one that
    /// was begun anew, who has yet to begin a chapter before the one kept is another player.
    /// </summary>
    static bool IsIntroduced(CopyData chapter)
    {
        string key = Role.Instance.EntryOf("Chapter");
        int last = Preferences.GetInt(key);
        if (last == chapter.CopyID || (last > chapter.CopyID && chapter.SectionList[0].Completed)) return true;
        Preferences.Set(key, chapter.CopyID);
        return false;
    }

    public override void Redraw() => ShowStages();

    public void ShowStages()
    {
        if (_chapter == null) return;
        int current = Campaign.GetlevelID(_chapter.JsonData.type);
        LevelViewbsList.Show(_chapter.SectionList, (node, section) => node.Endow(section, section.Id == current));
        front_btn.Node.Active = _chapter.isPalss && Campaign.GetCopyData(ChapterID + 1) != null;
        queen_btn.Node.Active = Campaign.GetCopyData(ChapterID - 1) != null;
        Indicate(_chapter.GetSectionData(current));
        InitStar();
    }

    public void InitStar()
    {
        if (_chapter == null) return;
        int all = _chapter.JsonData.Stage3;
        (Existing_txt.Text, Sum_txt.Text, ScheduleStrip_img.Share) = ($"{_chapter.StarCount}", $"/{all}", (float)_chapter.StarCount / all);
        foreach (var (i, chest) in Chests.Index()) chest.Show(_chapter, i + 1);
    }

    public void BattleType(int type)
    {
        if (type == Campaign.CopyType) return;
        TeamDataStop();
        OpenLevel(Campaign.GetChapterID(type));
    }

    public void Switchover(bool next)
    {
        TeamDataStop();
        OpenLevel(ChapterID + (next ? 1 : -1));
    }

    public void TeamDataStop()
    {
        Campaign.isPass = Campaign.isNext = false;
        TeamData.Stop();
    }

    protected override void Frame()
    {
        if (TeamData is { isUsing: true }) TeamData.Update();

        // The landscape covers the window, and the stages stay on their road. In a very wide one it ends, as a scroll does, before
        // the panels at the lower edge would hide a stage.
        var room = Node.Box.Size / battleMap.Box.Size;
        battleMap.Scale = new(Math.Min(Math.Max(room.X, room.Y), MostCropped * room.Y));
    }

    void Choose(bool on, int type)
    {
        if (!on) return;
        if (type == ChapterType.Epic) CanvasView.Instance.AddNotice("史詩篇還沒有開啟，敬請期待。", 0);
        else if (type == ChapterType.Elite && Role.Instance.Level < Campaign.GetSection(FirstEliteStage)?.Row.level)
            CanvasView.Instance.AddNotice(EliteTooEarly);
        else ZEventSystem.Dispatch(EventConst.ONBATTLETYPE, type);
        ShowType();
    }

    void ShowType()
    {
        var chosen = Campaign.CopyType == ChapterType.Elite ? elite_tog : common_tog;
        chosen.SetSilently(true);
        foreach (var turn in (ReadOnlySpan<Button>)[front_btn, queen_btn])
            turn.Node.GetBelow<UINotifyView>()!.NotifyName = $"{chosen.Node.Name}_{turn.Node.Name}";
    }

    void StartWalk()
    {
        var goal = _chapter!.GetSectionData(Campaign.LevelID);
        if (!Campaign.isPass || !Campaign.isNext || goal is not { Row.paths: > 0 }) TeamDataStop();
        else TeamData.Start(Role.Instance.Camp, goal.Row.paths, JsonMgr.GetSingleton().Number(WalkSeconds), 0, null, Arrive);
    }

    /// <summary>A walk that was broken off has cleared the flags before.</summary>
    void Arrive()
    {
        News.Touch(); // the arrow comes back
        if (!Campaign.isPass) return;
        TeamDataStop();
        ShowStages();
        if (Campaign.LevelID > LastGuidedStage && !isInGuide) Campaign.OpenCustoms(Campaign.LevelID);
    }

    void Indicate(Section? current)
    {
        arrow_obj.Active = current is { Completed: false } && !TeamData.isUsing;
        if (current is { Row: { position: [var x, var y] } row })
            arrow_obj.Box.Position = new Vector2(x, y + (row.IsLarge() ? ArrowOverLarge : ArrowOverSmall));
    }
}
