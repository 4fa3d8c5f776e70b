using Qingshi.Bench;

ScreenBench.Run();
BattleBench.Run();
await Network.Run();
FiguresBench.Run();
CityBench.Run();
return 0;
