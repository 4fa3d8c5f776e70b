namespace Qingshi.Client.Banquets;

/// <summary>The plum garden: the player before the pavilion, six tables, and sometimes a guest.</summary>
[Screen(UIID.Booze)]
public sealed class BoozeCtrl : UICtrlBase<BoozeView>
{
    int _musicBefore;

    public override void OnOpen()
    {
        Listen(EventConst.SETBOOZEVIEW, mView, nameof(BoozeView.SetBoozeView));
        _musicBefore = SceneMgr.Instance.ChangeMusic(SceneMgr.FeastMusic);
    }

    public override void Ask()
    {
        if (BoozeMgr.Instance.BoozeDatas.Count == 0) BoozeMgr.Instance.Send(BoozeType.Zero, 0, 0);
    }

    public override void OnClose() => SceneMgr.Instance.ChangeMusic(_musicBefore);
}
