namespace Qingshi.Client.Campaign;

/// <summary>
/// The map of a chapter. Open it with the chapter's id, with <c>(0, type)</c> for the furthest one of a type, or without anything
/// for the one shown last.
/// </summary>
[Screen(UIID.Battle), Screen(UIID.BattleNew)]
public sealed class BattleCtrl : UICtrlBase<BattleView>
{
    int ID;

    public override void SetParameters(object?[] args) => ID = args switch
    {
        [int chapter and > 0, ..] => chapter,
        [_, int type and > 0] => BattleMgr.GetBattle().GetChapterID(type),
        _ => 0,
    };

    public override void OnOpen()
    {
        Listen(EventConst.ONTREASURE, mView, nameof(mView.InitStar));
        Listen(EventConst.ONBATTLETYPE, mView, nameof(mView.BattleType));
        Listen(EventConst.ONTIME, mView, nameof(mView.ShowStages));
        OnRepeat();
    }

    public override void OnRepeat() => mView.OpenLevel(ID == 0 ? BattleMgr.GetBattle().NowChapterID : ID);

    public override void OnClose() => mView.TeamDataStop();
}
