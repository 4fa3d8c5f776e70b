using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Tables;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>A rich player is led to one screen after the other, does there whatever comes to his mind, and finds his way home.</summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    const int Visits = 12, ActionsInEach = 80;

    /// <summary>Beside the screens of the functions: those that lie deep, and those with many ways on.</summary>
    static readonly UIID[] s_more =
    [
        UIID.Main, UIID.Main, UIID.Main, UIID.Main, UIID.Bag, UIID.Bag, UIID.Hero, UIID.War, UIID.Mail, UIID.Friend, UIID.Majesty,
        UIID.CustomerService, UIID.ExchangeCode,
    ];

    static readonly UIID[] s_ofLegion = [UIID.CorpsMain, UIID.CorpsMain, UIID.GroupBattle, UIID.CorpsBattleMain, UIID.CorpsDonate];

    /// <summary>Each seed does a thousand things and more: <c>MONKEY_SEEDS=1-100 ./test Monkey</c> lets him play long.</summary>
    public static TheoryData<int> Seeds =>
        (Environment.GetEnvironmentVariable("MONKEY_SEEDS") ?? "1").Split('-').Select(int.Parse).ToArray() is [var first, ..] range
            ? [.. Enumerable.Range(first, range[^1] - first + 1)]
            : [];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Nothing_logs_an_error_leaves_a_waiting_sign_or_shuts_him_in(int seed)
    {
        var random = new Random(seed);
        using var game = Fortune.Begin(seed, random);
        var monkey = new Monkey(game, random);
        var functions = JsonMgr.GetSingleton().OpenFuncArray().Select(row => (UIID)row.forward).Distinct();
        UIID[] screens = [.. functions.Where(UIFace.GetSingleton().Screens.ContainsKey), .. s_more, .. s_ofLegion];
        random.Shuffle(screens);
        foreach (var screen in screens.Where(screen => Fortune.HasLegion || !s_ofLegion.Contains(screen)).Take(Visits))
            monkey.Visit(screen, ActionsInEach);
        output.WriteLine($"{monkey.Actions} actions in {string.Join(' ', monkey.Seen)}");
        Assert.True(monkey.Seen.Count > Visits, $"He has seen only {monkey.Seen.Count} screens.");
    }
}
