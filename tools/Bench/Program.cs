using Qingshi.Bench;

BattleBench.Run();
await Network.Run();
FiguresBench.Run();
return 0;
