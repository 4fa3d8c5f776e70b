using Qingshi.Tables;

namespace Qingshi.Client.UI;

public delegate void ClickHandler();

/// <summary>
/// The question with two buttons that the whole game asks with: open it with the number of the text and the values for its
/// places, then say what the buttons do.
/// </summary>
[Screen(UIID.Tip)]
public sealed class TipCtrl : UICtrlBase<TipView>
{
    int tipID;
    object?[] format = [];
    ClickHandler? cancel, ok;
    bool isRepeat, executeCancel;

    /// <summary>Asks; a handler that is missing just closes the box.</summary>
    public static void Ask(int tip, ClickHandler? ok, ClickHandler? cancel = null, params object?[] values)
    {
        if (UIFace.GetSingleton().Open(UIID.Tip, [tip, .. values]) is TipCtrl box) box.SetHandler(ok, cancel);
    }

    /// <summary>Asks in front of everything, also of the boxes that belong to no screen.</summary>
    public static void AskOverAll(int tip, ClickHandler ok)
    {
        Ask(tip, ok);
        (UIFace.GetSingleton().GetCtrl(UIID.Tip)?.GetView() as TipView)?.StandOn(CanvasLayer.Guide);
    }

    /// <summary>A number alone keeps the values of the last opening.</summary>
    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) tipID = (int)args[0]!;
        if (args.Length > 1) format = args[1..];
    }

    public override void OnOpen()
    {
        isRepeat = false;
        mView.StandOn(mView.config.Layer);
        Show();
        mView.left_btn.Clicked = () => Click(cancel);
        mView.right_btn.Clicked = () => Click(ok);
    }

    /// <summary>The answer to one question may be the next.</summary>
    public override bool TakesOver => true;

    public override void OnRepeat()
    {
        isRepeat = true;
        Show();
    }

    public void SetHandler(ClickHandler? ok, ClickHandler? cancel) => (this.ok, this.cancel, executeCancel) = (ok, cancel, true);

    void Show() => mView.Show(JsonMgr.GetSingleton().GetTipByID(tipID), tipID, format);

    // A handler may ask the next question: the box then stays.
    void Click(ClickHandler? handler)
    {
        isRepeat = executeCancel = false;
        if (handler != null) Guarded.Call(() => handler());
        if (!isRepeat) UIFace.GetSingleton().Close(UIID.Tip);
    }

    /// <summary>Closed by other means than its buttons, it was refused.</summary>
    public override void OnClose()
    {
        tipID = 0;
        if (!executeCancel || cancel == null) return;
        executeCancel = false;
        cancel();
    }
}
