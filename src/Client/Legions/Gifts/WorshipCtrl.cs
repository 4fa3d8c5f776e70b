using Qingshi.Client.Players;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The leader before his seat, and the three ways to honour him.</summary>
[Screen(UIID.Worship)]
public sealed class WorshipCtrl : UICtrlBase<WorshipView>, IForMembers
{
    public override void Ask() => Module.CorpsWorshipState();
}
