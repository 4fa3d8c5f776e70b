using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>One of the two legions; opened with true, the enemy.</summary>
[Screen(UIID.CorpsBattleInfo)]
public sealed class CorpsBattleInfoCtrl : UICtrlBase<UICorpsBattleInfoView, bool>, IForMembers
{
    bool isEnemy => Arguments;

    public static void Open(bool isEnemy) => Open(UIID.CorpsBattleInfo, isEnemy);

    public override void OnInit() => mView.close_btn.Closes(UIID.CorpsBattleInfo);

    public override void OnOpen() => mView.InitView(isEnemy);
}
