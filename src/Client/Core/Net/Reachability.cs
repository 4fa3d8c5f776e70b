using System.Net;
using System.Net.NetworkInformation;

namespace Qingshi.Client.Core;

/// <summary>Whether this machine still has the address that a connection uses.</summary>
static class Reachability
{
    static int s_changes;

    static Reachability() => NetworkChange.NetworkAddressChanged += (_, _) => Interlocked.Increment(ref s_changes);

    /// <summary>Rises whenever the machine's addresses change.</summary>
    public static int Changes => Volatile.Read(ref s_changes);

    /// <summary>As the machine's networks have it: a socket for both kinds wraps those of four numbers.</summary>
    public static IPAddress Plain(IPAddress address) => address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;

    public static bool Has(IPAddress address) => IPAddress.IsLoopback(address) || NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .Any(own => own.Address.Equals(address));
}
