using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Payments;

public sealed class BuyHeroView : BuyHeroViewBase
{
    const int heroId = 11350;

    public override void OnCreate()
    {
        var hero = JsonMgr.GetSingleton().GetHeroByID(heroId)!;
        hero_obj.Get<FigureStand>()!.Show(Cast.Find(heroId));
        words_txt.Text = $"任意儲值一次，{hero.name}即刻來投";
        ShowHeroSkill(hero.skills);
        GetItem();
        (close_btn.Clicked, buy_btn.Clicked) = (Close, Buy);
    }

    /// <summary>The first is her plain attack.</summary>
    void ShowHeroSkill(int[] skills) =>
        new RowPool<BuyHeroSkillView>(_skillIcon).Show(skills.Skip(1), (icon, skill) => icon.SetSkill(skill));

    void GetItem() =>
        award.Show(JsonMgr.GetSingleton().GetFirst(ShopRules.FirstOffer)!.award.Select(gift => new ItemData(gift.item, gift.num)));

    static void Close() => UIFace.GetSingleton().Close(UIID.BuyHero);

    static void Buy()
    {
        Close();
        UIFace.GetSingleton().Open(UIID.Recharge);
    }
}

/// <summary>A skill, which tells what it does while it is pressed.</summary>
public sealed class BuyHeroSkillView : BuyHeroSkillViewBase
{
    const float TipGap = 60;

    int skillID;

    public void SetSkill(int id)
    {
        skillID = id;
        skill_img.Show(id);
        var listener = EventListener.Get(this);
        (listener.PointerDown, listener.PointerUp) = (_ => OpenTip(), _ => TipsMgr.CloseTip());
    }

    void OpenTip() => TipsMgr.OpenSimpleTip(new(Node.WorldPosition.X, Node.WorldPosition.Y), skillID, Alignment.RM, new(TipGap, 0));
}
