using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Equipment.Crafting;

namespace Qingshi.Client.Tests.Equipment;

public sealed class ForgeTests
{
    const int Sword = 31411, BetterSword = 31412, FineSword = 31413, Cap = 31111, Iron = 60121;
    const int Bond = 33001, Ruby = 50101, Sapphire = 50121, Emerald = 50141;

    [Fact]
    public void Clicks_before_the_answer_has_come_strengthen_once()
    {
        using var game = PlayWorld.InCity(8, (GuanYu + HeroRules.AsItem, 1), (Sword, 1), (ItemID.Cash, 200_000));
        HeroModule.GetSiongleton().OnTakeEquip(GuanYu, Piece(Sword).Ul);
        game.Visit(UIID.Strengthen);
        game.LoseNetwork(answersOnly: true);
        int level = Piece(Sword).StrengthenLv;
        for (int i = 0; i < 3; i++) game.Click("強化一次");
        game.AwaitNetwork();
        Assert.Equal(level + 1, Piece(Sword).StrengthenLv);
        game.Click("強化一次");
        Assert.Equal(level + 2, Piece(Sword).StrengthenLv);
    }

    [Fact]
    public void A_worn_weapon_is_strengthened_and_advances_as_promised()
    {
        using var game = PlayWorld.InCity(8, (GuanYu + HeroRules.AsItem, 1), (Sword, 1), (Cap, 1), (ItemID.Cash, 200_000));
        HeroModule.GetSiongleton().OnTakeEquip(GuanYu, Piece(Sword).Ul);
        game.Visit(UIID.Strengthen);
        var forge = game.View<StrengthenView>();
        var (power, promised) = (Power, forge.gains.Promised());
        game.Click("強化一次");
        Assert.Equal(promised, forge.gains.Present());
        game.Click(forge.adv_tog);
        game.Click("開始進階", afterwards: "強化到5級才能進階");

        game.Click(forge.helmet_tog);
        game.Click(forge.str_tog);
        game.Read("一鍵可強化到 +8");
        var (cash, price) = (Holdings.Of(ItemID.Cash), forge.onekeyspend.price_txt.Text);
        game.Click("一鍵強化");
        Assert.Equal((8, price), (Piece(Sword).StrengthenLv, $"{cash - Holdings.Of(ItemID.Cash):N0}"));
        Assert.Equal([Cap], forge.equips.Shown<ShelfCell>().Select(cell => cell.piece.Piece?.EquipId).OfType<int>());
        game.Click("強化一次", afterwards: "不能超過主公等級");
        game.Driver.Point(forge.anvil.icon.Node);
        game.Until(() => game.IsOpen(UIID.Tips));
        Assert.Contains(GearText.Of(Piece(Sword)).First().Text, game.View<TipsView>().ItemIntroduce_txt.Text);

        game.Click(forge.adv_tog);
        cash = Holdings.Of(ItemID.Cash);
        game.Click("開始進階", afterwards: "粗鐵錠不足");
        UIFace.GetSingleton().CallBack();
        Assert.Equal(cash, Holdings.Of(ItemID.Cash));
        game.MustBeDark("forge_btn");
        game.OnServer(player => player.Give(Iron, 5));
        game.Wait(.5);
        game.MustBeLit("forge_btn");
        promised = forge.advancedattr.Promised();
        game.Click("開始進階");
        Assert.Equal(promised, forge.advancedattr.Present().Take(promised.Length));
        Assert.True(Power > power);

        game.Restart();
        Assert.Equal((8, GuanYu), (Piece(BetterSword).StrengthenLv, Piece(BetterSword).HeroId));
    }

    [Fact]
    public void A_violet_weapon_advances_along_the_way_that_the_player_picks()
    {
        const int violet = 31414, piercing = 31417;
        using var game = PlayWorld.InCity(50, (violet, 1), (ItemID.Cash, 50_000_000));
        game.OnServer(player =>
        {
            foreach (var need in player.World.Tables.GetAdvancedSpendByID(piercing)!.material.Skip(1)) player.Give(need.material, need.num);
        });
        game.Visit(UIID.Strengthen);
        var forge = game.View<StrengthenView>();
        game.Click("一鍵強化");
        game.Click(forge.adv_tog);
        game.Click("開始進階");
        Assert.Equal(50, Piece(violet).StrengthenLv);

        Pick(forge.target_btn, card: 0);
        Pick(forge.retarget_btn, card: 1);
        Assert.StartsWith(ItemData.ConfigOf(piercing).name, forge.advanced_txt.Text);
        game.Click("開始進階");
        Assert.Equal(50, Piece(piercing).StrengthenLv);

        void Pick(Button opener, int card)
        {
            game.Click(opener);
            game.Click(game.View<AdvancedTipView>().Shown<EquipTipItemView>()[card].pick_btn);
            game.Wait(.6);
        }
    }

