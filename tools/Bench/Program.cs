using Qingshi.Art;
using Qingshi.Bench;
using Qingshi.Engine;

if (args is [StartBench.EmptyWindow])
{
    StartBench.ShowEmptyWindow();
    return 0;
}

LacquerAndPaper.Use();
Log.Least = LogKind.Warning;
var benches = new OrderedDictionary<string, Action>
{
    ["start"] = StartBench.Run,
    ["visit"] = FirstVisit.Run,
    ["screen"] = ScreenBench.Run,
    ["battle"] = BattleBench.Run,
    ["patches"] = PatchBench.Run,
    ["network"] = () => Network.Run().GetAwaiter().GetResult(),
    ["figures"] = FiguresBench.Run,
    ["city"] = CityBench.Run,
    ["fight"] = FightBench.Run,
    ["heroes"] = HeroListBench.Run,
    ["bag"] = BagBench.Run,
    ["war"] = WarBench.Run,
    ["screens"] = SlowestScreens.Run,
    ["month"] = MonthBench.Run,
    ["hands"] = HandsBench.Run,
    ["memory"] = MemoryBench.Run,
};
if (!args.All(benches.ContainsKey))
{
    Console.Error.WriteLine(
        $"bench [{string.Join(" | ", benches.Keys)}]…   without a name all but memory, which takes an hour");
    return 2;
}
foreach (string name in args.Length > 0 ? args : benches.Keys.Except(["memory"])) benches[name]();
return Report.Misses == 0 ? 0 : 1;
