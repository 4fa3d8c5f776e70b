using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using static Qingshi.Client.Tests.Login.SignInTests;

namespace Qingshi.Client.Tests.Town;

/// <summary>Days in the city, with the real server behind it.</summary>
public sealed class CityLifeTests
{
    static Role Me => Role.Instance;

    static T View<T>() where T : UIViewBase => CanvasView.CanvasRoot.GetBelow<T>()!;

    static void Gm(int command, long a, long b = 0) =>
        Client.GetSiongleton().Send(MsgId.CCMD_GM_REQUEST, new gmCmd { Param1 = 1, Param2 = a, Param3 = b }, command);

    static void OpenPlayer(PlayWorld road)
    {
        road.Driver.Click(View<NavigationView>().HeadCase_img.Node);
        road.Read("主公資訊");
    }

    static void LogOut(PlayWorld road)
    {
        OpenPlayer(road);
        road.Click("登出", afterwards: "要離開這位主公");
        road.Driver.Click(View<MajestyView>().Good_btn.Node);
        if (road.Read("進入遊戲", "登入帳號") == "進入遊戲") road.Click("帳號", afterwards: "登入帳號");
    }

    [Fact]
    public void What_a_player_does_is_there_when_he_comes_back_and_nobody_else_sees_it()
    {
        using var road = PlayWorld.AtLogin();
        Register(road, "zhaoyun", "changshan");
        BecomeSomebody(road, name: "趙子龍");

        Gm(1002, (int)ItemID.Gold, 500);
        road.Until(() => Me.Gold >= 500);
        int power = Me.Power;
        road.Driver.Click(View<NavigationView>().ItemParent_trf.GetAll<NavigationItemView>()[0].add_btn.Node);
        for (int i = 0; i < 3; i++) road.Click(road.View<PurchaseEnergyView>().confirm_btn);
        road.Until(() => Me.Power > power && Me.GetRoleTimes(RoleTimes.BuyPower) == 1);
        road.Click("取消");

        OpenPlayer(road);
        road.Click("改名", afterwards: "花費");
        road.Type(View<MajestyView>().Name_input, "常勝將軍");
        road.Driver.Press(Key.Enter); // no key pays
        road.Click(View<MajestyView>().Cconfirm_btn);
        road.Until(() => Me.RoleName == "常勝將軍");
        road.Driver.Click(View<MajestyView>().close_btn.Node);

        Gm(1001, 12);
        road.Read("主公升級");
        road.Driver.Click(View<TeamUpgradeView>().exit_btn.Node);
        LogOut(road);

        Register(road, "simayi", "wolong");
        BecomeSomebody(road, name: "司馬仲達");
        Assert.Equal(("司馬仲達", 1, 0), (Me.RoleName, Me.Level, Me.GetRoleTimes(RoleTimes.BuyPower)));
        Assert.True(Me.Gold + Me.LockedGold < 400);
        LogOut(road);

        SignIn(road, "zhaoyun", "changshan");
        road.Click("進入遊戲");
        WaitForCity(road);
        Assert.Equal(("常勝將軍", 12, 1), (Me.RoleName, Me.Level, Me.GetRoleTimes(RoleTimes.BuyPower)));
        Assert.Equal("", road.Failures);
    }

    [Fact]
    public void Every_button_and_building_of_the_city_answers()
    {
        using var road = PlayWorld.AtLogin();
        Register(road, "explorer", "secret");
        BecomeSomebody(road);
        Gm(1001, 80);
        road.Until(() => Me.Level == 80);
        UIFace.GetSingleton().GoHome();
        road.Wait(.2);

        foreach (var button in View<MainView>().Node.GetAll<Button>().Where(button => button.Running && button.Node.Layer == Layers.UI))
        {
            button.Click();
            Home(button.Node.Name);
        }
        foreach (var building in NodeTree.Scene.GetAll<PointerItem>().Where(item => item.Node.Active))
        {
            building.Sign!.Node.Get<Button>()!.Click();
            road.Until(() => UIFace.GetSingleton().OpenList.Count > 1 || road.Sees(UIFace.Coming));
            Home(building.Node.Name);
        }

        void Home(string from)
        {
            road.Driver.Frames(1);
            Assert.True(road.Failures == "", $"{from}: {road.Failures}");
            road.Until(() => !CanvasView.Instance.IsWaiting);
            if (SceneMgr.Instance.SceneName == Scene.Main) UIFace.GetSingleton().GoHome();
            else
            {
                SceneMgr.Instance.LoadScene(Scene.Main);
                WaitForCity(road);
            }
            road.Wait(.1);
        }
    }
}
