using Qingshi.Client.Core;
using Qingshi.Client.Tests.Limits;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Journey;
using Qingshi.Tables;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Mischief;

public sealed class TypistTests(ITestOutputHelper output)
{
    const int Shares = 4, ThingsOfAKind = 30, Plenty = 1_000_000, FewestScreens = 12;

    /// <summary>Each share takes a minute: <c>TYPIST=0-3 ./test Typist</c> presses keys on every screen of the game.</summary>
    public static TheoryData<int> Chosen => Rounds.Chosen("TYPIST", usual: "2");

    [Theory]
    [MemberData(nameof(Chosen))]
    public void No_key_does_anything_for_good_unasked(int share)
    {
        using var game = Extremes.WithNothing();
        Prepare(game);
        Walk? walk = null;
        var typist = new Typist(game, () => walk!.Return());
        walk = new(game, begin: () => game.OnServer(Endow), typist.Try, _ => { });
        var starts = Starts.All().ToArray();
        foreach (var (name, open) in starts.Chunk((starts.Length + Shares - 1) / Shares).ElementAt(share)) walk.Through(name, open);
        output.WriteLine($"{typist.Screens} screens");
        Assert.True(typist.Unasked.Count == 0, string.Join('\n', typist.Unasked));
        Assert.True(typist.Screens > FewestScreens, "He has hardly tried anything.");
    }

    /// <summary>He is on a journey, has things to use and to sell, and has taken today's gift, which the first Escape would do.</summary>
    static void Prepare(PlayWorld game)
    {
        Client.GetSiongleton().Send(MsgId.CCMD_ROLE_SINGNIN);
        UIFace.GetSingleton().Open(UIID.Journey);
        game.Wait(.5);
        game.OnServer(player =>
        {
            player.Part<JourneyRun>().Encouragements = 1;
            foreach (var row in player.World.Tables.GetItemConfigArray())
                if ((FuncType)row.type is FuncType.MATERIAL or FuncType.CONSUMABLES) player.Give(row.ID, ThingsOfAKind);
        });
        game.Remember();
    }

    /// <summary>He can pay every price, but lacks the strength to fight.</summary>
    static void Endow(Server.Core.Player player)
    {
        foreach (var item in new[] { ItemID.Power, ItemID.Vigour }) player.Take(item, player.Count(item));
        foreach (var item in new[] { ItemID.Gold, ItemID.Cash, ItemID.ExpPool, ItemID.Medal, ItemID.Honor }) player.Give(item, Plenty);
    }
}
