namespace Qingshi.Client.Items;

/// <summary>A box from which the player takes one thing.</summary>
[Screen(UIID.Unpack)]
public sealed class UnpackCtrl : UICtrlBase<UnpackView, int>
{
    int itrmID => Arguments;

    public static void Open(int box) => Open(UIID.Unpack, box);

    public override void OnInit() => mView.close_btn.Closes(UIID.Unpack);

    public override void OnOpen() => mView.Init(itrmID, Pick);

    void Pick(int reward)
    {
        ItemView.UseItem(itrmID, 1, reward);
        UIFace.GetSingleton().Close(UIID.Unpack);
        UIFace.GetSingleton().Close(UIID.UseItem);
    }
}
