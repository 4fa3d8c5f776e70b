using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Klotski;
using Qingshi.Client.Shops;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Journey;
using Qingshi.Server.Shops;
using Qingshi.Server.Tower;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Items;

/// <summary>The bag and the source window lead into the other features.</summary>
public sealed class WayTests
{
    const int PlainBlade = 31411, Gem = 50101;

    static UIFace Face => UIFace.GetSingleton();

    static UIID Top => Face.OpenList.Last(screen => screen is not (UIID.Navicat or UIID.Notice));

    [Fact]
    public void Every_open_way_leads_to_the_item_and_a_barred_one_says_why_not()
    {
        using var game = PlayWorld.InCity(level: 80, (PlainBlade, 1), (Gem, 3));
        var ways = JsonMgr.GetSingleton().GetItemGuideArray().SelectMany(guide => ItemWays.Of(guide.ID))
            .Where(way => way is { Leads: true, IsStages: false, Screen: not UIID.Bag })
            .OrderByDescending(way => way.IsOpen).DistinctBy(way => way.Label).ToArray();
        int followed = 0;
        foreach (var way in ways)
        {
            ItemWays.Show(way.Item);
            game.Wait(.1);
            var row = game.View<GotoView>().Node.GetAll<GotoDepView>().First(row => row.Running && row.jump_txt.Text == way.Label);
            bool isOpen = row.go_obj.Active;
            game.Click(row);
            game.Wait(.2);
            Assert.True(isOpen != (Top == UIID.Goto), way.Label);
            if (!isOpen) game.Read($"{way.Label}：{way.Barrier}");
            else if (way.Screen == UIID.ShopItem)
                Assert.Contains(game.View<ShopUIView>().counter.Cells, cell => cell.Offer.Item == way.Item);
            else if (way.Screen == UIID.Strengthen) Assert.Equal(ForgeTab.Advance, game.View<StrengthenView>().Tab);
            else if (way.Screen == UIID.DiamondCompose) Assert.Equal(way.Item, game.View<DiamondComposeView>().target);
            followed += isOpen ? 1 : 0;
            Face.GoHome();
        }
        Assert.InRange(followed, 20, ways.Length - 1);
    }

    [Theory, InlineData(5), InlineData(20), InlineData(50), InlineData(80)]
    public void What_an_open_way_promises_is_there_on_each_day_of_the_week(int level)
    {
        using var game = PlayWorld.InCity(level);
        int[] items = [.. JsonMgr.GetSingleton().GetItemGuideArray().Select(guide => guide.ID)];
        List<string> lies = [];
        for (int day = 0; day < 7; day++)
        {
            foreach (int item in items) ItemWays.Ask(item);
            game.Wait(.2);
            foreach (var way in items.SelectMany(ItemWays.Of))
                if (way.Leads && game.OnServer(player => Gives(player, way)) is { } gives && gives != way.IsOpen)
                    lies.Add($"{TimeMgr.GetServerTime():ddd} {ItemData.ConfigOf(way.Item).name}, {way.Label}: {way.Barrier}");
            game.Pass(TimeSpan.FromDays(1));
            game.Wait(.1);
        }
        Faults.None(lies);
    }

    /// <summary>What the server would say; null where it depends on more than the day and the player's level.</summary>
    static bool? Gives(Player player, Way way)
    {
        var (tables, now) = (player.World.Tables, player.World.Now);
        return way.Screen switch
        {
            UIID.ShopItem when (ShopType)way.Parameter is ShopType.ordinaryshop or ShopType.competitiveshop or ShopType.passbarriershop =>
                player.HasOpen(GameFunction.Shops) && Shelves.Of(player, (ShopType)way.Parameter).Exists(slot => slot.Item == way.Item),
            UIID.ActivityBattle => player.HasOpen(GameFunction.WeekdayStages)
                && tables.GetBattleArray().Single(chapter => chapter.ID == way.Parameter) is var chapter && chapter.IsOpenOn(now.DayOfWeek)
                && chapter.section.Any(stage => tables.GetCopyLevelByID(stage)!.level <= player.Level
                    && tables.GetStageLoot(stage)!.drops.Any(drop => drop.item == way.Item)),
            UIID.SignIn => Enumerable.Range(1, now.Day).Any(place => tables.SignInGift(now.Month, place)!.ItemId == way.Item),
            _ => null,
        };
    }

    static readonly (UIID Screen, int Item, string Barrier)[] s_exhausted =
    [
        (UIID.Tower, (int)ItemID.ExpPool, Way.UsedUp), (UIID.Tower, 60161, Way.Taken), (UIID.Journey, 71012, Way.UsedUp),
        (UIID.Sevenstar, 71012, Way.UsedUp), (UIID.Klotski, 71012, Way.UsedUp), (UIID.War, 70012, Way.TakenToday),
        (UIID.War, (int)ItemID.Cash, ""), // robbers have it, too
        (UIID.Booze, 70023, "席位都坐滿了"), (UIID.LimitHero, 11870, Way.NotToday),
    ];

