using Google.Protobuf;
using Qingshi.Client.Competition;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Social;

/// <summary>Chat and rankings together with heroes, the arena and legions.</summary>
public sealed class FellowshipTests
{
    static void JoinLegion(PlayWorld game)
    {
        game.Visit(UIID.Corps);
        game.Type("軍團名字", "青州");
        game.Click("搜尋");
        game.Click("加入", afterwards: "軍團宣言");
        UIFace.GetSingleton().CallBack();
    }

    static void Share(Guest guest, ShareKind kind, IMessage thing) =>
        guest.Send(MsgId.CCMD_ROLE_CHAT, new chatText { ShareType = (int)kind, ShareData = thing.ToByteString() }, (int)ChatType.World);

    [Fact]
    public void A_newcomer_opens_a_shared_hero_and_a_shared_fight_but_not_a_forged_one()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Cash, 1_000_000));
        game.Visit(UIID.Arena);
        game.Click(game.View<ArenaView>().ground.EnemyList.First().fight_btn);
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
        game.WatchFight();
        game.LeaveFight();
        game.Click("戰報");
        game.Click(game.View<RecordView>().Node.GetAll<ArenaRecordNodeView>().Single(row => row.Running).send_btn);
        game.Click(game.View<TipView>().right_btn);
        game.Wait(.1);
        var fight = Msg.RecordInfo.Parser.ParseFrom(ChatSystemMgr.Instance.GetChat(ChatType.World).Single().Texts[0].ShareData);

        game.SwitchTo("張翼德");
        var fighter = game.Join(PlayWorld.Name, level: 30);
        var chat = game.OpenChat();
        int hero = game.OnWorld(world => world.Find(fighter.Id)!.OwnedHeroes.First().Id);
        Share(fighter, ShareKind.Hero, new PlayerShareData { ShareHeroData = new() { Id = hero, Level = 99 } });
        game.Click(chat.Lines.Last().share_btn);
        Assert.Equal("1", game.View<JourneyMatchInfoView>().LeftLevel_txt.Text);
        game.Click(game.View<JourneyMatchInfoView>().close_btn);

        var forged = new chatText { ShareType = (int)ShareKind.Fight, ShareData = new Msg.RecordInfo { Id = fight.Id + 1 }.ToByteString() };
        fighter.Ask(MsgId.CCMD_ROLE_CHAT, MsgId.ECMD_GM_OPERATION, forged, (int)ChatType.World);
        Share(fighter, ShareKind.Fight, new Msg.RecordInfo(fight) { Name = "呂奉先" });
        game.Read($"VS {fight.Name}");
        game.Click(chat.Lines.Last().share_btn);
        game.WatchFight();
        game.LeaveFight();
        Assert.Equal([UIID.Main, UIID.Chat], UIFace.GetSingleton().BackList);
        Assert.False(game.View<MainView>().quiet_txt.Node.Active); // the new city remembers what was said
    }

    [Fact]
    public void The_legion_channel_follows_who_comes_and_goes()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Gold, 1000));
        game.FoundLegion("常山義從");
        Guest fellow = game.Join("關雲長", level: 30), stranger = game.Join("張文遠", level: 30);
        fellow.Ask(MsgId.CCMD_CORPS_JOIN, MsgId.SCMD_MINEJOIN, new Msg.EquipCommon { Ul = Role.Instance.Corps });
        UIFace.GetSingleton().CallBack();
        var chat = game.OpenChat();
        game.Click(chat.Army_tog);
        Client.GetSiongleton().Send(MsgId.CCMD_HANDLER_EQUEST, subId: 1, param1: fellow.Id);
        game.Read("關雲長");

        game.Type(chat.InputField_input, "今晚攻城");
        game.Click("發送");
        Assert.Equal("今晚攻城", fellow.Receive<chatItem>(MsgId.SCMD_ROLE_CHAT).Texts[0].Content);
        fellow.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "得令" }, (int)ChatType.Army);
        game.Read("得令");
        stranger.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "好靜" }, (int)ChatType.World);
        game.OnServer(me => me.World.Release(me.Legion()!, me.Legion()!.Find(fellow.Id)!, isExpelled: true));
        game.Read("團員 1 /");
        Assert.DoesNotContain(chat.Lines, line => line.words_txt.Text == "好靜");
    }

    [Fact]
    public void The_rankings_of_the_arena_and_the_legions_show_the_own_place()
    {
        using var game = PlayWorld.InCity(level: 30);
        JoinLegion(game);
        game.Visit(UIID.Arena);
        game.Click(game.View<ArenaView>().ground.rank_btn);
        var view = game.View<RankView>();
        foreach (string tab in new[] { "每日名次", "即時名次" })
        {
            game.Click(tab);
            Assert.Equal(("301", PlayWorld.Name), (view.owninfo.ranking_txt.Text, view.owninfo.name_txt.Text));
        }
        var first = view.Rows.First();
        game.Click(first);
        var card = game.View<PlayerInfoDetailView>();
        Assert.Equal((first.name_txt.Text, first.fighting_txt.Text), (card.name_txt.Text, card.power_txt.Text));
        game.Click(card.close_btn);

        game.Click("軍團排行", afterwards: "活躍度");
        Assert.Equal(Role.Instance.CoprsName, view.owninfo.name_txt.Text);
        Assert.Equal(game.OnServer(me => $"{me.Legion()!.Members.Count}"), view.owninfo.heronum_txt.Text);
    }

    [Fact]
    public void Who_is_expelled_no_longer_sees_the_members()
    {
        using var game = PlayWorld.InCity(level: 30);
        JoinLegion(game);
        var chat = game.OpenChat();
        game.Click(chat.Army_tog);
        Assert.False(chat.alone_txt.Running);
        game.OnServer(me => me.World.Release(me.Legion()!, me.Legion()!.Find(me.Id)!, isExpelled: true));
        game.Read("加入軍團之後");
        Assert.True(chat.alone_txt.Running);
    }
}
