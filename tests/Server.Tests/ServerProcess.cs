using System.Diagnostics;
using System.Net;

namespace Qingshi.Server.Tests;

/// <summary>A server in a process of its own, which ends with that of the test. Disposing kills it without warning.</summary>
sealed class ServerProcess(Process process, int port) : IAsyncDisposable
{
    public IPEndPoint Game { get; } = new(IPAddress.Loopback, port);

    /// <param name="folder">Its data, beside the rules of <see cref="TestServer.WriteRules"/>.</param>
    /// <param name="later">How long after the start of a <see cref="TestServer"/> its clock stands.</param>
    public static async Task<ServerProcess> Start(string folder, TimeSpan later = default)
    {
        string[] arguments = [typeof(ServerProcess).Assembly.Location, folder, $"{(int)later.TotalSeconds}"];
        var start = new ProcessStartInfo("dotnet", arguments) { RedirectStandardInput = true, RedirectStandardOutput = true };
        var process = Process.Start(start)!;
        string port = await process.StandardOutput.ReadLineAsync() ?? throw new PlayException("The server didn't start.");
        return new(process, int.Parse(port));
    }

    public void Kill() => process.Kill();

    public async ValueTask DisposeAsync()
    {
        Kill();
        await process.WaitForExitAsync();
        process.Dispose();
    }
}
