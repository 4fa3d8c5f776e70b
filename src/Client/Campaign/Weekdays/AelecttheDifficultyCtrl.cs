using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>The difficulties of a weekday chapter. Open it with the chapter's id, or that of one of its stages.</summary>
[Screen(UIID.AelecttheDifficulty)]
public sealed class AelecttheDifficultyCtrl() : UICtrlBase<AelecttheDifficultyView, int>(ChapterType.Weekday * 100 + 1)
{
    const int LastChapterId = 999;

    int id => Arguments > LastChapterId ? BattleMgr.getChapter(Arguments) : Arguments;

    public static void Open(int chapter) => Open(UIID.AelecttheDifficulty, chapter);

    public override void OnInit() => mView.close_btn.Closes(UIID.AelecttheDifficulty);

    public override void OnOpen() =>
        mView.Chapter = BattleMgr.Instance.GetCopyData(id) ?? throw new InvalidOperationException($"There is no chapter {id}.");
}
