using System.Numerics;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Mischief;

public sealed class ImpatientTests(ITestOutputHelper output)
{
    const int Shares = 24;

    /// <summary>Each share takes half a minute: <c>IMPATIENT=0-23 ./test Impatient</c> tries every button of the game.</summary>
    public static TheoryData<int> Chosen => Rounds.Chosen("IMPATIENT", usual: "2");

    [Theory]
    [MemberData(nameof(Chosen))]
    public void A_click_meant_to_go_on_costs_nothing(int share) => Sweep(share, game => game.Driver.Click);

    [Theory]
    [MemberData(nameof(Chosen))]
    public void A_tap_meant_to_go_on_costs_nothing(int share) => Sweep(share, game => game.Driver.Tap);

    void Sweep(int share, Func<PlayWorld, Action<Vector2>> hand)
    {
        using var game = Fortune.Begin(1, new(1), typeof(Ledger));
        game.OnServer(player =>
        {
            player.Give(ItemID.VIPExp, 200_000);
            player.Give(ItemID.RecruitItem, 50);
            player.Mail(MailKind.Award, "賞", "賞", [((int)ItemID.Cash, 100)]);
        });
        game.Pass(TimeSpan.FromHours(27.5)); // noon of the next day: a meal and gifts are due
        game.Remember();
        var player = new Impatient(game, hand(game));
        player.Sweep(share, Shares);
        output.WriteLine($"{player.Swept} places");
        Assert.True(player.Unasked.Count == 0, string.Join('\n', player.Unasked));
    }
}
