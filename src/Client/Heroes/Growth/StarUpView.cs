using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class StarUpView : StarUpViewBase
{
    HeroData heroData = null!;

    int Souls => heroData.StarUpSouls;
    long Copper => (long)JsonMgr.GetSingleton().Number(HeroRules.StarPrice(heroData.Star));
    static long SoulsHeld => Holdings.Of(HeroRules.StarItem);

    public override void OnCreate()
    {
        StarUp_btn.Clicked = StarUp;
        Canel_btn.Clicked = Close;
        piece.itemlevelbg_btn.Clicked = () => ItemWays.Show(heroData.HeroId, heroData.StarUpPiece);
        spend.itemlevelbg_btn.Clicked = () => ItemWays.Show(HeroRules.StarItem, Souls);
    }

    public void Open(int heroId)
    {
        heroData = HeroMgr.Instance.GetHeroData(heroId)!;
        Fighting_txt.Text = "";
    }

    public override void Redraw() => UpView();

    public void UpView()
    {
        if (heroData.Star >= HeroMgr.MaxHeroStar)
        {
            NodeTree.AtFrameEnd(Close);
            return;
        }
        stars.Show(heroData, won: false);
        piece.SetInfo(heroData.HeroId, 1);
        spend.SetInfo(HeroRules.StarItem, 1);
        (pieceName_txt.Text, spendName_txt.Text) = (ItemData.ConfigOf(heroData.HeroId).name, ItemData.ConfigOf(HeroRules.StarItem).name);
        spend_obj.Active = Souls > 0;
        UpPiece();
    }

    public void UpFighting(int fighting) => Fighting_txt.Text = Util.Amount(fighting);

    public void UpPiece()
    {
        Count(Piece_txt, heroData.Piece, heroData.StarUpPiece);
        Count(spendnum_txt, SoulsHeld, Souls);
        StarUp_btn.Offer(null, new(heroData.HeroId, heroData.StarUpPiece), new(HeroRules.StarItem, Souls), Cost.Show(ItemID.Cash, Copper));
    }

    static void Count(Label text, long held, int needed) =>
        (text.Text, text.Style) = ($"{held}/{needed}", Styles.Text(held < needed ? "name unaffordable" : "name"));

    void StarUp()
    {
        HeroModule.GetSiongleton().OnHeroStarUp(heroData.HeroId);
        Close();
    }

    static void Close() => UIFace.GetSingleton().Close(UIID.HeroStarUp);
}
