using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Town;

/// <summary>The lord's own screens, with the real server behind them.</summary>
public sealed class LordTests
{
    const int Bamboo = 20601, Champion = 20609;

    static Role Me => Role.Instance;

    static MajestyView OpenLord(PlayWorld game)
    {
        game.Click(game.View<NavigationView>().HeadCase_img);
        return game.View<MajestyView>();
    }

    static void JumpTo(int level) =>
        Client.GetSiongleton().Send(MsgId.CCMD_GM_REQUEST, new gmCmd { Param1 = 1, Param2 = level }, (int)GMCommand.levelup);

    [Fact]
    public void A_frame_says_how_it_is_earned_and_can_be_worn_once_it_is()
    {
        using var game = PlayWorld.InCity(level: 19);
        game.Click(OpenLord(game).ChangeCircle_btn);
        game.Read("主公 20 級");
        game.Click(Frame(Bamboo));
        Assert.NotEqual(Bamboo, Me.HeadCaseId);
        game.Click(game.View<MajestyView>().Frame_btn);

        JumpTo(20);
        game.Click(game.View<TeamUpgradeView>().exit_btn);
        game.Click(game.View<MajestyView>().ChangeCircle_btn);
        game.Click(Frame(Bamboo));
        game.Restart();
        Assert.Equal(Bamboo, Me.HeadCaseId);

        // A rank is the better the lower it is.
        foreach (var (rank, earns) in new[] { (2, false), (1, true), (1, true) })
        {
            game.OnServer(player => player.Did(DeedKind.ArenaRankReached, rank));
            game.Wait(.1);
            Assert.Equal(earns, Me.CaseIdArray.Single(frame => frame.Id == Champion).Lock);
        }
        game.OnServer(player => Assert.Equal(2, player.Mails().Count(mail => mail.Type == (int)MailKind.Notice)));

        HeadFrameView Frame(int id) =>
            game.View<MajestyView>().Control_obj.GetAll<HeadFrameView>().Single(cell => cell.Node.Active && cell.Id == id);
    }

    [Fact]
    public void A_leap_of_levels_brings_the_stamina_that_its_popup_shows_and_leads_to_what_has_opened()
    {
        using var game = PlayWorld.InCity(level: 3);
        int before = Me.Power;
        JumpTo(12);
        game.Read("主公升級");
        var stamina = game.View<TeamUpgradeView>().curenergy;
        Assert.Equal(($"{before}", $"{Me.Power}"), (stamina.before_txt.Text, stamina.after_txt.Text));
        Assert.True(Me.Power > before);
        game.Read("14 級開啟");
        game.Click(game.View<TeamUpgradeView>().openfunc_obj["11/open_obj"]);
        game.Until(() => game.IsOpen(UIID.Arena));

        JumpTo(20);
        game.Read("主公升級");
        game.Click(game.View<TeamUpgradeView>().openfunc_obj["35/open_obj"]);
        game.Until(() => game.IsOpen(UIID.BattleNew));
        Assert.Equal(ChapterType.Elite, game.View<BattleView>().ChapterID / 100);
    }

    [Fact]
    public void What_is_chosen_over_the_result_of_a_fight_opens_once_the_player_is_back_in_his_city()
    {
        using var game = PlayWorld.InCity(level: 3);
        const int stage = 10101;
        BattleMgr.Instance.CloseDialogue(stage);
        BattleMgr.Instance.OpenLevel(stage);
        game.Read("公元 184 年");
        game.Until(() => !game.IsOpen(UIID.BattleShade));
        game.Click("出戰");
        game.WatchFight();
        JumpTo(12);
        game.Click(game.View<TeamUpgradeView>().openfunc_obj["11/open_obj"]);
        game.Read("先看戰果");
        Assert.Equal((true, false), (game.IsOpen(UIID.Match), game.IsOpen(UIID.TeamUpgrade)));

        // He goes into the next fight first.
        game.Click("下一關");
        game.Click(game.View<BattleView>().Stages.Single(node => node.ID == stage + 1).enter_btn);
        game.Click("出戰");
        game.WaitForScene(Scene.Game);
        game.LeaveFight();
        game.Until(() => game.IsOpen(UIID.Arena));
    }

    [Fact]
    public void The_settings_lead_to_the_gift_codes_and_the_blacklist()
    {
        using var game = PlayWorld.InCity(level: 10);
        var lord = OpenLord(game);
        game.Click(lord.Settings_btn);
        foreach (var (way, screen) in new[] { (lord.Redeem_obj, UIID.ExchangeCode), (lord.Chat_btn.Node, UIID.Friend) })
        {
            game.Click(way);
            Assert.True(game.IsOpen(screen));
            UIFace.GetSingleton().Close(screen);
        }
    }

    [Fact]
    public void The_pages_of_the_vip_levels_end_at_both_sides()
    {
        using var game = PlayWorld.InCity();
        game.Click(game.View<NavigationView>().VIP_obj);
        var vip = game.View<VIPView>();
        Assert.Equal((false, "VIP 2", false), (vip.left_btn.Node.Active, vip.nextlevel_txt.Text, vip.vip_btn.Node.Active));
        while (vip.right_btn.Node.Active) game.Click(vip.right_btn);
        game.Read("VIP 12 特權");

        game.OnServer(player => player.Give(ItemID.VIPExp, 5));
        game.Until(() => vip.haveexp_txt.Text == "5");
    }

    [Fact]
    public void The_city_opens_by_name_what_its_houses_lead_to()
    {
        using var game = PlayWorld.InCity(level: 10);
        var city = (MainCtrl)UIFace.GetSingleton().GetCtrl(UIID.Main)!;
        (Action Open, UIID Screen)[] ways =
        [
            (city.OpenSevenActivity, UIID.Award), (city.OpenSignin, UIID.SignIn), (city.OpenShop, UIID.Shop),
            (city.OpenRecruiting, UIID.Recruiting), (city.OpenMail, UIID.Mail),
        ];
        foreach (var (open, screen) in ways)
        {
            open();
            game.Until(() => game.IsOpen(screen) && !CanvasView.Instance.IsWaiting);
            UIFace.GetSingleton().GoHome();
        }
    }
}
