using System.Diagnostics;
using Qingshi.Pack;
using Qingshi.Sheets;

namespace Qingshi.Bench;

/// <summary>Programs that are measured from outside, with a folder of their own for what a player's machine keeps.</summary>
sealed class Launch : IDisposable
{
    const string Windows = ".exe";

    static readonly string s_bench = typeof(Launch).Assembly.Location, s_root = Path.GetFullPath(Path.Combine(ContentFolder.Path, ".."));
    static string s_play = Path.Combine(s_root, "play");

    readonly string _home = Directory.CreateTempSubdirectory("qingshi").FullName;

    /// <summary>From now on the game in this folder, which `publish` has made, is started in place of this working copy's.</summary>
    public static void Use(string published)
    {
        s_play = Path.GetFullPath(Path.Combine(published, "Qingshi.Play"));
        if (File.Exists(s_play + Windows)) s_play += Windows;
    }

    /// <summary>Builds the game and packs its content, so that no start has to.</summary>
    public static void Prepare()
    {
        ContentPack.Prepare();
        var start = Play("--help");
        start.RedirectStandardOutput = true;
        start.RedirectStandardError = NeedsWine; // Wine tells how it settles in
        using var usage = Process.Start(start)!;
        usage.StandardOutput.ReadToEnd();
    }

    /// <summary>Starts the game as a player does, with a visitor at the window; gives what he reports.</summary>
    public IEnumerable<string> Game<T>() where T : Visitor
    {
        var start = Play();
        start.Environment["DOTNET_STARTUP_HOOKS"] = NeedsWine ? "Z:" + s_bench : s_bench;
        start.Environment[Visitor.Setting] = typeof(T).FullName;
        return Reports(start);
    }

    public IEnumerable<string> Bench(string part) => Reports(new(Environment.ProcessPath!, [s_bench, part]));

    public void Dispose() => Directory.Delete(_home, recursive: true);

    static bool NeedsWine => s_play.EndsWith(Windows) && !OperatingSystem.IsWindows();

    static ProcessStartInfo Play(params string[] words) => !NeedsWine ? new(s_play, words) : new("wine", [s_play, .. words])
    {
        Environment =
        {
            ["WINEPREFIX"] = Path.Combine(s_root, "artifacts", "wine"),
            ["WINEDEBUG"] = "-all",
            ["LC_ALL"] = "C.UTF-8", // or it finds no folder with a Chinese name
            // The runtime keeps its code in memory that it maps twice, which Wine can't bear for long.
            ["DOTNET_EnableWriteXorExecute"] = "0",
        },
    };

    /// <exception cref="InvalidOperationException">The program has failed.</exception>
    IEnumerable<string> Reports(ProcessStartInfo info)
    {
        info.RedirectStandardOutput = info.RedirectStandardError = true;
        info.Environment["QINGSHI_DATA"] = _home;
        using var program = Process.Start(info)!;
        var log = program.StandardError.ReadToEndAsync();
        while (program.StandardOutput.ReadLine() is { } line) yield return line;
        program.WaitForExit();
        if (program.ExitCode != 0) throw new InvalidOperationException($"{info.FileName} has ended with {program.ExitCode}:\n{log.Result}");
    }
}
