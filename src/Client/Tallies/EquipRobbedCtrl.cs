using Qingshi.Client.Equipment;

namespace Qingshi.Client.Tallies;

/// <summary>Tallies and treasures: how they are put together, and how they grow.</summary>
[Screen(UIID.EquipRobbed)]
public sealed class EquipRobbedCtrl : UICtrlBase<EquipRobbedView>
{
    long equipId;
    TOKENSHOWTYPE showType;

    /// <summary>Opens it where a piece grows.</summary>
    public static void Open(long piece) => UIFace.GetSingleton().Open(UIID.EquipRobbed, piece, TOKENSHOWTYPE.ETYPE_DEVOURED);

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) equipId = Convert.ToInt64(args[0]);
        showType = (TOKENSHOWTYPE)Convert.ToInt32(args.ElementAtOrDefault(1));
    }

    public override void OnOpen()
    {
        Listen(EventConst.ONCOMPOSETOKEN, mView, nameof(mView.OnComposeToken));
        Listen(EventConst.TOKENGROW, mView.grow, nameof(mView.grow.OnGrowSuccess));
        mView.Open(equipId, showType);
    }
}
