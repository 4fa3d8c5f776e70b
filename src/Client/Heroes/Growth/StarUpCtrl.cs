namespace Qingshi.Client.Heroes;

/// <summary>What a hero's next star brings and costs.</summary>
[Screen(UIID.HeroStarUp)]
public sealed class StarUpCtrl : UICtrlBase<StarUpView, int>
{
    int heroId => HeroMgr.Instance.NamedOrFirst(Arguments);

    public static void Open(int hero) => Open(UIID.HeroStarUp, hero);

    public override void OnOpen()
    {
        Listen(EventConst.NEXTSTARFIGHT, mView, nameof(mView.UpFighting));
        mView.Open(heroId);
    }

    public override void Ask() => HeroModule.GetSiongleton().OnOpenStarUp(heroId);
}
