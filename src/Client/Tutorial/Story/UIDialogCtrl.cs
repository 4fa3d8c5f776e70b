namespace Qingshi.Client.Tutorial;

/// <summary>The box in which the people of the story talk. Its events tell whoever opened it when it has gone.</summary>
[Screen(UIID.Dialog)]
public sealed class UIDialogCtrl : UICtrlBase<UIDialogView, int>
{
    int id => Arguments;

    public static void Open(int dialogue) => Open(UIID.Dialog, dialogue);

    public override void SetParameters(object?[] args)
    {
        if (args.Length == 0) Log.Error("UIDialog need dialog id");
        base.SetParameters(args);
    }

    public override void OnInit() => mView.click_btn.Clicked = ClickDialog;

    public override void OnOpen()
    {
        EDebug.Log("对话打开————————");
        Focus.Set(null); // the keys are the dialogue's now
        ZEventSystem.Dispatch(EventConst.ONSHOWDIALOG, true);
        CanvasView.Instance.IsTalking = true;
        // What nobody can read must not stand in the way.
        if (!mView.SetDialogData(id)) mView.After(0, () => UIFace.GetSingleton().Close(UIID.Dialog));
    }

    public void ClickDialog() => mView.ClickDialog();

    public override void OnClose()
    {
        EDebug.Log("对话关闭————————");
        CanvasView.Instance.IsTalking = false;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        ZEventSystem.Dispatch(EventConst.ONSHOWDIALOG, false);
        ZEventSystem.Dispatch(EventConst.CLOSEDIALOGUE, id);
    }
}
