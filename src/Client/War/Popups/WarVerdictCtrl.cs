namespace Qingshi.Client.War;

/// <summary>How a battle ended. The kills and the score lie over it as a screen of their own, and go with it.</summary>
public abstract class WarVerdictCtrl<TView, TArguments>(UIID id, bool isVictory) : UICtrlBase<TView, TArguments>(default(TArguments)!)
    where TView : UIViewBase
{
    const int Victory = 100100, Defeat = 100101;

    protected abstract Button CloseButton { get; }

    public override void OnOpen()
    {
        CloseButton.Closes(id);
        SoundMgr.Instance.PlaySound(isVictory ? Victory : Defeat);
    }

    public override void OnClose() => UIFace.GetSingleton().Close(UIID.WarFightResult);
}
