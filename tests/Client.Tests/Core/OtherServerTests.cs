using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.SevenStars;
using Qingshi.Client.Shops;
using Qingshi.Client.Social;
using Qingshi.Client.Tallies;
using Qingshi.Client.Tests.Equipment;
using Qingshi.Client.Tests.Shops;
using Qingshi.Client.Tests.War;
using Qingshi.Client.Tower;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Legions;
using Qingshi.Tables;
using static Qingshi.Protocol.MsgId;

namespace Qingshi.Client.Tests.Core;

/// <summary>
/// The game on a server that says no more than any must: it doesn't repeat in its answers what was asked, and knows no numbers. What it
/// leaves out, the game has to know by itself.
/// </summary>
public sealed class OtherServerTests
{
    // Where the head of a message says something. Every other one is empty.
    static readonly HashSet<MsgId> s_subIds =
    [
        SCMD_RESP_CHANGE_CAMP, SCMD_SERVER_TIME, SCMD_RESP_BUY_FORMAT_POS, SCMD_CORPS_DEL, SCMD_CORPS_FIGHT_END_RES, SCMD_SHOP_NOTIFY,
        SCMD_BUY_TOTEM, SCMD_UP_SKILL, SCMD_TAKE_EQIUP, SCMD_TAKEOFF_TOTEM, SCMD_RESP_BATTLE_BEGIN, SCMD_BUY_BATTLETIME,
        SCMD_SVEVENSTAR_BOX, SCMD_ROLE_MONEY_CHANGE, SCMD_ITEM_CHANGE, SCMD_JOURNEYBATTLE_END, SCMD_ROBBEDBATTLEEND, SCMD_REFRESH_CD_RESP,
        SCMD_CROSS_ARENA_RESET_CD, SCMD_WAR_BATTLE, SCMD_WAR_BATTLE_RESULT, SCMD_WAR_REMOVE_TEAM, SCMD_WAR_COMBOL_OVER,
        SCMD_WAR_CITY_A_D_NUM, SCMD_WAR_AWARD, SCMD_ROLE_CHAT, ECMD_ROLE_CHAT, SCMD_RED_ENVOLOPE_GOT, SCMD_ACTIVITY_AWARD_OVER,
        SCMD_FUND_NUMBER_CHANGE, SCMD_ERROR_RESP, SCMD_BUY_COINS, SCMD_BUY_POWER, SCMD_ROLE_CASE, SCMD_BUY_VIGOUR, SCMD_KLOTSKI_RESET,
        SCMD_INVADE_BEGIN, SCMD_INVADE_SYNC, SCMD_COPPERPEACOCK_DATA,
    ];
    static readonly HashSet<MsgId> s_firstParameters =
    [
        SCMD_SERVER_RECEPTION, SCMD_REQUESTJOIN, SCMD_CORPS_EXIT, SCMD_CORPS_FIGHT_END_RES, SCMD_CORPS_CHAPTER_STATE, SCMD_CORPS_RES_BATTLE,
        SCMD_CORPS_ROB_SIGNUP, SCMD_NEXTSTARFIGHTING, SCMD_BOOK_STRENGTHEN, SCMD_HORSE_STRENGTHEN, SCMD_ENCOURAGERES, SCMD_JOURNEY_REWARD,
        SCMD_RESP_ARENA_END, SCMD_REFRESH_CD, SCMD_CROSS_ARENA_END, SCMD_WAR_WATCH, SCMD_WAR_INTO_LIST, SCMD_WAR_OUT_LIST,
        SCMD_WAR_BATTLE_RESULT, SCMD_WAR_COMBOL_OVER, SCMD_WAR_CITY_A_D_NUM, SCMD_WAR_AWARD, SCMD_ROLE_CHAT, ECMD_GM_OPERATION,
    ];
    static readonly HashSet<MsgId> s_secondParameters =
    [
        RCMD_LOGIN_ROLE_AUTH, SCMD_SERVER_RECEPTION, SCMD_CORPS_CHAPTER_STATE, SCMD_BUY_TOTEM, SCMD_TAKEOFF_TOTEM, SCMD_BOOK_STRENGTHEN,
        SCMD_HORSE_STRENGTHEN, SCMD_RESP_BATTLE_BEGIN, SCMD_RESP_BATTLE_END, SCMD_TOWER_ECTYPE, SCMD_ROLE_MONEY_CHANGE, SCMD_ITEM_CHANGE,
        SCMD_ROBBEDBATTLEEND, SCMD_RESP_ARENA_END, SCMD_CROSS_ARENA_END, SCMD_WAR_BATTLE_RESULT, SCMD_WAR_COMBOL_OVER,
        SCMD_WAR_CITY_A_D_NUM, SCMD_BUY_COINS, SCMD_ROLE_CASE, SCMD_INVADE_END,
    ];

    static ServerMsgObj? Plainly(ServerMsgObj msg) => msg.MsgId switch
    {
        SCMD_NUMBERED or SCMD_REG_SUCCEEDED => null,
        RCMD_LOGIN_NOTIFY_RESP when !Client.GetSiongleton().IsLogin => null,
        _ => msg with
        {
            SubId = s_subIds.Contains(msg.MsgId) ? msg.SubId : 0,
            param1 = s_firstParameters.Contains(msg.MsgId) ? msg.param1 : 0,
            param2 = s_secondParameters.Contains(msg.MsgId) ? msg.param2 : 0,
        },
    };

