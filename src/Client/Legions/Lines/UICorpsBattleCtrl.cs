using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The field of the legion battle with its three lines. No such battle is fought: these screens only lead to each other.</summary>
[Screen(UIID.CorpsBattleMain)]
public sealed class UICorpsBattleCtrl : UICtrlBase<UICorpsBattleView>, IForMembers
{
    public override void OnOpen() => mView.Open();
}
