namespace Qingshi.Client.Heroes;

/// <summary>Everything about one hero.</summary>
[Screen(UIID.HeroDetail)]
public sealed class HeroDetail : UICtrlBase<HeroDetailView, (int heroID, EHEROSHOWTYPE type)>
{
    public static void Open(int hero, EHEROSHOWTYPE tab = EHEROSHOWTYPE.Card) => Open(UIID.HeroDetail, (hero, tab));

    public override void OnOpen()
    {
        Listen(EventConst.LIVERELATION, mView, nameof(mView.LiveRelation));
        mView.Open(HeroMgr.Instance.NamedOrFirst(Arguments.heroID), Arguments.type, move: true);
    }

    public override void OnClose() => Arguments = (Arguments.heroID, EHEROSHOWTYPE.Card);
}
