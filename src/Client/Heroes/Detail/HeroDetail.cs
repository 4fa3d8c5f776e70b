namespace Qingshi.Client.Heroes;

/// <summary>Everything about one hero: open it with his id and, if it isn't his card, the tab.</summary>
[Screen(UIID.HeroDetail)]
public sealed class HeroDetail : OneHeroCtrl<HeroDetailView>
{
    EHEROSHOWTYPE type;

    public override void SetParameters(object?[] args)
    {
        base.SetParameters(args);
        if (args is [_, EHEROSHOWTYPE tab, ..]) type = tab;
    }

    public override void OnOpen()
    {
        mView.RegisteEvent();
        mView.Open(heroId, type, move: true);
    }

    /// <summary>Another screen that lay over it leads here, perhaps to somebody else.</summary>
    public override void OnRepeat() => mView.Open(heroId, type, move: true);

    public override void OnClose()
    {
        type = EHEROSHOWTYPE.Card;
        // The list below shows his gear and his power.
        ZEventSystem.Dispatch(EventConst.HEROINFOCHANGE);
    }
}
