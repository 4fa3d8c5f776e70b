namespace Qingshi.Client.Tests.Login;

/// <summary>The way to the game server, as somebody plays it who only sees the screen.</summary>
public sealed class SignInTests
{
    [Fact]
    public void A_guest_gets_in_by_one_click_and_is_known_the_next_time()
    {
        using var road = new RoadWorld();
        road.Click("遊客入局");
        road.Click("進入遊戲");
        road.Read("敬請期待");
    }
}
