using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>What comes while another page lies over the heroes' screens, or while nobody looks, is seen all the same.</summary>
public sealed class NewsTests
{
    const int GongsunZan = 11340, LiuBei = 11310, GuanYu = 11370, ZhangFei = 11400, LuBu = 11870;

    static Goods Whole(int hero) => (hero + HeroRules.AsItem, 1);

    [Fact]
    public void A_hero_pieces_and_souls_that_were_won_on_a_page_above_are_there_below()
    {
        using var game = PlayWorld.InCity(level: 10, (GongsunZan, 50));
        game.Click(game.View<MainView>().Hero_btn);
        var list = game.View<HeroView>();
        game.Click(Card(GongsunZan));
        var details = game.View<HeroDetailView>();
        game.Click(details.StarUp_btn);
        var starUp = game.View<StarUpView>();
        int souls = ItemMgr.Instance.GetItemNum(HeroRules.StarItem);

        UIFace.GetSingleton().Open(UIID.Bag);
        game.OnServer(player =>
        {
            foreach (var (item, count) in (Goods[])[Whole(GuanYu), (LuBu, 7), (HeroRules.StarItem, 5)]) player.Give(item, count);
        });
        game.Wait(.2);
        UIFace.GetSingleton().Close(UIID.Bag);
        game.Wait(.1);
        Assert.StartsWith($"{souls + 5}/", starUp.spendnum_txt.Text);
        game.Click("取消");
        Assert.NotNull(details.LeftContent_obj.Find($"{GuanYu}"));

        list.ScrollView_sr.Share = new(0, .5f);
        UIFace.GetSingleton().Close(UIID.HeroDetail);
        game.Wait(.2);
        Assert.Equal(.5f, list.ScrollView_sr.Share.Y, .05f);
        Assert.True(Card(GuanYu).Unlock_obj.Active);
        Assert.Contains(Card(GuanYu), list.showList.TakeWhile(card => card.IsOwned));
        Assert.StartsWith("7/", Card(LuBu).LockNum_txt.Text);

        HeroInfo Card(int hero) => list.showList.Single(card => card.HeroID == hero);
    }

    [Fact]
    public void Dots_light_by_souls_by_the_lords_level_and_by_that_of_a_hero()
    {
        using var game = PlayWorld.InCity(level: 7, (GongsunZan, 50), Whole(LiuBei), Whole(GuanYu), Whole(ZhangFei));
        Lights($"{HeroHead.DotOf(GongsunZan)}_herodetail", player => player.Give(HeroRules.StarItem, 100));
        Lights($"{HeroHead.DotOf(GuanYu)}_relation", player => SetLevel(player, 8));
        game.OnServer(player => SetLevel(player, 30));
        Lights("embattle_btn", player => Training.SetLevel(player, player.Hero(GongsunZan), 30));

        game.SwitchTo("司馬仲達");
        game.MustBeDark("embattle_btn");

        void Lights(string dot, Action<Qingshi.Server.Core.Player> cause)
        {
            game.MustBeDark(dot);
            game.OnServer(cause);
            game.MustBeLit(dot);
        }

        static void SetLevel(Qingshi.Server.Core.Player player, int level)
        {
            player.Role.Level = level;
            player.SendRecord();
        }
    }
}
