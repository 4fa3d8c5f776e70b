using Qingshi.Art.Figures;
using Qingshi.Tables;

namespace Qingshi.Client.Shop;

/// <summary>What the first recharge brings.</summary>
[Screen(UIID.BuyHero)]
public sealed class BuyHeroCtrl : UICtrlBase<BuyHeroView>;

public sealed class BuyHeroView : BuyHeroViewBase
{
    const int heroId = 11350, FirstOffer = 11000;

    public override void OnCreate()
    {
        var (tables, face) = (JsonMgr.GetSingleton(), UIFace.GetSingleton());
        var hero = tables.GetHeroByID(heroId)!;
        hero_obj.Get<FigureStand>()!.Show(Cast.Find(heroId));
        words_txt.Text = $"任意儲值一次，{hero.name}即刻來投";
        new RowPool<BuyHeroSkillView>(skillIcon).Show(hero.skills.Skip(1), (icon, skill) => icon.SetSkill(skill));
        award.Show(tables.GetFirst(FirstOffer)!.award.Select(gift => new ItemData(gift.item, gift.num)));
        close_btn.Clicked = () => face.Close(UIID.BuyHero);
        buy_btn.Clicked = () =>
        {
            face.Close(UIID.BuyHero);
            face.Open(UIID.Recharge);
        };
    }
}

/// <summary>A skill, which tells what it does while it is pressed.</summary>
public sealed class BuyHeroSkillView : BuyHeroSkillViewBase
{
    public void SetSkill(int skillID)
    {
        skill_img.Sprite = ResourceMgr.Instance.LoadSprite(skillID);
        var listener = EventListener.Get(this);
        listener.PointerDown = _ => TipsMgr.OpenSimpleTip(new(Node.WorldPosition.X, Node.WorldPosition.Y), skillID, Alignment.RM, new(60, 0));
        listener.PointerUp = _ => TipsMgr.CloseTip();
    }
}
