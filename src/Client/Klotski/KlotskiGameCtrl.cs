using System.Collections;

namespace Qingshi.Client.Klotski;

/// <summary>The puzzle in play. A piece is dragged on the flat board or by its figure.</summary>
[Screen(UIID.KlotskiGame)]
public sealed class KlotskiGameCtrl : UICtrlBase<KlotskiGameView>
{
    public override void OnOpen()
    {
        if (KlotskiMgr.Instance.ChesskeyValues.Count == 0) mView.KlotskiRefresh();
        else mView.Assignment();
        Listen(EventConst.KLOTSKIREFRESH, mView, nameof(KlotskiGameView.KlotskiRefresh));
        Listen(EventConst.ESCAPEFROM, mView, nameof(KlotskiGameView.EscapeFrom));
        ProcessCtrl.Instance.GoCoroutine("CoroutineCloseLoading", CloseLoading());
    }

    public override void Ask() => mView.WinAgain();

    static IEnumerator CloseLoading()
    {
        yield return null;
        CanvasView.Instance.CloseLoading();
    }
}
