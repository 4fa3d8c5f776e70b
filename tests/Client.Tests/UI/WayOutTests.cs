using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Social;
using Qingshi.Client.Tasks;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.UI;

public sealed class WayOutTests
{
    static UIFace Face => UIFace.GetSingleton();

    static UIID[] Open => [.. Face.OpenList.Where(id => id is not (UIID.Navicat or UIID.Notice or UIID.Tips))];

    static void Escape(PlayWorld game)
    {
        game.Wait(.3);
        game.Driver.Press(Key.Escape);
        game.Wait(.3);
    }

    [Fact]
    public void Escape_leaves_one_thing_after_the_other_and_asks_to_quit_only_in_the_city()
    {
        using var game = PlayWorld.InCity(level: 20);
        Face.Open(UIID.Bag);
        Face.Open(UIID.Majesty);
        var panel = game.View<MajestyView>().Node.GetAll<PanelOver>()[0];
        panel.Open(true);
        JourneySuccessCtrl.Open([new() { ItemID = 2001, ItemNum = 1 }]);
        bool refused = false;
        TipCtrl.Ask(37, null, () => refused = true);

        CanvasView.Instance.OpenWaiting(1);
        Escape(game);
        Assert.False(refused);
        CanvasView.Instance.ClearWaiting();
        Escape(game);
        Assert.True(refused);
        Escape(game);
        Assert.True(panel.Node.Active);
        Escape(game);
        Assert.False(panel.Node.Active);
        Assert.Equal([UIID.Main, UIID.Bag, UIID.Majesty], Open);
        Escape(game);
        Assert.Equal([UIID.Main, UIID.Bag], Open);
        Escape(game);
        Assert.Equal([UIID.Main], Open);
        Escape(game);
        Assert.Equal([UIID.Main, UIID.Tip], Open);
        Escape(game);
        Assert.Equal([UIID.Main], Open);
    }

    [Fact]
    public void The_cross_of_a_window_does_what_its_cancel_button_does()
    {
        using var game = PlayWorld.InCity(level: 20);
        Face.Open(UIID.ExchangeCode);
        game.Wait(.3);
        game.Click(game.View<ExchangeCodeView>().cross.Node.Get<Button>()!);
        game.Wait(.3);
        Assert.Equal([UIID.Main], Open);
    }

    [Fact]
    public void A_page_covers_the_window_that_opened_it_and_back_leads_to_that_window()
    {
        using var game = PlayWorld.InCity(level: 20);
        Face.Open(UIID.Bag);
        Face.Open(UIID.Majesty);
        var (window, bar) = (game.View<MajestyView>(), game.View<NavigationView>());
        Face.Open(UIID.VIP);
        game.Wait(.3);
        Assert.False(HitTester.Reaches(window.close_btn.Node));

        game.Click(bar.exit_btn);
        Assert.False(HitTester.Reaches(bar.exit_btn.Node));
        game.Click(window.close_btn);
        game.Click(bar.exit_btn);
        Assert.Equal([UIID.Main], Open);
    }

    [Fact]
    public void Home_closes_everything_and_a_step_back_from_there_opens_what_lay_below()
    {
        using var game = PlayWorld.InCity(level: 20);
        Face.Open(UIID.Bag);
        Face.Open(UIID.Majesty);
        Face.GoHome();
        Assert.Equal([UIID.Main], Open);
        Face.CallBack();
        Assert.Equal([UIID.Bag, UIID.Majesty], Open);
    }

    [Fact]
    public void The_running_line_keeps_clear_of_windows_and_Escape_passes_it_by()
    {
        using var game = PlayWorld.InCity(level: 20);
        ChatSystemMgr.Instance.NoticeList.Add(new string('捷', 40));
        Face.Open(UIID.Notice);
        var line = game.View<NoticeView>().Mask_rect;
        float usual = ScreenDriver.MiddleOf(line).Y;
        Face.Open(UIID.TreasurePot);
        game.Wait(.3);
        Assert.Equal(usual, ScreenDriver.MiddleOf(line).Y, .01); // it would hide the copper
        Escape(game);
        Face.Open(UIID.Majesty);
        game.Wait(.3);
        Assert.True(ScreenDriver.MiddleOf(line).Y < usual / 2);
        Escape(game);
        Assert.True(game.IsOpen(UIID.Notice));
        Assert.Equal(usual, ScreenDriver.MiddleOf(line).Y, .01);
    }
}
