using System.Net;
using Qingshi.Client.Core;
using Qingshi.Engine;
using Qingshi.Pack.Icons;
using Qingshi.Pack.Tables;
using Qingshi.Play;

const string Help = """
    play                      the game with a server of its own
    play --server HOST:PORT   the game against another server
    play --serve [ADDRESS]    only the server; players of other machines reach it at an address of this one
    """;

try
{
    switch (args)
    {
        case []:
            Content.Prepare();
            using (var server = new LocalServer()) Play("127.0.0.1", server.Port);
            return 0;
        case ["--server", var where] when where.LastIndexOf(':') is > 0 and var colon && ushort.TryParse(where[(colon + 1)..], out ushort port):
            Content.Prepare();
            Play(where[..colon], port);
            return 0;
        case ["--serve", .. var rest] when rest.Length == 0 || rest.Length == 1 && IPAddress.TryParse(rest[0], out _):
            Content.Prepare();
            using (new LocalServer(rest.Length == 0 ? IPAddress.Loopback : IPAddress.Parse(rest[0]), usualPorts: true)) LocalServer.WaitForEnd();
            return 0;
        default:
            Console.Error.WriteLine(Help);
            return 2;
    }
}
catch (Exception failure) when (failure is ContentException or InvalidOperationException or IOException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}

static void Play(string host, int port)
{
    using var icon = IconPainter.Draw("虎符", 128);
    using var window = new GameWindow("青史餘墨") { Icon = icon };
    Game.Create();
    ProcessCtrl.Instance.QuitAsked += window.Close;
    Game.Start(updates: null, (host, port));
    window.Run();
    ProcessCtrl.Instance.OnQuit();
}
