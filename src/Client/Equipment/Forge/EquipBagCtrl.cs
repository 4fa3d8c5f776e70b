namespace Qingshi.Client.Equipment;

/// <summary>A window for the gear of one part. It lists nothing, and no screen opens it.</summary>
[Screen(UIID.EquipBagCtrl)]
public sealed class EquipBagCtrl : UICtrlBase<EquipBagView>
{
    public override void OnInit() => mView.close_btn.Closes(UIID.EquipBagCtrl);

    public override void OnOpen() => mView.equipParent.Show([], "這裡沒有裝備。\n戰役會掉落，商店裡也有。");
}