    static PlayWorld InCity()
    {
        var game = Trial.WithTeam(heroLevel: 100);
        game.OnServer(player =>
        {
            var lineUps = player.LineUps().Clone();
            lineUps.War.Add(lineUps.Pve);
            Formation.Save(player, lineUps);
        });
        Client.GetSiongleton().Hearing = Plainly;
        game.SwitchTo(PlayWorld.Name);
        return game;
    }

    static void Fight(PlayWorld game, Action begin)
    {
        Trial.Fight(game, begin);
        Assert.False(game.View<MatchUIView>().FailExit_btn.Running);
        game.LeaveFight();
    }

    [Fact]
    public void What_was_bought_is_shown_and_sold()
    {
        using var game = InCity();
        game.OnServer(player =>
        {
            player.Give(ItemID.VIPExp, 60);
            player.Give(ItemID.Cash, 100_000);
        });
        MallCtrl.Open(VipShop.Vip);
        var mall = game.View<MallView>();
        ShopTests.Buy(game, mall.counter, mall.Goods);
        game.TakeReward();
        ShopMgr.Instance.OpenUnitShop(ShopType.ordinaryshop);
        var shop = game.View<ShopUIView>();
        ShopTests.Buy(game, shop.counter, shop.Goods);
    }

    [Fact]
    public void Stages_are_won_swept_and_bought_and_give_their_chests()
    {
        using var game = InCity();
        game.OnServer(player =>
        {
            player.Give(ItemID.VIPExp, 60);
            Stages.WinUpTo(player, 101);
            Stages.WinUpTo(player, 201);
        });
        var campaign = BattleMgr.Instance;
        int attempts = campaign.AttemptsLeft(10102);
        Fight(game, () => campaign.BeginCombat(10102));
        Assert.Equal(attempts - 1, campaign.AttemptsLeft(10102));

        campaign.OpenSweep(20101, SweepType.Many);
        game.Click(game.View<SweepView>().Quit_btn);
        Assert.Equal(0, campaign.AttemptsLeft(20101));
        Client.GetSiongleton().Send(CCMD_BUY_BATTLETIME, 20101);
        game.Until(() => campaign.AttemptsLeft(20101) > 0);

        campaign.AskForChest(101, 1);
        game.TakeReward();
        Assert.False(campaign.GetCopyData(101)!.CanTake(1));
    }

    [Fact]
    public void The_tower_and_the_stars_are_climbed()
    {
        using var game = InCity();
        Fight(game, TowerModule.GetSiongleton().Challenge);
        Assert.Equal(2, ExperienceMgr.Instance.NowTierNum);
        SevenStarModule.GetSiongleton().Weaken();
        game.Until(() => Role.Instance.SevenStarWeakenTime == 1);
        Fight(game, SevenStarModule.GetSiongleton().Challenge);
        Assert.Equal((1, SevenStarRules.Earned), (Role.Instance.SevenStar, Role.Instance.SevenStarBox[0]));
    }

    [Fact]
    public void Robbers_and_the_holders_of_tallies_are_beaten()
    {
        const int piece = 30086;
        using var game = InCity();
        game.Join("袁本初", Trial.Level, (piece, 2));
        game.Visit(UIID.EquipRobbed);
        game.Click("青銅虎符");
        game.Click(game.View<EquipRobbedView>().Shown<RobbedItemView>()[^1].icon);
        game.Read("袁本初");
        var holder = game.View<RobbedListView>().Shown<RobbedListItemView>().Single(row => row.name_txt.Text == "袁本初");
        Fight(game, () => game.Click(holder.robbed_btn));

        UIFace.GetSingleton().GoHome();
        var robber = WarTests.Meet(game, RobberKind.Robber);
        game.Read("休戰中", "交戰中"); // until nobody says when
        Fight(game, () => RobberMgr.Instance.Send(robber.Type, robber.Pos));
    }

    [Fact]
    public void A_legions_boss_is_fought_and_its_leader_worshipped()
    {
        const int boss = 50501;
        using var game = InCity();
        game.OnServer(me => me.World.Admit(me.World.Legion(me.World.Legions()[0].Id)!, me));
        var legion = CorpsModule.GetSiongleton();
        legion.OnCorpsCopyInfoMsg();
        game.Until(() => CorpsMgr.Instance.GetCorpsCopyInfo(boss) != null);
        Fight(game, () => legion.OnCorpsCopyFightingMsg(boss));
        legion.CorpsWorship(WorshipKind.Free);
        game.Read("膜拜成功");
    }

    [Fact]
    public void Mails_and_friends_go_when_the_player_wants_it()
    {
        using var game = InCity();
        game.OnServer(player => { player.Mail(MailKind.Letter, "家書", "一切安好"); });
        var (box, chat) = (PostBoxMgr.Instance, ChatSystemMgr.Instance);
        int letter = box.MailSort(MailTyper.zero).Single(mail => mail.mailname == "家書").mail_id;
        box.AskRemoval(letter);
        game.Until(() => box.GetMailData(letter) == null);

        uint friend = game.Join("關雲長").Id;
        PlayerCards.Befriend(friend);
        game.Until(() => chat.GetChatData(RoleState.Friend).Any());
        chat.AskRemoval(RoleState.Friend, friend);
        game.Until(() => !chat.GetChatData(RoleState.Friend).Any());
    }

    [Fact]
    public void A_guest_gets_in_where_nobody_says_which_server_it_is_or_opens_accounts()
    {
        using var road = PlayWorld.AtLogin();
        Client.GetSiongleton().Hearing = Plainly;
        road.Click("遊客入局");
        road.Click("進入遊戲");
        road.Read("筆尖餘下的那一滴");
    }
}