    [Fact]
    public void A_way_is_barred_while_its_place_has_nothing_left()
    {
        using var game = PlayWorld.InCity(level: 80);
        Assert.All(s_exhausted, way => Assert.Equal("", BarrierOf(way.Screen, way.Item)));
        game.OnServer(player =>
        {
            var role = player.Role;
            player.Part<BeaconTower.State>().Cleared = player.World.Tables.GetTowers().Length;
            player.Part<JourneyRun>().Progress = JourneyRules.Finished;
            (role.SevenStar, role.SevenStarReset, role.BeheadCount, role.KlotskiRTime) = (SevenStarRules.Stars, 0, 99, 99);
            for (int star = 0; star < SevenStarRules.Stars; star++) role.SevenStarBox[star] = SevenStarRules.Opened;
            Assert.True(player.FirstToday("tower.sweep") && player.FirstToday("war.award"));
        });
        game.Restart();
        KlotskiMgr.Instance.isKlotskiPass = true;
        var past = new Msg.limitLotteryOpenTimeObj { EndTm = 1 };
        var guest = new BoozeData { HeroId = HeroRules.FirstHero, Type = 1, StartTime = TimeMgr.GetUtcServerTime() + 60 };
        game.OnServer(player =>
        {
            player.Send(MsgId.SCMD_BANQUET_SYNC, new BoozeMsg { BoozeList = { Enumerable.Repeat(guest, BanquetRules.GuestSeat) } });
            player.Send(MsgId.SCMD_LIMITHERO_OPEN, new Msg.limitLotteryOpenTimeList { List = { past } });
        });
        game.Wait(.1);
        Assert.All(s_exhausted, way => Assert.Equal(way.Barrier, BarrierOf(way.Screen, way.Item)));
        game.Pass(TimeSpan.FromDays(-11 * 365)); // before the first wheel
        game.Wait(2);
        Assert.Equal(Way.NotToday, BarrierOf(UIID.EightLottery, 71012));
    }

    static string BarrierOf(UIID screen, int item) => ItemWays.Of(item).Single(way => way.Screen == screen).Barrier;

    [Fact]
    public void Every_counter_of_the_bar_leads_to_more_of_its_currency()
    {
        using var game = PlayWorld.InCity(level: 80);
        var bar = game.View<NavigationView>();
        var screens = JsonMgr.GetSingleton().GetNavigateShowArray();
        int[] currencies = [.. screens.SelectMany(screen => screen.Itemid).Where(item => item != 0).Distinct()];
        Assert.True(currencies.Length >= 9);
        foreach (int currency in currencies)
        {
            bar.UpdataItemShow(screens.First(screen => screen.Itemid.Contains(currency)).ID);
            game.Click(bar.ItemParent_trf.GetAll<NavigationItemView>().Single(counter => counter.Item == currency).add_btn);
            Assert.NotEqual(UIID.Main, Top);
            Face.GoHome();
        }
    }

    [Fact]
    public void A_new_player_finds_the_ways_that_he_can_take_before_the_barred_ones()
    {
        const int Iron = 60121;
        using var game = PlayWorld.InCity(level: 12);
        foreach (var (item, wanted) in new[] { (Iron, 5), ((int)ItemID.Cash, 0) })
        {
            ItemWays.Show(item, wanted);
            bool[] open = [.. game.View<GotoView>().Node.GetAll<GotoDepView>().Where(row => row.Running).Select(row => row.go_obj.Active)];
            Assert.Equal((true, false), (open[0], open[^1]));
            Assert.Equal(open.OrderDescending(), open);
        }
    }

    [Fact]
    public void Every_button_of_the_bag_that_leads_away_comes_back_to_it()
    {
        using var game = PlayWorld.InCity(level: 80);
        var tables = JsonMgr.GetSingleton();
        var samples = tables.GetItemGuideArray().Select(guide => ItemData.ConfigOf(guide.ID))
            .SelectMany(row => row.iconid.Index().Select(button => (Row: row, Place: button.Index, Action: button.Item)))
            .Where(sample => sample.Action is not (ItemView.Sell or ItemView.Use))
            .DistinctBy(sample => (sample.Action, sample.Row.type, tables.GetEquipByID(sample.Row.ID)?.Type == 0)).ToArray();
        Assert.True(samples.Length >= 5);
        foreach (var (row, place, _) in samples)
        {
            game.OnServer(player => player.Give(row.ID, 1));
            game.Wait(.1);
            ItemCtrl.Open(row.ID);
            var bag = game.View<ItemView>();
            game.Click(place == 0 ? bag.left_btn : bag.right_btn);
            Assert.NotEqual(UIID.Bag, Top);
            game.Click(game.View<NavigationView>().exit_btn);
            Assert.Equal((UIID.Bag, row.ID), (Top, bag.Chosen!.ItemId));
        }
    }
}