    [Fact]
    public void Refining_keeps_a_locked_line_and_takes_stones_before_gold()
    {
        using var game = PlayWorld.InCity(20, (FineSword, 1), (Cap, 1), (ItemID.WashItem, 5));
        UIFace.GetSingleton().Open(UIID.Strengthen);
        var forge = game.View<StrengthenView>();
        game.Click(forge.ran_tog);
        game.Click(forge.Shown<WishLine>()[1].lock_tog);
        Assert.True(forge.Shown<WishLine>()[1].lock_tog.On);
        var before = Lines();
        Assert.Equal("4", forge.randomspend.price_txt.Text);
        game.Click("洗煉一次");
        Assert.Equal(1u, Role.Instance.WashItem);
        string[] offered = [.. forge.Shown<WishLine>().Select(line => line.newattr_txt.Text)];
        game.Click("替換屬性");
        Assert.Equal(offered, Lines());
        Assert.Equal(before[1], offered[1]);
        Assert.NotEqual(before, offered);
        Assert.False(forge.replace_btn.Usable);

        game.Pick(forge.equips, Cap);
        game.Click(forge.random_btn);
        Assert.Contains(CanvasView.Instance.notice_pop.GetAll<Label>(), text => text.Text.Contains("藍色以上"));
        game.Pick(forge.equips, FineSword);
        game.OnServer(player => player.Take(ItemID.Gold, player.Count(ItemID.Gold)));
        game.Click("精煉一次", afterwards: "金錠不足");

        var kept = Piece(FineSword).wishs.Select(line => (GearText.Line(line.wish), line.isLock)).ToArray();
        game.Restart();
        Assert.Equal(kept, Piece(FineSword).wishs.Select(line => (GearText.Line(line.wish), line.isLock)));

        string[] Lines() => [.. forge.Shown<WishLine>().Select(line => line.oldattr_txt.Text)];
    }

    [Fact]
    public void After_the_last_stones_the_same_button_asks_before_it_takes_gold()
    {
        using var game = PlayWorld.InCity(20, (FineSword, 1), (ItemID.WashItem, 2), (ItemID.Gold, 500));
        StrengthenCtrl.Open(tab: ForgeTab.Refine);
        game.Click("洗煉一次");
        var (stones, gold) = (Role.Instance.WashItem, Role.Instance.AllGold);
        game.Wait(.3);
        game.Click("洗煉一次");
        game.Read("花費 40");
        Assert.Equal((0u, gold), (stones, Role.Instance.AllGold));
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal(gold - 40, Role.Instance.AllGold);
    }

    [Fact]
    public void Orange_lines_go_only_when_the_player_has_read_which()
    {
        using var game = PlayWorld.InCity(20, (GuanYu + HeroRules.AsItem, 1), (FineSword, 1), (ItemID.WashItem, 50));
        game.OnServer(player => { player.Hero(GuanYu).Level = 20; });
        game.Restart();
        HeroModule.GetSiongleton().OnTakeEquip(GuanYu, Piece(FineSword).Ul);
        StrengthenCtrl.Open(tab: ForgeTab.Refine);
        var forge = game.View<StrengthenView>();
        Set(current: [3, 0, 3, 0], offered: [3, 1, 2, 2]);
        game.Click("洗煉一次");
        Assert.Equal(48u, Role.Instance.WashItem);
        Set(current: [3, 0, 1, 0], offered: [2, 1, 3, 2]); // taking it would cost the first line
        game.Click("洗煉一次");
        Assert.Equal(46u, Role.Instance.WashItem);

        Set(current: [3, 0, 1, 0], offered: [3, 1, 3, 2]);
        game.Click("洗煉一次");
        game.Read($"洗出了橙色的{Offered(2)}，還沒有替換");
        game.Click("看看結果");
        Assert.Equal(46u, Role.Instance.WashItem);
        game.Click("替換屬性", afterwards: "替換成功");

        Set(current: [2, 0, 3, 0], offered: [3, 1, 1, 2]);
        game.Click("替換屬性");
        game.Read($"會失去橙色的{GearText.Line(Piece(FineSword).wishs[2].wish)}");
        game.Click("再看看");
        game.Click(forge.Shown<WishLine>()[2].lock_tog); // keeps both
        game.Click("替換屬性", afterwards: "替換成功");
        Assert.Equal([3, 1, 3, 2], Piece(FineSword).wishs.Select(line => line.color));

        Set(current: [2, 2, 2, 2], offered: [0, 0, 0, 0], weaker: true);
        string before = Util.Amount(Power);
        game.Click("替換屬性");
        string asked = game.View<TipView>().content_txt.Text;
        game.Click(game.View<TipView>().right_btn);
        game.Wait(.2);
        Assert.Contains($"關羽的戰力會從 {before} 降到 {Util.Amount(Power)}", asked);

        string Offered(int line) => GearText.Line(Piece(FineSword).tempWishs[line].wish);

        void Set(int[] current, int[] offered, bool weaker = false)
        {
            game.OnServer(player =>
            {
                var sword = player.Gear().Pieces.Values.Single(piece => piece.EquipID == FineSword);
                sword.RandomWish.Clear();
                sword.RandomWish.Add(current.Select(colour => Line(colour, weaker ? 40 : 2)));
                sword.TempWish.Clear();
                sword.TempWish.Add(offered.Select(colour => Line(colour, 2)));
                Strength.Refresh(player);
                Armoury.Send(player, sword);
            });
            game.Wait(.5);
        }

        static Msg.WishInfo Line(int colour, float share) =>
            new() { Attr = (int)Attr.Atk, Per = share, Color = colour, IsLock = Crafts.FreeLine };
    }

