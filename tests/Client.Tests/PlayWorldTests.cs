using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests;

/// <summary>What all played tests rely on.</summary>
public sealed class PlayWorldTests
{
    const int Cloth = 60401;

    static Role Me => Role.Instance;

    [Fact]
    public void A_player_begins_in_the_city_keeps_his_goods_and_leaves_none_to_the_next()
    {
        using var game = PlayWorld.InCity(level: 30, (ItemID.Honor, 500), (Cloth, 3));
        Assert.Equal((30, 500, 3), (Me.Level, Me.Honor, ItemMgr.Instance.GetItemNum(Cloth)));
        game.Click(game.View<MainView>().stronger_btn);
        game.Read("變強指引");
        game.Click(game.View<NavigationView>().exit_btn);
        Assert.False(game.IsOpen(UIID.Stronger));

        game.OnServer(player => player.Take(Cloth, 1));
        Assert.Equal(2, ItemMgr.Instance.GetItemNum(Cloth));
        game.Restart();
        Assert.Equal((PlayWorld.Name, 2), (Me.RoleName, ItemMgr.Instance.GetItemNum(Cloth)));

        game.SwitchTo("司馬仲達", level: 5);
        Assert.Equal((5, 0, 0), (Me.Level, Me.Honor, ItemMgr.Instance.GetItemNum(Cloth)));
    }

    [Fact]
    public void Both_sides_and_all_players_live_on_one_clock()
    {
        using var game = PlayWorld.InCity();
        var guest = game.Join("張翼德");
        game.OnServer(player => player.Take(ItemID.Power, player.Count(ItemID.Power)));
        game.Pass(TimeSpan.FromHours(2));
        game.Wait(1);
        Assert.InRange(game.OnWorld(world => world.Time) - TimeMgr.GetUtcServerTime(), 0, 1);
        Assert.True(Me.Power > 0);
        Assert.Equal(Me.Power, game.OnServer(player => player.Count(ItemID.Power)));

        guest.Send(MsgId.CCMD_GM_REQUEST, new gmCmd(), subId: 1012); // the next day, for everybody
        game.Wait(1);
        Assert.Equal(5, TimeMgr.GetServerTime().Day);

        foreach (int days in new[] { 400, -800, 400 })
        {
            game.Pass(TimeSpan.FromDays(days));
            game.Wait(2);
            Assert.InRange(game.OnWorld(world => world.Time) - TimeMgr.GetUtcServerTime(), 0, 1);
            Assert.Equal(game.OnWorld(world => world.Now.Date), TimeMgr.GetServerTime().Date);
        }
    }

    static readonly Dictionary<string, Action<PlayWorld>> s_faults = new()
    {
        ["Client handle msg error"] = _ => Client.GetSiongleton().OnReceiveMsg(new(MsgId.SCMD_ROLE_ITEMS, 0, 0, 0, [0xFF])),
        ["NoSuchMethod"] = game => ZEventSystem.Register(EventConst.RECHARGED, game, "NoSuchMethod"),
        ["no handler for SCMD_RELOGIN"] = _ => Client.GetSiongleton().Send(MsgId.SCMD_RELOGIN),
        ["CCMD_ROLE_NAME"] = _ => Client.GetSiongleton().Remote!.Send(new(Unreadable(MsgId.CCMD_ROLE_NAME), 0, MsgId.CCMD_ROLE_NAME)),
    };

    public static TheoryData<string> Faults => [.. s_faults.Keys];

    [Theory, MemberData(nameof(Faults))]
    public void An_error_on_either_side_fails_the_test_by_name_unless_it_was_expected(string fault)
    {
        using var game = PlayWorld.InCity();
        s_faults[fault](game);
        Assert.Contains(fault, Assert.Throws<PlayException>(() => game.Wait(.1)).Message);

        game.Expect(fault);
        s_faults[fault](game);
        game.Wait(.1);
        Assert.False(CanvasView.Instance.IsWaiting);
    }

    static byte[] Unreadable(MsgId id)
    {
        byte[] frame = Frame.Build(id, new Msg.EnterMsg { Name = "x" });
        frame.AsSpan(MsgHead.Size).Fill(0xFF);
        return frame;
    }
}
