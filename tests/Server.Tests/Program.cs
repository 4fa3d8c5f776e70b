using Qingshi.Server;
using Qingshi.Server.Tests;

// A server of its own process: the argument is its data folder, with the rules in it. It prints its game port and runs until it is killed.
await using var server = await GameServer.Start(TestServer.Options(args[0], TestServer.RulesIn(args[0])));
Console.WriteLine(server.Game.Port);
await Task.Delay(Timeout.Infinite);
