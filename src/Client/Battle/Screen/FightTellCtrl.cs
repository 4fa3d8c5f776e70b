namespace Qingshi.Client.Battle;

/// <summary>Explains the orders of a fight, which waits meanwhile.</summary>
[Screen(UIID.FightTell)]
public sealed class FightTellCtrl : UICtrlBase<FightTellView>
{
    public override void OnOpen()
    {
        Fights.Instance.Logic.FightPause = true;
        EventListener.Get(mView.tell_img).OnClick = _ => UIFace.GetSingleton().Close(UIID.FightTell);
    }

    public override void OnClose() => Fights.Instance.Logic.FightPause = false;
}
