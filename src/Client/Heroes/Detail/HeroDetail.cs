namespace Qingshi.Client.Heroes;

/// <summary>Everything about one hero.</summary>
[Screen(UIID.HeroDetail)]
public sealed class HeroDetail : OneHeroCtrl<HeroDetailView>
{
    EHEROSHOWTYPE type;

    public static void Open(int hero, EHEROSHOWTYPE tab = EHEROSHOWTYPE.Card) =>
        UIFace.GetSingleton().Open(UIID.HeroDetail, hero, tab);

    public override void SetParameters(object?[] args)
    {
        base.SetParameters(args);
        if (args is [_, EHEROSHOWTYPE tab, ..]) type = tab;
    }

    public override void OnOpen()
    {
        Listen(EventConst.LIVERELATION, mView, nameof(mView.LiveRelation));
        mView.Open(heroId, type, move: true);
    }

    public override void OnClose() => type = EHEROSHOWTYPE.Card;
}
