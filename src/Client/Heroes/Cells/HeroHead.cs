namespace Qingshi.Client.Heroes;

/// <summary>A hero's head with his name.</summary>
public sealed class HeroHead : HeroHeadBase
{
    /// <summary>The red dot that stands for an owned hero's next star and his bonds.</summary>
    public static string DotOf(int hero) => $"Hero_btn_HeroInfo{hero}_HeroHead";

    public void Show(HeroData hero)
    {
        (Node.Name, name_txt.Text) = ($"{hero.HeroId}", hero.JsonData.name);
        head.SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, hero.Level);
    }

    /// <summary>As one of a list to choose from, with his red dot.</summary>
    public void Offer(HeroData hero, bool isChosen, Action<HeroData> clicked)
    {
        Show(hero);
        name_txt.Style = Styles.Text(isChosen ? "name lacquer 24 chosen centred" : "name lacquer 24 centred");
        head.SetSelect(isChosen);
        head.Button.Clicked = () => clicked(hero);
        head.notify_trf.Active = hero.UnLock;
        if (hero.UnLock) NotifyMgr.Instance.CreateNotify(DotOf(hero.HeroId), head.notify_trf, default);
    }

    /// <summary>Writes another level than the one he has.</summary>
    public void SetLv(int lv) => head.Level_txt.Text = $"{lv}";
}
