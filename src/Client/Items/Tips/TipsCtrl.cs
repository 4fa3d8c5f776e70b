using System.Numerics;

namespace Qingshi.Client.Items;

/// <summary>The layer of the panels that <see cref="TipsMgr"/> opens.</summary>
[Screen(UIID.Tips)]
public sealed class TipsCtrl : UICtrlBase<TipsView>
{
    public override void OnOpen()
    {
        Listen(EventConst.ONOPENTIPS, nameof(OnOpenTips));
        Listen(EventConst.ONCLOSETIPS, nameof(OnCloseTips));
    }

    public void OnOpenTips(TipsType type, object data, Vector2 pos, Alignment align, Vector2 offset, object?[] extra) =>
        mView.OpenTip(type, data, pos, align, offset, extra);

    public void OnCloseTips() => mView.CloseTip();
}
