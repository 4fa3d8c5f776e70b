using System.Diagnostics;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Pack;
using Qingshi.Play;

namespace Qingshi.Bench;

/// <summary>From the start of the program to a login screen that can be used, beside an empty window of the same libraries.</summary>
static class StartBench
{
    const string Ready = "ready", EmptyWindow = "empty-window", LoginScreen = "login-screen";
    const double Goal = 1;
    const int Starts = 5;

    public static void Run()
    {
        ContentPack.Prepare();
        string home = Directory.CreateTempSubdirectory("qingshi").FullName;
        Start(LoginScreen, home); // takes over the packed content
        var (empty, login) = (double.MaxValue, double.MaxValue);
        for (int i = 0; i < Starts; i++)
        {
            empty = Math.Min(empty, Start(EmptyWindow, home));
            login = Math.Min(login, Start(LoginScreen, home));
        }
        Directory.Delete(home, recursive: true);
        Report.Line("start to the login screen", $"{login:F2} s", $"an empty window {empty:F2} s, goal {Goal} s more", login <= empty + Goal);
    }

    /// <summary>What the processes do that <see cref="Run"/> starts.</summary>
    /// <returns>Whether this is one of them.</returns>
    public static bool IsPart(string[] args)
    {
        switch (args)
        {
            case [EmptyWindow]:
                using (var window = new GameWindow(EmptyWindow)) window.Frame();
                Console.WriteLine(Ready);
                return true;
            case [LoginScreen]:
                new Node(LoginScreen, World.Lasting).Add<Watcher>();
                typeof(LocalServer).Assembly.EntryPoint!.Invoke(null, [Array.Empty<string>()]);
                return true;
            default: return false;
        }
    }

    /// <returns>Seconds until it is ready.</returns>
    static double Start(string what, string home)
    {
        var info = new ProcessStartInfo(Environment.ProcessPath!, [typeof(StartBench).Assembly.Location, what]) { RedirectStandardOutput = true, RedirectStandardError = true };
        info.Environment["XDG_DATA_HOME"] = home;
        var watch = Stopwatch.StartNew();
        using var program = Process.Start(info)!;
        program.ErrorDataReceived += static (_, _) => { };
        program.BeginErrorReadLine();
        while (program.StandardOutput.ReadLine() is { } line)
            if (line == Ready) break;
        double seconds = watch.Elapsed.TotalSeconds;
        program.WaitForExit();
        return seconds;
    }

    sealed class Watcher : Component
    {
        protected override void Frame()
        {
            if (CanvasView.Instance.IsLoading || !UIFace.GetSingleton().OpenList.Contains(UIID.Login)) return;
            Console.WriteLine(Ready);
            GameWindow.Current!.Close();
        }
    }
}
