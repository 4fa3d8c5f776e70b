namespace Qingshi.Client.Klotski;

/// <summary>The way into the puzzle: three difficulties, the rewards of the chosen one, and the reset.</summary>
[Screen(UIID.Klotski)]
public sealed class KlotskiCtrl : UICtrlBase<KlotskiView>
{
    public override void Ask() => KlotskiModule.GetSiongleton().Load();

    public override void OnClose() => mView.Reset(false);
}
