using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>
/// The map of a chapter. Open it with the chapter's id, with <c>(0, type)</c> for the furthest one of a type, or without anything
/// for the chapter in which the next stage waits.
/// </summary>
[Screen(UIID.Battle), Screen(UIID.BattleNew)]
public sealed class BattleCtrl : UICtrlBase<BattleView>
{
    int ID;

    public static IUICtrl? Open(int chapter) => UIFace.GetSingleton().Open(UIID.BattleNew, chapter);

    public static void OpenFurthest(int type) => UIFace.GetSingleton().Open(UIID.BattleNew, 0, type);

    public override void SetParameters(object?[] args) => ID = args switch
    {
        [int chapter and > 0, ..] => chapter,
        [_, int type and > 0] => BattleMgr.GetBattle().GetChapterID(type),
        _ => 0,
    };

    public override bool OpensAnew => true;

    public override void OnOpen()
    {
        Listen(EventConst.ONBATTLETYPE, mView, nameof(mView.BattleType));
        // Whoever comes back from a fight finds the chapter that he has turned to.
        mView.Turned = chapter => Arguments = [chapter];
        mView.OpenLevel(ID == 0 ? BattleMgr.GetBattle().GetChapterID(ChapterType.Normal) : ID);
    }

    public override void OnClose() => mView.TeamDataStop();
}
