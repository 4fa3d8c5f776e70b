using Qingshi.Bench;

BattleBench.Run();
await Network.Run();
return 0;
