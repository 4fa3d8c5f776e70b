using System.Net;
using System.Net.NetworkInformation;

namespace Qingshi.Client.Core;

/// <summary>The addresses of this machine, and whether it still has the one that a connection uses.</summary>
public static class Reachability
{
    static int s_changes;

    static Reachability() => NetworkChange.NetworkAddressChanged += (_, _) => Interlocked.Increment(ref s_changes);

    /// <summary>Rises whenever the machine's addresses change.</summary>
    public static int Changes => Volatile.Read(ref s_changes);

    static IEnumerable<IPAddress> Own => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses, (_, own) => own.Address);

    /// <summary>By which other machines may reach this one.</summary>
    public static IEnumerable<IPAddress> ForOthers => Own.Where(address => !IPAddress.IsLoopback(address) && !address.IsIPv6LinkLocal);

    /// <summary>Stands for all addresses of a machine.</summary>
    public static bool IsAny(IPAddress address) => address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any);

    public static bool Has(IPAddress address) => IPAddress.IsLoopback(address) || Own.Contains(address);
}