    [Fact]
    public void Gems_are_dragged_in_raised_and_composed()
    {
        using var game = PlayWorld.InCity(20, (FineSword, 1), (ItemID.Gold, 500), (Ruby, 12), (Sapphire, 1));
        StrengthenCtrl.Open(tab: ForgeTab.Gems);
        var forge = game.View<StrengthenView>();
        game.Click(Socket());
        game.Read("花費50金錠");
        game.Click("開孔");
        Drag(Sapphire);
        Assert.Equal([Sapphire], Piece(FineSword).Diamonds);
        Drag(Ruby);
        game.Click("更換");
        Assert.Equal((11, 1), (Holdings.Of(Ruby), Holdings.Of(Sapphire)));
        game.Click(Socket());
        game.Click(game.View<DiamondTipView>().compose_btn);
        game.Wait(.3);
        game.Click("確定合成");
        Assert.Equal([Ruby + 1], Piece(FineSword).Diamonds);

        game.Click("指定合成");
        var bench = game.View<DiamondComposeView>();
        game.Click("合成一顆", afterwards: "靈紅玉不足");
        UIFace.GetSingleton().CallBack();
        game.Click(bench.Shown<DiamondItem>().Single(cell => cell.ItemId == Ruby + 2));
        game.Read("碎紅玉 ×9");
        game.Wait(.3);
        game.Click("合成一顆");
        Assert.Equal((0, 1), (Holdings.Of(Ruby), Holdings.Of(Ruby + 2)));
        UIFace.GetSingleton().Close(UIID.DiamondCompose);

        // Thirteen kinds fill two pages, and one once they are composed.
        game.OnServer(player =>
        {
            foreach (int level in Enumerable.Range(0, 6)) player.Give(Emerald + level, 3);
            foreach (int level in Enumerable.Range(1, 5)) player.Give(Sapphire + level, 3);
        });
        game.Click(forge.right_btn);
        game.Read("2/2");
        game.Click("一鍵合成");
        long gems = Gems();
        string promised = game.View<TipView>().content_txt.Text;
        game.Click(game.View<TipView>().right_btn);
        const int Alone = 2; // the rubies
        Assert.Contains($"{gems - Alone} 顆會合成 {Gems() - Alone} 顆", promised);
        game.OnServer(player => player.Take(Sapphire, 1));
        game.Read("1/1");
        game.Click("一鍵合成", afterwards: "沒有可以合成");
        game.Restart();
        Assert.Equal([Ruby + 1], Piece(FineSword).Diamonds);

        static long Gems() => StrengthenView.BagGems().Sum(gem => (long)gem.ItemNum);

        DiamondPart Socket() => forge.Shown<DiamondPart>()[0];

        void Drag(int gem)
        {
            game.Wait(.3);
            var cell = forge.Shown<DiamondItem>().Single(other => other.ItemId == gem).Node;
            var way = Socket().Node.WorldPosition - cell.WorldPosition;
            game.Driver.Drag(cell, new(way.X, way.Y));
            game.Wait(.3);
        }
    }

