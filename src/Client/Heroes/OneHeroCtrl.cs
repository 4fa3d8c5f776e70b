namespace Qingshi.Client.Heroes;

/// <summary>A screen about one hero: open it with his id. Until somebody was named it shows the first of the roster.</summary>
public abstract class OneHeroCtrl<T> : UICtrlBase<T> where T : UIViewBase
{
    int _named;

    protected int heroId => HeroMgr.GetSingleton() is var roster && roster.GetHeroData(_named) != null
        ? _named : (roster.UnLockHero.FirstOrDefault() ?? roster.Heros[0]).HeroId;

    public override void SetParameters(object?[] args)
    {
        if (args is [int id, ..]) _named = id;
    }
}
