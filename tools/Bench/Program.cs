/*
 * Runs the chosen benches by name and tells by the exit code whether all goals were reached. The
 * table of benches supplies the permitted names, the help text and the order of a full run. Each
 * bench reports through Report, whose count of misses decides between 0 and 1.
 */
using System.CommandLine;
using Qingshi.Art;
using Qingshi.Bench;
using Qingshi.Engine;

// Handled before the command line is parsed, which would refuse this word as an unknown name.
if (args is [StartBench.EmptyWindow])
{
    StartBench.ShowEmptyWindow();
    return 0;
}

LacquerAndPaper.Use();
Log.Least = LogKind.Warning;
const string Powers = "powers", Longest = "memory";
// Left out of a run without names: one writes into the content, the other takes an hour.
string[] onlyByName = [Powers, Longest];
var benches = new OrderedDictionary<string, (string What, Action Run)>
{
    ["start"] = ("from the command to a login screen that can be used", StartBench.Run),
    ["visit"] = ("the real game, played by mouse from its first start to a won stage", FirstVisit.Run),
    ["screen"] = ("a crowded screen beside the same strokes in a bare loop", ScreenBench.Run),
    ["battle"] = ("a fight without a screen", BattleBench.Run),
    ["patches"] = ("what empty patch slots cost", PatchBench.Run),
    ["network"] = ("many players at one server", () => Network.Run().GetAwaiter().GetResult()),
    ["figures"] = ("a battle in which every figure moves", FiguresBench.Run),
    ["city"] = ("the main city", CityBench.Run),
    ["fight"] = ("five heroes against five, from the click to the last blow", FightBench.Run),
    ["heroes"] = ("the list of a player who has all heroes", HeroListBench.Run),
    ["bag"] = ("a bag of a thousand entries", BagBench.Run),
    ["war"] = ("the war map with many armies", WarBench.Run),
    ["screens"] = ("every sample of a screen, the slowest first", SlowestScreens.Run),
    ["month"] = ("thirty days of scripted players against the server", MonthBench.Run),
    ["hands"] = ("what the player's orders are worth in the fights of sixty days", HandsBench.Run),
    [Powers] = ("finds the power that each stage and tier recommends, and writes it into the content", PowersBench.Run),
    [Longest] = ("an hour of changing screens: the program must not grow", MemoryBench.Run),
};

Argument<string[]> names = new("NAME")
{
    HelpName = "NAME", Arity = ArgumentArity.ZeroOrMore,
    Description = $"What to measure; without a name all but {string.Join(" and ", onlyByName)}.\n" +
        string.Join('\n', benches.Select(bench => $"  {bench.Key,-8} {bench.Value.What}")),
};
names.AcceptOnlyFromAmong([.. benches.Keys]);
Option<string?> game = new("--game")
{
    HelpName = "FOLDER",
    Description = "For start, visit and memory: runs the game that was published into this folder; one for Windows runs in Wine.",
};
var root = new RootCommand("Prints the game's speeds beside their goals.") { names, game };
root.HelpName = "bench";
root.SetAction(words =>
{
    // The folder must be set before the first bench runs.
    if (words.GetValue(game) is { } folder) Launch.Use(folder);
    // Named benches run in the order given; otherwise those of the table in its own order, without
    // onlyByName.
    foreach (string name in words.GetValue(names) is { Length: > 0 } wanted ? wanted : benches.Keys.Except(onlyByName)) benches[name].Run();
    return Report.Misses == 0 ? 0 : 1;
});
// With the default handler off, an exception in a bench leaves Invoke instead of being turned into
// a short message and an exit code.
return root.Parse(args).Invoke(new() { EnableDefaultExceptionHandler = false });
