using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

public sealed class ActivityBattleView : ActivityBattleViewBase
{
    RowPool<ActivitybattleIntroView> ActivitybattleIntroList = null!;
    bool _isResting;

    public IEnumerable<ActivitybattleIntroView> Copies => ActivitybattleIntroList.Rows;

    public override void OnCreate() => ActivitybattleIntroList = new(ActivitybattleIntro);

    public override void Redraw() => Init();

    /// <summary>The rest ends by the clock alone.</summary>
    protected override void Frame()
    {
        if (_isResting != BattleMgr.IsResting) Redraw();
    }

    public void Init()
    {
        var campaign = BattleMgr.Instance;
        _isResting = BattleMgr.IsResting;
        var copies = campaign.CopysContainer.Values.Where(chapter => chapter.JsonData.type == ChapterType.Weekday)
            .OrderByDescending(chapter => campaign.isOpenBattle(chapter.CopyID)).ThenBy(chapter => chapter.CopyID);
        ActivitybattleIntroList.Show(copies, (cell, chapter) => cell.Init(chapter));
    }
}

public sealed class ActivitybattleIntroView : ActivitybattleIntroViewBase
{
    public int id { get; private set; }

    bool isOpen => BattleMgr.Instance.isOpenBattle(id);

    public void Init(CopyData chapter)
    {
        var row = chapter.JsonData;
        (id, Node.Name) = (row.ID, $"{row.ID}");
        Icon.Show(row.background);
        annotation.Show(row.FirstName[1]);
        (Name.Text, story_txt.Text, RefreshTime.Text) = (row.title, row.story, JsonMgr.GetSingleton().Text(row.FirstName[0]));
        zhezhao.Active = !isOpen;
        left_txt.Text = !isOpen ? ""
            : BattleMgr.IsResting ? BattleMgr.Rest
            : $"今日還可挑戰 {chapter.ShareTime} 次";
        dot.Node.Get<UINotifyView>()!.NotifyName = $"Activitybattle_{id}";
        Node.Get<Button>()!.Clicked = AelecttheDifficulty;
    }

    void AelecttheDifficulty()
    {
        if (!isOpen) CanvasView.Instance.AddNotice(ErrorConst.今天沒有開啟);
        else if (BattleMgr.IsResting) CanvasView.Instance.AddNotice(ErrorConst.五點之後再來);
        else AelecttheDifficultyCtrl.Open(id);
    }
}
