using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Qingshi.Server;

namespace Qingshi.Client.Tests.Login;

/// <summary>The program as a host starts it for his friends.</summary>
public sealed class HostTests
{
    const string RoutersAddress = "203.0.113.7";

    [Fact]
    public async Task Who_names_an_address_that_his_machine_lacks_reads_in_one_line_which_it_has()
    {
        string folder = Directory.CreateTempSubdirectory("host").FullName;
        string complaint = await Complaint(folder, "--serve", RoutersAddress);
        Directory.Delete(folder, recursive: true);

        var own = NetworkInterface.GetAllNetworkInterfaces().Where(network => network.OperationalStatus == OperationalStatus.Up)
            .SelectMany(network => network.GetIPProperties().UnicastAddresses, (_, one) => one.Address)
            .Where(address => !IPAddress.IsLoopback(address) && !address.IsIPv6LinkLocal);
        Assert.DoesNotContain('\n', complaint);
        Assert.All(own, address => Assert.Contains($"{address}", complaint));
    }

    [Fact]
    public async Task Who_would_serve_while_his_game_is_open_reads_that_he_must_close_it()
    {
        string folder = Directory.CreateTempSubdirectory("host").FullName;
        string complaint;
        using (File.Open(Path.Combine(folder, "server.lock"), FileMode.Create, FileAccess.ReadWrite, FileShare.None))
            complaint = await Complaint(folder, "--serve", "127.0.0.1");
        Directory.Delete(folder, recursive: true);
        Assert.Contains($"{folder} is in use by an open game", complaint);
        Assert.Contains("請先關掉", complaint);
    }

    [Fact]
    public async Task Who_would_serve_beside_another_server_reads_what_is_in_the_way()
    {
        // An address of this process alone: a game that is played here meanwhile would be in the way, and then end too soon.
        int process = Environment.ProcessId;
        IPAddress own = new([127, (byte)(process >> 16 | 1), (byte)(process >> 8), (byte)process]);
        using var other = new TcpListener(own, ServerOptions.UsualPort);
        other.Start();
        string folder = Directory.CreateTempSubdirectory("host").FullName;
        string complaint = await Complaint(folder, "--serve", $"{own}");
        Directory.Delete(folder, recursive: true);
        Assert.Contains("另一個開著的伺服器", complaint);
    }

    /// <summary>What the program says before it ends.</summary>
    static async Task<string> Complaint(string folder, params string[] words)
    {
        string built = Path.GetDirectoryName(typeof(HostTests).Assembly.Location)!;
        string program = Path.Combine(built, "../../Play", Path.GetFileName(built), "Qingshi.Play.dll");
        var start = new ProcessStartInfo("dotnet", [program, .. words])
        {
            RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["QINGSHI_DATA"] = folder },
        };
        using var server = Process.Start(start)!;
        var said = server.StandardOutput.ReadToEndAsync();
        string complaint = (await server.StandardError.ReadToEndAsync()).Trim();
        await said;
        return complaint;
    }
}
