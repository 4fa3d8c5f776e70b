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
    ClickHandler? cancel, ok, _unanswered;
    bool isRepeat, executeCancel;

    /// <summary>
    /// Asks; a handler that is missing just closes the box. Whoever closes it by other means refuses, so <paramref name="cancel"/>
    /// must lose nothing; see <see cref="AskWhich"/>.
    /// </summary>
    public static void Ask(int tip, ClickHandler? ok, ClickHandler? cancel = null, params object?[] values)
    {
        if (UIFace.GetSingleton().Open(UIID.Tip, [tip, .. values]) is TipCtrl box) box.SetHandler(ok, cancel);
    }

    /// <summary>Asks a leaving player for one of two deeds. Whoever closes the box does neither, and stays where he is.</summary>
    public static void AskWhich(int tip, ClickHandler right, ClickHandler left)
    {
        var face = UIFace.GetSingleton();
        if (face.Open(UIID.Tip, tip) is not TipCtrl box) return;
        box.SetHandler(right, left);
        box._unanswered = face.Stay;
    }

    /// <summary>Asks only as long as there is something to decide; then the box goes by itself.</summary>
    public static void AskWhile(Func<bool> holds, int tip, ClickHandler ok, params object?[] values)
    {
        Ask(tip, ok, null, values);
        if (UIFace.GetSingleton().GetCtrl(UIID.Tip)?.GetView() is TipView box) box.Holds = holds;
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

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.Tip);
        mView.left_btn.Clicked = () => Click(cancel);
        mView.right_btn.Clicked = () => Click(ok);
    }

    public override void OnOpen()
    {
        isRepeat = false;
        mView.StandOn(mView.config.Layer);
        Show();
    }

    /// <summary>The answer to one question may be the next.</summary>
    public override bool TakesOver => true;

    public override void OnRepeat()
    {
        isRepeat = true;
        Show();
    }

    public void SetHandler(ClickHandler? ok, ClickHandler? cancel) =>
        (this.ok, this.cancel, _unanswered, executeCancel) = (ok, cancel, cancel, true);

    void Show() => mView.Show(JsonMgr.GetSingleton().GetTipByID(tipID), tipID, format);

    // A handler may ask the next question: the box then stays.
    void Click(ClickHandler? handler)
    {
        isRepeat = executeCancel = false;
        if (handler != null) Guarded.Call(() => handler());
        if (!isRepeat) UIFace.GetSingleton().Close(UIID.Tip);
    }

    public override void OnClose()
    {
        tipID = 0;
        if (!executeCancel) return;
        executeCancel = false;
        _unanswered?.Invoke();
    }
}
