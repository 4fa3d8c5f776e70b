using Qingshi.Client.Core;
using Qingshi.Client.Player;

namespace Qingshi.Client.Tests.Login;

/// <summary>The way to the main city, as somebody plays it who only sees the screen.</summary>
public sealed class SignInTests
{
    static void WaitForCity(RoadWorld road)
    {
        road.Until(() => SceneMgr.Instance is { SceneName: Scene.Main, IsLoadingScene: false });
        road.Wait(1);
    }

    [Fact]
    public void A_new_player_sees_the_story_and_stands_in_the_city_within_two_minutes()
    {
        using var road = new RoadWorld();
        road.Click("遊客入局");
        road.Click("進入遊戲");
        road.Read("筆尖餘下的那一滴");
        road.Click("創建角色", afterwards: "你趕回涿縣");
        road.ReadDialogue("那就別看門了");
        road.Read("松樹下");
        road.ReadDialogue("等打完這一仗");
        road.ReadDialogue("您是第一個這樣問的人");
        road.Click("投效");
        road.Read("恭喜主公選擇了魏國");
        road.ReadDialogue("閉上眼，擂鼓");
        WaitForCity(road);
        Assert.True(road.Played < 120, $"It took {road.Played} seconds.");
        var (name, kingdom) = (Role.Instance.RoleName, Role.Instance.Camp);
        Assert.Equal(1, kingdom);

        road.Restart();
        road.Click("進入遊戲");
        WaitForCity(road);
        Assert.Equal((name, kingdom), (Role.Instance.RoleName, Role.Instance.Camp));
    }
}
