namespace Qingshi.Client.Tallies;

/// <summary>A plainer screen on which one given tally grows. Nothing in the game opens it; a caller hands the piece to its view.</summary>
[Screen(UIID.EquipToken)]
public sealed class EquipTokenCtrl : UICtrlBase<EquipTokenView>
{
    public override void OnOpen()
    {
        Listen(EventConst.TOKENGROW, mView.devoured, nameof(mView.devoured.OnGrowSuccess));
        mView.Open(0);
    }
}
