namespace Qingshi.Client.Equipment;

/// <summary>Feeds totems to a totem.</summary>
[Screen(UIID.CompostDivination)]
public sealed class ComposeDivinationCtr : UICtrlBase<ComposeDivinationView, TotemData?>
{
    TotemData? data => Arguments;

    public static void Open(TotemData totem) => Open(UIID.CompostDivination, totem);

    public override void OnOpen()
    {
        Listen(EventConst.COMPOSETOTEM, mView, nameof(mView.ComposeTotem));
        mView.Open(data);
    }

    public override void OnClose() => mView.Close();
}
