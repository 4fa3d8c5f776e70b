using System.Diagnostics;
using System.Net;

namespace Qingshi.Server.Tests;

/// <summary>A server in a process of its own. Disposing kills it without warning.</summary>
sealed class ServerProcess(Process process, int port) : IAsyncDisposable
{
    public IPEndPoint Game { get; } = new(IPAddress.Loopback, port);

    /// <param name="folder">Its data, beside the rules of <see cref="TestServer.WriteRules"/>.</param>
    /// <param name="later">How long after the start of a <see cref="TestServer"/> its clock stands.</param>
    public static async Task<ServerProcess> Start(string folder, TimeSpan later = default)
    {
        string[] arguments = [typeof(ServerProcess).Assembly.Location, folder, $"{(int)later.TotalSeconds}"];
        var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        return new(process, int.Parse((await process.StandardOutput.ReadLineAsync())!));
    }

    public async ValueTask DisposeAsync()
    {
        process.Kill();
        await process.WaitForExitAsync();
        process.Dispose();
    }
}
