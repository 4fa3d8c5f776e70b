using Qingshi.Server;

// A server of its own process: the arguments are its data folder, with the rules in it, and the seconds after the tests' morning at
// which its clock stands. It prints its game port and runs until it is killed, or until nobody holds its input any more.
var clock = new MovedClock(hasTimers: true);
clock.Now += TimeSpan.FromSeconds(int.Parse(args[1]));
await using var server = await GameServer.Start(TestServer.Options(args[0], TestServer.RulesIn(args[0])) with { Clock = clock });
Console.WriteLine(server.Game.Port);
await Console.In.ReadToEndAsync();
