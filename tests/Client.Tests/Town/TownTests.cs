using Google.Protobuf;
using Qingshi.Art.Models;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Social;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;

namespace Qingshi.Client.Tests.Town;

public sealed class TownTests : IDisposable
{
    readonly GameWorld _game = new();

    public TownTests()
    {
        PlayerSamples.SignIn();
        Role.Instance.isFirstLogin = true;
    }

    public void Dispose() => _game.Dispose();

    PointerItem Building(int id) => NodeTree.Scene.GetAll<PointerItem>().Single(item => item.Building.Id == id);

    void Enter()
    {
        SceneMgr.Instance.LoadScene(Scene.Main);
        for (int i = 0; i < 1000 && (SceneMgr.Instance.SceneName != Scene.Main || CanvasView.Instance.IsLoading); i++)
            _game.Driver.Frames();
    }

    [Fact]
    public void A_closed_house_names_its_level_and_its_officer_turns_once_it_opens()
    {
        Role.Instance.RotateDict.Clear();
        Role.Instance.Clear();
        Enter();
        var house = Building(20504);
        Assert.False(Role.Instance.RotateDict[20504]);
        _game.Driver.Click(house.Sign!.Node);
        Assert.DoesNotContain(UIID.MainFunction, UIFace.GetSingleton().OpenList);

        Role.Instance.Level = 60;
        // The short way leads over 0°.
        house.Officer!.Turn = new(0, house.TurnTo(TownPlan.Viewer) + 170, 0);
        _game.Driver.Click(house.Sign.Node);
        _game.Driver.Wait(1);
        Assert.Contains(UIID.MainFunction, UIFace.GetSingleton().OpenList);
        Assert.Equal(0, Angles.Difference(house.Officer.Turn.Y, house.TurnTo(TownPlan.Viewer)), 0.01f);
    }

    [Fact]
    public void Officers_bow_at_the_first_visit_only_and_the_trader_leaves_in_time()
    {
        ShopMgr.Instance.OpenWesternTips();
        Role.Instance.isFirstLogin = false;
        Enter();
        Assert.True(Building(TownPlan.Trader).Node.Active);
        _game.Driver.Wait(8);
        Assert.True(Role.Instance.isFirstLogin);
        ShopMgr.Instance.Clear(isLevel: true);
        var trader = Building(TownPlan.Trader);
        _game.Driver.Frames();
        Assert.False(trader.Node.Active);
        Assert.False(trader.Sign!.Node.Active);
        Assert.Equal("", _game.Failures);
    }

    [Fact]
    public void The_young_dragon_keeps_to_his_two_turns()
    {
        Enter();
        var dragon = NodeTree.Scene.GetAll<Dragon_RandomAction>().Single();
        Assert.Equal(0, dragon.ActionID);
        for (int i = 0; i < 3; i++)
        {
            _game.Driver.Wait(dragon.WaitTime + .1);
            Assert.InRange(dragon.ActionID, 1, 2);
            Assert.Equal($"{dragon.ActionID}", dragon.Node.Get<CreatureModel>()!.Playing);
        }
    }

    [Fact]
    public void The_town_itself_can_be_clicked_where_no_screen_is()
    {
        Enter();
        var camera = SceneMgr.Instance.Main!;
        var palace = Building(TownPlan.Greeter);
        var chest = palace.Officer!.WorldPosition + System.Numerics.Vector3.UnitY;
        _game.Driver.Click(camera.ToPixel(chest, Qingshi.Engine.UI.Display.Pixels));
        Assert.Contains(UIID.MainFunction, UIFace.GetSingleton().OpenList);
    }

    [Fact]
    public void Forged_chat_lines_stay_text()
    {
        Assert.Contains("＜color=#ff0000>系統", Line("<color=#ff0000>系統</color>"));
        Assert.Contains("<quad name=25501 />", Line("<quad name=25501 />"));
        Assert.Contains("11310", Line("", 1, new Msg.RecordInfo { Name = "11310" }.ToByteArray()));
        Assert.Null(Line("", 2, [255, 255, 255]));
        Assert.Null(Line("", 3, new Msg.EquipMsg { EquipID = -5 }.ToByteArray()));

        static string? Line(string text, int share = 0, byte[]? data = null) => ChatLine.Of(new ChatData
        {
            Nickname = "甲", Camp = 1, Texts = [new() { Content = text, ShareType = share, ShareData = data ?? [] }],
        });
    }
}
