using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;

namespace Qingshi.Client.Tests.Login;

/// <summary>The program as a host starts it for his friends.</summary>
public sealed class HostTests
{
    const string RoutersAddress = "203.0.113.7";

    [Fact]
    public async Task Who_names_an_address_that_his_machine_lacks_reads_in_one_line_which_it_has()
    {
        string folder = Directory.CreateTempSubdirectory("host").FullName;
        string built = Path.GetDirectoryName(typeof(HostTests).Assembly.Location)!;
        string program = Path.Combine(built, "../../Play", Path.GetFileName(built), "Qingshi.Play.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--serve", RoutersAddress])
        {
            RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["QINGSHI_DATA"] = folder },
        };
        using var server = Process.Start(start)!;
        var said = server.StandardOutput.ReadToEndAsync();
        string complaint = (await server.StandardError.ReadToEndAsync()).Trim();
        await said;
        Directory.Delete(folder, recursive: true);

        var own = NetworkInterface.GetAllNetworkInterfaces().Where(network => network.OperationalStatus == OperationalStatus.Up)
            .SelectMany(network => network.GetIPProperties().UnicastAddresses, (_, one) => one.Address)
            .Where(address => !IPAddress.IsLoopback(address) && !address.IsIPv6LinkLocal);
        Assert.DoesNotContain('\n', complaint);
        Assert.All(own, address => Assert.Contains($"{address}", complaint));
    }
}
