namespace Qingshi.Client.Heroes;

/// <summary>Raises a hero's level from the pool of experience.</summary>
[Screen(UIID.ExpPool)]
public sealed class ExppoolCtrl : UICtrlBase<ExpPoolView, int>
{
    int heroId => HeroMgr.Instance.NamedOrFirst(Arguments);

    public static void Open(int hero) => Open(UIID.ExpPool, hero);

    public override void OnOpen() => mView.Open(heroId);

    public override void OnClose() => mView.Release();
}
