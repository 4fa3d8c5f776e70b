using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>A rich player is led to one function after the other, does there whatever comes to his mind, and finds his way home.</summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    const int Level = 80, Visits = 12, ActionsInEach = 80;

    static readonly Goods[] s_riches =
    [
        (ItemID.Cash, 50_000_000), (ItemID.Gold, 100_000), (ItemID.ExpPool, 5_000_000), (ItemID.Medal, 50_000), (ItemID.Honor, 50_000),
    ];

    /// <summary>Each seed does a thousand things and more: <c>MONKEY_SEEDS=1-100 ./test Monkey</c> lets him play long.</summary>
    public static TheoryData<int> Seeds =>
        (Environment.GetEnvironmentVariable("MONKEY_SEEDS") ?? "1").Split('-').Select(int.Parse).ToArray() is [var first, ..] range
            ? [.. Enumerable.Range(first, range[^1] - first + 1)]
            : [];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Nothing_logs_an_error_leaves_a_waiting_sign_or_shuts_him_in(int seed)
    {
        using var game = PlayWorld.InCity(options => options with { Seed = seed, TestPayments = true }, Level, s_riches);
        var random = new Random(seed);
        Enrich(game, random);
        var monkey = new Monkey(game, random);
        foreach (var screen in Entrances(random).Take(Visits)) monkey.Visit(screen, ActionsInEach);
        output.WriteLine($"{monkey.Actions} actions in {string.Join(' ', monkey.Seen)}");
        Assert.True(monkey.Seen.Count > Visits, $"He has seen only {monkey.Seen.Count} screens.");
    }

    /// <summary>Each seed owns other heroes and other things.</summary>
    static void Enrich(PlayWorld game, Random random)
    {
        const int Things = 60;
        var tables = JsonMgr.GetSingleton();
        var bonds = tables.GetRelationArray().Select(row => row.ID); // they have rows among the items, but nobody can own them
        var items = tables.GetItemConfigArray().Select(row => row.ID).Except(bonds).Where(id => !Enum.IsDefined((ItemID)id)).ToArray();
        random.Shuffle(items);
        game.OnServer(player =>
        {
            foreach (int item in items.Take(Things)) player.Give(item, 1 + random.Next(3));
        });
    }

    /// <summary>The screens of all functions, and the city for what only its buttons and buildings lead to.</summary>
    static UIID[] Entrances(Random random)
    {
        const int InTheCity = 8;
        UIID[] screens =
        [
            .. JsonMgr.GetSingleton().OpenFuncArray().Select(row => (UIID)row.forward).Where(UIFace.GetSingleton().Screens.ContainsKey)
                .Distinct(),
            .. Enumerable.Repeat(UIID.Main, InTheCity),
        ];
        random.Shuffle(screens);
        return screens;
    }
}
