using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Items;

/// <summary>The bag and the source window lead into the other features.</summary>
public sealed class WayTests
{
    const int PlainBlade = 31411;

    static UIFace Face => UIFace.GetSingleton();

    static UIID Top => Face.OpenList.Last(screen => screen is not (UIID.Navicat or UIID.Notice));

    [Fact]
    public void Every_way_opens_its_screen_in_front_or_says_why_not()
    {
        using var game = PlayWorld.InCity(level: 80, (PlainBlade, 1));
        var ways = JsonMgr.GetSingleton().GetItemGuideArray()
            .SelectMany(guide => ItemWays.Of(guide.ID).Select(way => (Item: guide.ID, Way: way)))
            .Where(entry => entry.Way is { Leads: true, Screen: not UIID.Bag } && Face.GetCtrl(entry.Way.Screen) != null)
            .DistinctBy(entry => entry.Way.Label).ToArray();
        var barred = new List<string>();
        foreach (var (item, way) in ways)
        {
            ItemWays.Show(item);
            game.Wait(.1);
            game.Click(game.View<GotoView>().Node.GetAll<GotoDepView>().First(row => row.Running && row.jump_txt.Text == way.Label));
            game.Wait(.2);
            if (Top == UIID.Goto) barred.Add(way.Label);
            if (way.Screen == UIID.Strengthen) Assert.Equal(ForgeTab.Advance, game.View<StrengthenView>().Tab);
            Face.GoHome();
        }
        Assert.Equal(["VIP 商城", "西域商店", "軍團商店"], barred.Order(StringComparer.Ordinal));
    }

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
