using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// The tabs with the hero's card and with his story.
partial class HeroDetailView
{
    static readonly string[] s_classes = ["猛將", "鐵衛", "神射", "輔臣", "謀士"];

    RowPool<HeroDetaiAttr> _attributes = null!;

    void CreateCard()
    {
        _attributes = new(attribute);
        praticle_img.Colour = Palette.BrightGold;
        StarUp_btn.Clicked = () => StarUpCtrl.Open(heroID);
        wakeup_btn.Hindrance = $"覺醒還沒有開啟，{UIFace.Coming}。";
    }

    void ShowCard()
    {
        if (isOnlyShow) card.Show(Hero.JsonData);
        else card.Show(Hero);
        (piece_go.Active, class_txt.Node.Active) = (!isOnlyShow, isOnlyShow);
        string standing = HeroMgr.Instance.GetHeroData(heroID) switch
        {
            { UnLock: true } => "已在帳下效力",
            { MayJoin: false } => HeroData.Foreign,
            _ => $"集齊 {Hero.UnLockPiece} 枚碎片可招募",
        };
        class_txt.Text = $"{s_classes[Hero.JsonData.type - (int)HeroType.Warrior]}，{standing}";
        wakeup_btn.Node.Active = Hero.Star == HeroMgr.MaxHeroStar;
        UpPiece();
    }

    public void UpPiece()
    {
        bool isTop = Hero.Star >= HeroMgr.MaxHeroStar;
        (Piece_img.Share, Num_txt.Text) = isTop ? (1, "已達最高星級")
            : ((float)Hero.Piece / Hero.StarUpPiece, $"{Hero.Piece}/{Hero.StarUpPiece}");
        StarUp_btn.Hindrance = _whyIdle ?? (isTop ? HeroRules.NoMoreStars : null);
        praticle_img.Node.Active = StarUp_btn.Usable && Hero.Piece >= Hero.StarUpPiece;
    }

    void ShowDetail()
    {
        string[] story = Hero.JsonData.desc.Split('#');
        (HeroName_txt.Text, bio_txt.Text) = ($"{Hero.JsonData.name}小傳", story[0]);
        motto_txt.Text = story.Length > 1 ? $"「{story[1]}」" : "";
        var attributes = isOnlyShow ? Hero.HeroAttr(isOnlyShow: true) : Hero.AttrDic;
        (Tongshuai_txt.Text, Wuli_txt.Text, Zhili_txt.Text) = (Rounded(Attr.LeadPower), Rounded(Attr.Power), Rounded(Attr.Strategy));
        _attributes.Show(HeroDetaiAttr.Listed(attributes), (row, entry) => row.AttrTxet(entry.Key, entry.Value));

        string Rounded(Attr attr) => $"{MathF.Round(attributes.Of(attr)):0}";
    }
}
