using Qingshi.Client.Heroes;
using Qingshi.Client.Tutorial;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tutorial;

public sealed class FreeHandTests
{
    const int HuaTuo = 11320, Huangfu = 11300, FirstLevel = 22, ChoiceOfHero = 222;

    static PlayWorld BeforeHisHero()
    {
        var game = Pupil.Arrive(level: 3);
        game.OnServer(player => Array.ForEach([10101, 10102], stage => player.Campaign().Stars[stage] = CampaignRules.MostStars));
        game.OnServer(player => Array.ForEach([HuaTuo, Huangfu], hero => player.Give(hero + HeroRules.AsItem, 1)));
        game.OnServer(player => player.Give((int)ItemID.ExpPool, 5000));
        game.Restart();
        Pupil.Follow(game, () => GuideBehaviour.Instance.Overlay is { guideId: ChoiceOfHero, Target: not null });
        return game;
    }

    [Fact]
    public void The_list_scrolls_while_the_finger_only_points()
    {
        using var game = BeforeHisHero();
        var list = game.View<HeroView>().Node.GetAll<ScrollView>().First(found => found.Running);
        for (int i = 0; i < 12; i++)
        {
            game.Driver.Wheel(list.Node, -1);
            game.Wait(.1);
        }
        Assert.InRange(list.Share.Y, 0, .9); // 0.74 without the finger
    }

    [Fact]
    public void Who_looks_at_another_class_first_keeps_his_lesson()
    {
        using var game = BeforeHisHero();
        game.Click("謀士");
        game.Wait(4);
        game.Restart();
        game.Wait(1);
        Assert.True(GuideBehaviour.Instance.Pending.Contains(FirstLevel) || GuideBehaviour.Instance.Overlay is { guideId: 221 });
    }
}
