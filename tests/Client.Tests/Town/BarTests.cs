using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Town;

public sealed class BarTests
{
    [Theory]
    [InlineData(999_999, "999,999")]
    [InlineData(1_000_000, "100萬")]
    [InlineData(3_265_999, "326.5萬")]
    [InlineData(-3_265_000, "-326.5萬")]
    [InlineData(199_999_999, "1.9億")]
    public void Amounts_are_written_one_way(long amount, string text) => Assert.Equal(text, Qingshi.Client.Core.Util.Amount(amount));

    [Theory]
    [InlineData(99_999_999, "99999999")]
    [InlineData(123_456_789, "1.2億")]
    [InlineData(200_000_000, "2億")]
    [InlineData(15_000_000_000, "150億")]
    public void Great_amounts_are_shortened_not_rounded(long amount, string text) =>
        Assert.Equal(text, NavigationItemView.Transition(amount));

    [Fact]
    public void Recovery_goes_on_long_after_the_server_last_spoke()
    {
        var clock = new Recovery(Since: 1000, Period: 360, Amount: 40, Most: 120);
        Assert.Equal((260, 260 + 79 * 360), (clock.UntilNext(1100), clock.UntilFull(1100)));
        Assert.Equal(260, clock.UntilNext(1100 + 5 * 360));
        Assert.Equal(360, clock.UntilNext(1000));
    }

    [Fact]
    public void The_bar_lays_out_what_each_screen_needs_and_tells_about_a_held_counter()
    {
        using var game = new GameWorld();
        UIFace.GetSingleton().ForceOpen(UIID.Main); // before anything is known of the player
        PlayerSamples.SignIn();
        game.Driver.Frames(2);
        var bar = game.View<NavigationView>();
        Assert.True(bar.Head_obj.Active);
        Assert.False(bar.exit_btn.Node.Active);
        var counters = bar.ItemParent_trf.GetAll<NavigationItemView>();
        Assert.Equal([2003, 2000, 2001, 2002], counters.Select(counter => counter.Item));
        Assert.Equal($"86/{Energy.Power.Most}", counters[0].Num_txt.Text);

        Role.Instance.SetItemNum(ItemID.Gold, 77);
        Role.Instance.SetItemNum(ItemID.LockedGold, 120);
        News.Touch();
        game.Driver.Frames();
        Assert.Equal(("77", "120"), (counters[2].Num_txt.Text, counters[3].Num_txt.Text));
        bool told = false;
        EventListener.Get(counters[0].power_obj).PointerDown += _ => told = bar.refreshtime_obj.Active && bar.nextPower_txt.Text.Length > 0;
        game.Driver.Hold(counters[0].Num_txt.Node, .2);
        Assert.True(told);
        Assert.False(bar.refreshtime_obj.Active);

        game.Driver.Click(counters[0].add_btn.Node);
        Assert.Equal("購買體力", game.View<PurchaseEnergyView>().title_txt.Text);
        UIFace.GetSingleton().Close(UIID.PurchaseEnergy);
        UIFace.GetSingleton().Open(UIID.Stronger);
        game.Driver.Frames(2);
        Assert.False(bar.Head_obj.Active);
        game.Driver.Click(bar.exit_btn.Node);
        Assert.True(bar.Head_obj.Active);
        Assert.Equal("", game.Failures);
    }
}
