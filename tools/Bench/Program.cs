using Qingshi.Bench;

BattleBench.Run();
return 0;
