using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Tests.Equipment;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>Heroes are won, raised and given lieutenants, as a player does it.</summary>
public sealed class RaisingTests
{
    const int GongsunZan = 11340, LiuBei = 11310, GuanYu = 11370, ZhangFei = 11400, HuaTuo = 11320;
    const int HornBow = 31432, StoneTurtle = 40001;

    static HeroData Hero(int id) => HeroMgr.Instance.GetHeroData(id)!;

    static Goods Whole(int hero) => (hero + HeroRules.AsItem, 1);

    static HeroDetailView Details(PlayWorld game, int hero)
    {
        game.Click(game.View<MainView>().Hero_btn);
        game.Click(game.View<HeroView>().showList.Single(card => card.HeroID == hero));
        return game.View<HeroDetailView>();
    }

    [Fact]
    public void A_hero_grows_in_every_way_with_the_power_of_the_server_and_keeps_it()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.ExpPool, 20_000_001), (ItemID.Cash, 900_000), (ItemID.Medal, 80),
            (GongsunZan, 50), (HeroRules.StarItem, 10), (HornBow, 1), (StoneTurtle, 1));
        var details = Details(game, GongsunZan);
        int power = Hero(GongsunZan).FightPower;

        game.Click(details.Add_btn);
        var pool = game.View<ExpPoolView>();
        Assert.Equal(("20,000,001", "30"), (pool.exp_txt.Text, pool.targetLv_txt.Text));
        game.Click(pool.add_btn);
        game.Read("武將等級不能超過主公等級。");
        game.Click(pool.minus_btn);
        game.Driver.Hold(pool.minus_btn.Node, .32);
        game.Click(pool.levelup_btn);
        Assert.Equal(25, Hero(GongsunZan).Level);
        Rose();

        game.Click(details.detail_tog);
        string life = details.Node.GetAll<HeroDetaiAttr>().First(row => row.name_txt.Text == "最大生命").value_txt.Text;
        game.Click(details.card_tog);
        game.Click(details.StarUp_btn);
        var star = game.View<StarUpView>();
        string promised = star.Fighting_txt.Text;
        Assert.Equal(life, star.Node.GetAll<HeroRiseRow>().First(row => row.Running).before_txt.Text.Replace(",", ""));
        game.Click(star.StarUp_btn);
        game.Click("點擊任意處繼續");
        Rose();
        Assert.Equal(promised, details.Power_txt.Text);

        game.Click(details.officer_tog);
        game.Click(details.up_btn);
        Rose();
        game.Click(details.up_btn);
        game.Read("功勳不足。");
        game.Click(game.View<GotoView>().close_btn);
        game.Click("力士");
        game.Click("上任");
        Rose();

        game.Click(details.skill_tog);
        long copper = Holdings.Of(ItemID.Cash);
        string price = details.allmoneycost.price_txt.Text;
        game.Click(details.lvup10_btn);
        game.Read("等級 6");
        Assert.Equal(price, Util.Amount(copper - Holdings.Of(ItemID.Cash)));
        Rose();

        string gear = $"{HeroHead.DotOf(GongsunZan)}_gear";
        Assert.True(game.IsLit(gear));
        game.Click(details.relation_tog);
        game.Click(details.Dress_btn);
        game.Read("已啟動");
        Assert.False(game.IsLit(gear));
        Rose();
        game.Click(details.dressoff_btn);
        Assert.False(game.Sees("已啟動"));
        Assert.Empty(Hero(GongsunZan).Relations);
        game.Click(details.Dress_btn);

        game.Click(details.divination_tog);
        game.Click(details.take_btn);
        Rose();

        var before = Hero(GongsunZan).ToMsg();
        game.Restart();
        Assert.Equal(before, Hero(GongsunZan).ToMsg());
        Assert.Equal((3, 2, 104, 1), (before.Star, before.Rare, before.Officer, before.RelationInfo.Count));

        void Rose()
        {
            game.Wait(.5);
            int told = game.OnServer(player => player.Hero(GongsunZan).Fighting);
            Assert.True(told > power);
            Assert.Equal($"{power = told:N0}", details.Power_txt.Text);
        }
    }

    [Fact]
    public void At_the_highest_level_the_bars_count_towards_no_other()
    {
        using var game = PlayWorld.InCity(level: 99, (ItemID.ExpPool, 20_000_000));
        var details = Details(game, GongsunZan);
        game.Click(details.Add_btn);
        game.Click(game.View<ExpPoolView>().levelup_btn);
        game.Until(() => Hero(GongsunZan).Level == 99);
        Assert.Contains("/", details.Exp_txt.Text);
        game.OnServer(player => player.Give(ItemID.Exp, 10_000_000));
        game.Until(() => Role.Instance.Level == 100);
        game.Wait(1);
        UIFace.GetSingleton().Close(UIID.TeamUpgrade);
        game.Click(details.Add_btn);
        game.Click(game.View<ExpPoolView>().levelup_btn);
        game.Until(() => details.Exp_txt.Text == "已達最高等級");
        Assert.Equal(1, details.Exp_img.Share);
        UIFace.GetSingleton().Open(UIID.Majesty);
        Assert.Equal(details.Exp_txt.Text, game.View<MajestyView>().Exp_txt.Text);
    }

    [Fact]
    public void The_list_beside_a_hero_keeps_its_order_while_one_after_the_other_is_raised()
    {
        using var game = PlayWorld.InCity(level: 30, Whole(LiuBei), Whole(GuanYu), (ItemID.ExpPool, 9_000_000));
        var details = Details(game, GongsunZan);
        int[] before = Listed();
        game.Click(details.Shown<HeroHead>()[^1]);
        int last = details.Hero.HeroId;
        game.Click(details.Add_btn);
        game.Click(game.View<ExpPoolView>().levelup_btn);
        Assert.Equal(30, Hero(last).Level);
        Assert.Equal(before, Listed());
        UIFace.GetSingleton().GoHome();
        Details(game, GongsunZan);
        Assert.NotEqual(before, Listed());

        int[] Listed() => [.. details.Shown<HeroHead>().Select(cell => cell.head.HeroId)];
    }

    [Fact]
    public void A_button_that_is_still_held_when_the_pool_closes_counts_no_further()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.ExpPool, 9_000_000));
        game.Click(Details(game, GongsunZan).Add_btn);
        var pool = game.View<ExpPoolView>();
        pool.After(.25, () => UIFace.GetSingleton().Close(UIID.ExpPool));
        game.Driver.Hold(pool.minus_btn.Node, 3.5);
        Assert.Equal("28", pool.targetLv_txt.Text);
    }

    [Fact]
    public void Only_the_greatest_heroes_have_a_light_behind_their_head()
    {
        using var game = new GameWorld();
        var head = Engine.Layouts.Make<HeroHeadView>(game.Driver.Root);
        foreach (var (hero, shines) in new[] { (GongsunZan, false), (GuanYu, true), (HuaTuo, false), (GuanYu, true) })
        {
            head.SetHeroInfo(hero, rare: 1, star: 3);
            Assert.Equal(shines, head.effect_obj.Active);
        }
        Assert.Single(head.effect_obj.Children);
    }

    [Fact]
    public void A_hero_is_composed_from_pieces_and_completes_a_bond()
    {
        using var game = PlayWorld.InCity(level: 10, Whole(LiuBei), Whole(ZhangFei), (GuanYu, 50));
        game.Click(game.View<MainView>().Hero_btn);
        game.Click(game.View<HeroView>().shuchu_tog);
        game.Click("可招募");
        game.Click("確定");
        game.Click("關羽");
        var details = game.View<HeroDetailView>();
        game.MustBeLit($"Hero_btn_HeroInfo{GuanYu}_HeroHead_relation");
        game.Click(details.relation_tog);
        game.Click("啟動");
        game.Read("全部武將達到4星");
        Assert.True(details.particle_obj.Active);
        game.Wait(2);
        Assert.False(details.particle_obj.Active);

        game.Click(details.ddArrow_btn);
        game.Click("伍長");
        Assert.Equal("伍長", details.show_txt.Text);
        game.Click(details.LeftContent_obj[$"{LiuBei}"].GetBelow<HeroHeadView>()!);
        Assert.Equal((LiuBei, EHEROSHOWTYPE.Relation), (details.figure.showID, details.showType));
        game.Click(details.officer_tog);
        game.Click(details.OfficerList_obj["101"]);
        game.Click("上任");
        game.Click("改任");
        Assert.Equal((101, 0), (Hero(LiuBei).Officer, Hero(GuanYu).Officer));
    }

    [Fact]
    public void The_lowest_post_of_the_list_unfolds_in_sight()
    {
        using var world = new GameWorld();
        Sample.Open("hero-rank");
        world.Driver.Frames(2);
        var details = (HeroDetailView)UIFace.GetSingleton().GetCtrl(UIID.HeroDetail)!.GetView()!;
        var lowest = details.OfficerList_obj.GetAll<OfficerItem>().Last(row => row.Running);
        details.OfficerSV_sr.Show(lowest.Node);
        world.Driver.Click(lowest.Node);
        world.Driver.Frames(2);
        world.Driver.Point(ScreenDriver.MiddleOf(lowest.take_btn.Node));
        Assert.Equal(lowest.take_btn, Input.Mouse.Over?.GetAbove<Button>());
    }

    [Fact]
    public void What_cannot_be_paid_or_go_higher_changes_nothing()
    {
        using var game = PlayWorld.InCity(level: 10);
        game.OnServer(player => player.Take(ItemID.ExpPool, player.Count(ItemID.ExpPool)));
        var details = Details(game, GongsunZan);
        var before = Hero(GongsunZan).ToMsg();
        game.Click(details.Add_btn);
        game.Click(game.View<ExpPoolView>().add_btn);
        game.Read("儲備經驗只夠升到這一級");
        game.Click(game.View<ExpPoolView>().levelup_btn);
        game.Read("儲備經驗不足");
        UIFace.GetSingleton().CallBack();
        game.Click("取消");
        game.Click(details.StarUp_btn);
        game.Click(game.View<StarUpView>().StarUp_btn);
        game.Read("公孫瓚碎片不足。");
        game.Click(game.View<GotoView>().close_btn);
        game.Click("取消");
        game.Click(details.skill_tog);
        game.Click(details.lvup_btn);
        game.Read("技能等級不能超過武將等級。");
        Assert.Equal(before, game.OnServer(player => player.Hero(GongsunZan).Clone()));

        (Hero(GongsunZan).Star, Hero(GongsunZan).Rare) = (HeroMgr.MaxHeroStar, HeroMgr.MaxHeroRare);
        game.Click(details.officer_tog);
        game.Read("已達最高品階");
        Assert.False(details.up_btn.Node.Live);
        game.Click(details.card_tog);
        Assert.False(details.StarUp_btn.Usable);
        game.Click(details.wakeup_btn);
        game.Read(UIFace.Coming);
    }

    [Fact]
    public void Lieutenants_are_seated_swapped_and_filled_by_one_key()
    {
        using var game = PlayWorld.InCity(level: 40, Whole(LiuBei), Whole(GuanYu), Whole(ZhangFei), Whole(HuaTuo),
            (ItemID.ExpPool, 9_000_000));
        foreach (int head in (int[])[GongsunZan, GuanYu]) HeroModule.GetSiongleton().OnHeroLevelUp(head, 40);
        game.Wait(.1);
        Role.Instance.GetStubDatas()[StubType.PVE] = [(53, GongsunZan), (42, GuanYu)];
        game.Click(game.View<MainView>().embattle_btn);
        game.Click("副將");
        var rows = game.View<IieutenantView>().lieutenantDataViewDic.ToArray();

        game.Click(rows[0].second);
        game.Click(Offer(LiuBei).baizhu);
        game.Click(rows[1].third);
        game.Click(Offer(HuaTuo).baizhu);
        game.Click(rows[0].second);
        Assert.Equal(LiuBei, game.View<SelecDeputyView>().HeroInitViewDic.First().heroheadview.HeroId); // who sits there
        game.Click(Offer(HuaTuo).replace);
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal([HuaTuo, 0, 0, LiuBei], Seated());

        game.Click("一鍵配置");
        game.Read("最大生命");
        Assert.True(Role.PowerIn(StubType.PVE, GuanYu) > Hero(GuanYu).FightPower);
        Assert.Equal($"戰力 {Role.PowerIn(StubType.PVE, GuanYu):N0}", rows[1].power_txt.Text);
        var card = game.OnServer(player => player.Card(Server.Core.LineUpKind.Pve));
        Assert.Equal((int)card.Power, card.Heros.Sum(hero => hero.Fightpower));
        game.Click("一鍵配置", afterwards: "沒有空閒的武將");
        game.Restart();
        Assert.Equal([HuaTuo, ZhangFei, 0, LiuBei], Seated());

        // Nobody serves two heads, whatever a client asks for.
        DeputyHeroMgr.Instance.UpdateDeputy(0, StubType.PVE, GuanYu, HuaTuo, ischange: false, 0, issend: false);
        game.Wait(.1);
        game.Restart();
        Assert.Single(Seated(), HuaTuo);

        HeroInitView Offer(int hero) => game.View<SelecDeputyView>().HeroInitViewDic.Single(row => row.heroheadview.HeroId == hero);
        int[] Seated() => [.. new[] { GongsunZan, GuanYu }.SelectMany(head => DeputyHeroMgr.Instance.GetDeputyID(StubType.PVE, head))];
    }

    [Theory]
    [InlineData("hero-list-full", false)]
    [InlineData("hero-list", true)]
    public void Every_hero_looks_whole_in_every_tab(string sample, bool inCatalogue)
    {
        using var game = new GameWorld();
        Sample.Open(sample);
        UIFace.GetSingleton().Close(UIID.Hero);
        var details = (HeroDetailView)UIFace.GetSingleton().Open(UIID.HeroDetail)!.GetView()!;
        var (faults, painted) = (new List<string>(), new HashSet<EHEROSHOWTYPE>());
        foreach (var hero in HeroMgr.Instance.Heros)
        {
            details.Open(hero.HeroId, inCatalogue ? EHEROSHOWTYPE.OnlyShow : EHEROSHOWTYPE.Card, move: false);
            Assert.Equal(hero.HeroId, details.figure.showID);
            for (var tab = EHEROSHOWTYPE.Card; tab < EHEROSHOWTYPE.OnlyShow; tab++)
                if (!inCatalogue || tab is not (EHEROSHOWTYPE.Officer or EHEROSHOWTYPE.Divination))
                    Look(() => details.ShowType(tab), paints: tab == EHEROSHOWTYPE.Card || painted.Add(tab));
            details.ShowType(EHEROSHOWTYPE.Skill);
            foreach (int skill in hero.JsonData.skills[2..]) Look(() => details.SkillChose(skill), paints: false);
        }
        Faults.None(faults);

        // Drawing takes the most time, and the tabs are drawn alike for all heroes.
        void Look(Action show, bool paints)
        {
            show();
            game.Driver.Frames();
            faults.AddRange(LayoutCheck.Run(paints));
            Assert.DoesNotContain('{', details.tell_txt.Text);
        }
    }

    [Fact]
    public void An_empty_place_leads_to_the_stages_that_drop_its_piece()
    {
        using var game = PlayWorld.InCity(level: 9);
        game.OnServer(player => Stages.WinUpTo(player, 102));
        var details = Details(game, GongsunZan);
        game.Click(details.Node.GetAll<EquipPartView>().Single(slot => slot.part == EquipPart.Weapon).icon);
        game.Read("獵戶木弓");
        game.Read("雒陽火海");
        Assert.False(game.Sees("一鍵掃蕩")); // opens with the next level
        game.Click(game.View<GotoView>().close_btn);
        game.Click("一鍵穿戴");
        game.Read("點空著的位置");
    }

    [Fact]
    public void Gear_that_outgrows_its_wearer_says_so_before_and_after_it_comes_off()
    {
        const int helmet = 31131;
        using var game = PlayWorld.InCity(level: 8, Whole(GuanYu), (helmet, 1), (60121, 5), (ItemID.Cash, 200_000));
        var details = Details(game, GuanYu);
        game.Click("一鍵強化", afterwards: "沒有穿戴可以強化的裝備");
        game.Click("一鍵穿戴");
        game.Click("一鍵強化");
        game.Click(game.View<TipView>().right_btn);
        StrengthenCtrl.Open(EquipMgr.Instance.AllEquip.Single().Ul, ForgeTab.Advance);
        game.Read("武將 5 級可穿戴。關羽現在 1 級");
        game.Click("開始進階");
        UIFace.GetSingleton().CallBack();

        game.Click("一鍵卸下");
        game.Click("一鍵穿戴", afterwards: "郡兵鐵盔要武將 5 級才能穿戴");
        game.Wait(3);
        game.Click(details.Node.GetAll<EquipPartView>().Single(slot => slot.part == EquipPart.Helmet).icon);
        game.Read("關羽現在 1 級");
    }

    [Fact]
    public void Finer_gear_that_makes_a_hero_weaker_is_put_on_only_after_a_question()
    {
        const int plain = 31132, fine = 31133, strength = 30;
        using var game = PlayWorld.InCity(level: strength, Whole(GuanYu), (plain, 1));
        game.OnServer(player => player.Hero(GuanYu).Level = strength);
        game.Restart();
        Details(game, GuanYu);
        game.Click("一鍵穿戴", afterwards: "一鍵卸下");
        game.OnServer(player =>
        {
            player.Gear().Pieces.Values.Single().StrengthenLv = strength;
            player.Give(fine, 1);
        });
        game.Restart();
        Details(game, GuanYu);
        int power = Hero(GuanYu).FightPower;
        game.Click("一鍵穿戴");
        game.Read($"關羽的戰力會從 {power:N0} 降到");
        game.Read("郡兵鐵盔 +30");
        game.Click("不換");
        Assert.Equal(power, Hero(GuanYu).FightPower);

        game.Click("一鍵穿戴");
        string question = game.View<TipView>().content_txt.Text;
        game.Click("換上");
        game.Wait(.2);
        Assert.Contains($"降到 {Hero(GuanYu).FightPower:N0}", question);
    }

    [Fact]
    public void Gear_of_another_players_hero_leaves_nothing_in_the_places_of_the_next()
    {
        using var game = new GameWorld();
        EquipMgr.Instance.AddShowEquip(new(new Msg.EquipMsg { Ul = 7, EquipID = HornBow, Diamond = { 50103 } }));
        var gear = Engine.Layouts.Make<HeroEquipView>(game.Driver.Root);
        var weapon = gear.Node.GetAll<EquipPartView>().Single(slot => slot.part == EquipPart.Weapon).icon;
        gear.SetView(new(new Msg.HeroMsg { Id = GongsunZan, Lock = 1, Equips = { 0, 0, 0, 7 } }), HeroShowType.Show);
        Assert.Equal(2, Pictures());
        gear.SetView(new HeroData(LiuBei), HeroShowType.Show);
        Assert.Equal(0, Pictures());

        int Pictures() => weapon.Node.GetAll<Picture>().Count(picture => picture.Node.Live && picture.Sprite != null);
    }

    [Fact]
    public void Client_and_server_count_the_lieutenants_of_a_line_up_alike()
    {
        using var game = PlayWorld.InCity(level: 40, Whole(LiuBei), Whole(GuanYu));
        game.OnServer(player => Training.SetLevel(player, player.Hero(GongsunZan), 40));
        int alone = Role.Instance.GetStubFightPower(StubType.PVE);
        DeputyHeroMgr.Instance.RelieveDeputy(StubType.PVE, issend: true);
        DeputyHeroMgr.Instance.Automatic(StubType.PVE);
        game.Wait(.1);
        Assert.True(Role.Instance.GetStubFightPower(StubType.PVE) > alone);
        Assert.Equal(Role.Instance.GetStubFightPower(StubType.PVE), game.OnServer(player => player.Power(Server.Core.LineUpKind.Pve)));
    }
}
