using System.Diagnostics;
using Qingshi.Pack;
using Qingshi.Sheets;

namespace Qingshi.Bench;

/// <summary>Programs that are measured from outside, with a folder of their own for what a player's machine keeps.</summary>
sealed class Launch : IDisposable
{
    static readonly string s_bench = typeof(Launch).Assembly.Location;
    static string s_play = Path.Combine(ContentFolder.Path, "..", "play");

    readonly string _home = Directory.CreateTempSubdirectory("qingshi").FullName;

    /// <summary>From now on the game in this folder, which `publish` has made, is started in place of this working copy's.</summary>
    public static void Use(string published) => s_play = Path.GetFullPath(Path.Combine(published, "Qingshi.Play"));

    /// <summary>Builds the game and packs its content, so that no start has to.</summary>
    public static void Prepare()
    {
        ContentPack.Prepare();
        using var usage = Process.Start(new ProcessStartInfo(s_play, "--help") { RedirectStandardOutput = true })!;
        usage.StandardOutput.ReadToEnd();
    }

    /// <summary>Starts the game as a player does, with a visitor at the window; gives what he reports.</summary>
    public IEnumerable<string> Game<T>() where T : Visitor =>
        Reports(new(s_play) { Environment = { ["DOTNET_STARTUP_HOOKS"] = s_bench, [Visitor.Setting] = typeof(T).FullName } });

    public IEnumerable<string> Bench(string part) => Reports(new(Environment.ProcessPath!, [s_bench, part]));

    public void Dispose() => Directory.Delete(_home, recursive: true);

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
