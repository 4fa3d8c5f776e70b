using Qingshi.Client.Players;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>Who has signed up on both sides.</summary>
[Screen(UIID.CorpsRobDetail)]
public sealed class CorpsRobDetailCtrl : UICtrlBase<CorpsRobDetailView>, IForMembers
{
    public override void Ask() => Module.AskForSignUps();
}
