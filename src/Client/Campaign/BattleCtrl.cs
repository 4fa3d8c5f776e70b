using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>
/// The map of a chapter. Open it with the chapter's id, with <c>(0, type)</c> for the furthest one of a type, or without anything
/// for the chapter in which the next stage waits.
/// </summary>
[Screen(UIID.Battle), Screen(UIID.BattleNew)]
public sealed class BattleCtrl() : UICtrlBase<BattleView, (int Chapter, int Type)>((0, 0))
{
    int ID => Arguments switch
    {
        { Chapter: > 0 and var chapter } => chapter,
        { Type: > 0 and var type } => BattleMgr.Instance.GetChapterID(type),
        _ => BattleMgr.Instance.GetChapterID(ChapterType.Normal),
    };

    public static IUICtrl? Open(int chapter) => Open(UIID.BattleNew, (chapter, 0));

    public static void OpenFurthest(int type) => Open(UIID.BattleNew, (0, type));

    public override bool OpensAnew => true;

    public override void OnOpen()
    {
        Listen(EventConst.ONBATTLETYPE, mView, nameof(mView.BattleType));
        // Whoever comes back from a fight finds the chapter that he has turned to.
        mView.Turned = chapter => Opened!.Arguments = [chapter];
        mView.OpenLevel(ID);
    }

    public override void OnClose() => mView.TeamDataStop();
}
