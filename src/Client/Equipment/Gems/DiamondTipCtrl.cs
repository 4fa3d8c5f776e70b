using Qingshi.Client.Heroes;

namespace Qingshi.Client.Equipment;

/// <summary>
/// One socket of a piece. It closes with each request.
/// </summary>
[Screen(UIID.DiamondTip)]
public sealed class DiamondTipCtrl : UICtrlBase<DiamondTipView, (int diamond, long equip)>
{
    static HeroModule Module => HeroModule.GetSiongleton();

    /// <param name="gem">What is in the socket, 0 for nothing.</param>
    /// <param name="piece">The number of the piece of gear.</param>
    public static void Open(int gem, long piece) => Open(UIID.DiamondTip, (gem, piece));

    public override void OnInit()
    {
        mView.close_btn.Clicked = mView.closebag_btn.Clicked = mView.closecompose_btn.Clicked = Close;
        mView.takeoff_btn.Clicked = () => Ask(Module.OnTakeOffDiamond);
        mView.composesure_btn.Clicked = () => Ask(Module.OnComposeOneDiamond);
        mView.take_btn.Clicked = Inlay;
    }

    public override void OnOpen() => mView.Open(Arguments.diamond);

    static void Close() => UIFace.GetSingleton().Close(UIID.DiamondTip);

    void Ask(Action<int, long> request)
    {
        request(Arguments.diamond, Arguments.equip);
        Close();
    }

    void Inlay()
    {
        var (diamond, equip) = Arguments;
        if (diamond == 0) Module.OnTakeDiamond(mView.currentId, equip);
        else Module.OnReplaceDiamond(mView.currentId, equip, diamond);
        Close();
    }
}
