namespace Qingshi.Client.Heroes;

/// <summary>The tavern, where heroes are recruited by lot.</summary>
[Screen(UIID.Recruiting)]
public sealed class RecruitingCtrl : UICtrlBase<RecruitingView>
{
    int _musicBefore;

    public override void OnInit()
    {
        mView.HeroInit();
        mView.probability_btn.Clicked = ShowAllHeros;
    }

    static void ShowAllHeros() => UIFace.GetSingleton().Open(UIID.RecruitingProbability);

    public override void OnOpen() => _musicBefore = SceneMgr.Instance.ChangeMusic(SceneMgr.FeastMusic);

    public override void OnClose() => SceneMgr.Instance.ChangeMusic(_musicBefore);
}
