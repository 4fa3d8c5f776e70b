namespace Qingshi.Client.Heroes;

/// <summary>Raises a hero's level from the pool of experience.</summary>
[Screen(UIID.ExpPool)]
public sealed class ExppoolCtrl : OneHeroCtrl<ExpPoolView>
{
    public static void Open(int hero) => UIFace.GetSingleton().Open(UIID.ExpPool, hero);

    public override void OnOpen() => mView.Open(heroId);

    public override void OnClose() => mView.Release();
}
