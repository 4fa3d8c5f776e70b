using Qingshi.Bench;

ScreenBench.Run();
BattleBench.Run();
await Network.Run();
FiguresBench.Run();
return 0;
