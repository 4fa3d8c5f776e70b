using Qingshi.Art.Shows;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Social;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Legions;
using Qingshi.Tables;
using Member = Qingshi.Client.Legions.Member;

namespace Qingshi.Client.Tests.Legions;

public sealed class LegionTests
{
    const int FirstBoss = 50501;

    static CorpsMgr Corps => CorpsMgr.Instance;

    static float Attack => HeroMgr.Instance.UnLockHero[0].AttrDic.Of(Attr.Atk);

    [Fact]
    public void A_founder_picks_his_people_writes_gives_and_leaves_for_another_legion()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Cash, 500_000));
        game.OnServer(me =>
        {
            me.Take(ItemID.Gold, me.Count(ItemID.Gold));
            me.Give(ItemID.LockedGold, 1000);
        });
        float plain = Attack;
        game.Visit(UIID.Corps);
        game.Click("創建軍團");
        game.Type("最多七個字", "常山義從");
        game.Click("更換軍旗");
        game.Click(game.View<FlagSelectView>().flaglist_obj["flagnode_20054"]);
        game.Click("豎旗建團");
        var home = game.View<CorpsMainView>();
        Assert.Equal(("常山義從", 20054), (Role.Instance.CoprsName, Corps.BaseData!.Flag));

        game.Click("申請");
        game.Click("婉拒");
        var friend = game.Join("關雲長", level: 30);
        friend.Ask(MsgId.CCMD_CORPS_JOIN, MsgId.SCMD_MINEJOIN, new Msg.EquipCommon { Ul = Role.Instance.Corps });
        game.MustBeLit("Corps_Request");
        game.Read("關雲長");
        game.Click(home.Node.GetAll<CorpsRequestNodeView>().Single(row => row.request_name_txt.Text == "關雲長").request_allow_btn);
        Assert.Equal(2, friend.Receive<Msg.MineCorps>(MsgId.SCMD_CORPS_INFO).Member.Count);
        game.Click("成員");
        game.Click("關雲長");
        game.Click("降職", afterwards: LegionRules.NoOfficeToLose);
        game.Click("升職");
        game.Click("提升");
        Assert.Equal((int)Office.Captain, friend.Receive<Msg.CorpsMember>(MsgId.SCMD_CORPS_MEMBER_INFO).Job);
        UIFace.GetSingleton().Close(UIID.CheckPlayerInfo);

        game.Click("大帳");
        game.Click(home.noticemod_btn);
        game.Type("最多一百二十字", "今晚攻城\n帶足軍糧");
        game.Click("保存", afterwards: "今晚攻城");
        Assert.Equal("今晚攻城\n帶足軍糧", new CorpsData(friend.Receive<Msg.CorpsNode>(MsgId.SCMD_CORPS_BASEINFO)).Notice);
        game.Click("全團郵件");
        game.Type("標題", "軍令");
        game.Type("寫給全團的話", "卯時點兵");
        game.Click("發送", afterwards: "信已送到");
        Assert.Equal("卯時點兵", Util.DecodeBase64(friend.Receive<mail_list>(MsgId.SCMD_MAIL_SYNC).Items[0].Content));

        game.Click(home.corpdonate_btn);
        game.Click("磨刀坊");
        game.Click(game.View<CorpsDonateTypeView>().most_btn);
        game.Click("確定捐獻", afterwards: "捐獻成功");
        Assert.Equal(Corps.GetAttr((int)Attr.Atk), friend.Receive<Msg.PropertyList>(MsgId.SCMD_CORPS_DONATE).List[0].Num);
        game.Restart();
        Assert.True(Attack > plain);

        game.Visit(UIID.Corps);
        game.Click("解散軍團");
        game.Click("解散", afterwards: "你解散了「常山義從」");
        Assert.Contains("解散了", game.OnWorld(world => Util.DecodeBase64(world.Find(friend.Id)!.Mails()[^1].Content)));
        Assert.Equal((plain, 0), (Attack, Role.Instance.Corps));
        Join(game);
        game.Click("膜拜");
        game.Click(game.View<WorshipView>().gold.worship_btn);
        game.Read("膜拜成功");
        game.TakeReward();
        game.Click("膜拜", afterwards: "今日已膜拜");

        game.SwitchTo("張翼德", level: 30);
        Assert.Equal((null, 0), (Corps.BaseData, Corps.plusAttr.Count));
    }

    [Fact]
    public void A_donor_pays_what_he_has_read_whoever_else_gives()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Cash, 5_000_000), (ItemID.Gold, 1000));
        game.FoundLegion("常山義從");
        var home = game.View<CorpsMainView>();
        var friend = game.Join("關雲長", level: 30, (ItemID.Cash, 5_000_000));
        game.OnServer(me => me.World.Admit(me.Legion()!, me.World.Find(friend.Id)!));
        var hall = JsonMgr.GetSingleton().GetDonateArray()[0];
        game.Click(home.corpdonate_btn);
        game.Click(hall.name);
        var window = game.View<CorpsDonateTypeView>();
        for (int i = 0; i < 4; i++) game.Click(window.count.add_btn);

        ulong before = Role.Instance.Cash;
        game.OnServer(me => me.Legion()!.Donations[hall.ID] = 20); // the news of it is still under way
        game.Click("確定捐獻", afterwards: "價錢剛變了");
        Assert.Equal(before, Role.Instance.Cash);

        friend.Ask(MsgId.CCMD_CORPS_DONATE, MsgId.SCMD_CORPS_DONATE, subId: hall.attribute, param1: (uint)Means.Copper, param2: 10);
        game.Wait(.5);
        string now = window.price.price_txt.Text;
        game.Click("確定捐獻");
        game.Read($"要花費 {now} 銅錢");
        game.Click("捐獻", afterwards: "捐獻成功");
        Assert.Equal(now, Util.Amount((long)(before - Role.Instance.Cash)));
        game.Wait(.5);
        game.Click("確定捐獻", afterwards: "捐獻成功"); // his own gift has moved it, too
        Assert.Equal(40, game.OnServer(me => me.Legion()!.Donations[hall.ID]));

        // Also who can't pay the new price hears first that it is new.
        game.Wait(3);
        long price = JsonMgr.GetSingleton().DonationPrice(Means.Copper, 40, window.count.Value);
        game.OnServer(me => me.Take(ItemID.Cash, me.Count(ItemID.Cash) - price));
        game.OnServer(me => me.Legion()!.Donations[hall.ID] = 50);
        game.Click("確定捐獻", afterwards: "價錢剛變了");
        game.Type(window.count.select_input, $"{window.count.Value}"); // the click will end the typing
        friend.Ask(MsgId.CCMD_CORPS_DONATE, MsgId.SCMD_CORPS_DONATE, subId: hall.attribute, param1: (uint)Means.Copper, param2: 1);
        game.Wait(.5);
        game.Click("確定捐獻", afterwards: "有人剛捐過");
        game.Type(window.count.select_input, "9");
        game.Click("確定捐獻", afterwards: "銅錢不足");
    }

    [Fact]
    public void Who_is_made_the_leader_while_he_is_leaving_disbands_nothing()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.Visit(UIID.Corps);
        Join(game);
        game.Click("退出軍團");
        game.OnServer(me => me.World.HandOver(me.Legion()!, me.Legion()!.Find(me.Id)!));
        game.Until(() => !game.IsOpen(UIID.Tip));
        Assert.True(Corps.IsLeader);
    }

    [Fact]
    public void An_application_shows_until_it_is_refused_or_its_legion_is_gone()
    {
        using var game = PlayWorld.InCity(level: 30);
        var leader = Apply(game);
        leader.Send(MsgId.CCMD_HANDLER_EQUEST, subId: 0, param1: Role.Instance.RoleId);
        game.Read("「校刀手」婉拒了你的申請。");
        game.Until(() => !game.Sees("已申請"));
        game.Wait(.6);
        game.Click("申請", afterwards: "已申請");
        leader.Send(MsgId.CCMD_CORPS_EXIT);
        game.Until(() => !game.Sees("已申請"));
        Assert.True(game.IsOpen(UIID.CorpsJoin));
    }

    /// <summary>Applies to a new legion, whose leader comes back.</summary>
    static Guest Apply(PlayWorld game)
    {
        var leader = game.Join("關雲長", level: 30);
        game.OnWorld(world => world.Find(leader.Id)!.Give(ItemID.Gold, 1000));
        leader.Ask(MsgId.CCMD_CORPS_CREATE, MsgId.SCMD_CORPS_INFO, new Msg.CorpsCreate { Name = "校刀手", Flag = LegionRules.FlagStartId });
        game.Visit(UIID.Corps);
        game.Type("軍團名字", "校刀");
        game.Click("搜尋");
        game.Click("申請", afterwards: "已申請");
        return leader;
    }

    [Fact]
    public void Who_was_refused_while_his_line_was_broken_may_apply_again()
    {
        using var game = PlayWorld.InCity(level: 30);
        Apply(game);
        game.LoseLine(me => me.World.Legions().Single(legion => legion.Name == "校刀手").Applicants.Clear());
        Assert.False(game.Sees("已申請"));
    }

    [Fact]
    public void Who_is_admitted_stays_on_the_page_he_has_opened_and_a_new_name_reaches_his_fellows()
    {
        using var game = PlayWorld.InCity(level: 30);
        var leader = game.Join("關雲長", level: 30);
        game.OnWorld(world => world.Find(leader.Id)!.Give(ItemID.Gold, 2000));
        game.Visit(UIID.Corps);
        leader.Ask(MsgId.CCMD_CORPS_CREATE, MsgId.SCMD_CORPS_INFO, new Msg.CorpsCreate { Name = "Tiger營", Flag = LegionRules.FlagStartId });
        game.Type("軍團名字", "tiger");
        game.Click("搜尋");
        game.Click("申請", afterwards: "已申請");
        UIFace.GetSingleton().Open(UIID.Bag);
        leader.Send(MsgId.CCMD_HANDLER_EQUEST, subId: 1, param1: Role.Instance.RoleId);
        game.Until(() => Corps.BaseData != null);
        Assert.Equal(UIID.Bag, UIFace.GetSingleton().BackList[^1]);
        leader.Ask(MsgId.CCMD_ROLE_NAME, MsgId.SCMD_ROLE_NAME, new Msg.EnterMsg { Name = "美髯公" });
        game.Until(() => Corps.BaseData!.Leader == "美髯公" && Corps.GetMember(leader.Id)!.PlayerName == "美髯公");
    }

    [Fact]
    public void Two_fights_wear_a_boss_down()
    {
        using var game = PlayWorld.InCity(level: 60);
        game.OnServer(me => { me.OwnedHeroes.First().Level = 60; });
        game.Restart();
        game.Visit(UIID.Corps);
        Join(game);
        game.Click("軍團副本");
        Fight("merit_crest");
        long damage = Corps.GetCorpsCopyInfo(FirstBoss)!.ranking.Single(hit => hit.role == Role.Instance.RoleId).hurt;
        Assert.InRange(damage, 1, JsonMgr.GetSingleton().BossHealth(FirstBoss) - 1);
        game.OnServer(me => { LegionBosses.BossOf(me.World, me.Legion()!, FirstBoss).Health = [1, 0, 0, 0, 0]; });
        Fight("victory_crest");
        game.Read("已擊敗");
        game.Read("1/3");
        Assert.Equal(FirstBoss + 1, Corps.finishLevel);

        void Fight(string crest)
        {
            game.Wait(.3);
            game.Click("黑山飛燕");
            game.Click(game.View<GroupCustomsView>().Start_btn);
            game.WaitForScene(Scene.Game);
            var (fight, crests) = (Fights.Instance.Logic, new HashSet<Show>());
            game.Until(() =>
            {
                if (fight.State == FightState.Fight) fight.IsAutoFight = true;
                if (fight.State == FightState.Over) crests.Add(game.View<MatchUIView>().crest_obj.Get<EffectPicture>()!.Show);
                return Fights.Instance.IsSettled;
            }, patience: 150);
            Assert.Equal([Show.Find(crest)], crests);
            game.Read("造成傷害");
            Fights.Instance.ExitFight();
            game.WaitForScene(Scene.Main);
            game.View<GroupBattleView>();
        }
    }

    [Fact]
    public void Who_is_expelled_while_he_fights_the_boss_reads_why_it_did_not_count()
    {
        using var game = PlayWorld.InCity(level: 60);
        game.Visit(UIID.Corps);
        Join(game);
        game.Click("軍團副本");
        game.Click("黑山飛燕");
        game.Click(game.View<GroupCustomsView>().Start_btn);
        game.WaitForScene(Scene.Game);
        game.OnServer(me => me.World.Release(me.Legion()!, me.Legion()!.Find(me.Id)!, isExpelled: true));
        game.Until(() =>
        {
            Fights.Instance.Logic.IsAutoFight |= Fights.Instance.Logic.State == FightState.Fight;
            return game.Sees("這一戰沒有記下");
        }, patience: 150);
        game.Click("離開");
        game.WaitForScene(Scene.Main);
        game.Until(() => game.IsOpen(UIID.CorpsJoin));
        Assert.Equal([UIID.Main, UIID.Corps, UIID.CorpsJoin], UIFace.GetSingleton().BackList);
    }

    [Fact]
    public void A_member_signs_up_against_the_attackers_watches_a_duel_and_collects()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.Visit(UIID.Corps);
        Join(game);
        game.Click("城池爭奪");
        game.Pass(TimeSpan.FromHours(2));
        game.MustBeLit("Corps_CorpsRob_Income");
        game.Pass(TimeSpan.FromSeconds(game.OnWorld(world => world.Round(RoundKind.LegionContest).NextBegins - world.Time)));
        game.Read("敵軍來犯");
        Assert.EndsWith("11:13前到軍團的城池爭奪報名，為我軍出戰！", game.View<NoticeView>().Notice_txt.Text);
        game.MustBeLit("Corps_CorpsRob");
        long before = Role.Instance.Contribution;
        game.Click("領取收益");
        game.TakeReward();
        Assert.True(Role.Instance.Contribution > before && !game.Sees("領取收益"));

        game.Click("報名", afterwards: "報名還剩");
        game.Click("一鍵上陣");
        game.Click("保存", afterwards: "調整陣容");
        game.MustBeDark("Corps_CorpsRob");
        game.Click("雙方名單", afterwards: PlayWorld.Name);
        game.Click(game.View<CorpsRobDetailView>().close_btn);
        game.Pass(TimeSpan.FromSeconds(JsonMgr.GetSingleton().SignUpSeconds()));
        game.Read("交戰");
        game.Pass(TimeSpan.FromMinutes(1));
        game.Click("戰報");
        game.Click("重播");
        Assert.True(game.IsOpen(UIID.WarFight));
        UIFace.GetSingleton().Close(UIID.WarFight);

        game.OnServer(me => me.World.Release(me.Legion()!, me.Legion()!.Find(me.Id)!, isExpelled: true));
        Assert.Equal([UIID.Main, UIID.CorpsJoin], UIFace.GetSingleton().BackList);
    }

    [Fact]
    public void A_leader_collects_resets_a_boss_demotes_and_hands_over()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Gold, 1000));
        game.FoundLegion("常山義從");
        game.View<CorpsMainView>();
        var friend = game.Join("關雲長", level: 30);
        game.OnServer(me => me.World.Admit(me.Legion()!, me.World.Find(friend.Id)!, Office.Captain));
        game.MustBeDark("Corps_Worship");
        friend.Send(MsgId.CCMD_CORPS_WORSHIP, subId: (int)WorshipKind.Free);
        game.Restart();
        game.MustBeLit("Corps_Worship");
        game.Visit(UIID.Corps);
        game.Click("膜拜");
        game.Click(game.View<CorpsLeaderView>().get_btn);
        game.TakeReward();
        Assert.True(Role.Instance.Contribution > 0);
        game.OnServer(me => Worship.Honour(me.World, me.Legion()!, me.Legion()!.Find(friend.Id)!, WorshipKind.Free));
        game.MustBeDark("Corps_Worship"); // the next one is for tomorrow
        game.Click("膜拜");
        game.Click("今日已領", afterwards: LegionRules.CollectedToday);
        game.Click(game.View<CorpsLeaderView>().close_btn);

        game.OnServer(me =>
        {
            me.Legion()!.Funds = me.World.Tables.BossResetPrice(FirstBoss);
            LegionBosses.BossOf(me.World, me.Legion()!, FirstBoss).Health = [0, 0, 0, 0, 0];
            me.World.TellBase(me.Legion()!);
        });
        game.Click("軍團副本");
        game.Click("黑山飛燕");
        game.Click(game.View<GroupCustomsView>().reset_btn);
        game.Read("花費軍團資金 2,000，重置黑山飛燕");
        Assert.Equal(0, Corps.resetTimes);
        game.Click(game.View<TipView>().right_btn);
        game.Read("100.0%");
        Assert.Equal((1, 0ul), (Corps.resetTimes, Corps.BaseData!.Coin));
        UIFace.GetSingleton().Close(UIID.GroupBattle);

        game.Click("成員");
        Command("降職", "降低");
        Assert.Equal(Office.Soldier, Corps.GetMember(friend.Id)!.Office);
        Command("讓位", "讓位");
        Assert.Equal((friend.Id, "關雲長"), (Corps.leaderID, Corps.BaseData.Leader));
        game.Click("大帳");
        game.Read("退出軍團");
        Assert.False(game.Sees("全團郵件"));
        game.Click("軍團排行");
        game.Until(() => UIFace.GetSingleton().BackList[^1] != UIID.CorpsMain && game.Sees("青州"));

        void Command(string order, string consent)
        {
            game.Click("關雲長");
            game.Click(order);
            game.Read($"{consent}關雲長", "讓給關雲長");
            game.Click(consent);
            game.Wait(.5);
        }
    }

    [Fact]
    public void A_fight_that_is_never_reported_frees_the_boss_in_time()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.Visit(UIID.Corps);
        Join(game);
        var friend = game.Join("關雲長", level: 30);
        friend.Ask(MsgId.CCMD_CORPS_JOIN, MsgId.SCMD_CORPS_INFO, new Msg.EquipCommon { Ul = Role.Instance.Corps });
        friend.Ask(MsgId.CCMD_CORPS_COPYFIGHT_REQ, MsgId.SCMD_CORPS_COPYFIGHT_RES, subId: FirstBoss);
        game.Click("軍團副本");
        Assert.True(Corps.GetCorpsCopyInfo(FirstBoss)!.inFinghting);
        game.Pass(TimeSpan.FromMinutes(11));
        UIFace.GetSingleton().Close(UIID.GroupBattle);
        game.Click("軍團副本");
        game.Click("黑山飛燕");
        game.Click(game.View<GroupCustomsView>().Start_btn);
        game.WaitForScene(Scene.Game);
    }

    [Fact]
    public void A_record_without_a_legion_ends_the_membership_when_the_expulsion_was_missed()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.Visit(UIID.Corps);
        Join(game);
        game.OnServer(me =>
        {
            me.Legion()!.Members.RemoveAll(member => member.Id == me.Id);
            me.SendRecord();
        });
        Assert.Equal((null, 0), (Corps.BaseData, Corps.plusAttr.Count));
        Assert.Equal([UIID.Main, UIID.CorpsJoin], UIFace.GetSingleton().BackList);
    }

    [Fact]
    public void No_screen_of_a_legion_outlasts_an_expulsion()
    {
        using var game = new GameWorld();
        var face = UIFace.GetSingleton();
        UIID[] forAll = [UIID.Corps, UIID.CorpsJoin, UIID.FlagSelect];
        var own = face.Screens.Keys.Where(id => face.GetCtrl(id)!.GetType().Namespace == typeof(CorpsModule).Namespace).Except(forAll);
        foreach (string sample in Sample.Names.Where(name => Sample.ShownBy(name).Intersect(own).Any()))
        {
            Sample.Open(sample);
            if (Corps.BaseData == null) continue; // the mines' log
            GameWorld.Receive(MsgId.SCMD_CORPS_DEL, subId: (int)Role.Instance.RoleId);
            UIID[] left = [.. face.OpenList.Intersect(own)];
            Assert.True(left.Length == 0,
                $"{string.Join(", ", left)} stays open after an expulsion: its controller should be an IForMembers.");
        }
        Sample.Open("legion-home");
        ShopUICtrl.Open(ShopType.guildshop);
        Assert.Contains(UIID.ShopItem, face.OpenList);
        GameWorld.Receive(MsgId.SCMD_CORPS_DEL, subId: (int)Role.Instance.RoleId);
        Assert.DoesNotContain(UIID.ShopItem, face.OpenList);
    }

    [Theory]
    [InlineData(-5, "0分")]
    [InlineData(3540, "59分")]
    [InlineData(3600, "1 小時0分")]
    [InlineData(86_400, "24 小時0分")]
    [InlineData(90_240, "1天1小時4分")]
    public void An_absence_is_told_in_days_hours_and_minutes(long seconds, string told) =>
        Assert.Equal(told, CorpsMemberNodeView.Absence(seconds));

    [Fact]
    public void Members_are_sorted_by_the_chosen_key_and_then_by_office()
    {
        Member[] members = [Of(1, Office.Leader, 50, seen: 0), Of(2, Office.Soldier, 60, 9), Of(3, Office.Deputy, 50, 0)];
        var byLevel = new MemberOrder().By(CorpsSortType.PlayerLv);
        Assert.Equal(["312", "231", "312"], new[] { new MemberOrder(), byLevel, byLevel.By(CorpsSortType.PlayerLv) }
            .Select(order => string.Concat(members.Order(order).Select(member => member.ID))));

        static Member Of(uint id, Office office, int level, long seen) =>
            new(new() { ID = id, Job = (int)office, PlayerLv = level, OutLine = seen });
    }

    /// <summary>From the list into the first kingdom's youngest legion, which holds the city.</summary>
    static void Join(PlayWorld game)
    {
        game.Type("軍團名字", "青州");
        game.Click("搜尋");
        game.Click("加入", afterwards: "軍團宣言");
    }
}
