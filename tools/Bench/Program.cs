using Qingshi.Bench;

if (StartBench.IsPart(args)) return 0;
// With the word "memory", only the last and longest one.
if (args is not ["memory"])
{
    StartBench.Run();
    ScreenBench.Run();
    BattleBench.Run();
    await Network.Run();
    FiguresBench.Run();
    CityBench.Run();
}
MemoryBench.Run();
return 0;
