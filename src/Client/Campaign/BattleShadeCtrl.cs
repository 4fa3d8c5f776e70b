namespace Qingshi.Client.Campaign;

/// <summary>The title sequence of a newly opened chapter. Open it with the chapter's id; it closes by itself.</summary>
[Screen(UIID.BattleShade)]
public sealed class BattleShadeCtrl : UICtrlBase<BattleShadeView>
{
    int id;

    public static void Open(int chapter) => UIFace.GetSingleton().Open(UIID.BattleShade, chapter);

    public override void SetParameters(object?[] args) => id = args is [int chapter, ..] ? chapter : id;

    public override void OnOpen() => mView.Init(BattleMgr.GetBattle().GetCopyData(id));
}
