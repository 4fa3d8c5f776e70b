using System.Net;
using System.Runtime;
using Qingshi.Art.Icons;
using Qingshi.Client;
using Qingshi.Client.Core;
using Qingshi.Client.Tasks;
using Qingshi.Engine;
using Qingshi.Engine.UI;
using Qingshi.Play;
using Qingshi.Sheets;

const string Help = """
    play                      the game with a server of its own
    play --server HOST:PORT   the game against another server; --updates ADDRESS says where newer content comes from
    play --serve [ADDRESS]    only the server; players of other machines reach it at an address of this one.
                              --updates FOLDER gives out the content that was published there;
                              --test-payments credits what players of this same machine recharge for
    --gm                      lets players of the own server set their level, items and its clock, to try things:
                              F1 in the city opens the console
    --no-tutorial             players of the own server aren't led by the hand
    """;

var words = args.ToList();
bool gm = words.Remove("--gm");
bool lessons = !words.Remove("--no-tutorial");
bool testPayments = words.Remove("--test-payments");
string? updates = null;
if (words.IndexOf("--updates") is >= 0 and var at && at + 1 < words.Count)
{
    updates = words[at + 1];
    words.RemoveRange(at, 2);
}

try
{
    switch (words.ToArray())
    {
        case []:
        {
            using IDisposable oneGame = FolderLock.Take("game"), oneServer = FolderLock.Take("server");
            LogFile.Begin("game");
            CompileAhead();
            Content.Prepare();
            using var server = new LocalServer(options =>
                options with { LoginPort = 0, GamePort = 0, GmCommands = gm, TestPayments = true, Lessons = lessons });
            Play("127.0.0.1", () => server.Port);
            return 0;
        }
        case ["--server", var where] when Split(where) is var (host, port)
            && (updates == null || Uri.IsWellFormedUriString(updates, UriKind.Absolute)):
        {
            using var oneGame = FolderLock.Take("game");
            LogFile.Begin("game");
            CompileAhead();
            Content.Prepare();
            Play(host, () => port, updates == null ? null : new(updates));
            return 0;
        }
        case ["--serve", .. var rest] when rest.Length == 0 || rest.Length == 1 && IPAddress.TryParse(rest[0], out _):
        {
            using var oneServer = FolderLock.Take("server");
            LogFile.Begin("server");
            Content.Prepare();
            var address = rest.Length == 0 ? IPAddress.Loopback : IPAddress.Parse(rest[0]);
            using var server = new LocalServer(options => options with
            {
                Address = address, UpdateFolder = updates, GmCommands = gm, TestPayments = testPayments, Lessons = lessons,
            });
            server.WaitForEnd();
            return 0;
        }
        default:
            Console.Error.WriteLine(Help);
            return 2;
    }
}
catch (Exception failure) when (failure is ContentException or InvalidOperationException or IOException or InvalidDataException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}

static (string Host, ushort Port)? Split(string address) =>
    address.LastIndexOf(':') is > 0 and var colon && ushort.TryParse(address[(colon + 1)..], out ushort port)
        ? (address[..colon], port) : null;

// Another processor compiles what the last start has needed, before this one asks for it.
static void CompileAhead()
{
    ProfileOptimization.SetProfileRoot(AppFolders.Data);
    ProfileOptimization.StartProfile("start.profile");
}

void Play(string host, Func<int> port, Uri? updates = null)
{
    Game.Prepare(updates);
    var icon = Task.Run(() => IconPainter.Draw("虎符", 128));
    using var window = new GameWindow("青史餘墨");
    Game.Create();
    if (gm) GMCtrl.OpenWith(Key.F1);
    window.Icon = icon.Result;
    ProcessCtrl.Instance.QuitAsked += window.Close;
    Game.Start(updates, (host, port()));
    window.Run();
    ProcessCtrl.Instance.OnQuit();
}
