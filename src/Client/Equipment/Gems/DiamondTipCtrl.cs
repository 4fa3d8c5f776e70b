using Qingshi.Client.Heroes;

namespace Qingshi.Client.Equipment;

/// <summary>
/// One socket of a piece. It closes with each request.
/// </summary>
[Screen(UIID.DiamondTip)]
public sealed class DiamondTipCtrl : UICtrlBase<DiamondTipView>
{
    int diamond;
    long equip;

    static HeroModule Module => HeroModule.GetSiongleton();

    /// <param name="gem">What is in the socket, 0 for nothing.</param>
    /// <param name="piece">The number of the piece of gear.</param>
    public static void Open(int gem, long piece) => UIFace.GetSingleton().Open(UIID.DiamondTip, gem, piece);

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) diamond = (int)args[0]!;
        if (args.Length > 1) equip = Convert.ToInt64(args[1]);
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = mView.closebag_btn.Clicked = mView.closecompose_btn.Clicked = Close;
        mView.takeoff_btn.Clicked = () => Ask(Module.OnTakeOffDiamond);
        mView.composesure_btn.Clicked = () => Ask(Module.OnComposeOneDiamond);
        mView.take_btn.Clicked = Inlay;
    }

    public override void OnOpen() => mView.Open(diamond);

    static void Close() => UIFace.GetSingleton().Close(UIID.DiamondTip);

    void Ask(Action<int, long> request)
    {
        request(diamond, equip);
        Close();
    }

    void Inlay()
    {
        if (diamond == 0) Module.OnTakeDiamond(mView.currentId, equip);
        else Module.OnReplaceDiamond(mView.currentId, equip, diamond);
        Close();
    }
}
