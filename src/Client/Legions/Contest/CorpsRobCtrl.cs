using Qingshi.Client.Players;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The contested city: who holds it, what it yields, and the way to take or keep it.</summary>
[Screen(UIID.CorpsRob)]
public sealed class CorpsRobCtrl : UICtrlBase<CorpsRobView>, IForMembers
{
    public override void Ask() => Module.AskForCity();
}
