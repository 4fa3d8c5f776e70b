using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Town;
using Qingshi.Client.Tutorial;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Server.Campaign;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tutorial;

/// <summary>How much the lessons ask of somebody who has a mind of his own.</summary>
public sealed class LessonTests
{
    const int HuaTuo = 11320, HuaXiong = 11490, Huangfu = 11300, GearAgain = 25, Spear = 31421;

    static GuideBehaviour Driver => GuideBehaviour.Instance;

    static Node? Target => Driver.Overlay?.Target;

    [Fact]
    public void After_two_fights_a_lesson_only_points_and_before_it_tells_who_clicks_beside_the_finger()
    {
        using var game = Pupil.Arrive();
        Pupil.Follow(game, () => Target?.Name == "folding_btn");
        game.Driver.Click(game.View<MainView>().knapsack_btn.Node);
        game.Read("先點手指指著的地方");
        game.Wait(3);
        game.Driver.Press(Key.Escape);
        game.Read("先點手指指著的地方");
        Assert.False(game.IsOpen(UIID.Bag));

        game.OnServer(player => Array.ForEach([10101, 10102], stage => player.Campaign().Stars[stage] = CampaignRules.MostStars));
        game.OnServer(player => player.Give(Huangfu + HeroRules.AsItem, 1));
        game.Restart();
        Pupil.Follow(game, () => Target?.Name == "embattle_btn");
        game.Click(game.View<MainView>().knapsack_btn);
        Assert.True(game.IsOpen(UIID.Bag));
        game.Driver.Press(Key.Escape);
        Pupil.Follow(game, () => Target?.Name == "OneKeyStub_btn");
        game.Driver.Press(Key.Escape);
        game.Until(() => Target?.Name == "embattle_btn");
    }

    [Theory, InlineData(HuaTuo, 22), InlineData(HuaXiong, 42)]
    public void Who_joins_first_is_dragged_to_the_place_that_suits_him_also_across_a_very_wide_window(int hero, int place)
    {
        using var game = Pupil.Arrive();
        game.OnServer(player => player.Campaign().Stars[10101] = CampaignRules.MostStars);
        game.OnServer(player => player.Give(hero + HeroRules.AsItem, 1));
        game.Restart();
        Display.Resize(2560, 720);
        Pupil.Follow(game, () => Driver.Overlay?.Goal != null, []);
        Pupil.Follow(game, () => Target?.Name == "StubCommit_btn", []);
        Assert.Equal(hero, game.View<StubView>().StubData[place]);
    }

    [Fact]
    public void Who_takes_his_heros_gear_off_again_isnt_told_to_put_it_on()
    {
        using var game = Pupil.Arrive(level: 3);
        game.OnServer(player =>
        {
            foreach (int stage in new[] { 10101, 10102, 10103 }) player.Campaign().Stars[stage] = CampaignRules.MostStars;
            player.Give(Huangfu + HeroRules.AsItem, 1);
            player.Give(Spear, 1);
        });
        game.Restart();
        var hero = HeroMgr.Instance.GetHeroData(Huangfu)!;
        OneKey.Dress(hero);
        game.Until(() => OneKey.WhyNotUndress(hero) == null);
        game.Restart();
        OneKey.Undress(HeroMgr.Instance.GetHeroData(Huangfu)!);
        game.Restart();
        Assert.DoesNotContain(GearAgain, Driver.Pending);
    }
}
