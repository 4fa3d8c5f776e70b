using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tutorial;

/// <summary>How much the lessons ask of somebody who has a mind of his own.</summary>
public sealed class LessonTests
{
    const int HuaTuo = 11320, HuaXiong = 11490, Huangfu = 11300, GongsunZan = 11340, Spear = 31421;
    const int FirstSummon = 1, SecondPlace = 13, Entrance = 21, GearAgain = 25, ChoiceOfHero = 222;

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

    [Fact]
    public void Before_the_first_fight_a_newcomer_answers_his_friend_and_spars_with_him_and_the_lesson_waits()
    {
        using var game = Pupil.Arrive();
        var friend = game.Join("關雲長");
        Pupil.Follow(game, () => Target?.Name == "folding_btn");
        friend.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "來了嗎" }, (int)ChatType.Chat, param2: (int)Role.Instance.RoleId);
        var chat = game.OpenChat();
        game.Click("最近");
        game.Click(chat.Partners.Single());
        game.Type(chat.InputField_input, "來了");
        game.Click("發送");
        Assert.Equal("來了", friend.Receive<chatItem>(MsgId.SCMD_ROLE_CHAT).Texts[0].Content);
        game.Driver.Press(Key.Escape);
        game.Until(() => Target?.Name == "folding_btn");
        game.Driver.Click(game.View<MainView>().knapsack_btn.Node);
        game.Read("先點手指指著的地方");

        game.OpenChat();
        game.Click(chat.Partners.Single().Portrait);
        game.Click("切磋");
        game.WaitForScene(Scene.Game);
        game.LeaveFight();
        UIFace.GetSingleton().GoHome();
        game.Until(() => Target?.Name == "folding_btn");
    }

    [Fact]
    public void While_the_finger_only_points_the_list_scrolls_and_other_classes_may_be_looked_at()
    {
        using var game = Pupil.Arrive(level: 3);
        game.OnServer(player => Array.ForEach([10101, 10102], stage => player.Campaign().Stars[stage] = CampaignRules.MostStars));
        game.OnServer(player => Array.ForEach([HuaTuo, Huangfu], hero => player.Give(hero + HeroRules.AsItem, 1)));
        game.OnServer(player => player.Give(ItemID.ExpPool, 5000));
        game.Restart();
        Pupil.Follow(game, () => IsAtHisHero());
        var list = game.View<HeroView>().ScrollView_sr;
        for (int i = 0; i < 12; i++)
        {
            game.Driver.Wheel(list.Node, -1);
            game.Wait(.1);
        }
        Assert.InRange(list.Share.Y, 0, .9);
        LookAway();

        // The list still shows that class when he comes again.
        UIFace.GetSingleton().GoHome();
        Pupil.Follow(game, () => game.IsOpen(UIID.Hero));
        LookAway();

        bool IsAtHisHero() => Driver.Overlay is { guideId: ChoiceOfHero, Target: not null };

        void LookAway()
        {
            game.Click("謀士");
            game.Wait(4);
            Assert.False(IsAtHisHero());
            game.Click("全部");
            game.Until(IsAtHisHero);
        }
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
    public void Who_joins_tells_his_story_once_and_to_the_end_however_often_his_lesson_is_left()
    {
        using var game = Pupil.Arrive(level: 3);
        game.OnServer(player => Array.ForEach([10101, 10102], stage => player.Campaign().Stars[stage] = CampaignRules.MostStars));
        game.OnServer(player => Array.ForEach([HuaTuo, Huangfu], hero => player.Give(hero + HeroRules.AsItem, 1)));
        game.Restart();
        game.ReadDialogue("皇甫嵩。火攻的人");
        game.Restart();
        game.ReadDialogue("皇甫嵩。火攻的人");
        Pupil.Follow(game, () => Target?.Name == "embattle_btn");
        game.Click(game.View<MainView>().knapsack_btn);
        game.Restart();
        game.Until(() =>
        {
            Assert.False(game.IsOpen(UIID.Dialog) || game.IsOpen(UIID.ShowHero));
            return Target?.Name == "embattle_btn";
        });

        // His lesson is his alone: it is over when he has a place, though another has none, and stays so when he loses it.
        Save(game, GongsunZan, Huangfu);
        game.Restart();
        Save(game, GongsunZan);
        game.Restart();
        Assert.DoesNotContain(Entrance, Driver.Pending);
    }

    [Theory, InlineData(FirstSummon, 11), InlineData(SecondPlace, 131)]
    public void Who_is_quicker_than_the_finger_hears_nothing_of_what_he_has_done(int lesson, int step)
    {
        using var game = Pupil.Arrive();
        game.OnServer(player => player.Campaign().Stars[10101] = CampaignRules.MostStars);
        game.OnServer(player => player.Give(lesson == FirstSummon ? HuaTuo : HuaTuo + HeroRules.AsItem, lesson == FirstSummon ? 20 : 1));
        game.Restart();
        game.Until(() => Driver.Overlay?.guideId == step);
        Assert.False(game.IsOpen(UIID.Dialog));
        if (lesson == FirstSummon)
        {
            HeroModule.GetSiongleton().OnUnLockHero(HuaTuo);
            game.Click("確定");
        }
        else Save(game, GongsunZan, HuaTuo);
        game.Until(() =>
        {
            Assert.False(Driver.Overlay?.guideId == step && (Target != null || game.IsOpen(UIID.Dialog)));
            return Driver.Overlay is { } next && next.guideId != step;
        });
        Assert.DoesNotContain(lesson, Driver.Pending);
    }

    static void Save(PlayWorld game, params int[] heroes)
    {
        var lineUp = FormationRules.FirstPlaces.Zip(heroes).ToArray();
        Client.GetSiongleton().Send(MsgId.CCMD_SAVE_FORMATION, StubModule.Describe(StubType.PVE, lineUp), param1: Role.Instance.RoleId);
        StubModule.Store(StubType.PVE, lineUp);
        game.Wait(.1);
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
