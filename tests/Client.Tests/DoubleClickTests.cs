using Qingshi.Client.Tests.Mischief;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests;

/// <summary>Before the server has answered, the player has seen nothing yet of what his first click does.</summary>
public sealed class DoubleClickTests(ITestOutputHelper output)
{
    const int FewestWishes = 150;

    [Fact]
    public void Nothing_on_any_screen_asks_the_server_for_more_when_it_is_clicked_again_before_the_answer()
    {
        using var game = new GameWorld();
        game.Expect(""); // much that the samples show leads nowhere
        var (known, wishes, faults) = (new HashSet<string>(), 0, new List<string>());
        foreach (string sample in Sample.Names)
        {
            Show(sample);
            foreach (var place in Place.All())
            {
                if (!known.Add(place.Part)) continue;
                int requests = Requests(sample, place, isHasty: true);
                if (requests > 0) wishes++;
                if (requests > 1 && requests > Requests(sample, place, isHasty: false)) faults.Add($"{sample}: {place.Part} {place.Words}");
            }
        }
        output.WriteLine($"{known.Count} places, {wishes} of them ask for something");
        Assert.True(wishes >= FewestWishes, $"Only {wishes} places ask for something.");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static int Requests(string sample, Place place, bool isHasty)
    {
        Show(sample);
        int before = Sent();
        Input.Post(new PointerLeft());
        Click();
        if (isHasty)
        {
            Click(); // while the picture hangs
            Display.Frame(.1);
            Click();
        }
        for (int i = 0; i < 3; i++) Display.Frame(.25); // some ask a moment later
        return Sent() - before;

        void Click()
        {
            Input.Post(new PointerPressed(place.Pixel.X, place.Pixel.Y));
            Input.Post(new PointerReleased(place.Pixel.X, place.Pixel.Y));
        }
    }

    static int Sent() => Client.GetSiongleton().Waiting.Count();

    static void Show(string sample)
    {
        Client.GetSiongleton().Reset(); // else the server that the login has looked for would be missed over any other screen
        Sample.Open(sample);
        GameWorld.Receive(MsgId.SCMD_NUMBERED); // from the game's own server, which tells when it has answered
        Display.Frame(1);
    }
}
