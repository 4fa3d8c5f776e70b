using JsonData;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Town;

public sealed class PlayerScreensTests : IDisposable
{
    readonly GameWorld _game = new();

    public PlayerScreensTests() => PlayerSamples.SignIn();

    public void Dispose() => _game.Dispose();

    static Role Me => Role.Instance;

    [Fact]
    public void Slow_answers_change_what_was_asked_for()
    {
        UIFace.GetSingleton().Open(UIID.Majesty);
        _game.Driver.Wait(.3);
        var view = _game.View<MajestyView>();
        view.ChangeName_btn.Click();
        view.Name_input.Text = "新名字";
        view.Cconfirm_btn.Click();
        view.Name_input.Text = "又改了";
        ZEventSystem.Dispatch(EventConst.SETROLENAME);
        Assert.Equal(("新名字", "新名字"), (Me.RoleName, view.Name_txt.Text));

        // A frame and a portrait, before either is answered.
        view.ChangeCircle_btn.Click();
        var frame = view.Control_obj.GetAll<HeadFrameView>().Single(cell => cell is { Id: 20607, Node.Active: true });
        frame.Node.Get<Engine.UI.Button>()!.Click();
        Me.HeadId = 10301;
        view.ChangePortrait_btn.Click();
        view.Clear_trf.GetAll<PortraitCircleView>().First(cell => cell.Node.Active).Node.Get<Engine.UI.Button>()!.Click();
        ZEventSystem.Dispatch(EventConst.SETHEASCASEID, 2);
        ZEventSystem.Dispatch(EventConst.SETHEASCASEID, 1);
        Assert.Equal((10302, 20607), (Me.HeadId, Me.HeadCaseId));
        Assert.Equal("", _game.Failures);
    }

    [Fact]
    public void A_leap_of_levels_counts_every_gift_and_shows_what_opens()
    {
        var tables = JsonMgr.GetSingleton();
        int gifts = tables.GetExpByID(9)!.GivePower + tables.GetExpByID(10)!.GivePower + tables.GetExpByID(11)!.GivePower;
        Assert.Equal(gifts, tables.PowerForLevels(9, 12));
        var opened = TeamUpgradeView.OpenedBy(12).ToArray();
        Assert.Equal(3, opened.Length);
        Assert.Equal(12, opened[0].openlevel);
        Assert.Empty(TeamUpgradeView.OpenedBy(200));
    }

    [Fact]
    public void Energy_is_priced_by_purchase_and_level()
    {
        var rows = JsonMgr.GetSingleton().GetVipArray();
        (Me.Vip, Me.Gold, Me.LockedGold) = (0, 0, 0);
        Me.SetRoleTimes(RoleTimes.BuyPower, 1);
        Assert.Equal(rows[0].powercost[1], Energy.Power.Price);
        Me.SetRoleTimes(RoleTimes.BuyPower, rows[0].powertimes);
        Assert.Equal(rows[1].powercost[Math.Min(rows[0].powertimes, rows[1].powercost.Length - 1)], Energy.Power.Price);
        Me.Vip = rows.Length - 1;
        Me.SetRoleTimes(RoleTimes.BuyPower, 500);
        Assert.Equal(rows[^1].powercost[^1], Energy.Power.Price);
    }

    [Fact]
    public void The_first_week_leaves_the_officer_once_nothing_is_left_of_it()
    {
        var row = new Ction { faceid = [1017, 1016, 1018], function_a_id = [1, 20518, 3] };
        foreach (var (firstGift, races) in new[] { (DayState.Claimable, null), (DayState.Claimed, new Msg.SevenDays()) })
        {
            (Me.Seven, Me.SevenDaysOverflow) = ([firstGift, 2, 2, 2, 2, 2, 2], races);
            Assert.Equal([0, 1, 2], MainFunctionView.Entries(row));
        }
        Me.SevenDaysOverflow = null;
        Assert.Equal([0, 2], MainFunctionView.Entries(row));
    }
}
