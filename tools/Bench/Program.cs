using Qingshi.Art;
using Qingshi.Bench;
using Qingshi.Engine;

if (args is [StartBench.EmptyWindow])
{
    StartBench.ShowEmptyWindow();
    return 0;
}

if (args is ["--game", var folder, ..])
{
    Launch.Use(folder);
    args = args[2..];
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
        $"""
        bench [--game FOLDER] [{string.Join(" | ", benches.Keys)}]…
        Without a name all but memory, which takes an hour. With a published FOLDER, start, visit and memory run the game in there.
        """);
    return 2;
}
foreach (string name in args.Length > 0 ? args : benches.Keys.Except(["memory"])) benches[name]();
return Report.Misses == 0 ? 0 : 1;