    [Fact]
    public void What_comes_after_a_refusal_is_no_success_and_a_bond_is_no_gear()
    {
        using var game = PlayWorld.InCity(20, (FineSword, 1));
        StrengthenCtrl.Open(tab: ForgeTab.Refine);
        var forge = game.View<StrengthenView>();
        for (int line = 0; line < 4; line++) game.Click(forge.Shown<WishLine>()[line].lock_tog);
        game.Read("至少");
        game.Click(forge.str_tog);
        game.OnServer(player => player.Give(Cap, 1));
        GameWorld.Receive(MsgId.SCMD_LOAD_EQUIP_DATA, new Msg.EquipMsgCollect { Equips = { new Msg.EquipMsg { Ul = 7, EquipID = Bond } } });
        game.Wait(.2);
        Assert.False(forge.anvil.sparks.burst_obj.Active);
        Assert.Equal([FineSword, Cap], forge.equips.Shown<ShelfCell>().Select(cell => cell.piece.Piece?.EquipId).OfType<int>());

        HeroModule.GetSiongleton().StrengthenEquip(Piece(Cap).Ul, 0);
        game.Wait(.2);
        Assert.Equal((1, false), (Piece(Cap).StrengthenLv, forge.anvil.sparks.burst_obj.Active));
        game.Click("強化一次");
        game.Read("強化 +1");
    }

    [Fact]
    public void What_was_used_up_while_the_line_was_down_is_gone()
    {
        const int Deer = 40002;
        using var game = PlayWorld.InCity(20, (FineSword, 1), (Cap, 1), (Iron, 5), (Ruby, 2), (Deer, 1));
        game.Visit(UIID.Strengthen);
        game.LoseLine(player =>
        {
            foreach (int item in new[] { Cap, Iron, Deer }) player.Take(item, 1);
            player.Take(Ruby, 2);
        });
        var forge = game.View<StrengthenView>();
        Assert.Equal([FineSword], forge.equips.Shown<ShelfCell>().Select(cell => cell.piece.Piece?.EquipId).OfType<int>());
        Assert.Equal((0, 4, 0, 0), (Holdings.Of(Cap), Holdings.Of(Iron), Holdings.Of(Ruby), Holdings.Of(Deer)));
        Assert.Equal([Iron, FineSword], ItemMgr.Instance.itemList.Select(entry => entry.ItemId).Order().Reverse());
    }

    [Fact]
    public void A_book_is_read_and_a_horse_fed()
    {
        const int book = 32803, horse = 32702, hay = 60401, markedBook = 60501;
        using var game = PlayWorld.InCity(70, (book, 1), (horse, 1), (hay, 30), (ItemID.Gold, 500));
        game.Visit(UIID.StrengthenReadAndFeed);
        var study = game.View<StrengthenReadAndFeedView>();
        int readings = Role.Instance.ReadTimes;
        game.Click("研讀一次");
        Assert.Equal($"{readings - 1}", study.spend1num_txt.Text);
        game.Driver.Hold(study.plain.Node, 1.5);
        Assert.Matches(@"\d\d:\d\d後新增一次", study.fullNum_txt.Text);
        Assert.False(study.fullPower_obj.Active);
        game.OnServer(player => player.Give(markedBook, 1));
        game.Click("精讀一次", afterwards: "可以使用圈點本");
        UIFace.GetSingleton().CallBack();
        game.OnServer(player => player.Take(markedBook, 1));
        game.Wait(.1);
        game.Click("精讀一次");
        game.Click(game.View<TipView>().right_btn);
        game.Click("精讀一次");
        Assert.Equal("4", study.spend2num_txt.Text);
        game.Click("讀完 ");
        game.Click("培養");
        game.Click("研讀一次", afterwards: "後恢復一次");
        game.Read("隨時間恢復");
        UIFace.GetSingleton().CallBack();

        game.Click(study.feed_tog);
        game.Click("餵完 ");
        game.Click("培養");
        Assert.Equal(0, Holdings.Of(hay));
        game.Click("餵草料", afterwards: "草料不足");
        var grown = Grown();
        Assert.DoesNotContain((0, 0), grown);
        game.Restart();
        Assert.Equal(grown, Grown());

        game.OnServer(player => player.Gear().Pieces.Values.ToList().ForEach(piece => piece.StrengthenLv = HeroMgr.MaxHeroLevel));
        HeroModule.GetSiongleton().OnBuyItemTwo();
        game.Read("不必再買");

        static (int, int)[] Grown() => [.. new[] { book, horse }.Select(id => (Piece(id).StrengthenLv, Piece(id).Exp))];
    }

    [Fact]
    public void Strengthening_everything_says_its_price_and_takes_just_that()
    {
        using var game = PlayWorld.InCity(level: 12, (31111, 1), (31431, 1), (ItemID.Cash, 500_000));
        game.Click(game.View<MainView>().Hero_btn);
        game.Click("公孫瓚");
        var details = game.View<HeroDetailView>();
        game.Click(details.Dress_btn);
        game.Click(details.Intensify_btn);
        string asked = game.View<TipView>().content_txt.Text;
        ulong before = Role.Instance.Cash;
        game.Click(game.View<TipView>().right_btn);
        game.Wait(.2);
        Assert.Contains($"花費{Util.Amount((long)(before - Role.Instance.Cash))}銅錢", asked);
        Assert.True(before > Role.Instance.Cash);
    }
}
