using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Equipment.Crafting;

namespace Qingshi.Client.Tests.Equipment;

public sealed class TotemTests
{
    const int Deer = 40002, Jade = 40044, Tiger = 40009, BrokenTile = 40043;

    static TotemData[] Owned => TotemMgr.Instance.Totems;

    [Fact]
    public void Totems_are_divined_and_each_tile_is_sold_once()
    {
        using var game = PlayWorld.InCity(20, (ItemID.Cash, 1_000_000), (ItemID.Gold, 500));
        game.Visit(UIID.Divination);
        var grove = game.View<DivinationView>();
        game.Click("規則", afterwards: "福緣滿了便能問最後一棵");
        game.Driver.Press(Engine.UI.Key.Escape);
        game.Until(() => !game.IsOpen(UIID.ArenaRule));
        Assert.True(game.IsOpen(UIID.Divination));
        long cash = Holdings.Of(ItemID.Cash);
        game.Click("問素木");
        Assert.Equal((1, cash - 4000), (grove.Results, Holdings.Of(ItemID.Cash)));
        game.Click("占卜二十次", afterwards: "最多165,000銅錢");
        game.Click(game.View<TipView>().right_btn);
        game.Click(grove.mt.Single(tree => tree.get_btn.Usable).crown_obj);
        game.Read("結果盤已滿");
        game.Until(() => Cells().All(cell => cell.ul != 0));
        Assert.True(Tiles() > 0);
        UIFace.GetSingleton().Close(UIID.Divination);

        UIFace.GetSingleton().Open(UIID.Divination);
        grove = game.View<DivinationView>();
        int tiles = 0;
        for (int round = 0; round < 2; round++)
        {
            game.Click(grove.ivination10_btn);
            game.Click(game.View<TipView>().right_btn);
            game.Until(() => Cells().Count(cell => cell.ul != 0) == 10);
            tiles += Tiles();
        }
        cash = Holdings.Of(ItemID.Cash);
        game.Click("收取並出售", afterwards: $"賣出碎瓦當 {tiles} 塊，得銅錢 {tiles * 3000:N0}");
        Assert.Equal(cash + tiles * 3000, Holdings.Of(ItemID.Cash));

        game.OnServer(player => player.Take(ItemID.Cash, player.Count(ItemID.Cash) - 14_000));
        game.Click("占卜二十次");
        game.Click(game.View<TipView>().right_btn);
        game.Read("銅錢用完了，只占卜了");

        int owned = Owned.Length;
        game.Restart();
        Assert.Equal(owned, Owned.Length);

        DivinationItemView[] Cells() => grove.Shown<DivinationItemView>();

        int Tiles() => Cells().Count(cell => cell.icon.itemUIid == BrokenTile);
    }

    [Fact]
    public void A_totem_is_worn_and_fed_and_a_refused_meal_stays()
    {
        using var game = PlayWorld.InCity(20, (GuanYu + HeroRules.AsItem, 1), (Tiger, 1), (Jade, 3), (Deer, 6));
        game.OnServer(player => player.Hero(GuanYu).Totems.Add(HeroRules.NoTotem));
        var (tiger, bare) = (Owned[0], Power);
        DivinationTip.Open(tiger, SHOWBUTTON.Etake, GuanYu);
        game.Click("佩戴");
        int worn = Power;
        Assert.True(worn > bare);

        DivinationTip.Open(tiger, SHOWBUTTON.EtakeOff);
        game.Click(game.View<DivinationTipView>().compose_btn);
        var view = game.View<ComposeDivinationView>();
        game.Click("開始餵養", afterwards: "請先選擇");
        game.Pick(view.candidates, Jade);
        game.Click("自動放入");
        game.Click("自動放入", afterwards: "最多放入六枚");
        long food = view.Shown<TotemSlot>()[0].item.ul;
        game.OnServer(player => player.Totem(food).HeroID = GuanYu);
        game.Click("開始餵養", afterwards: "不能拿來餵養");
        Assert.Equal(10, Owned.Length);

        game.OnServer(player => player.Totem(food).HeroID = 0);
        string[] promised = view.gains.Promised();
        game.Click("開始餵養");
        game.Click(view.Shown<TotemSlot>()[0].item);
        game.Wait(1);
        Assert.Equal(promised, view.gains.Present());
        Assert.Equal(4, Owned.Length);
        game.Click("一鍵餵養");
        game.Click(game.View<TipView>().right_btn);
        Assert.True(Power > worn);

        var grown = tiger.ToMsg();
        game.Restart();
        Assert.Equal(grown, Assert.Single(Owned).ToMsg());
        DivinationTip.Open(Owned[0], SHOWBUTTON.EtakeOff);
        game.Click(game.View<DivinationTipView>().compose_btn);
        game.Click(game.View<ComposeDivinationView>().target.icon);
        game.Click(game.View<DivinationTipView>().takeoff_btn);
        Assert.Equal(bare, Power);
    }

    [Fact]
    public void One_key_feeds_no_more_than_leads_to_the_highest_level()
    {
        const int Needed = 3, All = 9;
        using var game = PlayWorld.InCity(20, (Tiger, 1), (Deer, All));
        long ul = Owned[0].ul;
        game.OnServer(player =>
        {
            var (tables, totem) = (player.World.Tables, player.Totem(ul));
            totem.Level = Crafts.TotemCap(tables) - 1;
            int price = tables.GetTotemExpById(totem.Level)!.exp[tables.GetItemConfigByID(Tiger)!.rare - 1];
            totem.Exp = price - Needed * tables.GetTotemByID(Deer)!.Exp;
        });
        game.Restart();
        ComposeDivinationCtr.Open(TotemMgr.Instance.GetTotemByID(ul)!);
        game.Click("自動放入");
        game.Click("自動放入", afterwards: "已經夠升到頂");
        game.Click("一鍵餵養", afterwards: $"把 {Needed} 枚");
        game.Click(game.View<TipView>().right_btn);
        game.Click("一鍵餵養", afterwards: "已達最高等級");
        Assert.Equal(1 + All - Needed, Owned.Length);
    }

    [Fact]
    public void A_totem_eats_neither_itself_nor_one_totem_twice()
    {
        using var game = PlayWorld.InCity(20, (Tiger, 1), (Deer, 1));
        var (tiger, deer) = (Owned[0].ul, Owned[1].ul);
        foreach (long[] meal in (long[][])[[deer, deer], [deer, tiger]])
        {
            HeroModule.GetSiongleton().ComposeTotem(tiger, meal);
            game.Wait(.3);
            var kept = game.OnServer(player => player.Totems().Totems.Values.Select(totem => (totem.Level, totem.Exp)).ToArray());
            Assert.Equal([(1, 0), (1, 0)], kept);
        }
        Assert.Equal(2, Owned.Length);
    }

    [Fact]
    public void No_tree_gives_anything_that_sells_for_its_price()
    {
        using var world = new GameWorld();
        var tables = JsonMgr.GetSingleton();
        Assert.All(tables.GetTotemTreeArray(), tree =>
            Assert.All(tables.GetDropGroup(tree.dropGroup)!.drops,
                drop => Assert.True(tables.GetItemConfigByID(drop.item)!.price < tree.spend)));
    }
}
