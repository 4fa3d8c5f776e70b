using Qingshi.Bench;

// With the word "memory", only the last and longest one.
if (args is not ["memory"])
{
    ScreenBench.Run();
    BattleBench.Run();
    await Network.Run();
    FiguresBench.Run();
    CityBench.Run();
}
MemoryBench.Run();
return 0;
