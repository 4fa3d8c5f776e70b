using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Tables;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>A rich player is led to one screen after the other, does there whatever comes to his mind, and finds his way home.</summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    const int Visits = 12, ActionsInEach = 80, BoxOfChoice = 70094, AnyCity = 1;

    /// <summary>Beside the screens of the functions: those that lie deep, and those with many ways on.</summary>
    static readonly UIID[] s_more =
    [
        UIID.Main, UIID.Main, UIID.Main, UIID.Main, UIID.Bag, UIID.Bag, UIID.Hero, UIID.War, UIID.Mail, UIID.Friend, UIID.Majesty,
        UIID.CustomerService, UIID.ExchangeCode,
    ];

    static readonly UIID[] s_ofLegion = [UIID.CorpsMain, UIID.CorpsMain, UIID.GroupBattle, UIID.CorpsBattleMain, UIID.CorpsDonate];

    /// <summary>What luck or a patch opens, and he would hardly meet by himself. Each seed ends in one of them.</summary>
    static readonly (UIID Screen, object?[] Arguments)[] s_rare =
    [
        (UIID.Unpack, [BoxOfChoice]), (UIID.WestShop, []), (UIID.EquipToken, []), (UIID.EquipBagCtrl, [EquipPart.Weapon]),
        (UIID.PlayerInfo, [false]), (UIID.VersionNotice, ["今日無事。"]), (UIID.WarSuccess, [AnyCity]), (UIID.WarFailed, []),
        (UIID.WarFightCombol, [true]), (UIID.GM, []),
    ];

    /// <summary>Each seed does a thousand things and more: <c>MONKEY_SEEDS=1-100 ./test Monkey</c> lets him play long.</summary>
    public static TheoryData<int> Seeds => Rounds.Chosen("MONKEY_SEEDS", usual: "1");

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Nothing_lies_logs_an_error_leaves_a_waiting_sign_or_shuts_him_in(int seed)
    {
        var random = new Random(seed);
        using var game = Fortune.Begin(seed, random);
        var monkey = new Monkey(game, random);
        var functions = JsonMgr.GetSingleton().OpenFuncArray().Select(row => (UIID)row.forward).Distinct();
        UIID[] screens = [.. functions.Where(UIFace.GetSingleton().Screens.ContainsKey), .. s_more, .. s_ofLegion];
        random.Shuffle(screens);
        foreach (var screen in screens.Where(screen => Fortune.HasLegion || !s_ofLegion.Contains(screen)).Take(Visits))
            monkey.Visit(screen, ActionsInEach);
        var (rare, arguments) = s_rare[seed % s_rare.Length];
        monkey.Visit(rare, ActionsInEach / 4, arguments);
        output.WriteLine($"{monkey.Actions} actions in {string.Join(' ', monkey.Seen)}");
        Assert.True(monkey.Seen.Count > Visits, $"He has seen only {monkey.Seen.Count} screens.");
    }
}
