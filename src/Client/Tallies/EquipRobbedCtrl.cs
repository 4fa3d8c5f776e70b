using Qingshi.Client.Equipment;

namespace Qingshi.Client.Tallies;

/// <summary>Tallies and treasures: how they are put together, and how they grow.</summary>
[Screen(UIID.EquipRobbed)]
public sealed class EquipRobbedCtrl()
    : UICtrlBase<EquipRobbedView, (long equipId, TOKENSHOWTYPE showType)>((0, TOKENSHOWTYPE.ETYPE_ROBBED))
{
    /// <summary>Opens it where a piece grows.</summary>
    public static void Open(long piece) => Open(UIID.EquipRobbed, (piece, TOKENSHOWTYPE.ETYPE_DEVOURED));

    public override void OnOpen()
    {
        Listen(EventConst.ONCOMPOSETOKEN, mView, nameof(mView.OnComposeToken));
        Listen(EventConst.TOKENGROW, mView.grow, nameof(mView.grow.OnGrowSuccess));
        mView.Open(Arguments.equipId, Arguments.showType);
    }
}
