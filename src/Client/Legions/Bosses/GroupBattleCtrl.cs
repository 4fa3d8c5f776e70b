using Qingshi.Client.Players;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The five bosses in a row, with what is left of each.</summary>
[Screen(UIID.GroupBattle)]
public sealed class GroupBattleCtrl : UICtrlBase<GroupBattleView>, IForMembers
{
    public override void Ask() => Module.OnCorpsCopyInfoMsg();
}
