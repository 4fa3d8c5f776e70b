using Qingshi.Tables;

namespace Qingshi.Client.UI;

public delegate void ClickHandler();

/// <summary>
/// The question with two buttons that the whole game asks with: open it with the number of the text and the values for its
/// places, then say what the buttons do.
/// </summary>
[Screen(UIID.Tip)]
public sealed class TipCtrl() : UICtrlBase<TipView, int>(0)
{
    object?[] format = [];
    ClickHandler? cancel, ok, _unanswered;
    bool isAsking, executeCancel;

    int tipID => Arguments;

    /// <summary>
    /// Asks; a handler that is missing just closes the box. Whoever closes it by other means refuses, so <paramref name="cancel"/>
    /// must lose nothing; see <see cref="AskWhich"/>. The box closes with the screen over which it was opened, just before it.
    /// </summary>
    public static void Ask(int tip, ClickHandler? ok, ClickHandler? cancel = null, params object?[] values) =>
        Open(tip, ok, cancel, values);

    /// <summary>Asks a leaving player for one of two deeds. Whoever closes the box does neither, and stays where he is.</summary>
    public static void AskWhich(int tip, ClickHandler right, ClickHandler left) =>
        Open(tip, right, left)._unanswered = UIFace.GetSingleton().Stay;

    /// <summary>Asks only as long as there is something to decide; then the box goes by itself.</summary>
    public static void AskWhile(Func<bool> holds, int tip, ClickHandler ok, params object?[] values) =>
        Open(tip, ok, null, values).mView.Holds = holds;

    /// <summary>Asks in front of everything, also of the boxes that belong to no screen.</summary>
    public static void AskOverAll(int tip, ClickHandler ok)
    {
        var box = Open(tip, ok, null);
        box.Opened!.Asker = null;
        box.mView.StandOn(CanvasLayer.Guide);
    }

    static TipCtrl Open(int tip, ClickHandler? ok, ClickHandler? cancel, params object?[] values)
    {
        var face = UIFace.GetSingleton();
        var box = (TipCtrl)face.Open(UIID.Tip, [tip, .. values])!;
        box.Opened!.Asker = face.Top;
        box.SetHandler(ok, cancel);
        return box;
    }

    /// <summary>A number alone keeps the values of the last opening.</summary>
    public override void SetParameters(object?[] args)
    {
        base.SetParameters(args);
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
        mView.StandOn(mView.config.Layer);
        Show();
    }

    /// <summary>The answer to one question may be the next.</summary>
    public override bool TakesOver => true;

    public override void OnRepeat() => Show();

    public void SetHandler(ClickHandler? ok, ClickHandler? cancel) =>
        (this.ok, this.cancel, _unanswered, executeCancel) = (ok, cancel, cancel, true);

    void Show()
    {
        isAsking = true;
        mView.Show(JsonMgr.GetSingleton().GetTipByID(tipID), tipID, format);
    }

    // A handler may ask the next question: the box then stays.
    void Click(ClickHandler? handler)
    {
        isAsking = executeCancel = false;
        if (handler != null) Guarded.Call(() => handler());
        if (!isAsking) UIFace.GetSingleton().Close(UIID.Tip);
    }

    public override void OnClose()
    {
        mView.Holds = null;
        if (!executeCancel) return;
        executeCancel = false;
        _unanswered?.Invoke();
    }
}
