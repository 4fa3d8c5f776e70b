using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Tower;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using static Qingshi.Client.Tests.Trial;

namespace Qingshi.Client.Tests.Tower;

public sealed class TowerTests
{
    static ExperienceMgr Tower => ExperienceMgr.Instance;

    [Fact]
    public void A_tier_is_won_once_and_swept_once_a_day()
    {
        using var game = WithTeam();
        long medals = Holdings.Of(ItemID.Medal);
        game.Visit(UIID.Divination);
        UIFace.GetSingleton().GoHome();
        game.Visit(UIID.Tower);
        game.Click("掃蕩", afterwards: "先打贏一層");
        Fight(game, () => game.Click(game.View<ExperienceView>().challenge_obj));
        Send(game, MsgId.CCMD_TOWER_CHALLENGE_END, new TierList { Level = 1 }, 1, ExperienceMgr.Instance.examine, NotGranted);
        Assert.Equal(medals + 6, Holdings.Of(ItemID.Medal));
        Leave(game, UIID.Tower);
        Assert.Equal("第 2 層", game.View<ExperienceView>().tiernum_txt.Text);
        for (int tier = 2; tier <= 3; tier++)
        {
            Fight(game, () => game.Click(game.View<ExperienceView>().challenge_obj));
            Leave(game, UIID.Tower);
        }
        game.Click(game.View<NavigationView>().exit_btn);
        game.Click(game.View<MainFunctionView>().Node.GetAll<buttView>().Single(way => way.Running && way.FaceID == UIID.Tower));

        game.Restart();
        game.Visit(UIID.Tower);
        Assert.Equal(4, ExperienceMgr.Instance.NowTierNum);
        long copper = Holdings.Of(ItemID.Cash);
        game.Click("掃蕩");
        game.Click(game.View<TipView>().right_btn);
        game.Click(game.View<SweepView>().Quit_btn);
        game.TakeReward();
        Assert.True(Holdings.Of(ItemID.Cash) > copper);
        Send(game, MsgId.CCMD_TOWER_SWEEP, refused: "今日已經掃蕩過了");
    }

    [Fact]
    public void The_tower_slides_up_at_every_fifth_tier_and_ends_at_its_summit()
    {
        using var game = WithTeam(heroLevel: 100);
        var view = Reach(game, tier: 4);
        Assert.Equal([2, 3, 4, 5, 6, 7, 8], Drawn(view));
        view = Climb(game);
        Assert.Equal([2, 3, 4, 5, 6, 7, 8, 9, 10], Drawn(view));
        float height = view.parent_rect.Box.Position.Y;
        game.Until(() => !Tower.isSliding);
        Assert.True(view.parent_rect.Box.Position.Y < height && view.experienceBJ_img.Node.Box.Position.Y < 0);
        Assert.Equal([true, true, true, false], view.towerViews.Take(4).Select(piece => piece.lamplight_obj.Active));

        view = Climb(game);
        Assert.Equal((6, false, 4), (Tower.NowTierNum, Tower.isSliding, Drawn(view)[0]));
        Climb(game);
        view = Reach(game, tier: 9);
        Assert.Equal([4, 5, 6, 7, 8, 9, 10], Drawn(view));
        Assert.Equal(Enumerable.Range(4, 12), Drawn(Climb(game)));
        game.Until(() => !Tower.isSliding);
        Reach(game, tier: 7);
        game.Restart();
        game.Visit(UIID.Tower);
        Assert.Equal([4, 5, 6, 7, 8, 9, 10], Drawn(game.View<ExperienceView>()));

        view = Reach(game, ExperienceMgr.MaxTierNum + 1);
        game.Read("已登絕頂");
        Assert.Equal(PlayWorld.Name, view.towerViews.Single(piece => piece.isTheTop).holder_txt.Text);
        Assert.Equal(20422, view.GetBJImgID().Lower);
        Send(game, MsgId.CCMD_TOWER_CHALLENGE, refused: "頂層");
    }

    [Theory]
    [InlineData(6, true, 5)] // signing in above a group's last tier begins a new window
    [InlineData(7, true, 4)]
    [InlineData(6, false, 4)]
    [InlineData(10, false, 9)]
    [InlineData(60, false, 59)] // a window without the player's tier is of no use
    public void The_window_that_the_server_kept_holds_within_a_group(int tier, bool isFirstRecord, int lowest)
    {
        using var game = PlayWorld.InCity();
        Tower.Clear();
        if (!isFirstRecord) Tower.Init(new() { Level = 2 });
        Tower.Init(new() { Level = tier, Datas = { 9, 8, 7, 6, 5, 4 } });
        Assert.Equal(Enumerable.Range(lowest, 6).Reverse(), Tower.GetTowerID(tier));
    }

    static int[] Drawn(ExperienceView view) => [.. view.towerViews.Select(piece => piece.TierNum)];

    static ExperienceView Reach(PlayWorld game, int tier)
    {
        game.OnServer(player => player.Part<Server.Tower.BeaconTower.State>().Cleared = tier - 1);
        game.Restart();
        game.Visit(UIID.Tower);
        return game.View<ExperienceView>();
    }

    static ExperienceView Climb(PlayWorld game)
    {
        Fight(game, () => game.Click(game.View<ExperienceView>().challenge_obj));
        Leave(game, UIID.Tower);
        return game.View<ExperienceView>();
    }
}
