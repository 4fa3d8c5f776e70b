using Qingshi.Client.Core;
using Qingshi.Client.Town;
using Qingshi.Client.UI;

namespace Qingshi.Client.Tests.Town;

public sealed class OfficerTests
{
    [Fact]
    public void Each_button_of_an_officer_shows_its_own_red_dot_and_nobody_elses()
    {
        using var game = PlayWorld.InCity(level: 60);
        NotifyMgr.Instance.GetNotifyNode("Activity_SignIn")!.NotifyState = true;
        foreach (var building in TownPlan.Buildings.Where(building => building.IsOfficers && building.Id != TownPlan.Trader))
        {
            MainFunctionCtrl.Open(building.Id);
            var dots = game.View<MainFunctionView>().Function_rect.GetAll<UINotifyView>().FindAll(dot => dot.Running);
            Assert.NotEmpty(dots);
            foreach (var dot in dots) Assert.Equal(game.IsLit(dot.NotifyName), dot.Node["point_obj"].Active);
            UIFace.GetSingleton().GoHome();
        }
    }
}
