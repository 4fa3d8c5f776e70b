using Qingshi.Client.Equipment;

namespace Qingshi.Client.Tallies;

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
