namespace Qingshi.Client.Heroes;

public sealed class HeroUpgradeView : HeroUpgradeViewBase
{
    public override void OnCreate()
    {
        rays_img.Colour = Palette.GoldLight;
        close_btn.Closes(UIID.HeroUpgrade);
    }

    public void StarUpSuccess(int heroId)
    {
        if (HeroMgr.Instance.GetHeroData(heroId) is not { } hero) return;
        stars.Show(hero, won: true);
        this.Tweened(.5, share => stars.rightstar_obj.Scale = new(2 - share), Ease.Overshoot);
    }
}
