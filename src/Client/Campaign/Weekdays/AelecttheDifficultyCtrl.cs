using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>The difficulties of a weekday chapter. Open it with the chapter's id, or that of one of its stages.</summary>
[Screen(UIID.AelecttheDifficulty)]
public sealed class AelecttheDifficultyCtrl : UICtrlBase<AelecttheDifficultyView>
{
    const int LastChapterId = 999;

    int id = ChapterType.Weekday * 100 + 1;

    public static void Open(int chapter) => UIFace.GetSingleton().Open(UIID.AelecttheDifficulty, chapter);

    public override void SetParameters(object?[] args)
    {
        if (args is [int given, ..]) id = given > LastChapterId ? BattleMgr.getChapter(given) : given;
    }

    public override void OnInit() => mView.close_btn.Closes(UIID.AelecttheDifficulty);

    public override void OnOpen() =>
        mView.Chapter = BattleMgr.GetBattle().GetCopyData(id) ?? throw new InvalidOperationException($"There is no chapter {id}.");
}
