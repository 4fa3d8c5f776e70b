using Qingshi.Bench;

if (args is [StartBench.EmptyWindow])
{
    StartBench.ShowEmptyWindow();
    return 0;
}

var benches = new OrderedDictionary<string, Action>
{
    ["start"] = StartBench.Run,
    ["screen"] = ScreenBench.Run,
    ["battle"] = BattleBench.Run,
    ["network"] = () => Network.Run().GetAwaiter().GetResult(),
    ["figures"] = FiguresBench.Run,
    ["city"] = CityBench.Run,
    ["bag"] = BagBench.Run,
    ["fight"] = FightBench.Run,
    ["memory"] = MemoryBench.Run,
};
if (!args.All(benches.ContainsKey))
{
    Console.Error.WriteLine($"bench [{string.Join(" | ", benches.Keys)}]…   without a name all but memory, which takes a quarter of an hour");
    return 2;
}
foreach (string name in args.Length > 0 ? args : benches.Keys.Except(["memory"])) benches[name]();
return 0;
