using Qingshi.Client.Equipment;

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

public sealed class EquipTokenView : EquipTokenViewBase
{
    public override void OnCreate()
    {
        devoured.Bind(UIID.EquipToken, change: null);
        sidedetail_tog.WhenChosen(() => SetType(TOKENSHOWTYPE.ETYPE_ROBBED));
        sidegrow_tog.WhenChosen(() => SetType(TOKENSHOWTYPE.ETYPE_DEVOURED));
    }

    public void Open(long equip)
    {
        sidegrow_tog.SetSilently(true);
        SetType(TOKENSHOWTYPE.ETYPE_DEVOURED);
        devoured.ShowDevoured(equip);
        name_txt.Text = devoured.ed?.ItemData.name ?? "";
    }

    void SetType(TOKENSHOWTYPE type) => detail_obj.Active = !(devoured.Node.Active = type == TOKENSHOWTYPE.ETYPE_DEVOURED);
}
