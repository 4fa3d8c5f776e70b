namespace Qingshi.Client.Campaign;

/// <summary>The title sequence of a newly opened chapter. Open it with the chapter's id; it closes by itself.</summary>
[Screen(UIID.BattleShade)]
public sealed class BattleShadeCtrl : UICtrlBase<BattleShadeView, int>
{
    int id => Arguments;

    public static void Open(int chapter) => Open(UIID.BattleShade, chapter);

    public override void OnOpen() => mView.Init(BattleMgr.Instance.GetCopyData(id));
}
